/*
 * Loads season replies into a StandDetailsTool and checks the line-ups, boss upgrades and scores
 * it keeps. A reply maps a war to another war number, and that number leads to a line-up file,
 * which the tests put into a temporary directory first. The upgrade step comes from the heroes
 * used on the wars that an upgrade row lists, as told by a reply or by setWarIdActorList. Each
 * call of enter() stands for a fresh reply.
 */
#include "model/wars/StandDetailsTool.h"

#include <gtest/gtest.h>

#include "base/JsonRead.h"
#include "support/LoadedTables.h"

class StandDetailsToolTest : public testing::Test {
protected:
    void enter(const char* reply) {
        Json::Value result;
        EXPECT_TRUE(readJson(reply, result));
        // The 3 is also the second number in the names of the line-up files, as in 7_3.json.
        season.loadStandDetailsJson(5, 3, result);
    }

    LoadedTables tables{
        {"net_map_war", R"([{"warid":601},{"warid":602}])"},
        {"net_seasonnew_war_up",
         R"([{"warid":900,"type":1,"condition":"0,3","war_condition":"601,602,777"},
             {"warid":900,"type":1,"condition":"4,10"},
             {"warid":901,"type":2,"condition":"0,99","war_condition":"601"},
             {"warid":902,"type":1,"condition":"5,9","war_condition":"601"}])"},
    };
    TempDirectory files;  // where the line-ups are looked up now
    StandDetailsTool season;
};

TEST_F(StandDetailsToolTest, TheLineUpOfAWarIsFoundByHeroOrByJob) {
    files.put("packaged/game/json_war/7_3.json",
              R"([{"hid":0,"jobid":12,"weapon_id":"101,102|7","armour_id":"5","assist_id":"","skill_lv":-2},
                  {"hid":35,"jobid":12,"quality":4,"boss":"1,-50","seid":"8,9","shuxing":"0,10"},
                  "no entry"])");
    files.put("packaged/game/json_war/8_3.json", "[{");
    enter(R"({"warList":{"900":7,"901":8,"902":"7"},"skillList":{"skillList":[3],"seidList":[731,"x"]}})");

    EXPECT_EQ(season.getNewWarId(900), 7);
    EXPECT_EQ(season.getNewWarId(902), 0) << "no number";
    // An entry with hid 0 is found by its job. The one with a hero is found by that hero alone,
    // though it names job 12 too. Both maps hold the index into the list of line-ups.
    EXPECT_EQ(season.lineupByJob[900], (std::map<int, int>{{12, 0}}));
    EXPECT_EQ(season.lineupByHero[900], (std::map<int, int>{{35, 1}}));
    const NetExternalEquip &byJob = season.lineups[900][0], &byHero = season.lineups[900][1];
    EXPECT_EQ(byJob.weapon, (NetExternalEquip::Slot{101, 102}));
    // What follows the bar in "101,102|7" is the stone, and the numbers before it fill the slot.
    EXPECT_EQ(byJob.weaponStone, 7);
    EXPECT_EQ(byJob.armour, (NetExternalEquip::Slot{5}));
    EXPECT_EQ(byJob.assist, NetExternalEquip::Slot{});
    EXPECT_EQ(byJob.skillLevel, -2);
    EXPECT_EQ(byHero.boss, (IntMap{{0, 1}, {1, -50}}));
    EXPECT_EQ(byHero.shuxing, (IntMap{{0, 0}, {1, 10}}));
    EXPECT_FALSE(season.lineups.contains(901)) << "a broken file";
    // The text among the seids is skipped without losing the number before it.
    EXPECT_TRUE(season.bannedSkills.contains(3) && season.bannedSeids == std::set<int>{731});

    // A reply without these members empties them, so nothing of an earlier season reply lingers.
    enter("{}");
    EXPECT_TRUE(season.lineups.empty() && season.warList.empty() && season.bannedSkills.empty());
}

TEST_F(StandDetailsToolTest, ABossGrowsWithTheHeroesUsedOnItsWars) {
    enter(R"({"warHeroes":{"601":[1,2,3],"777":[50,51]}})");
    // War 601 gives 3 heroes, which fits 0 to 3. With the two of war 777 there would be 5, and the
    // answer would be 2.
    EXPECT_EQ(season.getBossAddAffectOrder(900), 1);
    season.setWarIdActorList(602, {3, 4});
    EXPECT_EQ(season.getBossAddAffectOrder(900), 2) << "4 heroes; those of a war without a row don't count";
    EXPECT_EQ(season.getBossAddAffectOrder(901), 0) << "another kind of upgrade";
    EXPECT_EQ(season.getBossAddAffectOrder(902), 0) << "no step fits";
    EXPECT_EQ(season.getBossAddAffectOrder(903), 0) << "no upgrades";
}

TEST_F(StandDetailsToolTest, AWarKeepsItsBestScore) {
    enter(R"({"warListScore":{"900":90}})");
    season.setWarIdScore(900, 80);
    season.setWarIdScore(901, -5);
    EXPECT_EQ(season.getWarIdScore(900), 90);
    // The first score of a war is stored even below 0, as there is none yet to compare it with.
    EXPECT_EQ(season.getWarIdScore(901), -5);
    season.setWarIdScore(900, 95);
    EXPECT_EQ(season.getWarIdScore(900), 95);
    // Scores alone make no passed war; it takes AddBattleWinDate.
    EXPECT_EQ(season.getFirstMaxPass(), 0);
    season.AddBattleWinDate(900, {});
    EXPECT_EQ(season.getFirstMaxPass(), 900);
}
