/*
 * Checks the calculations behind the clan battles: boss health and stages, rewards, drills and the
 * barracks shop. Each test gives a reply as JSON text to the matching loader and compares the
 * resulting fields, with entries mixed in that are unknown to the tables or of the wrong type.
 * Loaders also write outside their own result, into the history and the city data, so the tests
 * set or clear those values first where the outcome depends on them.
 */
#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/MapDateInfo.h"
#include "support/SampleSession.h"
#include "ui/citywar/CityData.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/clanbattles/barracks/BarracksGoods.h"
#include "ui/clanbattles/boss/ClanArmyBattleElem.h"
#include "ui/clanbattles/boss/ClanArmyBattleLayer.h"
#include "ui/clanbattles/military/AramyData.h"

using testing::ElementsAre;
using testing::Pair;

namespace {

struct ClanBattleRules : testing::Test, SampleSession {
    static Json::Value parsed(const char* text) {
        Json::Value value;
        readJson(text, value);
        return value;
    }
};

}  // namespace

// Rounding up keeps a living boss off zero: 1 of 1000000 still shows 1. Exact shares such as 30 of
// 100 must not slip to 31, INT_MAX must not overflow when scaled and is capped at 100, and a full
// value of 0 or negative health gives 0.
TEST(ClanBossHealth, IsRoundedUpExactly) {
    const struct {
        int left, full, percent;
    } kCases[] = {{1, 1000000, 1}, {0, 9, 0},  {30, 100, 30},    {60, 100, 60},
                  {5, 0, 0},       {-4, 9, 0}, {INT_MAX, 9, 100}};
    for (const auto& [left, full, percent] : kCases)
        EXPECT_EQ((ClanArmyBattleElem{.EiBossCurHp = left, .EiBossMaxHp = full}.percentLeft()), percent)
            << left;
}

TEST_F(ClanBattleRules, StagesFollowTheTableAndTakeWhatTheServerTells) {
    // War 1501 comes twice and the later record counts. The bare 4 is passed over, and the reply's
    // order doesn't matter.
    const auto stages = ClanArmyBattleElem::stagesOf(parsed(R"([{"warID":1503}, {"warID":77}, 4,
        {"warID":1501,"boosHP":1}, {"warID":1501,"boosHP":900,"goods":[{"goodID":2001,"count":2},{"goodID":98765}]}])"));
    ASSERT_EQ(stages.size(), 4u);
    EXPECT_EQ(stages[0].EiBossCurHp, 900);
    // Goods 98765 have no row in the tables and are left out.
    EXPECT_THAT(stages[0].shownGoods(), ElementsAre(Pair(2001, 2)));
    EXPECT_FALSE(stages[1].EiIsOpen);
    // War 1503 came with neither health nor goods, so it counts as untouched and shows the drops
    // from the table.
    EXPECT_EQ(stages[2].percentLeft(), 100);
    EXPECT_EQ(stages[2].shownGoods(), qmData->warMap.row(1503)->dropGoods);
    EXPECT_EQ(stages[3].war, nullptr);
}

// The two entries of 2003 add up to 10 and keep the first place. The unknown goods and the bare
// text are skipped.
TEST_F(ClanBattleRules, GoodsAreSummedInTheOrderOfTheirFirstEntry) {
    EXPECT_THAT(summedGoods(parsed(R"([{"goodID":2003,"count":5}, {"goodID":98765,"count":1}, "x",
                                       {"goodID":10001,"count":300}, {"goodID":2003,"count":5}])")),
                ElementsAre(Pair(2003, 10), Pair(10001, 300)));
}

TEST_F(ClanBattleRules, TheTotalsOfTheRankRewardComeLast) {
    // Amounts of gold are new totals, not gains. The rank reward is applied after the plain one,
    // so 100 replaces 70 and nothing is summed.
    ClanArmyBattleLayer::takeRewards(parsed(R"({"gold":70, "goods":[{"goodID":10001,"count":20}],
        "rankGoods":{"gold":100, "goods":[{"goodID":10001,"count":30}]}})"));
    EXPECT_EQ(history->gold, 100);
}

TEST_F(ClanBattleRules, ADrillIsRefusedForTheCountThenTheLevelThenTheLock) {
    Military military;
    // Id 999 is unknown and dropped. Unit 1 is both at its highest level and locked, unit 2 only
    // locked, and the lock of unit 3 is a number instead of a boolean and doesn't count.
    military.LoadJson(
        parsed(R"({"upMilitaryNum":1, "military":[{"id":999}, {"id":1,"lv":3,"maxLv":3,"locked":true},
                                 {"id":2,"maxLv":3,"locked":true}, {"id":3,"maxLv":3,"locked":1}]})"));
    ASSERT_EQ(military.units.size(), 3u);
    EXPECT_STREQ(military.refusalFor(military.units[1]), "gxbyszddj");
    EXPECT_STREQ(military.refusalFor(military.units[2]), "juanzengclosed");
    EXPECT_EQ(military.refusalFor(military.units[3]), nullptr);
    // With no upgrades left, unit 1 gets a different reason than before, which shows that the
    // count is checked ahead of the level.
    military.upgradesLeft = 0;
    EXPECT_STREQ(military.refusalFor(military.units[1]), "jzcsyyw");
}

TEST_F(ClanBattleRules, TheLastCostIsThePriceAndTheGuardsLearnTheStock) {
    history->jade = 250;
    // Clears stock from earlier tests, so the 9 found at the end can only come from loading the
    // shop.
    CityData::getInstance()->init();
    const auto goods = BarracksGoods::LoadJson(parsed(R"({"shop":[
        {"id":7, "buyTimes":9, "cost":[{"goodID":10001,"count":1}, {"goodID":10000,"count":100}]},
        {"id":8, "cost":[{"goodID":10000,"count":0}]}, {"id":9, "cost":[{"goodID":2001,"count":1}]},
        {"id":10, "cost":[{"goodID":2510,"count":1}]}]})"));
    std::vector<int> most;
    for (const BarracksGoods& kind : goods) most.push_back(kind.affordable());
    // Kind 7 is judged by its last cost: 250 / 100 gives 2, below its stock of 9. A price of 0
    // gives 1 and avoids a division by zero.
    EXPECT_THAT(most, ElementsAre(2, 1, 1, 0));
    EXPECT_EQ(CityData::getInstance()->armyShop[7].StoreNum, 9);
}
