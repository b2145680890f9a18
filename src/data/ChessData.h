// The store of every static table. A table is named after its file: dic_hero is "json/dic_hero.json".
#pragma once
#include <array>
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "data/ServerPartition.h"
#include "data/rows/ClanRows.h"
#include "data/rows/CountryRows.h"
#include "data/rows/EquipRows.h"
#include "data/rows/HeroRows.h"
#include "data/rows/ItemRows.h"
#include "data/rows/JobRows.h"
#include "data/rows/ModeRows.h"
#include "data/rows/ProvingRows.h"
#include "data/rows/SeasonRows.h"
#include "data/rows/ShopRows.h"
#include "data/rows/SpecialWarRows.h"
#include "data/rows/StoryRows.h"
#include "data/rows/TraitRows.h"
#include "data/rows/WarRows.h"
#include "model/goods/GoodsItem.h"
#include "model/unit/SkillAttr.h"

class ChessData {
public:
    ChessData() = default;
    ChessData(const ChessData&) = delete;  // indexes point into the store
    ChessData& operator=(const ChessData&) = delete;

    /// Makes the files that a patch installed visible.
    void reloadData();
    /// Loads every table, in the one order that works.
    void ParseData();

    // --- Game servers and the notice board; the login fills them too.
    int currentGameId = 0;
    int currentServerId = 0;
    RowMap<RowMap<ServerPartition>> partitions;  // by game id, then server id
    std::optional<NetNoticeInfo> noticeHeader;
    std::vector<NetNoticeInfo> noticeEntries;

    /// The server that requests go to; an empty record when none is chosen.
    const ServerPartition& currentPartition() const;

    // --- Heroes
    RowList<ActorAttr> dic_hero;   // by hero id − 1
    std::vector<int> killIdTable;  // by hero id − 1
    RowList<HeroTurn> dic_turn;    // by hero id − 1
    RowList<KillText> dic_kill_txt;
    RowList<BustImage> dic_h_img;
    RowList<HeroAnimation> net_db_info;
    RowMap<RowMap<NetHeroEnchant>> net_hero_plus;  // by hero id − 1, then enchant level
    std::vector<std::string> tips;
    TextMap firstNames, secondNames;                  // parts of random player names
    TextMap net_hero_name_forbid;                     // may hold empty texts, which forbid nothing
    RowMap<NetHeroList> net_hero_list;                // by hero id
    RowMap<NetHeroQuality> net_hero_quality;          // by quality
    RowMap<NetHeroSkill> net_hero_skill;              // by ActorAttr::skill
    RowMap<NetHeroLvUpExp> net_hero_exp;              // by level
    RowMap<RowMap<GrownAbilityInfo>> net_hero_grown;  // by ActorAttr::qid, then quality

    /// Whether a name or motto holds a forbidden word.
    bool isForbidden(std::string_view text) const;
    /// What the hero of a row says when it defeats somebody; null without a kill id.
    const KillText* killText(int heroIndex) const;
    /// Gives the target's row the look, abilities, texts and traits of the source; id and name stay.
    void CopyActor2toActor1(ActorAttr* target, ActorAttr* source);
    /// Puts every row that CopyActor2toActor1 changed back as it was loaded. Answers which rows these were:
    /// the units made from them must be set up again.
    std::vector<int> restoreHeroRows();

    // --- Traits, skills and buffs
    RowMap<Seid> dic_seid;  // by trait id; strengthening property n is trait 50000 + n
    RowList<StrengthenProperty> dic_strengthen_property;
    std::map<int, std::map<std::string, int>> strengthenQuality;  // property id → name → quality
    RowMap<SeidType> net_seid_add;                                // by trait type
    RowList<SkillAttr> dic_skill;                                 // by skill id − 1
    RowList<RangeRow> dic_atk_se;                                 // cells of attacks
    RowList<RangeRow> dic_mp_se;                                  // cells of magic effects
    RowList<SkillFits> dic_fits;
    RowMap<NetSkillUpgrade> net_skill_upgrade;  // by skill id
    IntMap net_skill_gold;                      // skill level → gold
    RowMap<BuffElem> net_buff;                  // by buff id
    RowMap<NetRatioBuff> dic_ratio_buff;        // by ratio

    /// The length of one parameter group of a trait type, at least 1.
    int groupLength(int traitType) const;
    /// The buff of an id; a row of zeros for an unknown one.
    const BuffElem& buff(int id) const;
    /// Whether cell (x2, y2) lies in row `range` of dic_atk_se placed at (x1, y1).
    bool canRangeEffect(int range, int x1, int y1, int x2, int y2) const;

    // --- Items and equipment
    RowMap<ItemType> dic_itemType;  // by "itid"
    IntMap equipTypeIndex;          // running number → "itid" of the weapon and armour categories
    RowMap<GoodsItem> dic_item;     // by goods id
    std::vector<int> plainType1Items, plainType2Items;  // weapons and armours without a trait
    IntMap fashionItems, itidXzItems, ueid13Items;      // sets of goods ids
    RowList<StrengthenConsume> dic_strengthen_consume;  // by star level
    RowList<ItemClass> dic_item_class;
    RowList<ItemTypeName> dic_itemtypename;
    RowMap<TreasureInfo> dic_good_info;   // by goods id
    RowMap<NetMergeType> net_make_type;   // by id
    RowMap<NetMergeData> net_make_data;   // by the goods made
    RowMap<FmStoneSuit> net_bw_suit;      // by id
    RowMap<SpecialBox> net_select_chest;  // by the chest's goods id
    RowMap<HandBookType> net_forces;      // by id
    RowList<HandBookType> net_imgbook;
    RowMap<NetSuitData> net_suit;                                  // by id
    RowMap<NetHeroDress> net_hero_dress;                           // by fashion id
    RowMap<NetHeroNoDress> net_hero_no_dress;                      // by hero id
    RowMap<NetExternalEquip> net_external_equip;                   // by "equipid" cut to 16 bits
    std::map<int, RowList<NetExternalEquip>> net_automatic_equip;  // job id → rows
    std::map<int, RowList<NetExternalEquip>> net_elite_equip;      // equipment id → rows

    /// Whether a goods id names a consumable.
    bool isConsume(int goodsId) const;
    /// The first goods that can be crafted from a material; 0 when there are none.
    int getMakeGoodsId(int goodsId) const;
    /// Whether an item is painted on the unit's figure.
    bool getWeaponVisible(int goodsId) const;

    // --- Jobs and terrains
    RowList<JobClass> dic_job_class;
    RowList<JobAttr> dic_job;  // by job id − 1
    RowList<JobPk> dic_job_pk;
    RowList<LandAttr> map_terrain;  // by terrain id − 1
    RowList<NetJobInfo> net_job_info;
    ByteGrid dic_jobItem{0};            // job, "itid": whether the job may equip it
    ByteGrid dic_jobTerrain{0};         // job, terrain: ability gain
    ByteGrid dic_jobWalk{kImpassable};  // job, terrain: cost of a step
    std::map<int, IntMap> map_weather;  // id → weather from 0

    // --- Wars
    RowIndex<NetWarInfo> warMap;          // by war id; of two wars with one id the one loaded later
    std::map<int, IntMap> mapWarIndex;    // map id → war id → position in its file, or 1
    RowIndex<NetWarInfo> cityWarMap;      // city-conquest wars by war id
    RowMap<NetCityPVPWar> cityPVPWarMap;  // by war id
    RowMap<ActSceneInfo> actSceneMap;     // by war id
    RowMap<NetMapName> net_map_name, net_map_city_name;  // by map id
    RowList<NetWarCondition> net_war_conditions;
    std::map<int, IntMap> net_war_good;                 // war id → goods id → "van"
    RowMap<RowMap<NetMapChest>> net_chest;              // by map id, then stars
    RowIndex<NetMapChest> chestByMap;                   // the last chest of a map
    std::map<int, RowList<NetMapClear>> net_map_clear;  // war id → rows
    RowMap<NetWarHero> net_war_hero;                    // by war id
    std::map<int, RowList<YLTXReward>> net_nwar_good;   // war id → rows

    // --- Story scenarios
    RowMap<NetStory> net_story;                             // by map id
    RowMap<RowMap<NetStoryCondition>> net_story_condition;  // by war id, then variable
    RowMap<RowMap<NetStoryGoods>> net_story_goods;          // by war id, then variable

    // --- Modes
    RowMap<DailyWar> net_daily;                     // by map id
    RowMap<DailyWar> net_pk, net_bigmap, net_xzsc;  // by id
    RowMap<TowerWarInfo> net_tower;                 // by war id
    RowMap<BBWYMap> net_bbwy_map;                   // by map id
    std::map<int, IntMap> bbwyCells;                // cell → map id → 1
    RowMap<PVPPoint> net_group_xy;                  // by id
    RowMap<PVPArray> net_group;                     // by id
    RowMap<PVPAbilityAdd> net_attribute_addition;   // by battle map
    RowMap<PVPReward> net_autopvp_reward;           // by id
    RowMap<RowMap<PVPReward>> net_fb_challenge, net_season_reward, net_autocz_reward;  // by war id, then id
    TextMap net_summon_txt, net_fb_txt;                                                // by id
    RowMap<GJSLMap> net_proving;                                                       // by id
    RowMap<GJSLFloor> net_proving_list;                                                // by id
    RowMap<GJSLWarInfo> net_proving_war;                                               // by war id
    std::map<int, std::map<int, IntMap>> provingWars;  // tower → floor id → "floor" → war id
    RowMap<GJSLReward> net_proving_reward;             // by id
    RowMap<NetRandomWar> net_random_war;               // by war id
    RowMap<NetZmzyMap> net_zmzy_map;                   // by id
    RowMap<NetStalkerReward> net_stalker_reward, net_elite_reward;  // by id
    RowMap<NetEliteWar> net_elite_war;                              // by war id
    RowList<NetEliteSoldiers> net_elite_soldiers;
    RowList<NetEliteHero> net_elite_hero;

    // --- Season war
    RowMap<SeasonWarInfo> net_seasonnew_random_war;               // by war id
    RowMap<RowMap<SeasonCondition>> net_seasonnew_condition;      // by war id, then variable
    RowMap<RowMap<SeasonWarUp>> net_seasonnew_war_up;             // by war id, then id
    RowMap<RowMap<SeasonScoreRench>> net_seasonnew_score_reach;   // by season, then id
    RowMap<RowMap<SeasonScoreRank>> net_seasonnew_score_ranking;  // by season, then id
    RowMap<RowMap<SeasonScoreTxt>> net_seasonnew_txt;             // by season, then type
    RowList<SeasonStandCity> dic_mapimg;

    // --- Country map
    RowMap<CountryMap> dic_map;                          // by id
    std::map<int, std::map<int, IntMap>> net_world_war;  // world → city → war id → 1
    RowMap<CityWarInfo> dic_stronghold_war;              // by war id
    RowMap<CityMapPoint> dic_stronghold_xy;              // by id
    std::map<int, IntMap> dic_stronghold_xz;             // map id → job → most heroes
    std::vector<std::array<int, 8>> net_cloud_xy;

    // --- Clans and summons
    RowMap<NetGensUp> net_gens_up;                                // by id
    RowMap<NetGensBuild> net_gens_build;                          // by id
    RowMap<NetActiveTask> net_active_task;                        // by id
    RowMap<NetArmyType> net_army_tpye;                            // by id
    RowMap<NetArmyList> net_army_list;                            // by id
    RowMap<LevyChest> net_levy;                                   // by war id
    RowMap<HeroCallData> hero_BQ, hero_BQ1, hero_YDH, hero_YDH1;  // by map id

    // --- Shops, payments and system switches
    RowMap<NetShopItem> net_shop_item;           // by id
    IntMap net_shop_price;                       // id → jade
    RowMap<NetGoldExchange> net_jade_of_gold;    // by id
    IntMap net_pub_jade;                         // id → jade
    RowMap<PubPosition> net_pub_position;        // by id
    RowMap<PubInvitePrice> net_pub_qinju;        // by id
    RowMap<NetJadeCharge> net_jade_charge;       // by id
    RowMap<VipInfo> net_vip_info;                // by id
    IntMap net_heroz_price;                      // id → jade; 0 → the largest id
    RowMap<NoticeActOpen> net_prompt;            // by war id
    RowMap<PurchaseData, std::string> qmpay;     // by charge id
    std::vector<std::string> payOrder;           // charge ids in file order
    RowMap<VipSysTem> net_vip;                   // by VIP level
    RowMap<Net_load> net_load;                   // by id
    RowMap<SystemOpenItem> system_open_control;  // by id
    TextMap net_error_msg;                       // error code → text

    /// The first purchase of a price in yuan; null when there is none.
    const NetJadeCharge* getJadeCharge(int rmb) const;

    // --- Cells of the tables and of some server replies. Numbers are separated by any single character.
    /// Position from 0 → number.
    static IntMap getSeidData(std::string_view text);
    /// Number → position from 1.
    static IntMap getMapData(std::string_view text);
    /// Groups separated by "|", kept when they hold exactly two numbers: first → second.
    static IntMap getGoodsMapData(std::string_view text);
    /// Groups separated by "|", kept when they hold at least two numbers: index → {0: first, 1: second}.
    static IntGroups getMapJsonData(std::string_view text);
    /// The first number of every group: index → number.
    static IntMap getDropGoodsSort(std::string_view text);
    /// The non-empty pieces between separators, numbered from 0.
    static TextMap getStringMap(std::string_view text, char separator);
    /// The characters of a number, a minus sign included.
    static int GetNumDigit(int value);

private:
    // Steps of ParseData, each with its table's own rules.
    void ServerJsonData();
    void getdicseid();
    void getItemType();
    void getTips();
    void getDicHero();
    void getDicItem();
    void InitGoodAttrInfo();
    void getDicSkill();
    void getRanges();
    void getDicKillTxt();
    void getDicJobItem();
    void getTerrainGrid(ByteGrid& grid, const char* name);
    void getDicTurn();
    void getNetMapCityWar();
    void getNetHeroName();
    void getNetHeroNameForbid();
    void getNetExternalEquip();
    void getNetHeroSkill();
    void getNetHeroExp();
    void getNetMapChest();
    void getNetHerozPrice();
    void getMapWeather();
    void getNetCloudXy();
    void parseJsonData();
    void getPayItems();
    void getDailyWars();
    void getChapterMap();
    void getProvingWars();
    void getCountryMaps();
    void getWorldWars();
    void getSeasonJsonData();
    /// Adds the wars of a table and hands its rows on to the tables that are filled from them too.
    Json::Value getWars(const char* name);

    struct HeroRowBackup {
        ActorAttr row;
        int killId, turn;
    };
    std::map<int, HeroRowBackup> overwrittenHeroes_;  // by hero id − 1
    std::deque<NetWarInfo> wars_;  // every war row ever loaded; warMap and cityWarMap point here
};

/// The one store, created with the first use of Chess.
extern ChessData* qmData;
