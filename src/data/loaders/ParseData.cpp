// The order of the load. It binds: later tables read what earlier ones stored, and of two wars with one id
// the later one stays.
#include "data/loaders/TableReader.h"

// Runs the whole load in one pass and passes nothing along between the steps: what a later loader
// needs, it takes from members that an earlier one filled. Before moving a line, check what its
// loader reads, not only what it fills.
void ChessData::ParseData() {
    // Reads the channel through funConst, so the configuration must be there before the load
    // starts.
    ServerJsonData();
    fill(dic_h_img, readTable("dic_h_img"));
    getdicseid();
    // Also fills equipTypeIndex, without which getDicJobItem below would have no type columns to
    // read.
    getItemType();
    getTips();
    // Sets the number of heroes, which getDicTurn uses to size its own table.
    getDicHero();
    // The job classes, the jobs and map_terrain must all be stored before getTerrainGrid: it takes
    // the height of a grid from dic_job, the width from map_terrain and the range of jobs for each
    // row from the classes.
    fill(dic_job_class, readTable("dic_job_class"));
    fill(dic_job, readTable("dic_job"));
    getDicItem();
    getDicSkill();
    getRanges();
    getDicKillTxt();
    fill(dic_job_pk, readTable("dic_job_pk"));
    // Comes after getItemType, whose numbered equipment types give the grid its columns.
    getDicJobItem();
    fill(map_terrain, readTable("map_terrain"));
    getTerrainGrid(dic_jobTerrain, "dic_jobTerrain");
    getTerrainGrid(dic_jobWalk, "dic_jobWalk");
    // Writes imageId into the rows of dic_hero as well, so a later refill of dic_hero would lose
    // those values.
    getDicTurn();
    fill(dic_strengthen_consume, readTable("dic_strengthen_consume"));
    fill(dic_fits, readTable("dic_fits"));
    fill(dic_item_class, readTable("dic_item_class"));
    fill(dic_itemtypename, readTable("dic_itemtypename"));
    // The member named at the end is the key of the table.
    fill(dic_good_info, readTable("dic_good_info"), &TreasureInfo::goodId);
    fill(net_db_info, readTable("net_db_info"));
    fill(net_job_info, readTable("net_job_info"));
    getWars("net_map_war");
    getWars("net_map_war_elite");
    getNetMapCityWar();
    fill(net_map_name, readTable("net_map_name"), &NetMapName::mapId);
    fill(net_war_conditions, readTable("net_war_conditions"));
    getNetHeroName();
    getNetHeroNameForbid();
    getNetExternalEquip();
    fill(net_hero_list, readTable("net_hero_list"), &NetHeroList::hid);
    fill(net_hero_quality, readTable("net_hero_quality"), &NetHeroQuality::quality);
    getNetHeroSkill();
    getNetHeroExp();
    // Two members form a key in two steps, so that one hero can have a row for each quality.
    fill(net_hero_grown, readTable("net_hero_grown"), &GrownAbilityInfo::hid, &GrownAbilityInfo::quality);
    fill(net_shop_item, readTable("net_shop_item"), &NetShopItem::id);
    // fillValues stores single values instead of rows: the last column named is the value, those
    // before it are keys.
    fillValues(net_shop_price, readTable("net_shop_price"), "id", "jade");
    fill(net_skill_upgrade, readTable("net_skill_upgrade"), &NetSkillUpgrade::skid);
    fillValues(net_skill_gold, readTable("net_skill_gold"), "skill_lv", "gold");
    // Two keys here: the war, then the good, lead to the value in "van".
    fillValues(net_war_good, readTable("net_war_good"), "warid", "good_id", "van");
    fill(net_jade_of_gold, readTable("net_jade_of_gold"), &NetGoldExchange::id);
    getNetMapChest();
    fillValues(net_pub_jade, readTable("net_pub_jade"), "id", "jade");
    fill(net_pub_position, readTable("net_pub_position"), &PubPosition::id);
    fill(net_pub_qinju, readTable("net_pub_qinju"), &PubInvitePrice::id);
    fill(net_jade_charge, readTable("net_jade_charge"), &NetJadeCharge::id);
    fill(net_vip_info, readTable("net_vip_info"), &VipInfo::id);
    getNetHerozPrice();
    // getWars takes the wars into the common store and also gives the rows back, so one call
    // serves both that store and actSceneMap.
    fill(actSceneMap, getWars("net_fb_war"), &ActSceneInfo::warId);
    getMapWeather();
    fill(net_prompt, readTable("net_prompt"), &NoticeActOpen::warId);
    fill(net_map_clear, readTable("net_map_clear"), &NetMapClear::warId);
    fill(net_story, readTable("net_story"), &NetStory::mapId);
    // A war here replaces one with the same id from the map, elite or net_fb_war tables above.
    getWars("net_story_war");
    fill(net_story_condition, readTable("net_story_condition"), &NetStoryCondition::warId,
         &NetStoryCondition::variable);
    fill(net_story_goods, readTable("net_story_goods"), &NetStoryGoods::warId, &NetStoryGoods::variable);
    fill(net_buff, readTable("net_buff"), &BuffElem::id);
    fill(net_war_hero, readTable("net_war_hero"), &NetWarHero::warId);
    fillValues(net_error_msg, readTable("net_error_msg"), "code", "info");
    fill(net_suit, readTable("net_suit"), &NetSuitData::id);
    getWars("net_stalker_war");
    fill(net_hero_dress, readTable("net_hero_dress"), &NetHeroDress::id);
    getWars("net_glc_war");
    fill(net_stalker_reward, readTable("net_stalker_reward"), &NetStalkerReward::id);
    // Shares its row type with net_stalker_reward but is a table of its own.
    fill(net_elite_reward, readTable("net_elite_reward"), &NetStalkerReward::id);
    // The same row type serves two tables with different keys and columns: this one goes by job,
    // net_elite_equip below by equipment id.
    fill(net_automatic_equip, readTable("net_automatic_equip"), &NetExternalEquip::jobId,
         NetExternalEquip::automaticColumns());
    fill(net_elite_equip, readTable("net_elite_equip"), &NetExternalEquip::equipId,
         NetExternalEquip::eliteColumns());
    getNetCloudXy();
    fill(net_hero_no_dress, readTable("net_hero_no_dress"), &NetHeroNoDress::hid);
    getWars("net_xmt_war");
    fill(net_active_task, readTable("net_active_task"), &NetActiveTask::id);
    getWars("net_war_ghfb");
    getWars("net_zmzy_war");
    fill(net_zmzy_map, readTable("net_zmzy_map"), &NetZmzyMap::id);
    fill(dic_ratio_buff, readTable("dic_ratio_buff"), &NetRatioBuff::ratio);
    // The place in the sequence counts: the wars loaded in there come after net_zmzy_war and
    // before net_elite_war, which settles which war stays when ids are equal.
    parseJsonData();
    fill(net_gens_up, readTable("net_gens_up"), &NetGensUp::id);
    fill(net_gens_build, readTable("net_gens_build"), &NetGensBuild::id);
    fill(net_levy, readTable("net_levy"), &LevyChest::warId);
    fill(net_hero_plus, readTable("net_hero_plus"), &NetHeroEnchant::heroIndex, &NetHeroEnchant::plusLevel);
    fill(net_army_tpye, readTable("net_army_tpye"), &NetArmyType::id);
    fill(net_army_list, readTable("net_army_list"), &NetArmyList::id);
    fill(net_elite_soldiers, readTable("net_elite_soldiers"));
    // As with net_fb_war, the wars enter the common store and the same rows fill a table with the
    // extra fields.
    fill(net_elite_war, getWars("net_elite_war"), &NetEliteWar::warId);
    fill(net_random_war, getWars("net_random_war"), &NetRandomWar::warId);
    fill(net_elite_hero, readTable("net_elite_hero"));
    // Four tables of one row type follow, each with the map id as its key.
    fill(hero_BQ, readTable("hero_BQ"), &HeroCallData::mapId);
    fill(hero_BQ1, readTable("hero_BQ1"), &HeroCallData::mapId);
    fill(hero_YDH, readTable("hero_YDH"), &HeroCallData::mapId);
    fill(hero_YDH1, readTable("hero_YDH1"), &HeroCallData::mapId);
    // Stands last, so a war from net_seasonnew_war prevails over any loaded before with the same
    // id.
    getSeasonJsonData();
}

// The middle part of the load, called from ParseData. It relies on the wars loaded before it and
// adds more, so it cannot run on its own or at another point with the same result.
void ChessData::parseJsonData() {
    getPayItems();
    getWars("net_daily_war");
    getDailyWars();  // lists the wars loaded so far
    // The wars from here on are not yet loaded when getDailyWars runs; moving a getWars call above
    // it would change what it sees.
    fill(net_tower, getWars("net_tower"), &TowerWarInfo::warId);
    fill(net_make_type, readTable("net_make_type"), &NetMergeType::id);
    fill(net_make_data, readTable("net_make_data"), &NetMergeData::goodId);
    fill(net_bw_suit, readTable("net_bw_suit"), &FmStoneSuit::id);
    fill(net_group_xy, readTable("net_group_xy"), &PVPPoint::id);
    fill(net_group, readTable("net_group"), &PVPArray::id);
    // Rewards of one type under two kinds of key: here the id alone with a column list of its own,
    // in net_fb_challenge below the war and then the id.
    fill(net_autopvp_reward, readTable("net_autopvp_reward"), &PVPReward::id, PVPReward::arenaColumns());
    fill(net_fb_challenge, readTable("net_fb_challenge"), &PVPReward::warId, &PVPReward::id);
    getWars("net_season_war");
    fill(net_season_reward, readTable("net_season_reward"), &PVPReward::warId, &PVPReward::id);
    fillValues<cells::ifInteger>(net_summon_txt, readTable("net_summon_txt"), "id", "txt");
    fillValues<cells::ifInteger>(net_fb_txt, readTable("net_fb_txt"), "id", "txt");
    fill(net_load, readTable("net_load"), &Net_load::id);
    getWars("net_autopvp_war");
    // This table and the next two share the row type DailyWar, each keyed by id.
    fill(net_pk, readTable("net_pk"), &DailyWar::id);
    fill(net_bigmap, readTable("net_bigmap"), &DailyWar::id);
    fill(net_xzsc, readTable("net_xzsc"), &DailyWar::id);
    getWars("net_bbwy_war");
    getChapterMap();
    fill(net_proving, readTable("net_proving"), &GJSLMap::id);
    fill(net_proving_list, readTable("net_proving_list"), &GJSLFloor::id);
    getProvingWars();
    fill(net_proving_reward, readTable("net_proving_reward"), &GJSLReward::id);
    fill(net_nwar_good, readTable("net_nwar_good"), &YLTXReward::warId);
    getCountryMaps();
    // Compares the number of stored wars before and after its own load, so the tables above do not
    // count as world wars.
    getWorldWars();
    fill(net_select_chest, readTable("net_select_chest"), &SpecialBox::goodId);
    fill(net_vip, readTable("net_vip"), &VipSysTem::vipLevel);
    fill(dic_stronghold_war, getWars("dic_stronghold_war"), &CityWarInfo::warId);
    fill(dic_stronghold_xy, readTable("dic_stronghold_xy"), &CityMapPoint::id);
    // Gives the value in "maxnum" for a map and a "jodid"; the key columns are spelled as in the
    // table.
    fillValues<cells::ifInteger>(dic_stronghold_xz, readTable("dic_stronghold_xz"), "mapid", "jodid",
                                 "maxnum");
    fill(net_attribute_addition, readTable("net_attribute_addition"), &PVPAbilityAdd::mapNumber);
    fill(net_autocz_reward, readTable("net_autocz_reward"), &PVPReward::warId, &PVPReward::id);
    // Keyed by a member, while net_imgbook below uses the same row type with other columns and
    // names no key.
    fill(net_forces, readTable("net_forces"), &HandBookType::key, HandBookType::forcesColumns());
    fill(net_imgbook, readTable("net_imgbook"), HandBookType::imgbookColumns());
    fill(system_open_control, readTable("system_open_control"), &SystemOpenItem::id);
}

// Loads the season tables. Apart from the wars and dic_mapimg they are keyed by war or season,
// mostly with a second key, so that one season can hold several rows.
void ChessData::getSeasonJsonData() {
    getWars("net_seasonnew_war");
    fill(net_seasonnew_random_war, readTable("net_seasonnew_random_war"), &SeasonWarInfo::warId);
    fill(net_seasonnew_condition, readTable("net_seasonnew_condition"), &SeasonCondition::warId,
         &SeasonCondition::variable);
    fill(net_seasonnew_war_up, readTable("net_seasonnew_war_up"), &SeasonWarUp::warId, &SeasonWarUp::id);
    fill(net_seasonnew_score_reach, readTable("net_seasonnew_score_reach"), &SeasonScoreRench::season,
         &SeasonScoreRench::id);
    fill(net_seasonnew_score_ranking, readTable("net_seasonnew_score_ranking"), &SeasonScoreRank::season,
         &SeasonScoreRank::id);
    // The second key is the type here, not the id as in the two score tables above.
    fill(net_seasonnew_txt, readTable("net_seasonnew_txt"), &SeasonScoreTxt::season, &SeasonScoreTxt::type);
    fill(dic_mapimg, readTable("dic_mapimg"));
}
