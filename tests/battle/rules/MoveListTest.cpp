/*
 * Checks which cells a unit can reach, at what cost, and in what order they are listed. Most tests
 * draw the result as a map of costs, so a wrong cell shows at a glance; the others count the
 * cells, where 1 means that the unit is held on its own. The ordinary list and the one for
 * deploying are built by separate calls, and comparing them shows which states, traits and auras
 * apply in battle alone. The reached paths lie in a shared list, which must be rebuilt after each
 * change to the field.
 */
#include "RulesFixture.h"

namespace {

class Moves : public RulesFixture {
protected:
    /// The map with what it costs the hero to reach each cell.
    std::string reach(bool deploying = false) {
        deploying ? ai.GenerateDispatchMoveList(&hero) : ai.GenerateMoveList(&hero);
        std::string picture = "\n";
        for (int y = 0; y < state.mapHeight; ++y, picture += '\n')
            for (int x = 0; x < state.mapWidth; ++x) {
                const MovePath* path = MoveList::movePath(moveIndexOf(x, y));
                // A cost becomes a single digit, so the picture is readable up to a cost of 9.
                picture += path ? static_cast<char>('0' + path->moveCost) : '.';
            }
        return picture;
    }
    size_t cellsReached() {
        ai.GenerateMoveList(&hero);
        return MoveList::moveList.size();
    }
    /// One row, with an enemy two cells ahead of the hero.
    void corridor() {
        clearField();
        state.mapHeight = 1;
        // The grid must shrink with the height, here to one row of eight cells.
        state.mapGrid.resize(8);
        place(hero, 0, 0);
        enlist(20, 2, 2, 0);
    }
};

TEST_F(Moves, TerrainCostsFriendsLetItPassAndOpponentsStopIt) {
    setTerrain(1, 5, kWater);
    setTerrain(2, 6, kForest);
    EXPECT_EQ(reach(), R"(
........
........
.4.4....
43234...
321234..
4.01234.
432234..
.4334...
)");
    // The points leave out the starting cell. The cost of 4 equals the four plain steps round (2,
    // 3).
    EXPECT_EQ(MoveList::movePath(moveIndexOf(1, 2))->points, (Cells{{2, 4}, {1, 4}, {1, 3}, {1, 2}}))
        << "not through (2, 3), where it would have to stop";
}

TEST_F(Moves, CellsAreListedUpDownRightLeftAndOfEqualCostsTheOlderFirst) {
    hero.setActorIdAttribute("ACTOR_IRESTSPEED", 2);
    // Both start from a value other than zero, so that the last expectation proves the listing
    // resets them.
    MoveList::move_index = MoveList::is_default_move = 1;
    ai.GenerateMoveList(&hero);
    Cells cells;
    for (const MovePath& path : MoveList::moveList) cells.push_back(path.end());
    EXPECT_EQ(cells, (Cells{{2, 5},
                            {2, 4},
                            {2, 6},
                            {3, 5},
                            {1, 5},
                            {2, 3},
                            {3, 4},
                            {1, 4},
                            {2, 7},
                            {3, 6},
                            {1, 6},
                            {4, 5},
                            {0, 5}}));
    // Entry 0 is the unit's own cell: a path without points whose end is still (2, 5).
    EXPECT_TRUE(MoveList::moveList[0].points.empty());
    EXPECT_EQ(MoveList::move_index + MoveList::is_default_move, 0);
}

TEST_F(Moves, WhoGetsPastAnOpponent) {
    corridor();
    EXPECT_EQ(reach(), "\n01......\n");
    foe.ethereal = 1;
    // An ethereal enemy neither blocks nor stops the walk, and its own cell is listed too, at a
    // cost of 2.
    EXPECT_EQ(reach(), "\n01234...\n");
    foe.ethereal = 0;
    hero.passThroughUnits = 1;
    EXPECT_EQ(reach(), "\n01234...\n");
    EXPECT_EQ(reach(true), "\n01......\n") << "deploying knows no such gift";
    // An element on the map overrides the plain ground under it, so the walk ends before cell 3.
    state.mapElems.emplace_back(3, 0, kWater);
    EXPECT_EQ(reach(), "\n012.....\n");
}

TEST_F(Moves, ARushIsNotStoppedBesideAnOpponentButNeverGoesThroughOne) {
    corridor();
    state.mapHeight = 2;
    state.mapGrid.assign(16, kPlain);
    enlist(10, 1, 1, 1);  // a friend in its way
    // The friend's cell is entered and listed at 2. The walk then stops on (2, 1), which lies
    // beside the enemy.
    EXPECT_EQ(reach(), "\n01......\n123.....\n");
    for (const int buffId : {States::Charging, States::Rage}) {
        putOn(hero, buffId);
        // The rush goes on from (2, 1) to (3, 1) at a cost of 4, while the enemy's cell stays
        // closed.
        EXPECT_EQ(reach(), "\n01......\n1234....\n");
        hero.buffFlags.set(buffId, 0);
    }
    give(hero, Traits::RushesPast);
    EXPECT_EQ(reach(), "\n01......\n1234....\n");
}

TEST_F(Moves, StatesAndTheHoldingModeKeepItInPlace) {
    for (const int buffId :
         {States::Rooted, States::Frozen, States::Asleep, States::Petrified, States::Fortress}) {
        putOn(hero, buffId);
        // The single entry is the cell it stands on, so the list is not empty even for a unit that
        // cannot walk.
        EXPECT_EQ(cellsReached(), 1u) << buffId;
        ai.GenerateDispatchMoveList(&hero);
        EXPECT_GT(MoveList::moveList.size(), 1u);
        hero.buffFlags.set(buffId, 0);
    }
    putOn(hero, States::Fortress);
    give(hero, Traits::MobileFortress);
    EXPECT_GT(cellsReached(), 1u);
    // The trait lifts the fortress state but not the mode.
    hero.aiMode = AiModes::Hold;
    EXPECT_EQ(cellsReached(), 1u);
}

TEST_F(Moves, AMachineWalksOnlyNearItsEngineerWhoWalksAnyway) {
    tables.dic_job.row(kFighter)->isRobot = 2;
    EXPECT_GT(cellsReached(), 1u);
    tables.dic_job.row(kFighter)->isRobot = 1;
    EXPECT_EQ(cellsReached(), 1u);
    // The aura reaches neighbouring cells, and the comrade's is enough to set the machine moving.
    comrade.rangeEffects.add(Auras::Engineer, true, {kBeside + 1, 1, 100});
    EXPECT_GT(cellsReached(), 1u);
}

TEST_F(Moves, AMireMakesEveryStepDearer) {
    corridor();
    // Moved to the far end, the enemy no longer stops the walk, and the doubled cost is the aura's
    // work alone.
    place(foe, 7, 0);
    foe.rangeEffects.add(Auras::Mire, true, {kWholeMap + 1, 1, 100});
    EXPECT_EQ(reach(), "\n024.....\n");
    EXPECT_EQ(reach(true), "\n01234...\n");
}

TEST_F(Moves, ABarrierHoldsInItsOwnSceneOnly) {
    // The scene is stored one higher than its number, and 0 stands for no barrier.
    hero.moveBarrierScene = static_cast<int16_t>(state.battleSceneNo + 1);
    hero.moveBarrierMinX = 2, hero.moveBarrierMaxX = 3, hero.moveBarrierMinY = 4, hero.moveBarrierMaxY = 6;
    // Columns 2 to 3 and rows 4 to 6 make 2 * 3 = 6 cells, all within the hero's walk.
    EXPECT_EQ(cellsReached(), 6u);
    ++state.battleSceneNo;
    EXPECT_GT(cellsReached(), 6u);
    // Listing the moves in another scene also wipes the barrier from the hero.
    EXPECT_EQ(hero.moveBarrierScene + hero.moveBarrierMaxY, 0);
}

}  // namespace
