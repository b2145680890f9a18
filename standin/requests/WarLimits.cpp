/*
 * Decides for each mode whether a war is unlocked, how many tries are left and what a fight uses
 * up. A constant table ties the modes to the functions that answer this, and WarLimits::of picks
 * the row for a war. The entry and sweep requests ask for the lock, then for the tries, and only
 * then report an entry; results are reported through fought. What is counted lives in the player's
 * records, much of it in daily values that start afresh with the day.
 */
#include "standin/requests/WarLimits.h"

#include <algorithm>

#include "standin/requests/CityWars.h"
#include "standin/requests/ClanWars.h"
#include "standin/requests/StageLadders.h"
#include "standin/world/GreatBattle.h"

namespace {

WarProgress& winsOf(const Call& call) {
    return call.player().record<WarProgress>();
}

/// Whether every earlier war of a table is won, of those that `counts`.
bool followsWins(const Call& call, const War& war, const char* table, auto counts) {
    const Json::Value& rows = call.world.tables.rows(table);
    // Earlier means a lower war id, whatever the order of the rows. For war 3, the wars 1 and 2
    // must be won if they count, and the rows from 3 on are passed over.
    return std::all_of(rows.begin(), rows.end(), [&](const Json::Value& row) {
        const int id = row["warid"].asInt();
        return id >= war.id || !counts(row) || winsOf(call).won.contains(id);
    });
}

bool neverLocked(const Call&, const War&) {
    return true;
}
int triesOfWar(const Call& call, const War& war) {
    return winsOf(call).triesLeft(war, call.world.clock);
}

// --- Daily dungeons

const Json::Value& dungeonOf(const Call& call, const War& war) {
    return call.world.tables.row("net_daily", "mapid", war.mapId);
}
bool isDungeonOpen(const Call& call, const War& war) {
    return dungeonOf(call, war)["open"] == 1;
}
int triesOfDungeon(const Call& call, const War& war) {
    int left = dungeonOf(call, war)["number_battle"].asInt();
    // All wars of the map share its tries. With three a day, one win today in each of two wars
    // leaves one.
    for (const auto& [id, standing] : winsOf(call).won)
        if (standing.mapId == war.mapId) left -= standing.wins.today(call.world.clock);
    return left;
}

// --- Chapters

bool isChapterWarOpen(const Call& call, const War& war) {
    const Tables& tables = call.world.tables;
    const int chapter = tables.row("net_bbwy_map", "mapid", war.mapId)["mapxy"].asInt();
    // Stars are gathered over all stages of the chapter before. If the row of chapter 2 asks for
    // 10, the stages with "mapxy" 1 must have brought 10 together. Within the stage itself, only
    // its own wars have to be won in order.
    int starsBefore = 0;
    for (const Json::Value& stage : tables.rows("net_bbwy_map"))
        if (stage["mapxy"] == chapter - 1) starsBefore += starsOnMap(call, stage["mapid"].asInt());
    return starsBefore >= tables.row("net_map_name", "mapid", chapter)["star"].asInt() &&
           followsWins(call, war, "net_bbwy_war",
                       [&](const Json::Value& row) { return row["mapid"] == war.mapId; });
}

// --- The tower

bool isFloorReached(const Call& call, const War& war) {
    return followsWins(call, war, "net_tower", [](const Json::Value&) { return true; });
}
// Answers a reference into the record, so that takeToken can count up through it.
int& tokensUsed(const Call& call) {
    return call.player().record<TowerVisits>().used.today(call.world.clock);
}
int tokensLeft(const Call& call, const War&) {
    return TowerVisits::kTokens - tokensUsed(call);
}
/// At the door, because a lost floor is never reported.
void takeToken(const Call& call) {
    ++tokensUsed(call);
}

// --- Random wars

bool isDealtAndOpen(const Call& call, const War& war) {
    const auto& wars = randomWarsOf(call).wars;
    // A war that isn't in today's deal is locked, and so is one already won today.
    return wars.contains(war.id) && !wars.at(war.id);
}
int randomEntriesLeft(const Call& call, const War&) {
    return RandomDeal::kEntries - randomWarsOf(call).entries;
}
// A lost fight uses up an entry as well. A win can be reported after midnight, when other wars may
// have been dealt; the check keeps the subscript from adding a war to the new deal.
void countRandomWar(const Call& call, const War& war, bool won) {
    RandomDeal::Today& today = randomWarsOf(call);
    ++today.entries;
    if (won && today.wars.contains(war.id)) today.wars[war.id] = true;
}

// --- Cities

bool isCityOpen(const Call& call, const War& war) {
    const auto isOrdinary = [](const Json::Value& row) { return row["model"] == 0; };
    // A city whose "model" isn't 0 is always open. An ordinary one opens when all ordinary ones
    // with lower ids are won, and closes for good with its own win.
    return !isOrdinary(war.row) ||
           (!winsOf(call).won.contains(war.id) && followsWins(call, war, "net_map_city_war", isOrdinary));
}

constexpr WarLimits kUsualLimits{BattleModes::None, neverLocked, triesOfWar};
// One row for each mode, since of takes the first match. What a row leaves out keeps the default
// of WarLimits: nothing more is counted, and a sweep costs tickets.
constexpr WarLimits kLimitsOfModes[] = {
    {BattleModes::Daily, isDungeonOpen, triesOfDungeon},
    {.mode = BattleModes::WolfCity,
     .isUnlocked = isWolfStageOpen,
     .triesLeft = triesOfWar,
     .fought = countWolfStage},
    {BattleModes::Mirror, isMirrorWarOpen, triesOfWar},
    {BattleModes::Chapter, isChapterWarOpen, triesOfWar},
    {BattleModes::CityWarStronghold, isStrongholdOpen, strongholdAttacksLeft, attackStronghold,
     endStrongholdAttack},
    {.mode = BattleModes::EliteArmy,
     .isUnlocked = neverLocked,
     .triesLeft = eliteAttemptsLeft,
     .fought = woundEliteArmy},
    {.mode = BattleModes::RandomWar,
     .isUnlocked = isDealtAndOpen,
     .triesLeft = randomEntriesLeft,
     .fought = countRandomWar,
     .sweepCostsTicket = false},
    {.mode = BattleModes::BattleTower,
     .isUnlocked = isFloorReached,
     .triesLeft = tokensLeft,
     .entered = takeToken,
     .sweepCostsTicket = false,
     .sweepGoods = "levy_drop"},
    {.mode = BattleModes::GreatBattle,
     .isUnlocked = neverLocked,
     .triesLeft = [](const Call& call,
                     const War&) { return greatBattleTriesLeft(call.world, call.player()); },
     .sweepCostsTicket = false,
     .sweepJade = greatBattleSweepPrice},
    {.mode = BattleModes::ClanSeason,
     .isUnlocked = isClanSeasonOpen,
     .triesLeft = triesOfWar,
     .fought = scoreClanSeason},
    {BattleModes::CityConquest, isCityOpen, triesOfWar},
};

}  // namespace

const WarLimits& WarLimits::of(const War& war) {
    const WarLimits* const found = std::ranges::find(kLimitsOfModes, war.mode, &WarLimits::mode);
    // The answer refers to a constant that lasts as long as the program, so callers may keep it.
    return found == std::end(kLimitsOfModes) ? kUsualLimits : *found;
}

RandomDeal::Today& randomWarsOf(const Call& call) {
    RandomDeal::Today& today = call.player().record<RandomDeal>().deal.today(call.world.clock);
    // Fills the deal only up to its size, so later calls on the same day change nothing. Since
    // emplace leaves an entry that exists alone, a war marked as done stays done.
    for (const Json::Value& row : call.world.tables.rows("net_random_war"))
        if (today.wars.size() < RandomDeal::kWars) today.wars.emplace(row["warid"].asInt(), false);
    return today;
}

int starsOnMap(const Call& call, int mapId) {
    int stars = 0;
    // Only wars with an entry in the progress are looked at, so a map without wins has 0 stars.
    for (const auto& [id, standing] : winsOf(call).won)
        if (standing.mapId == mapId) stars += standing.star;
    return stars;
}
