// Commands on values, and tests of the battlefield.
#include "SceneBytes.h"
#include "battle/screen/Pose.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"
#include "script/commands/ScriptBattleActorRelive.h"
#include "script/commands/ScriptChildInfo.h"
#include "support/BattleFixture.h"

using testing::ElementsAre;

namespace {

// Calls a command once on the fixture's units. Property reads and writes go through script
// variable 7, so a test can't keep a value of its own there.
class CommandsTest : public BattleFixture {
protected:
    static int run(int code, const Bytes& parameters = {}) {
        return commandOf(code, parameters)->HandleScript();
    }
    static bool holds(int code, const Bytes& parameters = {}) {
        return run(code, parameters) == Script::kDone;
    }
    int read(int hero_, int property) {
        run(120, Bytes().wides({7}).shorts({0, hero_, property}));
        return state.scriptVars[7];
    }
    void write(int hero_, int property, int value) {
        state.scriptVars.set(7, value);
        run(120, Bytes().wides({7}).shorts({1, hero_, property}));
    }
};

TEST_F(CommandsTest, ArithmeticKeepsSixteenBitsAndBearsZero) {
    // Results are cut to sixteen bits: 32767 + 1 becomes -32768, and 300 * 300 = 90000 leaves
    // 90000 - 65536 = 24464. Division rounds towards zero, so -7 / 2 is -3, and the remainder of
    // -7 by 4 is -3. Dividing by 0 gives 0, the remainder by 0 leaves 7, and operation 6 changes
    // nothing.
    const struct {
        int start, operation, operand, result;
    } cases[] = {{32767, 0, 1, -32768}, {5, 1, 8, -3},  {5, 2, 9, 9}, {300, 3, 300, 24464}, {-7, 4, 2, -3},
                 {7, 4, 0, 0},          {-7, 5, 4, -3}, {7, 5, 0, 7}, {7, 6, 1, 7}};
    for (const auto& [start, operation, operand, result] : cases) {
        state.scriptVars.set(3, start);
        run(119, Bytes().shorts({2}).wides({3}).shorts({operation, 0}).wides({operand}));
        EXPECT_EQ(state.scriptVars[3], result) << start << " op " << operation;
    }
    state.scriptVars.set(4, 7);
    const auto compares = [](int kind, int number, int comparison) {
        return holds(121, Bytes().shorts({kind}).wides({number}).shorts({comparison, 4}).wides({4}));
    };
    EXPECT_TRUE(compares(4, 3, 0) && compares(1, 7, 1) && compares(0, 6, 2));
    EXPECT_FALSE(compares(0, 6, 1) || compares(0, 7, 3));
}

TEST_F(CommandsTest, PropertiesAreReadAndWritten) {
    state.scriptVars.set(1, 20);
    // A negative id names a variable: -2 is variable 0, so -3 takes the id 20 from variable 1.
    EXPECT_EQ(read(-3, 29), 2);
    EXPECT_EQ(read(1, 30), 3);
    EXPECT_EQ(read(1, 28), 1);
    write(0, 33, 42);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 42);
    write(0, 36, -1);
    EXPECT_EQ(hero.buffFlags[104], -1);

    write(20, 16, 3);  // no side
    write(20, 32, 7);  // no friend
    EXPECT_EQ(foe.side, 2);
    // Property 32 had no effect on the foe; the ally, a friend, moves into the player's list.
    write(10, 32, 7);
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade, &ally));
    EXPECT_TRUE(state.friendList.empty());
    EXPECT_EQ(ally.side, 0);
}

TEST_F(CommandsTest, ANewJobBringsNewAbilitiesWhenTheSceneSaysSo) {
    // The job can change through property 17 or through command 82, and both must obey the same
    // variable.
    const std::function<void()> changes[] = {[this] { write(0, 17, kArcher); },
                                             [] {
                                                 run(82, Bytes().shorts({0, kArcher}));
                                             }};
    for (const auto& change : changes)
        for (const bool recomputes : {false, true}) {
            state.scriptVars.set(ScriptValues::JobRecomputes, recomputes);
            hero.setActorIdAttribute("CUR_POWER", 500);
            hero.setActorIdAttribute("BASE_HP", 900);
            change();
            // Recomputing replaces the 500 written above by 75, but the base HP of 900 outlives
            // it.
            EXPECT_EQ(hero.getActorIdAttributeValue("CUR_POWER"), recomputes ? 75 : 500);
            EXPECT_EQ(hero.getTotalAbility(Ability::Hp), 900);
        }
}

TEST_F(CommandsTest, CellsOfTestsCountWithoutTheBorder) {
    // The map has a border of two cells, so the hero at cell 2, 5 stands on 0, 3 for a script.
    // Asking for 2, 5 itself must fail.
    const auto standsOn = [](int who, int x, int y) {
        return holds(37, Bytes().shorts({who}).wides({x, y}));
    };
    EXPECT_TRUE(standsOn(0, 0, 3) && standsOn(UnitGroups::Allies, 3, 3) &&
                standsOn(UnitGroups::Enemies, 0, 0));
    EXPECT_FALSE(standsOn(UnitGroups::Enemies, 0, 3) || standsOn(UnitGroups::Selected, 3, 3) ||
                 standsOn(0, 2, 5));

    // A huge bound leaves that side open. From x 5 to x 0 the rectangle holds nobody, as its
    // corners aren't swapped.
    const auto within = [](int who, int x1, int x2) {
        return holds(38, Bytes().shorts({who}).wides({x1, -30000, x2, 30000}));
    };
    EXPECT_TRUE(within(21, 4, 30000));
    EXPECT_FALSE(within(20, 1, 30000) || within(UnitGroups::Any, 5, 0));

    const auto counts = [](int group, int inArea, int count) {
        return holds(65, Bytes().shorts({group}).wides({count}).shorts({2, inArea}).wides({0, 0, 1, 5}));
    };
    archer.assist = 1;
    EXPECT_TRUE(counts(2, 0, 1) && counts(3, 0, 1) && counts(4, 0, 3) && counts(6, 1, 3) && counts(9, 0, 0));
}

TEST_F(CommandsTest, NeighboursMustLive) {
    const auto meet = [](int mode) {
        return holds(46, Bytes().shorts({UnitGroups::Allies, UnitGroups::Enemies, mode}));
    };
    EXPECT_FALSE(meet(1));
    enlist(22, 2, 1, 4);  // diagonal to the hero
    EXPECT_TRUE(meet(1));
    EXPECT_TRUE(meet(0));
    // The fallen unit still stands on its cell, but no longer counts.
    unit(22).setActorIdAttribute("CUR_HP", 0);
    EXPECT_FALSE(meet(1));
}

TEST_F(CommandsTest, AGroupHasAStateWhenOneOfItHasOrItIsEmpty) {
    // Attribute 7 is HP, and comparison 1 means less than. One member is enough for a group, and
    // an empty group passes, but the id 900 of no unit fails. The limit 40000 must be read as a
    // wide value, since it would turn negative in sixteen bits.
    const auto hpBelow = [](int who, int value) {
        return holds(54, Bytes().shorts({who, 7}).wides({value}).shorts({1}));
    };
    archer.setActorIdAttribute("CUR_HP", 30);
    EXPECT_TRUE(hpBelow(21, 31) && hpBelow(UnitGroups::Enemies, 31) && hpBelow(21, 40000));
    EXPECT_FALSE(hpBelow(21, 30) || hpBelow(UnitGroups::Allies, 31) || hpBelow(900, 31));
    state.enemyList.clear();
    EXPECT_TRUE(hpBelow(UnitGroups::Enemies, 1));
}

TEST_F(CommandsTest, VictoryNeedsTheLeaderOrAllAndNobodyTakenOver) {
    run(69, Bytes().word(0).word(0).word(0).word(0).wides({12}).shorts({3, 0, 20, 0, 21, 2, 3}));
    EXPECT_EQ(std::tuple(state.maxRound, state.fallPoseUnitId, state.curWeather), std::tuple(12, 21, 2));
    EXPECT_FALSE(holds(66));
    // The bytes above name foe 20 as the leader, so it is enough that he sinks, although the
    // archer still stands.
    foe.anim_state = Pose::Sink;
    EXPECT_TRUE(holds(66));
    foe.anim_state = Pose::Standing;
    // Now no enemy is left on the field; yet a comrade under control for two more rounds holds the
    // victory back.
    foe.hidden = archer.hidden = 1;
    EXPECT_TRUE(holds(66));
    comrade.controlRounds = 2;
    EXPECT_FALSE(holds(66));
}

TEST_F(CommandsTest, TheLossTestCountsFromItsLastSuccess) {
    // One command object serves all calls, as it remembers the HP of its last success. It needs a
    // loss of 25 percent: 70 is 30 below 100 and succeeds, 50 is only 20 below 70 and fails, 40 is
    // 30 below 70 and succeeds.
    const auto quarterLost = commandOf(2, Bytes().text("boss\n#122\n21,1,1,1,25"));
    const int full = foe.getTotalAbility(Ability::Hp);
    const auto at = [&](int percent) {
        foe.setActorIdAttribute("CUR_HP", full * percent / 100);
        return quarterLost->HandleScript() == Script::kDone;
    };
    // Braces make the calls run from left to right, which the remembered HP depends on.
    EXPECT_THAT((std::array{at(100), at(80), at(70), at(50), at(40)}),
                ElementsAre(false, false, true, false, true));
}

TEST_F(CommandsTest, TheAiOfARectangleTellsEnemiesFromAssistants) {
    archer.assist = 1;
    // The assisting archer takes mode 4, and his target 2, 3 becomes cell 4, 5 with the border.
    run(78, Bytes().shorts({1, 0}).wides({0, 0, 7, 7}).shorts({3, 4, 1}).wides({2, 3}));
    EXPECT_EQ(std::tuple(archer.aiMode, archer.aiPointX, archer.aiPointY), std::tuple(4, 4, 5));
    EXPECT_NE(foe.aiMode, 4);
}

TEST_F(CommandsTest, ARevivedBossIsStillABoss) {
    foe.addBaseAbility({{Ability::Hp, 100}}, 1);
    foe.InitAbility();
    foe.battleSeids = {{0, addTrait(112, {10})}};
    const int hp = foe.getTotalAbility(Ability::Hp);
    const Bytes ontoTheHero = Bytes().shorts({0, 20}).wides({0, 0, 3}).shorts({1});
    run(85, ontoTheHero);
    EXPECT_EQ(foe.cell_y, 2) << "it never fell";

    foe.hidden = 1;
    foe.setActorIdAttribute("CUR_HP", 0);
    // This time he returns with full HP and his trait. The hero holds the requested cell, so he
    // lands at distance 1.
    run(85, ontoTheHero);
    EXPECT_EQ(foe.getActorIdAttributeValue("CUR_HP"), hp);
    EXPECT_EQ(foe.battleSeids.size(), 1u);
    EXPECT_EQ(state.FindActorPosition(foe.cell_x, foe.cell_y), &foe);
    EXPECT_EQ(foe.getDistance(&hero), 1);

    foe.anim_state = Pose::Fall;
    run(85, Bytes().shorts({0, 20}).wides({0, 4, 4}).shorts({1}));
    EXPECT_EQ(state.FindActorPosition(6, 6), &foe) << "while it falls it isn't in its own way";
}

TEST_F(CommandsTest, WhoComesBackKeepsUpWithThePlayer) {
    state.scriptVars.set(5010, 1);
    run(69, Bytes().word(0).word(0).word(0).word(0).wides({12}).shorts({3, 0, 20, 0, 21, 2, 3}));
    hero.setActorIdAttribute("ACTOR_LEVEL", 40);
    comrade.setActorIdAttribute("ACTOR_LEVEL", 30);
    foe.hidden = 1;
    foe.setActorIdAttribute("CUR_HP", 0);
    run(85, Bytes().shorts({0, 20}).wides({0, 0, 3}).shorts({1}));
    // The mean of the levels 40 and 30 is 35, and 3 more are added.
    EXPECT_EQ(foe.getActorIdAttributeValue("ACTOR_LEVEL"), 35 + 3);
}

TEST_F(CommandsTest, ASummonedUnitChangesSidesAndTakesAfterItsSummoner) {
    hero.equipSlots[0].setGoods(kSword);
    ScriptBattleActorRelive summon;
    summon.towerMode = ScriptBattleActorRelive::TowerMode::Summon;
    summon.summoner = &hero;
    summon.actorId = 21;
    summon.level = 4;
    summon.x = hero.cell_x, summon.y = hero.cell_y;  // the computer aimed at where it walked to
    EXPECT_EQ(summon.HandleScript(), Script::kDone);
    // The archer leaves the enemies for the end of the summoner's list, and takes over his sword.
    EXPECT_THAT(state.enemyList, ElementsAre(&foe));
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade, &archer));
    EXPECT_EQ(archer.equipSlots[0].getGoodsId(), kSword);
    EXPECT_EQ(archer.getActorIdAttributeValue("ACTOR_LEVEL"), 4);
    // The hero's own cell is taken, so the unit lands to its left. The unary plus makes the
    // coordinates int, like hero.cell_x - 1.
    EXPECT_EQ(std::pair(+archer.cell_x, +archer.cell_y), std::pair(hero.cell_x - 1, +hero.cell_y));
}

}  // namespace
