/*
 * Checks the remaining loaders: servers chosen by channel, city paths, prices and messages, and
 * then how loading copes with files that are broken. Most cases turn on the same few rules. A
 * later row replaces an earlier one with the same key, a value of the wrong kind becomes empty or
 * 0, and a bad file must not keep the other tables from loading.
 */
#include "support/LoadedTables.h"

namespace {

TEST(GameServers, ComeFromTheFileOfTheChannel) {
    // Server 1 appears twice and the later row replaces the first, so two servers remain. The 5
    // given as quick for server 2 is no text and becomes empty.
    const std::string servers =
        R"([{"gameID": 1000, "serverID": 1, "name": "old"}, {"gameID": 1000, "serverID": 2, "quick": 5},
                                    {"gameID": 1000, "serverID": 1, "name": "new", "quick": "q"}])";
    const LoadedTables::Texts files{{"fenfu", servers}, {"fenfuGF", R"([{"serverID": 9}])"}};
    FunctionConst numberedGoogle, google;
    numberedGoogle.SDKChannelId = google.SDKChannelId = "google";
    numberedGoogle.ChannelID = 3;

    LoadedTables tables(files, numberedGoogle);
    ASSERT_EQ(tables->partitions.row(1000)->size(), 2);
    // With no server chosen the answer is an empty partition, not a missing one, so it can be read
    // right away.
    EXPECT_EQ(tables->currentPartition().appAddress, "") << "nothing is chosen yet";
    tables->currentGameId = 1000;
    tables->currentServerId = 1;
    EXPECT_EQ(tables->currentPartition().name, "new");
    EXPECT_EQ(tables->currentPartition().quick, "q");
    EXPECT_EQ(tables->partitions.row(1000, 2)->quick, "");

    // The Google channel without the number 3 reads the same file but leaves quick empty. The
    // default configuration reads fenfuGF instead, where the missing gameID becomes 0.
    EXPECT_EQ(LoadedTables(files, google)->partitions.row(1000, 1)->quick, "");
    EXPECT_TRUE(LoadedTables(files)->partitions.row(0, 9));
}

TEST(CountryMap, HasEveryPathInBothDirections) {
    LoadedTables tables{{"dic_map", R"([{"id": 2, "name": "east"}])"},
                        {"dic_city2_line", R"([{"id": 3, "idto": 5, "explain": "old", "xys": "1,1"},
                                                {"id": 5, "idto": 3, "explain": "road", "xys": "10,20|30|50,60"},
                                                {"id": 5, "idto": 6, "xys": ""}])"},
                        {"dic_city2_ani", R"([{"id": 1, "ani_name": "smoke"}])"},
                        {"dic_city9", R"([{"id": 1}])"}};
    const CountryMap& map = *tables->dic_map.row(2);
    // The line from 5 to 3 comes later and replaces the one from 3 to 5 in both directions. The
    // line to 6 has no points and gives no path, so two paths remain.
    ASSERT_EQ(map.paths.size(), 2);
    const CityPath& path = *map.paths.row("3to5");
    EXPECT_EQ(path.explain, "road");
    // The points were written from 5 to 3, so the way from 3 to 5 has them reversed: 50,60 comes
    // first. A point without a second number gets 0 there.
    EXPECT_EQ(path.points.at(0), (engine::Vec2{50, 60}));
    EXPECT_EQ(path.points.at(1), (engine::Vec2{30, 0}));
    EXPECT_EQ(map.paths.row("5to3")->points.at(0), (engine::Vec2{10, 20}));
    EXPECT_EQ(map.animations.row(1)->aniName, "smoke");
}

TEST(PayTables, KeepPricesAndTheOrderOfPurchases) {
    LoadedTables tables{
        {"net_jade_charge",
         R"([{"id": 7, "rmb": 30}, {"id": 3, "rmb": 30, "googlePrice": 4.99, "charge_id": 5},
                                 {"id": 4, "googlePrice": "4.99"}, {"id": 5, "googlePrice": 5}])"},
        {"net_heroz_price", R"([{"id": 1, "jade": 10}, {"id": 6, "jade": 60}])"},
        {"qmpay", R"([{"charge_id": "a", "price": 1}, {"charge_id": "b"}, {"charge_id": "a", "price": 2}])"},
        {"system_open_control", R"([{"id": 4, "open": "1"}, {"id": "5", "open": 1}])"},
        {"net_error_msg", R"([{"code": 9, "info": "x"}, {"code": 9, "info": 3}])"}};
    // Ids 7 and 3 both cost 30. The lower id wins, although it comes later in the file.
    EXPECT_EQ(tables->getJadeCharge(30)->id, 3);
    EXPECT_FALSE(tables->getJadeCharge(31));
    EXPECT_EQ(tables->net_jade_charge.row(3)->googlePrice, 4.99f);
    EXPECT_EQ(tables->net_jade_charge.row(3)->chargeId, "");
    // A price given as text is ignored, while the whole number 5 is accepted where a fraction is
    // usual.
    EXPECT_EQ(tables->net_jade_charge.row(4)->googlePrice, 0);
    EXPECT_EQ(tables->net_jade_charge.row(5)->googlePrice, 5);
    // Entry 0 isn't a price: it holds 6, the highest id.
    EXPECT_EQ(tables->net_heroz_price, (IntMap{{0, 6}, {1, 10}, {6, 60}}));
    // The row holds the later price, but payOrder lists a purchase once for each row, so "a"
    // appears twice.
    EXPECT_EQ(tables->qmpay.row("a")->price, 2);
    EXPECT_EQ(tables->payOrder, (std::vector<std::string>{"a", "b", "a"}));
    EXPECT_EQ(tables->system_open_control.row(4)->open, 0);
    // The id "5" is text and counts as 0, so its row lands there.
    EXPECT_EQ(tables->system_open_control.row(0)->open, 1);
    EXPECT_EQ(tables->net_error_msg, (TextMap{{9, ""}}));
}

TEST(BrokenFiles, CostNoMoreThanTheirOwnTable) {
    // Nesting this deep would exhaust the stack of a parser that recurses without a limit.
    const std::string nested(100000, '[');
    const std::string bodies[] = {"",
                                  "{",
                                  "null",
                                  "7",
                                  R"({"id": 1})",
                                  nested,
                                  R"([null, 3, "x", [1], {}, {"id": {"a": 1}, "warid": [2], "hid": "y"}])",
                                  R"([{"hid": -2147483648, "warid": 4000000000, "itid": 65535, "itpos": 1,
                                       "cval": 32767, "jobid": 32767, "json": "[1,{}]", "scenes": "&&"}])"};
    for (const std::string& body : bodies) {
        // net_vip stays intact in each round. Finding its row afterwards shows that loading got
        // past the broken files.
        std::map<std::string, std::string> files{{"net_vip", R"([{"viplv": 3}])"}};
        for (const char* name : {"dic_hero",
                                 "dic_turn",
                                 "dic_kill_txt",
                                 "dic_seid",
                                 "net_seid_add",
                                 "dic_strengthen_property",
                                 "dic_itemType",
                                 "dic_item",
                                 "dic_job_class",
                                 "dic_job",
                                 "map_terrain",
                                 "dic_jobItem",
                                 "dic_jobTerrain",
                                 "dic_jobWalk",
                                 "dic_atk_se",
                                 "dic_mp_se",
                                 "dic_skill",
                                 "net_map_war",
                                 "net_map_city_war",
                                 "net_proving_list",
                                 "net_proving_war",
                                 "net_hero_exp",
                                 "net_hero_name",
                                 "net_hero_name_forbid",
                                 "net_daily",
                                 "dic_map",
                                 "dic_city0",
                                 "dic_city0_line",
                                 "net_cloud_xy",
                                 "map_weather",
                                 "net_heroz_price",
                                 "qmpay",
                                 "net_external_equip",
                                 "hero_BQ",
                                 "tips"})
            files[name] = body;
        // All listed tables get the same body at once, and the constructor loads them, so a crash
        // in a loader would show here.
        LoadedTables tables(files);
        EXPECT_TRUE(tables->net_vip.row(3)) << body.substr(0, 40);
    }
}

}  // namespace
