/*
 * Encodes messages, which are commands of code 114 with a type number and a text, plays them on
 * the fixture's battle and compares units, lists and money afterwards. message() builds the
 * command and play() calls HandleScript() frame by frame until it asks for no more, so the effects
 * land directly in the shared state. The tests lean on the fixture's units: hero 0 and comrade 1
 * on the own side, foe 20 and archer 21 as enemies. Several types name a unit by its id plus one,
 * so 21 in a text is the foe, while type 6 takes the id itself.
 */
#include "SceneBytes.h"
#include "base/Dice.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/wars/WinConditionTool.h"
#include "support/BattleFixture.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

class MessagesTest : public BattleFixture {
protected:
    static std::unique_ptr<Script> message(int type, std::string_view text) {
        return commandOf(114, Bytes().wides({type}).text(text));
    }
    /// Answers the frames that it waited.
    static int play(Script& command) {
        // The cap ends a command that would go on waiting; a result of 500 means that it never
        // finished.
        int frames = 0;
        while (frames < 500 && command.HandleScript() > 0) ++frames;
        // Rewinds the command, so that a test can play the same object again from its beginning.
        command.runCount = 0;
        return frames;
    }
    static int play(int type, std::string_view text) { return play(*message(type, text)); }
    static int hpOf(const HistoryActor& unit) { return unit.getActorIdAttributeValue("CUR_HP"); }
};

TEST_F(MessagesTest, AnEnemyJoinsOnceAndLeavesItsList) {
    state.army = {0, 1};
    // The foe's second line must not list him twice, and a number without a hero or a line without
    // numbers must not stop the rest.
    play(100, "1\n21&1&7\n21&1\n999&1\nnonsense");
    EXPECT_THAT(state.army, ElementsAre(0, 1, 20));
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade, &foe));
    EXPECT_THAT(state.enemyList, ElementsAre(&archer));
    EXPECT_EQ(foe.getActorIdAttributeValue("ACTOR_LEVEL"), 7);
}

TEST_F(MessagesTest, WhoJoinsFromOutsideWaitsUntilHeIsShown) {
    play(100, "1\n31&1\n21&1");
    HistoryActor& recruit = unit(30);
    EXPECT_TRUE(recruit.hidden && !foe.hidden);
    // The hidden recruit is not counted: hero, comrade and foe make three.
    EXPECT_EQ(state.getBattleOwnNum(), 3);
    commandOf(76, Bytes().shorts({0, 30}).wides({0}))->HandleScript();
    EXPECT_EQ(recruit.getDistance(&hero), 1);
    EXPECT_EQ(state.FindActorPosition(recruit.cell_x, recruit.cell_y), &recruit);
}

TEST_F(MessagesTest, AGuestWhoIsGrantedStays) {
    state.army = {0, 1};
    // Command 59 lends unit 20 to side 0; without the grant that follows, returnBorrowedHeroes()
    // would take him out again.
    commandOf(59, Bytes().shorts({20, 0, 0}))->HandleScript();
    play(100, "1\n21&1&7");
    returnBorrowedHeroes();
    EXPECT_THAT(state.army, ElementsAre(0, 1, 20));
    EXPECT_EQ(foe.getActorIdAttributeValue("ACTOR_LEVEL"), 7);
}

TEST_F(MessagesTest, AHeroWhomTheSceneSendsAwayAndTakesBackStaysAfterADefeat) {
    state.army = {0, 1};
    WinConditionTool& conditions = *WinConditionTool::getInstance();
    conditions.InitBattleCondition();
    commandOf(59, Bytes().shorts({1, 255, 0}))->HandleScript();
    play(100, "1\n2&1\n21&1");
    returnBorrowedHeroes();
    // A defeat restores the army noted by InitBattleCondition(), so the comrade is back and the
    // foe, granted during the battle, is not.
    conditions.BattleFailedSetDate();
    EXPECT_THAT(state.army, ElementsAre(0, 1));
    EXPECT_EQ(comrade.getActorIdAttributeValue("ACTOR_LEVEL"), 10);
}

TEST_F(MessagesTest, AGuestWhoLeavesAndIsGrantedLaterIsARecruit) {
    state.army = {0, 1};
    WinConditionTool& conditions = *WinConditionTool::getInstance();
    conditions.InitBattleCondition();
    // The foe comes to side 0 as a guest and goes back to side 1 before the grant, so no loan is
    // open when he is recruited.
    for (const int side : {0, 1}) commandOf(59, Bytes().shorts({20, side, 0}))->HandleScript();
    play(100, "1\n21&1&7");
    returnBorrowedHeroes();
    EXPECT_THAT(state.army, ElementsAre(0, 1, 20));
    EXPECT_EQ(foe.getActorIdAttributeValue("ACTOR_LEVEL"), 7) << "as the server knows him after a victory";
    conditions.BattleFailedSetDate();
    EXPECT_THAT(state.army, ElementsAre(0, 1));
}

TEST_F(MessagesTest, CostsArePaidWholeAndChoicesOnlyPriced) {
    state.gold = 100;
    state.jade = 5;
    play(100, "4\n10001&100&1\n10000&6&2");
    EXPECT_THAT(state.choiceAffordable, ElementsAre(Pair(1, 1), Pair(2, 0)));
    // The gold would suffice but 6 jade is more than 5, so neither is taken.
    play(100, "3\n10001&30\n10000&6");
    // Two lines for the same kind don't add up: the later 40 replaces the 30, which leaves 100 -
    // 40 = 60.
    play(100, "3\n10001&30\n10001&40");
    EXPECT_EQ(state.gold, 60);
}

TEST_F(MessagesTest, AHerosTraitListStaysPacked) {
    // The repeated 12 is stored once; the next message removes 34, and the last one lacks its
    // third line and adds nothing.
    play(9, "12,34,12,56,\n1\n1");
    play(9, "34,\n0\n1");
    play(9, "78,\n1");
    EXPECT_THAT(hero.extraSeids, ElementsAre(12, 56));
}

TEST_F(MessagesTest, AMovementAreaNamesHeroNumbers) {
    state.battleSceneNo = 8;
    play(6, "1,2,5\n20");
    EXPECT_EQ(foe.moveBarrierScene, 0);
    play(6, "(7,2)-(1,9)\n20,");
    // Map cells lie 2 above the numbers in the text, and the corners may come in either order: x
    // from 1 and 7 becomes 3 to 9, y up to 9 becomes 11. The scene is kept as its number plus one,
    // so 0 can mean no barrier.
    EXPECT_EQ(std::tuple(foe.moveBarrierScene, foe.moveBarrierMinX, foe.moveBarrierMaxX, foe.moveBarrierMaxY),
              std::tuple(9, 3, 9, 11));
    // The empty entry after the last comma reads as 0, which is the hero's id.
    EXPECT_EQ(hero.moveBarrierScene, 9);
}

TEST_F(MessagesTest, LivingAmbushersAppearOneAfterTheOther) {
    foe.hidden = archer.hidden = enlist(22, 2, 3, 3).hidden = 1;
    unit(22).setActorIdAttribute("CUR_HP", 0);
    const auto ambush = message(112, "5,5|0,0");
    EXPECT_EQ(play(*ambush), 8);
    EXPECT_EQ(std::tuple(foe.hidden, archer.hidden, unit(22).hidden), std::tuple(0, 0, 1));
    // Nobody who is alive is still hidden, so the second run has nothing to wait for.
    EXPECT_EQ(play(*ambush), 0);
}

TEST_F(MessagesTest, AnAreaLossNeverKillsAndRunsOnceEachTime) {
    foe.setActorIdAttribute("CUR_HP", 100);
    archer.setActorIdAttribute("CUR_HP", 20);
    enlist(22, 2, 4, 4).setActorIdAttribute("CUR_HP", 0);
    const int before = hpOf(hero);
    // The last line is a range of hero numbers, 21 to 23, since the archer with number 22 is hit
    // too. The far corner lies way outside the map and must not overflow.
    const auto fire = message(400, "1\n0,-30\n0,0|2000000000,2000000000\n21,23");
    play(*fire);
    play(*fire);
    // Two runs take 30 each from the foe, 100 to 40, while the archer's 20 stops at 1.
    EXPECT_EQ(std::tuple(hpOf(foe), hpOf(archer), hpOf(hero)), std::tuple(40, 1, before));
    EXPECT_EQ(hpOf(unit(22)), 0) << "nor does it raise the fallen";
}

TEST_F(MessagesTest, EachUnitDrawsDifferentBuffs) {
    for (const int buff : {3, 4, 6}) addBuff(buff, false);
    play(115, "3|2|3,4,6");
    for (const HistoryActor* each : state.enemyList)
        EXPECT_EQ(each->isBuff(3) + each->isBuff(4) + each->isBuff(6), 2);
    EXPECT_TRUE(hero.buffs.empty());
}

TEST_F(MessagesTest, RandomEnemiesStopWhenHeroesOrCellsRunOut) {
    play(111, "9\n1,0,1|5,1\n1,24,20\n0\n3\n2");  // heroes 21 and 22 are there already
    ASSERT_EQ(state.enemyList.size(), 5u);
    std::set<int> columns;
    // The first two entries are the foe and the archer, who were there before.
    for (const HistoryActor* each : std::span(state.enemyList).subspan(2)) {
        EXPECT_EQ(std::tuple(each->cell_y, each->direction, each->getActorIdAttributeValue("ACTOR_LEVEL")),
                  std::tuple(3, 2, 2));
        columns.insert(each->cell_x);
    }
    EXPECT_EQ(columns.size(), 3u);

    play(111, "5\n1,0,3|2,3\n1,31,39\n0");  // own units stand on two of the three cells
    // Only one of the three cells is free, so one of the five wanted enemies is placed.
    EXPECT_EQ(state.enemyList.size(), 6u);
    play(111, "3\n2,0,0|90,90\n2,26,27\n0");
    EXPECT_EQ(state.enemyList.size(), 6u);
}

TEST_F(MessagesTest, AWithdrawnUnitThatWasTakenOverGoesBack) {
    moveToSide(foe, Sides::Own);
    foe.controlRounds = 2;
    play(99, "1\n21");
    EXPECT_THAT(state.ownList, ElementsAre(&comrade));
    EXPECT_THAT(state.enemyList, ElementsAre(&archer, &foe));
}

TEST_F(MessagesTest, CountsRunOnAcrossLines) {
    hero.quality = ally.quality = foe.quality = 3;
    hero.controlRounds = 1;
    play(334, "1,4,3\n2,3,3");
    // The extra parentheses keep the comma between the template arguments from splitting the
    // macro's arguments.
    EXPECT_EQ(std::pair(state.scriptVars[1], state.scriptVars[2]), (std::pair<int16_t, int16_t>(1, 3)));
    ally.equipSlots[0].setGoods(kSword);
    play(333, "3,2,0,1\n4,2,0,-1\n5,1,0,1");
    EXPECT_EQ(std::tuple(state.scriptVars[3], state.scriptVars[4], state.scriptVars[5]), std::tuple(1, 1, 1));
}

TEST_F(MessagesTest, AWeatherScheduleCountsFromThisRound) {
    state.curRound = 4;
    play(301, "0,5");
    EXPECT_TRUE(state.weatherSchedule.empty());
    play(301, "2,3");
    // Key 0 holds the round in which the schedule began.
    EXPECT_THAT(state.weatherSchedule, ElementsAre(Pair(0, 4), Pair(2, 3)));
    EXPECT_EQ(state.curWeather, 3);
}

}  // namespace
