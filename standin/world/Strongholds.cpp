#include "standin/world/Strongholds.h"

std::vector<int> Stronghold::generals() const {
    std::vector<int> heroIds;
    for (const Json::Value& cells : formation) heroIds.push_back(cells[kCentre].asInt());
    return heroIds;
}

Json::Value guardOf(const Tables& tables, int warId, const std::vector<int>& heroIds, int soldierJob) {
    const Json::Value& map = tables.row("dic_stronghold_war", "warid", warId)["map"];
    Json::Value formation = Json::objectValue;
    auto next = heroIds.begin();
    for (const Json::Value& point : tables.rows("dic_stronghold_xy")) {
        if (point["mapid"] != map || point["hid"] != 0 || next == heroIds.end()) continue;
        Json::Value& cells = formation[point["sid"].asString()];
        for (const int content : {0, 0, 0, 0, *next++, 0, 0, soldierJob, 0}) cells.append(content);
    }
    return formation;
}

std::map<int, Stronghold>& Strongholds::of(World& world) {
    constexpr int kSpearmen = 4, kContested = 3, kMainType = 3;
    std::map<int, Stronghold>& all = world.record<Strongholds>().all;
    if (!all.empty()) return all;
    for (const Json::Value& row : world.tables.rows("dic_stronghold_war")) {
        const int warId = row["warid"].asInt();
        Stronghold& stronghold = all[warId];
        if (row["shdid"] == 1 || all.size() >= world.cast.size()) continue;
        // The strong ones at the end of the cast have clans.
        stronghold.holder =
            world.cast[row["type"] == kMainType ? world.cast.size() - all.size() : all.size()];
        std::vector<int> heroIds;
        for (const auto& [heroId, hero] : world.accounts.at(stronghold.holder).player.heroes)
            if (heroIds.size() < 2) heroIds.push_back(heroId);
        stronghold.formation = guardOf(world.tables, warId, heroIds, kSpearmen);
        stronghold.taxDue = world.clock.now() + Clock::kHour;
        if (row["shdid"] != kContested) continue;
        stronghold.passing = Stronghold::UnderAttack;
        stronghold.deadline = world.clock.now() + 10 * Clock::kMinute;
    }
    return all;
}
