/*
 * Runs the start-up on the complete sample game, looks for rows in a long list of tables and
 * checks that a patch can move the tables elsewhere. The loaders and the start-up work through the
 * globals qmData, modConst and history. Each test therefore points the ones it needs at local
 * objects before loading and clears them before those objects die. The first test goes through
 * ChessInitData(), while the other two call reloadData() and then ParseData() themselves and so
 * need only the tables.
 */
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "model/state/ChessInitData.h"
#include "model/state/History.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

namespace {

TEST(StartUp, LoadsTheWholeSampleGame) {
    const TempDirectory folder;
    engine::files().setPackagedRoot(sampleDirectory());
    ChessData tables;
    ModConst constants;
    History game;
    // ChessInitData() takes no arguments and returns only whether it worked, so the three objects
    // must be in place before the call, and the results are read from them afterwards.
    qmData = &tables;
    modConst = &constants;
    history = &game;
    EXPECT_TRUE(ChessInitData());

    EXPECT_EQ(tables.dic_hero.size(), 905);
    // The game finds a hero by using the id as row index, so one row missing in the middle would
    // shift all later heroes. ASSERT stops at the first mismatch instead of reporting each row
    // behind it.
    for (int i = 0; i < tables.dic_hero.size(); ++i) ASSERT_EQ(tables.dic_hero.row(i)->heroId, i);
    // The same rule holds for skills: skillIndex and position must agree.
    for (int i = 0; i < tables.dic_skill.size(); ++i) ASSERT_EQ(tables.dic_skill.row(i)->skillIndex, i);
    // These two values come from the History and not from the tables: the start-up must also
    // prepare the game state. The test itself sets neither of them.
    EXPECT_GT(game.getRecruitTotle(), 0);
    EXPECT_TRUE(game.playerInfo);
    // Both battles need a row in warMap and, in net_war_hero, a list of fixed heroes that isn't
    // empty.
    for (const int guidedBattle : {500, 501}) {
        ASSERT_TRUE(tables.warMap.row(guidedBattle));
        EXPECT_FALSE(tables.net_war_hero.row(guidedBattle)->fixHid.empty());
    }
    // battleMode must be above 0 for every war that was loaded; the id in the message tells which
    // one lacks it.
    for (const auto& [id, war] : tables.warMap) EXPECT_GT(war->battleMode, 0) << id;
    // The game id comes from the constants and the partition from the server list, so this checks
    // that the two files fit together: server 1 must exist for that game.
    EXPECT_TRUE(tables.partitions.row(constants.gameId, 1));

    // The objects are local to this test, and a pointer left behind would dangle in the next one.
    qmData = nullptr;
    modConst = nullptr;
    history = nullptr;
}

// Rows that a loader can't read, or a table that has moved, would only be missed on some late screen.
TEST(StartUp, FindsRowsInEveryTableOfTheSampleGame) {
    engine::files().setPackagedRoot(sampleDirectory());
    ChessData tables;
    // Only qmData is set, because this test loads the tables without the rest of the start-up.
    qmData = &tables;
    // ParseData() comes second, as it fills the tables from what reloadData() has prepared. The
    // emptiness of each table is noted below, so both must have run by then.
    tables.reloadData();
    tables.ParseData();
// Turns a member's name into a pair of that name as text and whether the table is empty. It works
// for any member that has empty(), be it a map, a list or a grid, and it relies on the local
// variable being called tables.
#define ROWS(table) \
    { #table, tables.table.empty() }
    // The list holds derived tables next to those read straight from a file. equipTypeIndex, for
    // instance, is built from dic_itemType, and payOrder from qmpay. If a derived table is empty
    // while its source has rows, the step that builds it is at fault and not the file. A new table
    // is covered only once it is added here by hand.
    const std::pair<const char*, bool> isEmpty[] = {ROWS(partitions),
                                                    ROWS(dic_hero),
                                                    ROWS(killIdTable),
                                                    ROWS(dic_turn),
                                                    ROWS(dic_kill_txt),
                                                    ROWS(dic_h_img),
                                                    ROWS(net_db_info),
                                                    ROWS(net_hero_plus),
                                                    ROWS(tips),
                                                    ROWS(firstNames),
                                                    ROWS(secondNames),
                                                    ROWS(net_hero_name_forbid),
                                                    ROWS(net_hero_list),
                                                    ROWS(net_hero_quality),
                                                    ROWS(net_hero_skill),
                                                    ROWS(net_hero_exp),
                                                    ROWS(net_hero_grown),
                                                    ROWS(dic_seid),
                                                    ROWS(dic_strengthen_property),
                                                    ROWS(strengthenQuality),
                                                    ROWS(net_seid_add),
                                                    ROWS(dic_skill),
                                                    ROWS(dic_atk_se),
                                                    ROWS(dic_mp_se),
                                                    ROWS(dic_fits),
                                                    ROWS(net_skill_upgrade),
                                                    ROWS(net_skill_gold),
                                                    ROWS(net_buff),
                                                    ROWS(dic_ratio_buff),
                                                    ROWS(dic_itemType),
                                                    ROWS(equipTypeIndex),
                                                    ROWS(dic_item),
                                                    ROWS(plainType1Items),
                                                    ROWS(plainType2Items),
                                                    ROWS(fashionItems),
                                                    ROWS(itidXzItems),
                                                    ROWS(ueid13Items),
                                                    ROWS(dic_strengthen_consume),
                                                    ROWS(dic_item_class),
                                                    ROWS(dic_itemtypename),
                                                    ROWS(dic_good_info),
                                                    ROWS(net_make_type),
                                                    ROWS(net_make_data),
                                                    ROWS(net_bw_suit),
                                                    ROWS(net_select_chest),
                                                    ROWS(net_forces),
                                                    ROWS(net_imgbook),
                                                    ROWS(net_suit),
                                                    ROWS(net_hero_dress),
                                                    ROWS(net_hero_no_dress),
                                                    ROWS(net_external_equip),
                                                    ROWS(net_automatic_equip),
                                                    ROWS(net_elite_equip),
                                                    ROWS(dic_job_class),
                                                    ROWS(dic_job),
                                                    ROWS(dic_job_pk),
                                                    ROWS(map_terrain),
                                                    ROWS(net_job_info),
                                                    ROWS(map_weather),
                                                    ROWS(warMap),
                                                    ROWS(mapWarIndex),
                                                    ROWS(cityWarMap),
                                                    ROWS(cityPVPWarMap),
                                                    ROWS(actSceneMap),
                                                    ROWS(net_map_name),
                                                    ROWS(net_map_city_name),
                                                    ROWS(net_war_conditions),
                                                    ROWS(net_war_good),
                                                    ROWS(net_chest),
                                                    ROWS(chestByMap),
                                                    ROWS(net_map_clear),
                                                    ROWS(net_war_hero),
                                                    ROWS(net_nwar_good),
                                                    ROWS(net_story),
                                                    ROWS(net_story_condition),
                                                    ROWS(net_story_goods),
                                                    ROWS(net_daily),
                                                    ROWS(net_pk),
                                                    ROWS(net_bigmap),
                                                    ROWS(net_xzsc),
                                                    ROWS(net_tower),
                                                    ROWS(net_bbwy_map),
                                                    ROWS(bbwyCells),
                                                    ROWS(net_group_xy),
                                                    ROWS(net_group),
                                                    ROWS(net_attribute_addition),
                                                    ROWS(net_autopvp_reward),
                                                    ROWS(net_fb_challenge),
                                                    ROWS(net_season_reward),
                                                    ROWS(net_autocz_reward),
                                                    ROWS(net_summon_txt),
                                                    ROWS(net_fb_txt),
                                                    ROWS(net_proving),
                                                    ROWS(net_proving_list),
                                                    ROWS(net_proving_war),
                                                    ROWS(provingWars),
                                                    ROWS(net_proving_reward),
                                                    ROWS(net_random_war),
                                                    ROWS(net_zmzy_map),
                                                    ROWS(net_stalker_reward),
                                                    ROWS(net_elite_reward),
                                                    ROWS(net_elite_war),
                                                    ROWS(net_elite_soldiers),
                                                    ROWS(net_elite_hero),
                                                    ROWS(net_seasonnew_random_war),
                                                    ROWS(net_seasonnew_condition),
                                                    ROWS(net_seasonnew_war_up),
                                                    ROWS(net_seasonnew_score_reach),
                                                    ROWS(net_seasonnew_score_ranking),
                                                    ROWS(net_seasonnew_txt),
                                                    ROWS(dic_mapimg),
                                                    ROWS(dic_map),
                                                    ROWS(net_world_war),
                                                    ROWS(dic_stronghold_war),
                                                    ROWS(dic_stronghold_xy),
                                                    ROWS(dic_stronghold_xz),
                                                    ROWS(net_cloud_xy),
                                                    ROWS(net_gens_up),
                                                    ROWS(net_gens_build),
                                                    ROWS(net_active_task),
                                                    ROWS(net_army_tpye),
                                                    ROWS(net_army_list),
                                                    ROWS(net_levy),
                                                    ROWS(hero_BQ),
                                                    ROWS(hero_BQ1),
                                                    ROWS(hero_YDH),
                                                    ROWS(hero_YDH1),
                                                    ROWS(net_shop_item),
                                                    ROWS(net_shop_price),
                                                    ROWS(net_jade_of_gold),
                                                    ROWS(net_pub_jade),
                                                    ROWS(net_pub_position),
                                                    ROWS(net_pub_qinju),
                                                    ROWS(net_jade_charge),
                                                    ROWS(net_vip_info),
                                                    ROWS(net_heroz_price),
                                                    ROWS(net_prompt),
                                                    ROWS(qmpay),
                                                    ROWS(payOrder),
                                                    ROWS(net_vip),
                                                    ROWS(net_load),
                                                    ROWS(system_open_control),
                                                    ROWS(net_error_msg)};
#undef ROWS
    // EXPECT lets the loop go on, so one run names all the empty tables and not just the first.
    for (const auto& [table, empty] : isEmpty) EXPECT_FALSE(empty) << table;
    qmData = nullptr;
}

// A patch may arrive after the program has already looked for a file. This test sets up exactly
// that order and expects the reload to use the patch.
TEST(StartUp, FindsTablesThatAPatchBrought) {
    const TempDirectory folder;
    const std::string patch = folder.path() + "patch/";
    engine::files().setPackagedRoot(sampleDirectory());
    // The path is added while its directory holds no function.txt yet, so the lookup that follows
    // still ends at the packaged file.
    engine::files().addSearchPath(patch);
    // This lookup is part of the setup, not just a check: it makes the file service remember the
    // packaged path. Without it, the test would pass even if the reload kept remembered paths.
    ASSERT_EQ(engine::files().fullPath("function.txt"), sampleDirectory() + "/function.txt")
        << "now remembered";
    // The patch replaces the configuration as well as a table. With GamePath set to new, tables
    // are looked for in new/json, which exists only in the patch directory.
    folder.put("patch/function.txt", R"({"GamePath": "new"})");
    folder.put("patch/new/json/net_vip.json", R"([{"viplv": 77}])");

    ChessData tables;
    qmData = &tables;
    // The test doesn't reload FunctionConst itself, so these two calls have to take up the new
    // GamePath. With the old one, the patched net_vip.json would not be found.
    tables.reloadData();
    tables.ParseData();
    // The row for level 77 comes from the patched file, so finding it proves both steps: the
    // forgotten path and the new table directory.
    EXPECT_TRUE(tables.net_vip.row(77));
    qmData = nullptr;
}

}  // namespace
