/*
 * Describes every war table as data: its name, the values it fixes for all its wars, and the
 * columns it reads into the shared `NetWarInfo`. It is built in three layers, each from the one
 * before: constants that tie a column to a field, a list of such constants for each layout, and
 * `tables`, which joins a list to a table's fixed values. Everything is constant and made at
 * compile time, so `all` and `find` just hand out views of it and can be called at any time.
 */
#include "data/rows/WarTables.h"

#include <algorithm>
#include <iterator>

#include "data/BattleMode.h"

namespace {

using War = NetWarInfo;
using Key = Column<War>;
using Listed = WarTable::Listed;

/// A clan boss, or several.
IntMap bosses(const Cell& cell) {
    // A lone boss is stored under key 0, so a cell holding the integer 7 gives 0 → 7; any other
    // cell is read as a list of numbers.
    return cell.isInteger() ? IntMap{{0, cell.number()}} : cells::numbers(cell);
}

// Each constant ties a column's key to one field. They stand above the lists because the lists
// copy them at compile time. Several constants may share a column or a field, since the tables
// disagree on names and formats; a list picks the one that fits its table.
constexpr Key active{"active", to<&War::active>};
constexpr Key attributes{"shuxing", to<&War::attributes>};
constexpr Key boss{"boss", to<&War::boss>};
constexpr Key bossHp{"boss_hp", to<&War::bossHp>};
// Fills the same field as `boss`, but from another column and by way of `bosses`, which also takes
// a single number.
constexpr Key bossIds{"bossid", to<&War::boss, bosses>};
// Reads the same column as `mapId` below but stores it in `subMapId`. It is for a table that fixes
// the map id itself, where the row's own value would otherwise compete with the fixed one for
// `mapId`.
constexpr Key chapter{"mapid", to<&War::subMapId>};
// In the world table the city takes the place of the map, so it lands in `mapId`.
constexpr Key city{"cityid", to<&War::mapId>};
constexpr Key describe{"describe", to<&War::describe>};
constexpr Key difficulty{"difficulty", to<&War::difficulty>};
// `drop`, `goods`, `itemDrop` and `reward` all fill `dropGoods` from differently named columns. A
// list should hold just one of them, as they share the field.
constexpr Key drop{"drop", to<&War::dropGoods, cells::goods>};
constexpr Key enemies{"enemy", to<&War::enemies>};
constexpr Key enemyLevel{"enemy_lv", to<&War::enemyLevel>};
// The key here is "hExp"; a table whose column is called "exp" needs `exactExp` instead.
constexpr Key exp{"hExp", to<&War::exp>};
constexpr Key firstReward{"first_reward", to<&War::firstReward, cells::pairs>};
constexpr Key gkLevel{"gk_lv", to<&War::gkLevel>};
constexpr Key gold{"gold", to<&War::gold>};
constexpr Key goods{"itemid", to<&War::dropGoods, cells::goods>};
// Second reading of "itemid": `goods` keeps the counts by goods id, this one keeps the goods in
// their written order. A list may hold both, as they fill different fields.
constexpr Key goodsOrder{"itemid", to<&War::dropSorted, cells::goodsOrder>};
constexpr Key guarding{"guarding", to<&War::guarding>};
constexpr Key id{"id", to<&War::id>};
constexpr Key img{"img", to<&War::img>};
constexpr Key imgId{"imgid", to<&War::img>};
constexpr Key itemDrop{"item_drop", to<&War::dropGoods, cells::goods>};
constexpr Key jade{"jade", to<&War::jade>};
constexpr Key levels{"levels", to<&War::levels>};
constexpr Key levelText{"lv", to<&War::levelText>};
constexpr Key map{"map", to<&War::mapNumber>};
constexpr Key mapId{"mapid", to<&War::mapId>};
constexpr Key model{"model", to<&War::model>};
constexpr Key name{"name", to<&War::name>};
constexpr Key numberBattle{"number_battle", to<&War::numberBattle>};
constexpr Key numberLimit{"number_limit", to<&War::numberLimit>};
constexpr Key pawnHp{"pawn_hp", to<&War::pawnHp>};
constexpr Key reach{"reach", to<&War::reach>};
constexpr Key reward{"reward", to<&War::dropGoods, cells::goods>};
constexpr Key round{"round", to<&War::round>};
constexpr Key scenes{"scenes", to<&War::scenes, cells::pieces<'&'>>};
constexpr Key stage{"stage", to<&War::stage>};
constexpr Key starLimit{"star_limit", to<&War::starLimit>};
constexpr Key warId{"warid", to<&War::warId>};
constexpr Key warInfo{"war_info", to<&War::warInfo>};
constexpr Key world{"world", to<&War::worldId>};
constexpr Key worldId{"worldid", to<&War::worldId>};
constexpr Key x{"x", to<&War::x>};
constexpr Key y{"y", to<&War::y>};

// Some tables take a number or a text only from a cell of exactly that type.
constexpr Key exactDescribe{"describe", to<&War::describe, cells::ifText>};
constexpr Key exactDispatch{"dispatch", to<&War::dispatch, cells::ifInteger>};
constexpr Key exactEnemyLevel{"enemy_lv", to<&War::enemyLevel, cells::ifInteger>};
constexpr Key exactExp{"exp", to<&War::exp, cells::ifInteger>};
// "explain" has no field of its own and goes to `describe`, so a list takes either this or one of
// the describe keys.
constexpr Key exactExplain{"explain", to<&War::describe, cells::ifText>};
constexpr Key exactGkLevel{"gk_lv", to<&War::gkLevel, cells::ifInteger>};
constexpr Key exactMap{"map", to<&War::mapNumber, cells::ifInteger>};
constexpr Key exactMapId{"mapid", to<&War::mapId, cells::ifInteger>};
constexpr Key exactMaxLevel{"max_lv", to<&War::maxLevel, cells::ifInteger>};
constexpr Key exactName{"name", to<&War::name, cells::ifText>};
constexpr Key exactNumberBattle{"number_battle", to<&War::numberBattle, cells::ifInteger>};
constexpr Key exactNumberLimit{"number_limit", to<&War::numberLimit, cells::ifInteger>};
constexpr Key exactSeason{"season", to<&War::season, cells::ifInteger>};
constexpr Key exactType{"type", to<&War::type, cells::ifInteger>};
constexpr Key exactWarId{"warid", to<&War::warId, cells::ifInteger>};

// Shared by the normal and the elite campaign table, so a change here reaches both; the two differ
// in name and stage kind alone.
constexpr Key campaignKeys[] = {
    x,         y,         id,          img,          exp,          map,           boss,
    gold,      mapId,     warId,       round,        levels,       scenes,        enemies,
    exactName, starLimit, numberLimit, numberBattle, exactGkLevel, exactDescribe, exactEnemyLevel};
constexpr Key activityKeys[] = {warId, imgId,        numberBattle, enemyLevel, map,       numberLimit, gold,
                                stage, exactGkLevel, name,         describe,   levelText, scenes};
constexpr Key storyKeys[] = {mapId,        warId,      img,  x,         y,
                             numberLimit,  enemyLevel, map,  exactName, exactDescribe,
                             exactGkLevel, scenes,     reach};
// The activity layout with a `mapid` column in place of `stage`.
constexpr Key dailyKeys[] = {warId,       mapId, imgId, numberBattle, exactGkLevel, enemyLevel, map,
                             numberLimit, gold,  name,  levelText,    describe,     scenes};
constexpr Key expeditionKeys[] = {warId, numberLimit, enemyLevel, map,          gold,  jade,
                                  exp,   name,        round,      exactGkLevel, scenes};
// Uses `chapter`, not `mapId`: the table fixes its map id at 9000, and the row's "mapid" is kept
// in `subMapId`.
constexpr Key wolfCityKeys[] = {
    chapter,      warId,        exactName,       img,      x,   y, scenes, map, numberLimit,
    numberBattle, exactGkLevel, exactEnemyLevel, guarding, drop};
constexpr Key mirrorKeys[] = {warId,       exactName,    img,          scenes,          map,
                              numberLimit, numberBattle, exactGkLevel, exactEnemyLevel, difficulty};
// The one layout with `active`, `bossHp` and `pawnHp`, and the one that reads its bosses through
// `bossIds`.
constexpr Key clanBossKeys[] = {warId,        exactName,       img,         active,       bossHp, numberLimit,
                                exactGkLevel, exactEnemyLevel, goods,       exactExplain, map,    pawnHp,
                                scenes,       bossIds,         numberBattle};
constexpr Key greatBattleKeys[] = {warId,        exactName,       map,   scenes,      numberLimit,
                                   exactGkLevel, exactEnemyLevel, goods, exactExplain};
constexpr Key arenaKeys[] = {warId, map, numberLimit, exactGkLevel, enemyLevel, name, scenes};
// Holds both `goods` and `goodsOrder`, so one "itemid" cell fills `dropGoods` and `dropSorted`.
constexpr Key chapterKeys[] = {warId,        map,  mapId,  numberLimit, exactGkLevel, enemyLevel,
                               exactExplain, name, scenes, goods,       goodsOrder,   starLimit};
constexpr Key trialTowerKeys[] = {warId, map, enemyLevel, name, scenes, reward};
constexpr Key worldKeys[] = {warId,       world,   city,       numberBattle, map,
                             numberLimit, gkLevel, enemyLevel, name,         scenes};
constexpr Key strongholdKeys[] = {warId, worldId, x, y, numberLimit, name, scenes, map, enemyLevel};
// Has no map, scenes or drops, so those fields keep their defaults.
constexpr Key eliteArmyKeys[] = {warId, name, gkLevel, enemyLevel, numberLimit};
// The great battle layout without the "explain" text.
constexpr Key randomKeys[] = {warId,        exactName,       map,  scenes, numberLimit,
                              exactGkLevel, exactEnemyLevel, goods};
// The activity layout with `goods` in place of `imgId`.
constexpr Key clanSeasonKeys[] = {warId, numberBattle, enemyLevel, map,      numberLimit, gold,  exactGkLevel,
                                  stage, goods,        name,       describe, levelText,   scenes};
// Apart from the scenes and the drops, each key here is an exact one, the war id and map id
// included. A number that stands in a cell of another type is therefore not taken.
constexpr Key towerKeys[] = {exactWarId,       exactMapId,   exactMap,        exactNumberBattle,
                             exactNumberLimit, exactGkLevel, exactEnemyLevel, exactExp,
                             exactName,        scenes,       itemDrop};
// Close to the campaign layout: it adds `model` and `goods` and leaves out `exp`, `gold`, `round`,
// `levels` and `starLimit`.
constexpr Key cityConquestKeys[] = {
    x,         y,           id,           img,          map,           boss,
    mapId,     warId,       model,        goods,        scenes,        enemies,
    exactName, numberLimit, numberBattle, exactGkLevel, exactDescribe, exactEnemyLevel};
// Has neither a battle map nor a hero limit, so `mapNumber` and `numberLimit` stay 0 as far as
// this table goes.
constexpr Key seasonKeys[] = {id,         warId,         exactName,    img,           x,
                              y,          exactDescribe, exactGkLevel, exactMaxLevel, exactEnemyLevel,
                              attributes, firstReward,   exactSeason,  exactType,     exactDispatch,
                              warInfo,    reach};

// After the name come battle mode, map id and stage kind, all plain ints, so swapped values would
// still compile. A map id of 0 leaves `mapId` to the row: a daily war has it from its "mapid"
// column, while an activity war has no such column. The great battle and the random wars share
// 9995, so the map id alone doesn't tell them apart.
constexpr WarTable tables[] = {
    {"net_map_war", BattleModes::Campaign, 0, 0, Listed::ByPosition, campaignKeys},
    {"net_map_war_elite", BattleModes::Campaign, 0, 2, Listed::ByPosition, campaignKeys},
    {"net_fb_war", BattleModes::Activity, 0, 0, Listed::No, activityKeys},
    {"net_story_war", BattleModes::Scenario, 0, 0, Listed::Yes, storyKeys},
    {"net_daily_war", BattleModes::Daily, 0, 0, Listed::No, dailyKeys},
    {"net_stalker_war", BattleModes::Expedition, 9997, 0, Listed::No, expeditionKeys},
    {"net_glc_war", BattleModes::WolfCity, 9000, 0, Listed::Yes, wolfCityKeys},
    {"net_xmt_war", BattleModes::Mirror, 9100, 0, Listed::Yes, mirrorKeys},
    {"net_war_ghfb", BattleModes::ClanBoss, 9996, 0, Listed::Yes, clanBossKeys},
    {"net_zmzy_war", BattleModes::GreatBattle, 9995, 0, Listed::Yes, greatBattleKeys},
    {"net_autopvp_war", BattleModes::Arena, 0, 0, Listed::No, arenaKeys},
    {"net_bbwy_war", BattleModes::Chapter, 0, 0, Listed::No, chapterKeys},
    {"net_proving_war", BattleModes::TrialTower, 60102, 0, Listed::No, trialTowerKeys},
    {"net_world_war", BattleModes::CityWarPlayer, 0, 0, Listed::No, worldKeys},
    {"dic_stronghold_war", BattleModes::CityWarStronghold, 30000, 0, Listed::No, strongholdKeys},
    {"net_elite_war", BattleModes::EliteArmy, 0, 0, Listed::No, eliteArmyKeys},
    {"net_random_war", BattleModes::RandomWar, 9995, 0, Listed::No, randomKeys},
    {"net_season_war", BattleModes::ClanSeason, 0, 0, Listed::No, clanSeasonKeys},
    {"net_tower", BattleModes::BattleTower, 0, 0, Listed::No, towerKeys},
    {"net_map_city_war", BattleModes::CityConquest, 0, 0, Listed::ByPosition, cityConquestKeys},
    {"net_seasonnew_war", BattleModes::Season, 0, 0, Listed::ByPositionInMode, seasonKeys},
};

}  // namespace

std::span<const WarTable> WarTable::all() {
    return tables;
}

// Compares whole names, so "net_map_war" never finds "net_map_war_elite". The name must be one of
// those in `tables`. The reference stays good for the whole run, as the array is static.
const WarTable& WarTable::find(std::string_view name) {
    return *std::find_if(std::begin(tables), std::end(tables),
                         [&](const WarTable& table) { return table.name == name; });
}
