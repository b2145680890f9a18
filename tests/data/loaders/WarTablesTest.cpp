/*
 * Checks how the war tables of many modes are merged into warMap, keyed by warid, and into the
 * indexes built beside it. A later table overwrites earlier rows in warMap, but index entries
 * outlive the row that made them, so the two can disagree about a war. Several warids are repeated
 * across tables to show which source wins.
 */
#include "support/LoadedTables.h"

namespace {

TEST(Wars, OfALaterTableReplaceEarlierOnes) {
    LoadedTables tables{
        {"net_map_war", R"([{"warid": 500, "mapid": 1, "name": "first", "enemy": "1,2,3||4,5"}, null,
                             {"warid": 501, "mapid": 1, "gk_lv": "2", "name": 5}])"},
        {"net_map_war_elite", R"([{"warid": 800, "mapid": 1}])"},
        {"net_map_city_war", R"([{"warid": 600, "mapid": 70, "model": 1, "plus_hid": "4,5"},
                                  {"warid": 601, "mapid": 70, "name": "city"}])"},
        {"net_fb_war", R"([{"warid": 500, "name": "activity", "heros": "3,1|4,5,6", "itemid": "10001,2"},
                            {"warid": 601, "name": "activity"}])"},
        {"net_daily_war", R"([{"warid": 450, "mapid": 1}])"},
        {"net_daily", R"([{"id": 2, "mapid": 1}, {"id": 3, "mapid": 99}])"},
        {"net_bbwy_war", R"([{"warid": 451, "mapid": 1, "itemid": "9,1|8,2"}])"}};
    EXPECT_EQ(tables->warMap.row(500)->name, "activity");
    EXPECT_EQ(tables->warMap.row(500)->battleMode, 3);
    // The activity row has no mapid and replaces the whole war instead of merging with it, so the
    // mapid 1 of the first row is gone.
    EXPECT_EQ(tables->warMap.row(500)->mapId, 0);
    EXPECT_EQ(tables->warMap.row(501)->gkLevel, 0);
    EXPECT_EQ(tables->warMap.row(800)->stageKind, 2);
    EXPECT_EQ(tables->warMap.row(451)->dropSorted, (IntMap{{0, 9}, {1, 8}}));
    EXPECT_FALSE(tables->warMap.row(1));

    // Maps each warid to the row's place in its own table. The null row still takes a place, so
    // 501 is at 2, and 500 stays listed although warMap now holds another row for it.
    EXPECT_EQ(tables->mapWarIndex[1], (IntMap{{500, 0}, {501, 2}, {800, 0}}));
    EXPECT_EQ(tables->mapWarIndex[70], (IntMap{{600, 0}, {601, 1}}));
    EXPECT_EQ(tables->cityWarMap.row(601)->name, "city") << "keeps the row that warMap lost";
    EXPECT_TRUE(tables->cityPVPWarMap.row(600));
    EXPECT_FALSE(tables->cityPVPWarMap.row(601));
    // An entry of three numbers is dropped, so just 3,1 remains.
    EXPECT_EQ(tables->actSceneMap.row(500)->heroes, (IntMap{{3, 1}}));

    // War 500 is missing because its replacement has map 0, and 451 because its table is loaded
    // after net_daily. The rows are keyed by mapid, not by id.
    EXPECT_EQ(tables->net_daily.row(1)->wars, (IntMap{{0, 450}, {1, 501}, {2, 800}}))
        << "only wars that were loaded before";
    EXPECT_TRUE(tables->net_daily.row(99)->wars.empty());
}

TEST(Wars, OfTheModesHaveTheirMaps) {
    LoadedTables tables{
        {"net_glc_war", R"([{"warid": 1, "mapid": 4}])"},
        {"net_war_ghfb", R"([{"warid": 2, "bossid": 7}, {"warid": 3, "bossid": "7,8"}, {"warid": 4}])"},
        {"net_zmzy_war", R"([{"warid": 5}])"},
        {"net_random_war", R"([{"warid": 5, "suit_id": "1,2||3", "itemid": "6,7"}])"},
        {"net_elite_war", R"([{"warid": 6, "scenes": "a|b&c"}])"},
        {"net_seasonnew_war", R"([{"warid": 8}, {"warid": 7, "first_reward": null}])"},
        {"net_seasonnew_war_up", R"([{"warid": 7}, {"warid": 8}, {"warid": 7, "type": 2}])"}};
    EXPECT_EQ(tables->warMap.row(1)->mapId, 9000);
    EXPECT_EQ(tables->warMap.row(1)->subMapId, 4);
    EXPECT_EQ(tables->warMap.row(2)->boss, (IntMap{{0, 7}}));
    EXPECT_EQ(tables->warMap.row(3)->boss, (IntMap{{0, 7}, {1, 8}}));
    EXPECT_TRUE(tables->warMap.row(4)->boss.empty());
    EXPECT_EQ(tables->warMap.row(5)->battleMode, 17);
    EXPECT_EQ(tables->mapWarIndex[9995], (IntMap{{5, 1}}));
    EXPECT_EQ(tables->net_random_war.row(5)->suits, (IntGroups{{0, {{0, 1}, {1, 2}}}, {1, {{0, 3}}}}));
    EXPECT_EQ(tables->net_elite_war.row(6)->scenes, (TextMap{{0, "a"}, {1, "b&c"}}));
    EXPECT_EQ(tables->mapWarIndex[1000000], (IntMap{{7, 1}, {8, 0}}));
    // The second key is the row's place counted from one across all wars: the second row of war 7
    // is the third in the file.
    EXPECT_EQ(tables->net_seasonnew_war_up.row(7, 3)->type, 2) << "numbered by their place in the whole file";
}

TEST(TrialTower, GivesItsWarsTheRulesOfTheirFloor) {
    LoadedTables tables{
        {"net_war_hero", R"([{"warid": 40, "number": 3, "fix_hid": "9"}])"},
        {"net_proving_list", R"([{"id": 2, "proving_id": 1, "number_limit": 6, "fix_hid": "4,5"}])"},
        {"net_proving_war", R"([{"warid": 40, "list_id": 2, "floor": 1, "enemy": "0"},
                                 {"warid": 41, "list_id": 2, "floor": 2, "enemy": "0,3"},
                                 {"warid": 42, "list_id": 77, "floor": 3, "enemy": "8"}])"}};
    EXPECT_EQ(tables->warMap.row(40)->numberLimit, 6);
    EXPECT_EQ(tables->warMap.row(40)->mapId, 60102);
    // Indexed by proving_id, then list_id, then floor. War 42 is left out, since there is no list
    // 77.
    EXPECT_EQ(tables->provingWars[1][2], (IntMap{{1, 40}, {2, 41}}));
    EXPECT_EQ(tables->net_war_hero.row(40)->number, 3);
    // The hero row keeps its own number 3 but takes fix_hid from the floor, 4,5 instead of 9; each
    // hero id maps to its place counted from one.
    EXPECT_EQ(tables->net_war_hero.row(40)->fixHid, (IntMap{{4, 1}, {5, 2}}));
    // A lone 0 means no enemies, while a 0 in a longer list still takes a place.
    EXPECT_TRUE(tables->net_proving_war.row(40)->enemy.empty());
    EXPECT_EQ(tables->net_proving_war.row(41)->enemy.size(), 2u);

    ASSERT_TRUE(tables->net_proving_war.row(42)) << "a war of an unknown floor stays, without any rule";
    EXPECT_EQ(tables->warMap.row(42)->numberLimit, 0);
    EXPECT_FALSE(tables->net_war_hero.row(42));
}

TEST(CampaignTables, KeepEveryChestAndDecoration) {
    LoadedTables tables{
        {"net_chest", R"([{"mapid": 3, "star": 18}, {"mapid": 3, "star": 9, "itemid": "5&2|7|12&3&4"}])"},
        {"net_map_clear",
         R"([{"warid": 1, "clear_img": "a"}, {"warid": 2}, {"warid": 1, "clear_img": "b"}])"},
        {"map_weather", R"([{"id": 1, "1": 4, "5": 2}])"},
        {"net_story", R"([{"mapid": 6, "txt_color": "0;1,255,0,0|7,0,128,255|9"}])"},
        {"net_map_name", R"([{"mapid": 5}, {"mapid": 4}])"}};
    EXPECT_EQ(tables->net_chest.row(3)->size(), 2);
    EXPECT_EQ(tables->chestByMap.row(3)->star, 9);
    // The entry 7 has no amount and is dropped; the third number of 12&3&4 is ignored.
    EXPECT_EQ(tables->chestByMap.row(3)->items, (IntMap{{5, 2}, {12, 3}}));
    EXPECT_EQ(tables->net_map_clear[1].row(1)->clearImg, "b");
    EXPECT_EQ(tables->map_weather[1], (IntMap{{0, 4}, {1, 0}, {2, 0}, {3, 0}, {4, 2}}));
    const IntMap red{{0, 255}, {1, 0}, {2, 0}}, blue{{0, 0}, {1, 128}, {2, 255}};
    // The letters stand before the first comma, split by semicolons, so 0 and 1 share red; the 9
    // has no colour and is dropped.
    EXPECT_EQ(tables->net_story.row(6)->letterColours, (IntGroups{{0, red}, {1, red}, {7, blue}}));
    EXPECT_EQ(tables->net_map_name.row(4)->position, 2);
}

}  // namespace
