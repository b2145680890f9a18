#include <gtest/gtest.h>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/StandDetailsTool.h"
#include "support/SampleSession.h"
#include "ui/season/SeasonData.h"
#include "ui/season/SeasonEntry.h"
#include "ui/season/exchange/StandVxActivity.h"
#include "ui/season/fund/IntegralActivity.h"
#include "ui/season/map/SeasonCities.h"

namespace {

Json::Value seasonJson(const char* text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value));
    return value;
}

class SeasonTest : public testing::Test, public SampleSession {};

}  // namespace

TEST_F(SeasonTest, CitiesOpenByClearsAndCodesAndShowBesideOpenOnes) {
    StandDetailsTool& season = *StandDetailsTool::getInstance();
    season.loadStandDetailsJson(31, 1, seasonJson(R"({"warList":{"2701":2711}})"));
    season.firstPasses = {};
    SeasonCities cities = citiesOfSeason();
    EXPECT_TRUE(cities[2701].bIsOpen && cities[2702].bIsShow);
    EXPECT_FALSE(cities[2702].bIsOpen || cities[2704].bIsShow || cities[2703].getIsOpenShow());
    EXPECT_EQ(seasonMapExtent(cities, 480, 400).width, 470 + 180);
    EXPECT_EQ(seasonMapExtent(cities, 480, 100).height, 100 + 250 / 2);
    EXPECT_EQ(focusedCity(cities, 500), &cities[2701]);

    season.firstPasses = {2701, 2705};
    history->warFlags[99999][301] = 1;
    cities = citiesOfSeason();
    EXPECT_TRUE(cities[2704].bIsOpen && cities[2703].getIsOpenShow());
    EXPECT_TRUE(cities[2705].bIsOpen) << "cleared, though its condition is unmet";
    EXPECT_FALSE(cities[2706].bIsOpen) << "one condition of two";
    EXPECT_EQ(focusedCity(cities, 0), &cities[2705]);
}

TEST_F(SeasonTest, SkillsAndPracticeStayWithTheirArmy) {
    HistoryActor& lord = history->heroes[0];
    enterSeason({}, seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    const int health = lord.getTotalAbility(Ability::Hp);
    const int skill = qmData->net_hero_skill.row(lord.heroRow()->skill)->unlockLevels.begin()->first,
              level = lord.GetSelfSkillLevel(skill);

    Json::Value own = seasonJson(R"({"hero":[{"heroID":1,"lv":60,"practice_hp":2.5}]})");
    own["hero"][0]["skills"][std::to_string(skill)]["lv"] = level + 7;
    leaveSeason(own);
    EXPECT_FALSE(history->seasonBattle);
    ASSERT_EQ(lord.GetSelfSkillLevel(skill), level + 7);
    ASSERT_GT(lord.getTotalAbility(Ability::Hp), health);

    enterSeason({}, seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    EXPECT_EQ(lord.GetSelfSkillLevel(skill), level);
    EXPECT_EQ(lord.getTotalAbility(Ability::Hp), health);
}

TEST(SeasonExchange, UsesLeftAndStockLimitTheAmount) {
    StandVxActivity store;
    store.StandloadActivityJson(seasonJson(R"({"activities":[{"aid":7,"type":2001,"goods":{
        "1":{"max":5,"original":[{"goodID":11,"count":7},{"goodID":12,"count":0}]},
        "2":{"max":5,"condition":1,"original":[{"goodID":11,"count":1}]},
        "3":{"max":5}}}],
        "activitiesStatus":{"7":{"2":3,"3":5}},
        "consumes":[{"goodID":11,"count":99}],"special":[{"goodID":11,"count":20}]})"));
    const GiftRows& rows = store.activities.at(0).rows;
    EXPECT_EQ(store.mostExchanges(*rows.at(1)), 2);
    EXPECT_EQ(store.mostExchanges(*rows.at(2)), 4);
    EXPECT_EQ(rows.at(3)->state, RewardState::Claimed);

    store.bookExchange(*rows.at(1), 2);
    EXPECT_EQ(store.getConsumeGoods(11), 6);
    EXPECT_EQ(rows.at(1)->state, RewardState::Unmet);
    EXPECT_EQ(rows.at(2)->state, RewardState::Claimable);
}

TEST(SeasonFund, ALogChangesOnlyWhatItListsOfThisFund) {
    IntegralActivity fund;
    fund.loadJson(seasonJson(R"({"activities":{"aid":6,"goods":{
        "2":{"goods":{"1":{"str":"second"},"2":{}}},"10":{"price":30,"goods":{"1":{"str":"first"}}}}},
        "activitiesLog":{"orderStatus":[2],"superFundActivityLog":{"6":{"2":{"1":1,"2":1,"9":1}},"7":{"10":{"1":1}}}}})"));
    EXPECT_EQ(fund.levelNameMap.at(1), "first");
    EXPECT_EQ(fund.reward(10, 1)->state, RewardState::Unmet);
    EXPECT_FALSE(fund.hasBoughtAny());

    fund.activitiesLogJson(seasonJson(
        R"({"activitiesLog":{"orderStatus":[2,10],"superFundActivityLog":{"6":{"2":{"1":"1"}}}}})"));
    EXPECT_EQ(fund.reward(2, 1)->state, RewardState::Unmet);
    EXPECT_EQ(fund.reward(2, 2)->state, RewardState::Claimable);
    EXPECT_TRUE(fund.hasBoughtAny());
}
