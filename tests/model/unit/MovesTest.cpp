/*
 * Checks where units may go and what it costs, which way they face, and how blows, drags and
 * charges move them. Tests paint terrain into the battle's map, place units by hand and ask one
 * unit a question about cells. Paths go into the static MoveList, and the static AutoRun::auto_run
 * changes who counts as an obstacle, so both are reset after each test.
 */
#include "model/unit/AutoRun.h"
#include "model/unit/MoveList.h"
#include "support/BattleFixture.h"

class MovesTest : public BattleFixture {
protected:
    // Static state outlives the fixture: a path or planning mode left behind would change the
    // result of the next test.
    ~MovesTest() override {
        MoveList::clearMoveList();
        AutoRun::auto_run = 0;
    }
    void setTerrain(int x, int y, Terrain terrain) {
        // The grid is stored row by row. There is no range check, so the cell must lie on the map.
        state.mapGrid[static_cast<size_t>(y * state.mapWidth + x)] = static_cast<int8_t>(terrain);
    }
    static void put(HistoryActor& unit, int x, int y) {
        unit.cell_x = static_cast<uint16_t>(x);
        unit.cell_y = static_cast<uint16_t>(y);
    }
    // Parameters of these traits come in pairs of terrain and amount, which paramCount tells the
    // reader. anyTerrain is the number that fits every terrain. Tests also call this with no
    // parameters, just to enter the type before they use give.
    int addTerrainTrait(int type, std::vector<int16_t> params, int anyTerrain) {
        SeidType row;
        row.seidClass = anyTerrain;
        row.paramCount = 2;
        tables.net_seid_add.put(type, row);
        return addTrait(type, std::move(params));
    }
};

TEST_F(MovesTest, TerrainAndObstaclesDecideWhatACellCosts) {
    setTerrain(1, 1, kForest);
    setTerrain(2, 1, kWater);
    // One obstacle puts water on open ground, the other puts forest on a water cell.
    state.mapElems = {{3, 1, kWater}, {2, 1, kForest}};
    EXPECT_EQ(hero.MapisMoveable(0, 1), 1);
    EXPECT_EQ(hero.MapisMoveable(1, 1), 2);
    // MapisMoveable refuses this cell because of the water below, although getMoveSpeedUsed
    // charges the forest's 2 for it.
    EXPECT_EQ(hero.MapisMoveable(2, 1), 0);
    EXPECT_EQ(hero.MapisMoveable(3, 1), 0);
    EXPECT_EQ(hero.MapisMoveable(-1, 1), 0);
    EXPECT_EQ(hero.MapisMoveable(8, 1), 0);
    EXPECT_EQ(hero.getMoveSpeedUsed(2, 1, 2), 2) << "what can be crossed bridges water";
    state.mapElems.clear();
    // 255 means that the cell can't be entered.
    EXPECT_EQ(hero.getMoveSpeedUsed(2, 1, 2), 255);
}

TEST_F(MovesTest, TraitsMakeTerrainCheaper) {
    setTerrain(1, 1, kForest);
    setTerrain(2, 1, kWater);
    hero.terrainWalkSeid = static_cast<int16_t>(addTrait(321, {970 + kWater, 3}));
    // The trait sets the cost of water to 3, which makes it passable, and leaves the forest at 2.
    EXPECT_EQ(hero.getMoveSpeedUsed(2, 1, 2), 3);
    EXPECT_EQ(hero.getMoveSpeedUsed(1, 1, 2), 2);
    hero.terrainWalkSeid = static_cast<int16_t>(addTrait(321, {979, 4}));
    EXPECT_EQ(hero.getMoveSpeedUsed(1, 1, 2), 4);
    addTerrainTrait(602, {}, 979);
    give(hero, 602, {970 + kForest, 1, 979, 1, 970 + kWater, 1});
    // Every fitting pair is subtracted: 4 - 1 for forest - 1 for any terrain = 2. The pair for
    // water doesn't apply.
    EXPECT_EQ(hero.getMoveSpeedUsed(1, 1, 2), 2);
    hero.terrainWalkSeid = 0;
    // Plain ground would come to 1 - 1 = 0, so the cost is held at 1. A free step would let a unit
    // walk without limit.
    EXPECT_EQ(hero.getMoveSpeedUsed(0, 0, 2), 1) << "a step costs something";
    hero.specials.clear();
    give(hero, 17);
    // Trait 17 lowers the cost for a last argument of 1 but not of 0, and doesn't open water.
    EXPECT_EQ(hero.getMoveSpeedUsed(1, 1, 1), 1);
    EXPECT_EQ(hero.getMoveSpeedUsed(1, 1, 0), 2);
    EXPECT_EQ(hero.getMoveSpeedUsed(2, 1, 2), 255);
}

TEST_F(MovesTest, OnlyBlockingOpponentsStandInTheWay) {
    // The enemy stands at 2, 2, and only the four straight neighbours of the asked cell count.
    EXPECT_TRUE(hero.HasEnemyAside(2, 1));
    EXPECT_TRUE(hero.HasEnemyAside(1, 2));
    EXPECT_FALSE(hero.HasEnemyAside(1, 1)) << "diagonal";
    EXPECT_FALSE(hero.HasEnemyAside(5, 4)) << "a friend";
    EXPECT_TRUE(foe.HasEnemyAside(5, 4));
    foe.ethereal = 1;
    EXPECT_FALSE(hero.HasEnemyAside(2, 1));
}

TEST_F(MovesTest, SpeedStatesChangeMovement) {
    // The first number is the resulting speed, the second the part that states add or take away.
    const auto speeds = [this] { return std::pair(hero.GetActorSpeed(1), hero.GetActorSpeed(2)); };
    using Speeds = std::pair<int, int>;
    hero.setActorIdAttribute("GOODS_ADD_SPEED", 2);
    EXPECT_EQ(speeds(), Speeds(6, 0));
    hero.buffFlags.set(110, 2);
    EXPECT_EQ(speeds(), Speeds(10, 4));
    putOn(hero, 110, 50);
    // Half of 6 is 3. Once the buff itself is there, its own value counts instead of the bare
    // flag's 4.
    EXPECT_EQ(speeds(), Speeds(9, 3));
    putOn(hero, 510);
    EXPECT_EQ(speeds(), Speeds(8, 2)) << "no skill says how fast";
    SkillAttr skill;
    skill.seid = 134;
    skill.power = 70;
    tables.dic_skill.add(skill);
    // 70 percent of 6 is 4.2, cut to 4. State 510 takes its rate from the skill with seid 134 and
    // goes before 110.
    EXPECT_EQ(speeds(), Speeds(10, 4));
    hero.buffFlags.set(510, 0);
    putOn(hero, 111, 40);
    EXPECT_EQ(speeds(), Speeds(4, -2));
    // 110 and 111 share one flag, so this ends both.
    hero.buffFlags.set(111, 0);
    putOn(hero, 512);
    // State 512 fixes the speed at 1, whatever the equipment adds.
    EXPECT_EQ(speeds(), Speeds(1, 0));
}

TEST_F(MovesTest, APathAvoidsWhatTheJobCannotEnter) {
    using Cells = std::vector<DPoint>;
    // The water leaves a gap only in the bottom row, y = 7, so the way round takes 4 steps instead
    // of 2.
    for (int y = 0; y < 7; ++y) setTerrain(3, y, kWater);
    EXPECT_EQ(hero.GenerateDefaultMove(2, 6, 4, 6, 0), 4);
    ASSERT_EQ(MoveList::moveList.size(), 1u);
    // The list holds the cells to step on, without the start. A new path replaces the old one.
    EXPECT_EQ(MoveList::moveList[0].points, (Cells{{2, 7}, {3, 7}, {4, 7}, {4, 6}}));
    EXPECT_EQ(hero.GenerateDefaultMove(4, 6, 4, 6, 0), 0);
    EXPECT_EQ(MoveList::moveList.size(), 1u) << "no step, no new path";
    // With 1 as the last argument, water is no hindrance, but the map's edge still is, as the last
    // check shows.
    EXPECT_EQ(hero.GenerateDefaultMove(2, 6, 4, 6, 1), 2);
    EXPECT_EQ(MoveList::moveList[0].points, (Cells{{3, 6}, {4, 6}}));
    setTerrain(3, 7, kWater);
    // 65535 means no path, and unlike a walk of no steps it also empties the list.
    EXPECT_EQ(hero.GenerateDefaultMove(2, 6, 4, 6, 0), 65535);
    EXPECT_TRUE(MoveList::moveList.empty());
    EXPECT_EQ(hero.GenerateDefaultMove(2, 6, 3, 6, 0), 65535);
    EXPECT_EQ(hero.GenerateDefaultMove(2, 6, 2, 8, 1), 65535);
}

TEST_F(MovesTest, ARectangleHoldsItsEdges) {
    put(hero, 3, 4);
    // The corners may come in either order.
    EXPECT_TRUE(hero.inArea(5, 5, 2, 2));
    EXPECT_TRUE(hero.inArea(3, 4, 3, 4));
    EXPECT_FALSE(hero.inArea(0, 5, 8, 8));
    // From 3, 4 to 2, 2 the larger of the two differences counts, which is 2 and not the sum of 3.
    EXPECT_EQ(hero.getDistance(&foe), 2);
}

TEST_F(MovesTest, TraitsAndAurasImproveTheTerrainGain) {
    EXPECT_EQ(hero.getLandAbilityGain(kForest), 110);
    EXPECT_EQ(hero.getLandAbilityGain(200), 0);
    addTerrainTrait(320, {}, 979);
    addTerrainTrait(713, {}, 979);
    give(hero, 320, {970 + kForest, 15, 979, -5, 970 + kWater, 50});
    // Fitting pairs add up: 110 + 15 - 5 = 120. Trait 713 and the aura below don't add, they only
    // set a lower bound, so 119 changes nothing and 125 does.
    EXPECT_EQ(hero.getLandAbilityGain(kForest), 120);
    give(hero, 713, {970 + kForest, 119});
    EXPECT_EQ(hero.getLandAbilityGain(kForest), 120);
    give(hero, 713, {970 + kForest, 125});
    EXPECT_EQ(hero.getLandAbilityGain(kForest), 125);
    comrade.rangeEffects.add(966, true, {kWholeMap + 1, 130, 100});
    EXPECT_EQ(hero.getLandAbilityGain(kForest), 130);
}

TEST_F(MovesTest, AUnitFacesTheNearerSideAndTurnsSidewaysOnDiagonals) {
    enum { kUp, kRight, kDown, kLeft };
    put(hero, 4, 4);
    hero.direction = kLeft;
    const struct {
        // The longer axis decides: 5, 1 is one across and three up, so the unit looks up. On equal
        // distances, as at 6, 2, it turns sideways, and on its own cell it keeps its direction.
        int x, y, expected;
    } cases[] = {{4, 4, kLeft}, {4, 0, kUp}, {4, 7, kDown}, {6, 2, kRight}, {6, 6, kRight},
                 {2, 2, kLeft}, {5, 1, kUp}, {3, 7, kDown}, {0, 3, kLeft},  {5, 4, kRight}};
    for (const auto& [x, y, expected] : cases) EXPECT_EQ(hero.getActionDirect(x, y), expected) << x << y;
}

TEST_F(MovesTest, WhoStandsLevelStrikesFromBehind) {
    put(foe, 4, 4);
    const struct {
        int16_t facing;
        DPoint before, level, behind;
    } cases[] = {{0, {4, 3}, {3, 4}, {4, 5}},
                 {1, {5, 4}, {4, 3}, {3, 4}},
                 {2, {4, 5}, {3, 4}, {4, 3}},
                 {3, {3, 4}, {4, 3}, {5, 4}}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.facing);
        foe.direction = test.facing;
        const auto fromBehind = [&](DPoint cell) {
            put(hero, cell.x, cell.y);
            return hero.isBackAttack(&foe);
        };
        EXPECT_FALSE(fromBehind(test.before));
        EXPECT_TRUE(fromBehind(test.level));
        EXPECT_TRUE(fromBehind(test.behind));
    }
    // The enemy still faces left from the last case, so this cell is in front of it, two steps
    // away. Only trait 704 makes that count as an attack from behind.
    put(hero, 2, 4);
    EXPECT_FALSE(hero.isBackAttack(&foe));
    give(hero, 704, {1});
    EXPECT_TRUE(hero.isBackAttack(&foe));
}

TEST_F(MovesTest, Trait744TellsFrontLineAndBack) {
    put(foe, 4, 4);
    foe.direction = 0;
    EXPECT_EQ(foe.getAttackedType(&hero), 0);
    give(foe, 744, {11, 12, 13});
    put(hero, 3, 3);
    EXPECT_EQ(foe.getAttackedType(&hero), 11);
    put(hero, 4, 6);
    // Standing straight in line takes the second value even behind the unit; 5, 5 is behind it
    // too, but off the line, and takes the third.
    EXPECT_EQ(foe.getAttackedType(&hero), 12);
    put(hero, 5, 5);
    EXPECT_EQ(foe.getAttackedType(&hero), 13);
}

// --- Forced moves

TEST_F(MovesTest, ABlowPushesToTheCellBehind) {
    put(foe, 5, 5);
    // The ally is moved away so that it can't occupy a landing cell.
    put(ally, 0, 0);
    const struct {
        // The longer axis gives the direction: from 2, 4 the blow goes three across and one down,
        // so the unit lands at 6, 5. Only an exact diagonal, as from 4, 4, pushes diagonally.
        DPoint from, expected;
    } cases[] = {{{5, 3}, {5, 6}}, {{2, 4}, {6, 5}}, {{4, 4}, {6, 6}},
                 {{4, 2}, {5, 6}}, {{7, 5}, {4, 5}}, {{7, 6}, {4, 5}}};
    for (const auto& [from, expected] : cases) {
        SCOPED_TRACE(testing::Message() << from.x << ", " << from.y);
        // The form of needAssault that returns the cell works from the attacker's position, so the
        // attacker has to stand there.
        put(hero, from.x, from.y);
        int x = -1, y = -1;
        EXPECT_TRUE(foe.needAssault(from.x, from.y, &hero));
        foe.needAssault(&hero, x, y);
        EXPECT_EQ((DPoint{x, y}), expected);
        x = y = -1;
        EXPECT_TRUE(foe.isCrossEnable(from.x, from.y, &hero, x, y));
        EXPECT_EQ((DPoint{x, y}), expected);

        setTerrain(expected.x, expected.y, kWater);
        // If the push fails, both calls must leave the caller's variables alone.
        int keptX = 9, keptY = 9;
        EXPECT_FALSE(foe.needAssault(from.x, from.y, &hero));
        foe.needAssault(&hero, keptX, keptY);
        EXPECT_FALSE(foe.isCrossEnable(from.x, from.y, &hero, keptX, keptY));
        EXPECT_EQ((DPoint{keptX, keptY}), (DPoint{9, 9}));
        // Later cases land on the same cells, so the ground has to be restored.
        setTerrain(expected.x, expected.y, kPlain);
    }
    EXPECT_FALSE(foe.needAssault(5, 5, &hero));
    EXPECT_FALSE(foe.needAssault(1, 5, 0, 5, &hero)) << "over the map's edge";
}

TEST_F(MovesTest, TheActingUnitIsOutOfTheWayOnlyWhileTheComputerPlans) {
    put(foe, 5, 5);
    // The hero stands where the blow would push the enemy, and also between it and the dragger's
    // cell. While auto_run is set, the unit passed as acting is ignored as an obstacle; with the
    // comrade passed, the hero still blocks.
    put(hero, 5, 6);
    int x = 0, y = 0;
    for (const int planning : {0, 1}) {
        AutoRun::auto_run = planning;
        EXPECT_EQ(foe.needAssault(5, 3, &hero), planning == 1);
        EXPECT_EQ(foe.isCrossEnable(5, 3, &hero, x, y), planning == 1);
        EXPECT_EQ(foe.CanDrag(5, 7, &hero, true), planning == 1);
        EXPECT_FALSE(foe.needAssault(5, 3, &comrade));
    }
}

TEST_F(MovesTest, SomeTraitsStandFirm) {
    EXPECT_TRUE(foe.needAssault(2, 1, &hero));
    EXPECT_TRUE(foe.CanDrag(2, 4, &hero, false));
    // Traits 703 and 722 resist only with a parameter that isn't 0, and the last argument of
    // CanDrag overrules them. Trait 743 holds without a parameter and can't be overruled.
    const struct {
        int type, parameter;
        bool pushed, dragged, draggedAnyway;
    } cases[] = {{703, 1, false, false, true},
                 {703, 0, true, true, true},
                 {722, 100, false, false, true},
                 {722, 0, true, true, true},
                 {743, 0, false, false, false}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.type);
        foe.specials.clear();
        give(foe, test.type, {test.parameter});
        EXPECT_EQ(foe.needAssault(2, 1, &hero), test.pushed);
        EXPECT_EQ(foe.CanDrag(2, 4, &hero, false), test.dragged);
        EXPECT_EQ(foe.CanDrag(2, 4, &hero, true), test.draggedAnyway);
    }
}

TEST_F(MovesTest, DraggingNeedsAFreeStraightLine) {
    EXPECT_FALSE(foe.CanDrag(2, 3, &hero, true)) << "next to it";
    EXPECT_FALSE(foe.CanDrag(4, 4, &hero, true));
    EXPECT_FALSE(foe.CanDrag(7, 2, &hero, true)) << "the archer is in between";
    EXPECT_TRUE(foe.CanDrag(6, 2, &hero, true)) << "the last cell itself doesn't matter";
    setTerrain(2, 3, kWater);
    EXPECT_FALSE(foe.CanDrag(2, 5, &hero, true));
}

TEST_F(MovesTest, AChargeEndsWhereNothingGivesWay) {
    put(hero, 3, 3);
    put(comrade, 7, 7);
    // The size is the number of cells the unit advances, and the sign the direction along the
    // axis: negative is up or left. A target that isn't on a straight line gives 0.
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 0), -3);
    EXPECT_EQ(hero.getHitbackStep(3, 3, 6, 3), 3);
    EXPECT_EQ(hero.getHitbackStep(3, 3, 5, 5), 0);
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 3), 0);
    put(foe, 3, 1);
    // The enemy goes from 3, 1 to 3, 0 and the hero follows to 3, 1, two cells up.
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 0), -2) << "pushed to the edge, no further";
    give(foe, 743);
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 0), -1);
    put(foe, 0, 7);
    put(comrade, 3, 1);
    // A comrade is not pushed, so the charge stops in front of it.
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 0), -1);
    setTerrain(3, 2, kWater);
    EXPECT_EQ(hero.getHitbackStep(3, 3, 3, 0), 0);
}
