// Commands on money, abilities, goods and sides.
#include "SceneBytes.h"
#include "model/state/BorrowedHeroes.h"
#include "script/ScriptValues.h"
#include "support/BattleFixture.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

// Runs commands by number with hand-built parameter bytes. The ids in these bytes are 0 for hero,
// 1 for comrade, 10 for ally, 20 for foe and 21 for archer.
class ArmyCommandsTest : public BattleFixture {
protected:
    /// Answers the frames that it waited.
    static int runToEnd(int code, const Bytes& parameters) {
        // The command keeps its progress between calls, so one object has to serve all frames.
        const std::unique_ptr<Script> command = commandOf(code, parameters);
        int frames = 0;
        while (command->HandleScript() > 0) ++frames;
        return frames;
    }
};

TEST_F(ArmyCommandsTest, MoneyStopsAtItsLimitsAndTheGaugeTakesTime) {
    state.mapIndex = 1;
    // Operation 0 sets, 1 adds, 2 subtracts and 3 changes nothing. Gold stops at 0 and takes no
    // frames. Kind 2 stays within 0 and 100 and waits three frames for each point asked for, even
    // where the limit cuts it: 95 + 10 ends at 100 after 30 frames, and 50 to 46 takes 12.
    const struct {
        int kind, start, operation, amount, result, frames;
    } cases[] = {{0, 300, 2, 500, 0, 0}, {0, 300, 1, 500, 800, 0}, {2, 95, 1, 10, 100, 30},
                 {2, 5, 2, 10, 0, 30},   {2, 50, 0, 46, 46, 12},   {2, 50, 3, 46, 50, 0}};
    for (const auto& [kind, start, operation, amount, result, frames] : cases) {
        int& money = kind == 0 ? state.gold : state.scriptMoney;
        money = start;
        EXPECT_EQ(runToEnd(58, Bytes().shorts({kind, operation}).wides({amount})), frames);
        EXPECT_EQ(money, result);
    }
    // Gold is 800 since the second case. Comparison 0 means at least, 1 less than, 2 equal, and 3
    // fails.
    const auto gold = [](int comparison, int amount) {
        return commandOf(55, Bytes().shorts({0}).wides({amount}).shorts({comparison}))->HandleScript() == 0;
    };
    EXPECT_TRUE(gold(0, 800) && gold(1, 801) && gold(2, 800));
    EXPECT_FALSE(gold(0, 801) || gold(1, 800) || gold(3, 800));
}

TEST_F(ArmyCommandsTest, AttributesChangeWithinTheirLimits) {
    hero.setActorIdAttribute("BASE_HP", 100);
    hero.setActorIdAttribute("GOODS_ADD_HP", 20);
    // HP stops at BASE_HP plus GOODS_ADD_HP: 90 + 50 gives 120, not 140. Attribute 6 keeps CUR_MP
    // from falling below 0, while attribute 8 takes it to 5 - 8 = -3.
    const struct {
        int attribute, mode, value;
        AttributeKey key;
        int start, result;
    } cases[] = {{7, 1, 50, "CUR_HP", 90, 120},    {7, 1, 10, "CUR_HP", 90, 100},
                 {6, 2, 8, "CUR_MP", 5, 0},        {6, 0, 8, "BASE_MP", 5, 8},
                 {8, 2, 8, "CUR_MP", 5, -3},       {0, 2, 8, "CUR_POWER", 50, 42},
                 {11, 1, 8, "BASE_DEFENCE", 1, 9}, {9, 3, 8, "ACTOR_LEVEL", 5, 5}};
    for (const auto& [attribute, mode, value, key, start, result] : cases) {
        hero.setActorIdAttribute(key, start);
        runToEnd(56, Bytes().shorts({0, attribute, mode}).wides({value}));
        EXPECT_EQ(hero.getActorIdAttributeValue(key), result) << attribute << ' ' << mode;
    }
}

TEST_F(ArmyCommandsTest, CopiesLeaveTheSourceAndTheTargetsWoundsAlone) {
    foe.setActorIdAttribute("CUR_DEFENCE", 77);
    foe.setActorIdAttribute("BASE_SPEED", 9);
    foe.equipSlots[1].setGoods(kArmour);
    hero.setActorIdAttribute("CUR_HP", 3);
    // Choices 20 and 49 together bring CUR_DEFENCE and the armour from the foe to comrade.
    for (const int choice : {20, 49}) runToEnd(112, Bytes().shorts({20, 1}).wides({choice}));
    EXPECT_EQ(comrade.getActorIdAttributeValue("CUR_DEFENCE"), 77);
    EXPECT_TRUE(comrade.equipSlots[1].getGoodsId() == kArmour && foe.equipSlots[1].getGoodsId() == kArmour);
    runToEnd(108, Bytes().shorts({20, 0}));
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_SPEED"), 9);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 3);
}

TEST_F(ArmyCommandsTest, GoodsAreTakenFromTheBagFirst) {
    state.army = {0, 1};
    state.bag = {std::make_shared<HistoryGoods>(kSword), std::make_shared<HistoryGoods>(kRing),
                 std::make_shared<HistoryGoods>(kSword)};
    for (HistoryActor* const wearer : {&hero, &comrade}) wearer->equipSlots[0].setGoods(kSword);
    // Commands count goods from 0, hence the - 1. The bag gives one sword.
    runToEnd(111, Bytes().shorts({kSword - 1}));
    EXPECT_EQ(state.bag.size(), 2u);
    // Two are due now: the bag gives its last sword, and the hero, first in the army, gives his.
    state.scriptVars.set(ScriptValues::GoodsToTake, 2);
    runToEnd(111, Bytes().shorts({kSword - 1}));
    EXPECT_TRUE(state.bag.size() == 1 && !hero.equipSlots[0].isGoods() && comrade.equipSlots[0].isGoods());

    state.consumables[kHerb] = 3;
    // GoodsToTake is still 2, so the herbs go from 3 to 1 and then stop at 0.
    for (const int left : {1, 0}) {
        runToEnd(111, Bytes().shorts({kHerb - 1}));
        EXPECT_EQ(state.consumables[kHerb], left);
    }
}

TEST_F(ArmyCommandsTest, ChangesOfSideLastUntilTheBattleEnds) {
    state.army = {0, 1};
    ally.setActorIdAttribute("CUR_HP", 0);
    // Side 0 is the player's, 1 the friends', and 255 puts comrade among the enemies. The ally has
    // no HP left and stays where he is.
    for (const auto& [id, direction] : {std::pair{20, 0}, {10, 0}, {1, 255}, {21, 1}, {0, 2}})
        runToEnd(59, Bytes().shorts({id, direction, 0}));
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &foe));
    EXPECT_THAT(state.friendList, ElementsAre(&ally, &archer));
    EXPECT_THAT(state.enemyList, ElementsAre(&comrade));
    EXPECT_THAT(state.army, ElementsAre(0, 20));
    returnBorrowedHeroes();
    EXPECT_THAT(state.army, UnorderedElementsAre(0, 1));
    EXPECT_EQ(comrade.side, 0);
}

TEST_F(ArmyCommandsTest, AFireComesAfterItsDelayAndIsTakenAwayOnce) {
    const std::unique_ptr<Script> lights = commandOf(33, Bytes().wides({1, 2}).shorts({0, 2, 3}));
    // The fire appears in the third run, and the command waits on until the sixth.
    for (int run = 1; run <= 6; ++run) {
        EXPECT_EQ(lights->HandleScript() > 0, run < 6);
        EXPECT_EQ(state.mapElems.size(), run < 3 ? 0u : 1u);
    }
    state.mapElems.emplace_back(4, 4, 1);
    // The second removal finds no fire on that cell and must leave the one at 4, 4.
    for (int again = 0; again < 2; ++again)
        EXPECT_EQ(runToEnd(33, Bytes().wides({1, 2}).shorts({1, -1, 0})), 0);
    EXPECT_EQ(state.mapElems.size(), 1u);
}

TEST_F(ArmyCommandsTest, OnlyAUnitThatIsGoneIsRevivedBesideAnother) {
    const Bytes besideFoe = Bytes().shorts({0, 1}).wides({0}).shorts({20}).wides({39, -1}).shorts({2, 1});
    // Comrade is alive and visible, so nothing happens. Once he is hidden and without HP, he
    // appears at 1, 3, diagonal to the foe at 2, 2.
    runToEnd(109, besideFoe);
    EXPECT_EQ(comrade.cell_y, 5);
    comrade.hidden = 1;
    comrade.setActorIdAttribute("CUR_HP", 0);
    runToEnd(109, besideFoe);
    EXPECT_THAT((std::array<int, 4>{comrade.cell_x, comrade.cell_y, comrade.hidden, comrade.direction}),
                ElementsAre(1, 3, 0, 2));
    EXPECT_GT(comrade.getActorIdAttributeValue("CUR_HP"), 0);
}

}  // namespace
