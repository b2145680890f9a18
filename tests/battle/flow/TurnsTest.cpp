// The start of a turn, reinforcements, and the states between two actions.
#include "battle/flow/FlowFixture.h"
#include "battle/flow/Reinforcements.h"

namespace {

// Sets a turn's opening state directly and plays it through, then looks at what changed. The
// helpers below also prepare and count the reinforcements.
class TurnsTest : public FlowFixture {
protected:
    using Rounds = std::vector<int>;

    // The round is set first, because the traits that act at the opening depend on it.
    void startTurn(int round, int side) {
        state.curRound = round;
        controler->state = side == Sides::Own ? ControlerState::OwnTurnStart : ControlerState::EnemyTurnStart;
        playOn();
    }
    /// Ten times the round plus the side, for each turn whose start changes a unit's HP.
    Rounds turnsThatChange(const HistoryActor& unit, int lastRound) {
        Rounds turns;
        for (int round = 1; round <= lastRound; ++round)
            for (const int side : {0, 2}) {
                // Compares HP around one opening, so a change in round 3 on the enemy's side is
                // noted as 32.
                const int before = currentHp(unit);
                startTurn(round, side);
                if (currentHp(unit) != before) turns.push_back(10 * round + side);
            }
        return turns;
    }
    /// It hits everybody around the aimed cell.
    int blast() { return numberOf(teach({.area = kAround})); }
    // Gives up after 500 ticks, so that a state which never comes fails the test instead of
    // hanging it.
    void tickUntil(ControlerState wanted) {
        for (int ticks = 0; ticks < 500 && controler->state != wanted; ++ticks) tick();
        ASSERT_EQ(controler->state, wanted);
    }

    /// Watches the foe and brings heroes 31 to 33, two at a time, to the cells beside it.
    NetEliteSoldiers& reinforce() {
        // The table counts heroes from 1: 21 is the foe with id 20, and 31 to 33 are units 30 to
        // 32.
        tables.net_elite_soldiers.assign({{.warId = state.battleWarId,
                                           .hid = 21,
                                           .range = kBeside + 1,
                                           .heroType = 1,
                                           .heroIds = {{0, 31}, {1, 33}},
                                           .number = 2,
                                           .renovateType = 1,
                                           .abilityAdd = {}}});
        // Forgets the waves of an earlier case, which would otherwise count as already called.
        state.eliteUnitsByType.clear();
        return *tables.net_elite_soldiers.row(0);
    }
    int reinforcements() const {
        // Takes the foe off the count only while it lives, since the dead aren't counted in the
        // first place.
        return static_cast<int>(std::ranges::count_if(state.enemyList, isAlive)) - isAlive(&foe);
    }
};

TEST_F(TurnsTest, TraitsCastAtTheStartOfTheirTurns) {
    const int bolt = numberOf(teach({})), around = blast();
    forEach<Rounds>(
        {
            {"every third round",
             [&] {
                 // A period of 3 casts in rounds 1 and 4, at the start of the hero's own side,
                 // hence 10 and 40.
                 give(hero, Traits::PeriodicCast, {3, around});
             },
             {10, 40}},
            {"period 1",
             [&] {
                 give(hero, Traits::PeriodicCast, {1, around});
             },
             {}},
            {"period 0",
             [&] {
                 // A period of 0 must be accepted and cast nothing.
                 give(hero, Traits::PeriodicCast, {0, around});
             },
             {}},
            {"an unknown skill",
             [&] {
                 give(hero, Traits::PeriodicCast, {3, 9999});
             },
             {}},
            {"when the enemy's turn opens",
             [&] {
                 give(hero, Traits::OpeningCast, {kAround + 1, 1, bolt});
             },
             {12, 22, 32, 42}},
            {"too few are near",
             [&] {
                 // Asks for two opponents nearby, but only the foe is there.
                 give(hero, Traits::OpeningCast, {kAround + 1, 2, bolt});
             },
             {}},
            {"not on the field",
             [&] {
                 give(hero, Traits::PeriodicCast, {3, around}), hero.hidden = 1;
             },
             {}},
        },
        [&] { return turnsThatChange(foe, 4); });
}

// A rotation passes through both opening states. If each applied the poison to the same unit, it
// would lose its 100 of 1000 twice.
TEST_F(TurnsTest, InRotationPoisonActsOnceARoundOnEachSide) {
    state.autoBattle = state.autoBattleAll = true;
    for (HistoryActor* const each : {&hero, &foe}) {
        putOn(*each, States::Poisoned, 10);
        // Long enough that the poison can't run out between the two openings.
        each->buffs[States::Poisoned].roundsLeft = 9;
    }
    for (const ControlerState start : {ControlerState::RotationStart, ControlerState::OwnTurnStart}) {
        controler->state = start;
        playOn();
    }
    EXPECT_EQ(currentHp(hero), 900);
    EXPECT_EQ(currentHp(foe), 900);
}

TEST_F(TurnsTest, AnOpeningHealGoesToTheWorstOff) {
    give(hero, Traits::OpeningHeal, {numberOf(teachHeal(50))});
    fighter(1, 0, {4, 3}, 600);
    // With 300 HP against 600 this unit is the worse off, so the heal must pass the comrade by.
    fighter(2, 0, {2, 3}, 300);
    startTurn(1, 2);
    EXPECT_EQ(currentHp(comrade), 600);
    EXPECT_GT(currentHp(unit(2)), 300);
}

// The results are the hero's HP, the kills counted and whether the foe lives. Whatever the foe's
// death sets off must be settled before another opening cast.
TEST_F(TurnsTest, WhomAnOpeningCastFellsIsDoneWithBeforeTheNextOne) {
    const int bolt = numberOf(teach({})), around = blast();
    const auto opens = [&](HistoryActor& unit) {
        give(unit, Traits::OpeningCast, {kBeside + 1, 1, bolt});
        give(unit, Traits::KillStacks, {10, 9});
    };
    forEach<std::tuple<int, int, bool>>(
        {
            {"casts no more",
             [&] {
                 // Would also cast in round 1 and cost the hero HP, had the foe not fallen before
                 // its turn came.
                 give(foe, Traits::PeriodicCast, {3, around});
             },
             {1000, 1, false}},
            {"blows up at once", [&] { give(foe, Traits::DeathCast, {around}); }, {900, 1, false}},
            {"takes revenge at once", [&] { give(foe, Traits::Revenge, {100}); }, {1000 - kBlow, 1, false}},
            {"rises again before the scene goes on",
             [&] { give(foe, Traits::Revival, {1}); },
             {1000, 1, true}},
            {"doesn't fall again",
             [&] {
                 // A second caster beside the foe. Its cast mustn't fell the body again, so the
                 // kills of both together stay at 1.
                 opens(fighter(1, 0, {2, 2}));
             },
             {1000, 1, false}},
        },
        [&] {
            // Done after the case's own preparation, so that the foe enters the turn with 1 HP
            // whatever the case gave it.
            opens(hero);
            setHp(foe, 1, 1000);
            startTurn(1, 2);
            const int kills =
                hero.seidCounters[Traits::KillStacks] + valueAt(comrade.seidCounters, Traits::KillStacks);
            return std::tuple(currentHp(hero), kills, isAlive(&foe));
        });
}

TEST_F(TurnsTest, ABossStrikesTheCellsThatItMarkedTheRoundBefore) {
    give(foe, Traits::WarnedStrike, {3, 4, 1, 2, numberOf(teach({}))});
    // The strikes come in rounds 3 and 6, on cells marked in rounds 2 and 5, and the marks are
    // gone after the last strike.
    EXPECT_EQ(turnsThatChange(hero, 6), (Rounds{30, 60}));
    EXPECT_TRUE(state.unitPositions.empty());

    startTurn(8, 0);
    std::map<int, int> cellsAtDistance;
    for (const auto& [index, cell] : state.unitPositions)
        ++cellsAtDistance[std::max(std::abs(cell.x - 3), std::abs(cell.y - 2))];
    // The distance is the larger coordinate difference from the foe on (3, 2): its eight
    // neighbours are marked, and four cells of the ring beyond.
    EXPECT_EQ(cellsAtDistance, (std::map<int, int>{{1, 8}, {2, 4}}));

    // Far outside the marks, so the strike of round 9 finds nobody but still clears them.
    place(hero, 7, 7);
    const int hp = currentHp(hero);
    startTurn(9, 0);
    EXPECT_EQ(currentHp(hero), hp);
    EXPECT_TRUE(state.unitPositions.empty());

    startTurn(11, 0);
    // The boss leaves the field after marking, and the marks must go with it.
    foe.hidden = 1;
    startTurn(11, 2);
    EXPECT_TRUE(state.unitPositions.empty());

    foe.hidden = 0;
    setHp(foe, 0, 1000);
    // Round 14 is one in which a living boss would mark, like 8 and 11.
    startTurn(14, 0);
    EXPECT_TRUE(state.unitPositions.empty()) << "marked by a boss who has just fallen";
}

// --- Reinforcements

TEST_F(TurnsTest, ARowFiresByTheRoundOrByTheWatchedUnitsLoss) {
    // The first line goes into the table row, the second describes the battle when the row is
    // tried.
    struct Row {
        int round, hp, choose;
        int nowRound, lost;
        bool fires;
    };
    // A round of 2 fires in rounds 2 and 4 but not 3. An hp of 30 asks for 30 percent of 1000, so
    // 300 lost fires and 299 doesn't. With both given, choose 0 needs both and choose 2 is content
    // with either. The last row shows that a fallen watched unit calls nobody.
    constexpr Row kRows[] = {{0, 0, 0, 1, 0, true},     {2, 0, 0, 3, 0, false},    {2, 0, 0, 4, 0, true},
                             {0, 30, 0, 1, 299, false}, {0, 30, 0, 1, 300, true},  {2, 30, 0, 2, 0, false},
                             {2, 30, 0, 3, 300, false}, {2, 30, 0, 2, 300, true},  {2, 30, 2, 2, 0, true},
                             {2, 30, 2, 3, 300, true},  {2, 30, 2, 3, 299, false}, {0, 0, 0, 1, 1000, false}};
    for (const Row& given : kRows) {
        startAfresh();
        NetEliteSoldiers& row = reinforce();
        std::tie(row.round, row.hp, row.choose) = std::tie(given.round, given.hp, given.choose);
        state.curRound = given.nowRound;
        setHp(foe, 1000 - given.lost, 1000);
        foe.damageTaken = given.lost;
        brushSoldiers();
        // The pointer difference is the row's index, which tells a failure apart.
        EXPECT_EQ(reinforcements(), given.fires ? 2 : 0) << &given - kRows;
        // The damage is used up by the check, whether the row fires or not.
        EXPECT_EQ(foe.damageTaken, 0);
    }
}

TEST_F(TurnsTest, TheSecondWaveDependsOnWhatIsLeftOfTheFirst) {
    const auto afterAWave = [&](int renovateType, int fallen) {
        NetEliteSoldiers& row = reinforce();
        row.renovateType = renovateType;
        // Widens the range to 31 to 39, so that a second wave never lacks heroes and only the
        // renovate type decides.
        row.heroIds[1] = 39;
        brushSoldiers();
        for (int i = 1; i <= fallen; ++i) {
            // Index 0 is the foe, so the soldiers of the first wave start at 1.
            HistoryActor& soldier = *state.enemyList[static_cast<size_t>(i)];
            setHp(soldier, 0, 100);
            soldier.withdrawn = soldier.hidden = 1;
        }
    };
    forEach<int>(
        {
            {"always", [&] { afterAWave(1, 1); }, 3},
            {"refill", [&] { afterAWave(2, 1); }, 2},
            {"one still lives", [&] { afterAWave(3, 1); }, 1},
            {"all fell", [&] { afterAWave(3, 2); }, 2},
            {"the range runs out", [&] { reinforce(), brushSoldiers(); }, 3},
            {"the rest of it fights for the player",
             [&] {
                 // Two of the three heroes in the range are already on the player's side or its
                 // friends', which leaves one to come.
                 reinforce(), fighter(30, 0, {0, 0}), fighter(31, 1, {1, 0});
             },
             1},
            {"a range beyond the table",
             [&] {
                 reinforce().heroIds = {{0, 9000}, {1, 5}};
             },
             0},
        },
        [&] { return brushSoldiers(), reinforcements(); });
}

TEST_F(TurnsTest, AListComesToFreeCellsAndItsFallenRiseAgain) {
    NetEliteSoldiers& row = reinforce();
    row.heroType = 2;
    row.heroIds = {{0, 31}, {1, 32}, {2, 33}, {3, 34}, {4, 35}};
    row.number = 5;  // one more than the shape has cells
    setTerrain(4, 2, kWater);
    // The newcomers take over the level of the watched unit, as checked on the first of them.
    foe.setActorIdAttribute("ACTOR_LEVEL", 33);
    brushSoldiers();
    EXPECT_EQ(standingCell(unit(30)), (DPoint{3, 1}));
    EXPECT_EQ(unit(30).getActorIdAttributeValue("ACTOR_LEVEL"), 33);

    constexpr int kSkill = 7, kTaught = 30;
    unit(31).tableSkills = true;
    // A level learnt in this battle has to survive the unit's fall and return.
    unit(31).SetCurSkillLevel(kSkill, kTaught, 0);
    setHp(unit(31), 0, 100);
    unit(31).withdrawn = unit(31).hidden = 1;
    unit(31).anim_state = Pose::BlinkOut;
    brushSoldiers();
    EXPECT_EQ(unit(31).GetCurSkillLevel(kSkill), kTaught);
    // The foe and five soldiers: the one that fell rises in its old place in the list instead of
    // being added twice.
    EXPECT_EQ(state.enemyList.size(), 6u);
    for (const HistoryActor* soldier : state.enemyList) {
        EXPECT_TRUE(isAlive(soldier) && soldier->side == Sides::Enemy &&
                    soldier->anim_state == Pose::Standing);
        // Finding the soldier itself on its cell shows that no two share one.
        EXPECT_EQ(state.FindActorPosition(soldier->cell_x, soldier->cell_y), soldier);
        EXPECT_NE(standingCell(*soldier), (DPoint{4, 2}));
    }
}

// --- Between two actions

TEST_F(TurnsTest, ThePlayerIsOfferedNoBlowFromAnOpponentsCell) {
    // Lets the hero's paths cross the foe's cell, on which it still can't stop.
    hero.passThroughUnits = 1;
    fighter(22, 2, {3, 1});  // nearest from the foe's cell
    controler->ShowMoveRegion();
    const ActionGain* const blow = controler->getActionGain(3, 1);
    ASSERT_TRUE(blow);
    EXPECT_TRUE(isFreeCell(MoveList::movePath(blow->moveIndex)->end()));
}

TEST_F(TurnsTest, EveryDeadUnitLeavesTheFieldEvenWithoutAFigure) {
    // addUnit alone creates no figure, unlike fighter; removing the dead mustn't depend on one.
    addUnit(22, 2, 0, 0, 0);
    fighter(23, 2, {1, 0}, 0).withdrawn = 1;
    setHp(foe, 0, 1000);
    controler->checkEvents();
    tickUntil(ControlerState::ChooseUnit);
    EXPECT_TRUE(foe.hidden && unit(22).hidden && unit(23).hidden);
}

TEST_F(TurnsTest, AProvokedUnitThatIsHeldIsLeftAlone) {
    putOn(hero, States::Provoked);
    putOn(hero, States::Stunned);
    // Somebody else can still act, so the side's turn isn't over and the hero is passed over for
    // being held.
    fighter(1, 0, {0, 0});
    controler->state = ControlerState::ChooseUnit;
    tick();
    EXPECT_TRUE(!state.curActor && !AutoRun::auto_run);
}

TEST_F(TurnsTest, TheRotationPassesAnEmptySideAndAnIdleUnit) {
    state.autoBattle = state.autoBattleAll = true;
    state.actionSide = Sides::Friendly;
    state.curActor = nullptr;
    // Too far off for a unit on hold to attack, so its turn passes without an action. The gift set
    // below mustn't keep that turn open.
    place(foe, 7, 0);
    foe.aiMode = AiModes::Hold;
    foe.actsAfterCutWalk = 1;
    controler->state = ControlerState::ChooseUnit;
    tick();
    EXPECT_EQ(state.actionSide, 2);
    tick();
    EXPECT_TRUE(hasFinished(foe));
    EXPECT_EQ(state.actionSide, 0);
}

}  // namespace
