/*
 * Checks the player's progress through the wars: what a server reply or a won battle records, and
 * what is offered next. A war id is looked up in the small tables below to find its campaign, and
 * each campaign keeps its own highest war. Fight counts live in PlayerInfo, reached through the
 * global history, so progress and player data must agree after each win. Argument 0 asks for the
 * normal campaign and 2 for the elite one.
 */
#include "model/wars/MapDateInfo.h"

#include <gtest/gtest.h>

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "support/LoadedTables.h"

/// Campaign maps 1 (wars 1 and 2) and 2 (war 3), elite map 9 (wars 11 and 12), city wars 21 and 22.
class MapDateInfoTest : public testing::Test {
protected:
    // Progress reads and writes the fight counts of the player, so history and playerInfo must
    // exist before a test uses it.
    MapDateInfoTest() {
        history = &state;
        state.playerInfo = std::make_shared<PlayerInfo>();
    }
    ~MapDateInfoTest() override { history = nullptr; }

    static Json::Value json(const char* text) {
        Json::Value value;
        EXPECT_TRUE(readJson(text, value));
        return value;
    }

    LoadedTables tables{
        {"net_map_war", R"([{"mapid":1,"warid":1},{"mapid":1,"warid":2},{"mapid":2,"warid":3}])"},
        {"net_map_war_elite", R"([{"mapid":9,"warid":11},{"mapid":9,"warid":12}])"},
        {"net_map_name", R"([{"mapid":1},{"mapid":2},{"mapid":9,"model":2},{"mapid":10}])"},
        {"net_map_city_war", R"([{"mapid":50,"warid":21},{"mapid":50,"warid":22}])"},
        {"net_story_war", R"([{"mapid":70,"warid":400},{"mapid":70,"warid":401}])"},
    };
    History state;
    MapDateInfo progress;
};

TEST_F(MapDateInfoTest, AReplyIsSortedByCampaignAndReplacesTheProgress) {
    // Key 0 holds the attacks and key 1 the refreshes of war 2. The reply does not carry them, so
    // the entry must take them from here.
    state.playerInfo->warCountMap[2] = {{0, 5}, {1, 1}};
    // The reply mixes campaign, elite, city and story wars with an unknown id, a star given as
    // text and two entries that are no objects. The bad entries must not stop the others from
    // loading.
    progress.loadJson(json(R"([{"mapID":1,"warID":2,"star":3,"score":90},{"warID":11,"star":1},{"warID":21},
                               {"warID":401,"star":"3"},{"warID":999},7,null])"));
    const MapDateInfo::Elem shown = progress.getMapDateElem(2);
    ASSERT_NE(shown, nullptr);
    EXPECT_EQ(shown->STAR, 3);
    EXPECT_EQ(shown->ATTACKNUM, 5);
    EXPECT_EQ(shown->RefNum, 1);
    EXPECT_NE(progress.getMapCityDateElem(21), nullptr);
    EXPECT_NE(progress.getHeroicMapDateElem(999), nullptr) << "a war without a row";
    EXPECT_EQ(progress.getMaxWarId(0), 2);
    EXPECT_EQ(progress.getMaxWarId(2), 11);
    EXPECT_EQ(progress.getRomanceWinGq(70), 1);

    progress.setCurWarId(1);
    progress.loadJson(json("[]"));
    EXPECT_EQ(progress.getMapDateElem(2), nullptr);
    // Three values that must each fall back to 0 are checked as one sum.
    EXPECT_EQ(progress.getMaxWarId(0) + progress.getMaxWarId(2) + progress.getCurWarId(0), 0);
    EXPECT_EQ(progress.getMaxCityWarId(), 21) << "city ids only grow";
    EXPECT_EQ(shown->SCORE, 90) << "a screen still shows it";
}

TEST_F(MapDateInfoTest, AWonWarKeepsItsBestAndCountsItsAttacks) {
    progress.setCurWarId(1);
    progress.AddBattleWinDate(1, 2, 2, 70, 1);
    EXPECT_EQ(progress.getCurWarId(0), 0) << "a new highest war is offered anew";
    progress.setCurWarId(1);
    // The second win has fewer stars but a higher score, so the best of each is kept separately: 2
    // stars and 80. War 2 is no longer a new highest war, and the chosen war therefore stays 1.
    progress.AddBattleWinDate(1, 2, 1, 80, 1);
    EXPECT_EQ(progress.getCurWarId(0), 1);
    const MapDateInfo::Elem war = progress.getMapDateElem(2);
    EXPECT_EQ(war->STAR, 2);
    EXPECT_EQ(war->SCORE, 80);
    EXPECT_EQ(war->ATTACKNUM, 2);
    EXPECT_EQ(state.playerInfo->warCountMap[2][0], 2);
    EXPECT_TRUE(progress.isPassed(2) && !progress.isPassed(1));

    progress.AddBattleCityWinDate(50, 21, 3, 0, 1);
    EXPECT_EQ(progress.getMaxCityWarId(), 21);
    EXPECT_EQ(progress.getMaxWarId(0), 2);
}

TEST_F(MapDateInfoTest, EachDayBringsAllFightsOfAWarAndForgetsNoWin) {
    // Stages are counted under the war id times 100 plus the stage. Without a stage the 2 fights
    // of key 400 leave 3 - 2 = 1; for stage 3 the keys 40000 and 40003 give 1 + 1, which also
    // leaves 1.
    state.playerInfo->loadJson(json(R"({"warCount":{"400":{"num":2},"40000":{"num":1},"40003":{"num":1}}})"));
    NetWarInfo war{.warId = 400, .numberBattle = 3};
    EXPECT_EQ(progress.fightsLeft(war), 1);
    war.stage = 3;
    EXPECT_EQ(progress.fightsLeft(war), 1) << "those of all stages, and of none";
    // One day in seconds, after which the old counts no longer apply.
    Deadline::skip(86'400);
    EXPECT_EQ(progress.fightsLeft(war), 3);
    // A win at stage 2 also uses up a fight for stage 3, and it marks the war itself, 400, as
    // passed.
    progress.AddHeroicBattleWinDate(40002, 1);
    EXPECT_EQ(progress.fightsLeft(war), 2);
    EXPECT_TRUE(progress.isPassed(400));
}

TEST_F(MapDateInfoTest, AWinInAnotherModeIsFiledByItsMode) {
    const struct {
        int mode, mapId, star;
    } cases[] = {{BattleModes::Activity, 9998, 0}, {BattleModes::ClanSeason, 9998, 0},
                 {BattleModes::Scenario, 70, 1},   {BattleModes::WolfCity, 70, 1},
                 {BattleModes::Expedition, 70, 0}, {BattleModes::BattleTower, 70, 0}};
    for (const auto& [mode, mapId, star] : cases) {
        state.BattleMode = mode;
        // Clearing makes each case create its entry anew; otherwise the map and stars of the
        // previous mode could remain. The win after the loop skips this on purpose and raises the
        // count to 2.
        progress.clearMapDate();
        progress.AddHeroicBattleWinDate(400, 1);
        const MapDateInfo::Elem war = progress.getHeroicMapDateElem(400);
        EXPECT_EQ(war->MAPID, mapId) << mode;
        EXPECT_EQ(war->STAR, star) << mode;
    }
    progress.AddHeroicBattleWinDate(400, 1);
    EXPECT_EQ(progress.getHeroicMapDateElem(400)->ATTACKNUM, 2);
}

TEST_F(MapDateInfoTest, TheNextWarStaysWithinItsCampaign) {
    EXPECT_EQ(progress.getNextWarId(0), 1);
    EXPECT_EQ(progress.getNextWarId(2), 11) << "the first war of the elite map";
    EXPECT_EQ(progress.getNextCityWarId(0), 21);
    progress.setMaxWarId(2);
    EXPECT_EQ(progress.getNextWarId(0), 3);
    // War 3 is the last of its campaign, so the answer stays 3 rather than running on into the
    // elite wars. Wars 12 and 22 end their campaigns in the same way.
    progress.setMaxWarId(3);
    EXPECT_EQ(progress.getNextWarId(0), 3) << "an elite war follows";
    progress.setMaxWarId(12);
    EXPECT_EQ(progress.getNextWarId(2), 12) << "a city war follows";
    progress.setCityMaxWarId(21);
    EXPECT_EQ(progress.getNextCityWarId(0), 22);
    EXPECT_EQ(progress.getNextCityWarId(1), 21);
    progress.setCityMaxWarId(22);
    EXPECT_EQ(progress.getNextCityWarId(0), 22);
}

TEST_F(MapDateInfoTest, StarsAndMapsAreCompleteWithTheirLastWar) {
    for (const int war : {1, 2, 11}) progress.AddBattleWinDate(1, war, 3, 0, 1);
    EXPECT_EQ(progress.getMapTotalStar(1), 6);
    EXPECT_TRUE(progress.isYLTXPassed(1));
    EXPECT_FALSE(progress.isYLTXPassed(2));
    // The number is the one-based place in net_map_name, not a map id: place 4 is map 10, which
    // has no wars, and place 5 lies past the end.
    EXPECT_FALSE(progress.isYLTXPassed(4)) << "a map without wars";
    EXPECT_FALSE(progress.isYLTXPassed(5)) << "no such map";
    // Wars 1 and 2 give 6 stars. The 3 of elite war 11 would make 9, the full count of the three
    // campaign wars, so counting them would wrongly report completion.
    EXPECT_FALSE(progress.isTotalStar()) << "elite stars don't count";
    progress.AddBattleWinDate(2, 3, 3, 0, 1);
    EXPECT_TRUE(progress.isTotalStar());

    progress.setMapTreasure({{1, {{2, 2}}}});
    progress.addMapTreasure(1, 4, 1);
    EXPECT_EQ(progress.getMapTreasure(1), (IntMap{{2, 1}, {4, 1}}));
}
