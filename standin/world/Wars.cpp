/*
 * Finds a war by its id, tells what winning it brings, and keeps count of a player's wins. A war
 * may have stages, whose ids are the row's id times 100 plus the stage; each stage has its own
 * standing, while the tries are shared by them all. The findings of findWar() go into addWin(),
 * and tell() puts the standings into the snapshot.
 */
#include "standin/world/Wars.h"

#include <climits>

#include "data/rows/WarTables.h"

namespace {

constexpr int kStagesOfWar = 100;
constexpr int kCodeOfAnyWin = 0;  // older clients didn't report it

// The tables are tried in the order of WarTable::all(), and the one that has the row decides the
// battle mode. Its map id goes before the row's unless it is 0.
std::optional<War> warOfRow(const Tables& tables, int warId) {
    for (const WarTable& table : WarTable::all())
        if (const Json::Value& row = tables.row(std::string(table.name), "warid", warId); !row.isNull())
            return War{warId, table.battleMode, table.mapId != 0 ? table.mapId : row["mapid"].asInt(), row};
    return std::nullopt;
}

}  // namespace

std::optional<War> findWar(const Tables& tables, int id) {
    if (auto war = warOfRow(tables, id)) return war;
    // For 120305 without a row of its own this tries 1203, which counts only if its row has a
    // "stage".
    auto staged = warOfRow(tables, id / kStagesOfWar);
    if (!staged || staged->row["stage"].asInt() == 0) return std::nullopt;
    // The full id is kept, so that the stage gets a standing of its own; row["warid"] still names
    // the whole war.
    staged->id = id;
    return staged;
}

Goods War::spoils() const {
    Goods goods{{kGold, row["gold"].asInt()}, {kJade, row["jade"].asInt()}};
    // An activity's "itemid" is what it lends for the fight, and the clan's wars pay by rank.
    if (mode == BattleModes::Activity || mode == BattleModes::ClanBoss || mode == BattleModes::ClanSeason)
        return goods;
    for (const char* key : {"itemid", "reward", "item_drop", "drop"}) addTo(goods, goodsOf(row[key]));
    return goods;
}

// Keeps the best stars and the best score, each by itself, so they may come from different wins.
// It doesn't count as a win of today; addWin() adds that.
WarProgress::Standing& WarProgress::addPastWin(const War& war, int star, int score) {
    Standing& standing = won[war.id];
    standing.mapId = war.mapId;
    standing.star = std::max(standing.star, star);
    standing.score = std::max(standing.score, score);
    standing.isTold = war.mode != BattleModes::Chapter && war.mode != BattleModes::TrialTower &&
                      war.mode != BattleModes::CityWarStronghold;
    return standing;
}

void WarProgress::addWin(const War& war, int star, int score, const Clock& clock) {
    ++addPastWin(war, star, score).wins.today(clock);
}

int WarProgress::winsToday(int warId, const Clock& clock) const {
    const auto standing = won.find(warId);
    return standing == won.end() ? 0 : standing->second.wins.today(clock);
}

int WarProgress::triesLeft(const War& war, const Clock& clock) const {
    int left = war.row["number_battle"].asInt();
    // A row without a limit has endless tries.
    if (left <= 0) return INT_MAX;
    const int warId = war.row["warid"].asInt();
    const bool inStages = war.row["stage"].asInt() != 0;
    for (const auto& [id, standing] : won)
        if ((inStages ? id / kStagesOfWar : id) == warId) left -= standing.wins.today(clock);
    return std::max(left, 0);
}

void WarProgress::tell(Json::Value& snapshot, const Clock& clock) const {
    for (const auto& [warId, standing] : won) {
        if (!standing.isTold) continue;
        Json::Value& counts = snapshot["warCount"][std::to_string(warId)];
        counts["num"] = standing.wins.today(clock);
        counts["refNum"] = standing.refreshes;
    }
    // Works on a copy, since the code of any win is added just for the telling. The sets keep a
    // code that was also reported from appearing twice.
    std::map<int, std::set<int>> told = codes;
    for (const auto& [warId, standing] : won) told[warId].insert(kCodeOfAnyWin);
    for (const auto& [warId, reached] : told)
        for (const int code : reached) snapshot["scriptCodes"][std::to_string(warId)].append(code);
}

void OpenedChests::tell(Json::Value& snapshot, const Clock&) const {
    // Opened chests are told as nested objects, map id and then stars, with 1 as the mark; one
    // that is missing there is unopened.
    for (const auto& [mapId, stars] : chests)
        snapshot["mapTreasures"][std::to_string(mapId)][std::to_string(stars)] = 1;
}
