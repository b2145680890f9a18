/*
 * Plays short battles against the win conditions of a war and reads off which of them are reached.
 * begin() writes the condition rows and starts the tool, strike() and its variants report actions
 * with their victims, and judged() turns the results into a string of digits, in the order of the
 * rows. The battle itself isn't run: rounds, health, cells and sides are set by hand in the shared
 * state, and the tool is told of each event. What it has counted lasts until the next begin().
 */
#include "model/wars/WinConditionTool.h"

#include "battle/rules/ActionGain.h"
#include "model/wars/StandDetailsTool.h"
#include "support/BattleFixture.h"

namespace {

constexpr int kWar = 7;

class WinConditions : public BattleFixture {
protected:
    /// Starts a battle with the given conditions, between rows of other wars.
    void begin(const std::vector<std::pair<int, std::vector<int>>>& conditions) {
        // The row of another war comes first, so the rows under test don't start at index 0. Its
        // type has a result of its own and would show up as an extra digit if it were taken in.
        tables.net_war_conditions.assign({{.warId = kWar + 1, .type = 200, .values = {}, .describe = ""}});
        for (const auto& [type, values] : conditions)
            tables.net_war_conditions.add({.warId = kWar, .type = type, .values = values, .describe = ""});
        state.battleWarId = kWar;
        state.curRound = 1;
        // The conditions are picked by battleWarId, so the war and its rows must be in place
        // before this. The start of the battle is then judged on the picked ones.
        tool.InitBattleCondition();
        tool.StartBattleSetCondition();
    }
    /// An action of a unit that kills others.
    void strike(const HistoryActor& actor, const std::vector<HistoryActor*>& victims) {
        ActionGain action;
        // The loss is meant to exceed the health of an ordinary unit; a test that wants a survivor
        // raises CUR_HP above 10000.
        for (HistoryActor* victim : victims) action.targets.push_back({.actor = victim, .hpChange = -10000});
        tool.BattleSetCondition(&action, &actor);
    }
    void strikeInRound(int round, const HistoryActor& actor, const std::vector<HistoryActor*>& victims) {
        state.curRound = round;
        strike(actor, victims);
    }
    /// The result of each row, a digit each.
    std::string judged(bool victory) const {
        std::string digits;
        // A row of an unknown type has no entry here and so no digit, which shifts the digits
        // after it.
        for (const auto& [row, reached] : tool.ReachConditionResult(victory))
            digits += std::to_string(reached);
        return digits;
    }

    WinConditionTool& tool = *WinConditionTool::getInstance();
};

TEST_F(WinConditions, WhoComesBackAndFallsAgainIsNoOtherTarget) {
    begin({{110, {-21, -22}}, {112, {9, 21, 22}}});
    strike(hero, {&foe});
    // The same enemy falls twice, which still makes one target of the two that are named.
    strike(hero, {&foe});
    EXPECT_EQ(judged(true), "00");
    strike(hero, {&archer});
    EXPECT_EQ(judged(true), "11");
}

TEST_F(WinConditions, KillsCountBySideAndUnit) {
    HistoryActor& third = enlist(22, 2, 0, 0);
    begin({{100, {2, 21}},
           {102, {0}},
           {108, {0}},
           {110, {-22, 1}},
           {110, {-23}},
           {112, {2, 21, 1}},
           {999, {}}});
    // The conditions on own losses hold from the start, but on a defeat they aren't reached
    // either.
    EXPECT_EQ(judged(true), "011000") << "an unknown type has no result";
    EXPECT_EQ(judged(false), "000000");
    strike(hero, {&foe});
    EXPECT_EQ(judged(true), "011000") << "unit 21 doesn't count for the first";
    strike(ally, {&archer, &third});
    // The first row now has its two kills besides unit 21, whoever struck. The two rows of type
    // 110 stay at 0 although both their units fell, since the row for unit 22 asks for hero 1.
    EXPECT_EQ(judged(true), "111000") << "hero 1 had to kill them";
    strike(hero, {&archer, &third});
    EXPECT_EQ(judged(true), "111110");
    strike(foe, {&hero, &ally});
    // The fall of the own units breaks both rows that allow no loss. It also completes the 112
    // row, for which unit 21 fell in the first strike.
    EXPECT_EQ(judged(true), "100111");
}

TEST_F(WinConditions, TheFledCountLikeTheKilled) {
    begin({{101, {2}}});
    strike(hero, {&foe});
    // Neither an own unit nor a number that belongs to no unit may raise the count, which stands
    // at 1 after the strike.
    tool.ActorRetreatCondition(1);
    tool.ActorRetreatCondition(-1);
    EXPECT_EQ(judged(true), "0") << "only enemies";
    tool.ActorRetreatCondition(21);
    EXPECT_EQ(judged(false), "1");
}

TEST_F(WinConditions, ItMattersWhoReallyDies) {
    const auto killsAfter = [&](const HistoryActor& actor, ActionSingleGain result) {
        // Asks for one kill within one round, and starts the count anew for each case.
        begin({{111, {1, 1}}});
        ActionGain action;
        action.targets = {result};
        tool.BattleSetCondition(&action, &actor);
        return judged(true) == "1";
    };
    EXPECT_TRUE(killsAfter(hero, {.actor = &foe, .hpChange = -10000}));
    EXPECT_FALSE(killsAfter(hero, {.actor = &foe, .hpChange = -1}));
    EXPECT_FALSE(killsAfter(hero, {.actor = &ally, .hpChange = -10000})) << "same camp";
    EXPECT_TRUE(killsAfter(foe, {.actor = &foe, .hpChange = -10000, .isExtraEntry = 1})) << "turned back";
    archer.setActorIdAttribute("CUR_HP", 20000);
    // The blow goes to the guard, who has 20000 and survives 10000; foe, at whom it was aimed,
    // isn't felled. With 5 left the guard dies and counts as the kill.
    EXPECT_FALSE(killsAfter(hero, {.actor = &foe, .guardUnit = &archer, .hpChange = -10000}));
    archer.setActorIdAttribute("CUR_HP", 5);
    EXPECT_TRUE(killsAfter(hero, {.actor = &foe, .guardUnit = &archer, .hpChange = -10000}));
    tables.dic_job.row(kFighter)->isRobot = 1;
    EXPECT_FALSE(killsAfter(hero, {.actor = &foe, .hpChange = -10000})) << "a machine";
}

TEST_F(WinConditions, WhoIsStruckTwiceDiesOnce) {
    const auto killsOf = [&](std::vector<ActionSingleGain> results) {
        ActionGain action;
        action.targets = std::move(results);
        // Replays the same action against a rising demand, 1 kill, then 2 and so on, and returns
        // the last number that was reached.
        for (int kills = 0;; ++kills) {
            begin({{111, {1, kills + 1}}});
            tool.BattleSetCondition(&action, &hero);
            if (judged(true) == "0") return kills;
        }
    };
    foe.setActorIdAttribute("CUR_HP", 100);
    archer.setActorIdAttribute("CUR_HP", 50);
    // Neither blow kills alone, but 60 + 60 is more than 100.
    EXPECT_EQ(killsOf({{.actor = &foe, .hpChange = -60}, {.actor = &foe, .hpChange = -60}}), 1) << "the sum";
    // The first blow brings the health to exactly 0, which is death; the second finds nobody left
    // to kill.
    EXPECT_EQ(killsOf({{.actor = &foe, .hpChange = -100}, {.actor = &foe, .hpChange = -100}}), 1);
    EXPECT_EQ(killsOf({{.actor = &foe, .guardUnit = &archer, .hpChange = -60}}), 1) << "only the guard";
    // Losses are added up for whoever takes them: 40 of the archer's 50 and 60 of foe's 100.
    // Booked on foe alone they would make 100 and a kill.
    EXPECT_EQ(
        killsOf({{.actor = &foe, .guardUnit = &archer, .hpChange = -40}, {.actor = &foe, .hpChange = -60}}),
        0);
}

TEST_F(WinConditions, AProtectorOrATakenOverEnemyDiesAsItself) {
    begin({{110, {-21}}, {110, {-22}}, {102, {0}}});
    ActionGain action;
    action.targets = {{.actor = &foe, .guardUnit = &archer, .hpChange = -10000}};
    tool.BattleSetCondition(&action, &hero);
    // The two rows of type 110 are reached together, so the guard's death alone changes neither.
    // Once foe has fallen too, both turn to 1.
    EXPECT_EQ(judged(true), "001");
    // Foe now fights on the own side for some rounds, yet its death counts as that of an enemy and
    // leaves the row on own losses intact.
    foe.side = Sides::Own;
    foe.controlRounds = 2;
    strike(archer, {&foe});
    EXPECT_EQ(judged(true), "111") << "no own loss";
}

TEST_F(WinConditions, KillsRunOverTheRoundsInWhichSomebodyActed) {
    HistoryActor& third = enlist(22, 2, 0, 0);
    // Type 107 takes a unit, a number of rounds and the kills wanted; type 111 takes rounds and
    // kills of the whole team.
    begin({{107, {1, 2, 3}}, {107, {2, 0, 3}}, {111, {2, 4}}, {111, {2, 4}}});
    strikeInRound(1, hero, {&foe, &archer});
    // Without a victim this still makes round 2 count. Left out, the hero's rounds 1 and 4 would
    // be neighbours with 2 + 2 kills, enough for the 3 wanted.
    strikeInRound(2, hero, {});
    strikeInRound(3, comrade, {&foe});
    strikeInRound(4, hero, {&foe, &archer});
    EXPECT_EQ(judged(true), "0000") << "2, 0, 2 within two rounds";
    strikeInRound(4, hero, {&third});
    // The hero has 3 kills in round 4. The team has 1 in round 3 and 3 in round 4, the 4 that it
    // needs within two rounds. Enemies who fall again count again here.
    EXPECT_EQ(judged(true), "1011") << "3 in one round, 1 in the last one of the team";
    strikeInRound(9, comrade, {&foe, &archer});
    EXPECT_EQ(judged(true), "1111") << "a window of 0 takes all rounds";

    // For type 111 a window of 0 rounds takes in no kills, unlike for type 107.
    begin({{111, {0, 1}}});
    strike(hero, {&foe});
    EXPECT_EQ(judged(true), "0") << "but not for the team";
}

TEST_F(WinConditions, TheLineUpIsJudgedWhenTheBattleStarts) {
    comrade.setActorIdAttribute("ACTOR_JOBID", kRider);
    // Jobs are written in the conditions one higher than their row numbers.
    begin({{103, {kFighter + 1, kRider + 1}}, {104, {kArcher + 1}}, {113, {2}}, {109, {2}}});
    // The unit joins after the start, so the results stay as they were until the start is judged
    // again.
    state.ownList.push_back(&unit(5));
    EXPECT_EQ(judged(false), "1101");
    tool.StartBattleSetCondition();
    EXPECT_EQ(judged(false), "1100");
}

TEST_F(WinConditions, CellsMustBeHeldInTimeByOwnUnits) {
    begin({{105, {3, 2, 5, 5, 5, 9}}, {106, {3}}});
    tool.BattleRoundEndSetCon();
    EXPECT_EQ(judged(true), "00");
    std::swap(hero.cell_x, ally.cell_x);  // leaves its cell and takes the friend's
    // Round 3 is the last that counts for both rows, so the right positions in round 4 achieve
    // nothing.
    state.curRound = 4;
    tool.BattleRoundEndSetCon();
    EXPECT_EQ(judged(true), "00") << "too late";
    state.curRound = 3;
    // The end of the battle judges the cells as well, without a round end before it.
    tool.BattleEndSetCondition();
    EXPECT_EQ(judged(true), "11");
}

TEST_F(WinConditions, ItemsAndScriptVariables) {
    begin({{200, {}}, {300, {4, 0, 5}}, {300, {4, 1, 5}}, {301, {4, 2, 5}}, {300, {4, 3, 5}}, {300, {4, 0}}});
    // The variable is still 0. In the second place of the values, 0 holds for 0 against 5, and 2
    // holds for 6 against 5; 1 and 3 hold for neither. A row without its third value is never
    // reached here.
    EXPECT_EQ(judged(true), "110000");
    state.scriptVars.set(4, 6);
    EXPECT_EQ(judged(true), "100100");
    EXPECT_EQ(judged(false), "000000");
    ActionGain heal;
    heal.goods = tables.dic_item.row(kHerb);
    tool.BattleSetCondition(&heal, &foe);
    EXPECT_EQ(judged(true), "000100") << "of whatever side";
}

TEST_F(WinConditions, ASeasonWarHasTheConditionsOfTheWarThatIsFought) {
    begin({{200, {}}});
    state.BattleMode = BattleModes::Season;
    tool.InitBattleCondition();
    // No war is mapped to this one yet, so not even its own row is taken.
    EXPECT_TRUE(state.winConditions.empty());
    StandDetailsTool::getInstance()->warList = {{kWar, kWar + 1}};
    tool.InitBattleCondition();
    EXPECT_EQ(state.winConditions, (std::map<int, int>{{0, 0}}));
    // The season tool is a shared instance, so the mapping must not reach later tests.
    StandDetailsTool::getInstance()->warList.clear();
}

TEST_F(WinConditions, WolfCityCountsEnemiesFelledInOneBlow) {
    state.BattleMode = BattleModes::WolfCity;
    begin({});
    // Dead before the blow, the archer can't be felled by it. The ally is of the hero's camp and
    // the second strike hits an own unit, so unit 21 alone is left.
    archer.setActorIdAttribute("CUR_HP", -1, true);
    strike(hero, {&foe, &archer, &ally});
    strike(foe, {&comrade});
    EXPECT_EQ(tool.GetSeckillEnemy(), (std::map<int, int>{{21, 1}}));
}

TEST_F(WinConditions, AFailureGivesBackItemsAndHeroesOnce) {
    begin({});
    state.army = {3, 0, 5, 1, 6};
    state.consumables = {{kHerb, 1}};
    tool.AddBattleConsumes(kHerb, 1);
    tool.AddBattleConsumes(kHerb, 1);
    // Both joined as third of the army, one after another had left.
    tool.AddScriptActorElem(6, 2);
    tool.AddScriptActorElem(7, 2);
    for (int i = 0; i < 2; ++i) {
        tool.BattleFailedSetDate();
        EXPECT_EQ(state.consumables, (std::map<int, int>{{kHerb, 3}}));
        // The heroes are looked for by who they are. Removing place 2 twice would have left 3, 0,
        // 6 instead.
        EXPECT_EQ(state.army, (std::vector{3, 0, 1}));
        // A second failure must give nothing back again, though the list of what was used is kept.
        EXPECT_EQ(tool.GetConsumesList().size(), 1U) << "still to be read";
    }

    state.BattleMode = BattleModes::Activity;
    tables.actSceneMap.require(kWar).type = 2;
    begin({});
    tool.AddBattleConsumes(kHerb, 1);
    tool.BattleFailedSetDate();
    // In this mode the used item goes back to the stock of the scene, and the player's own stays
    // at 3.
    EXPECT_EQ(tables.actSceneMap.row(kWar)->items, (IntMap{{kHerb, 1}})) << "the score race has its own";
    EXPECT_EQ(state.consumables[kHerb], 3);
}

}  // namespace
