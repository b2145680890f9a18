/*
 * Sets up who holds each stronghold at first and which heroes guard it. Strongholds::of() is the
 * way in: it fills the world's record from the war table on first use, asks firstHolder() for an
 * owner and guardOf() for the posts, and moves the dates along on each call. Rows that it already
 * knows keep their holder, so calling it again is harmless to the state of play.
 */
#include "standin/world/Strongholds.h"

std::vector<int> Stronghold::generals() const {
    std::vector<int> heroIds;
    // Goes by the "sid" keys in the order of their text, so "10" comes before "2".
    for (const Json::Value& cells : formation) heroIds.push_back(cells[kCentre].asInt());
    return heroIds;
}

Json::Value guardOf(const Tables& tables, int warId, const std::vector<int>& heroIds, int soldierJob) {
    const Json::Value& map = tables.row("dic_stronghold_war", "warid", warId)["map"];
    Json::Value formation = Json::objectValue;
    auto next = heroIds.begin();
    for (const Json::Value& point : tables.rows("dic_stronghold_xy")) {
        // A point with a "hid" of 0 is free. Heroes beyond the free points are left out, and
        // points beyond the heroes get no cells.
        if (point["mapid"] != map || point["hid"] != 0 || next == heroIds.end()) continue;
        Json::Value& cells = formation[point["sid"].asString()];
        // The hero goes to cell 4, which is kCentre, and the soldiers' job to cell 7.
        for (const int content : {0, 0, 0, 0, *next++, 0, 0, soldierJob, 0}) cells.append(content);
    }
    return formation;
}

/// The veteran's clan rules the first city and the greatest clan the others; the twins' lord holds a camp.
static int firstHolder(World& world, const Json::Value& row, size_t number) {
    constexpr int kMainType = 3, kVeteransClan = 3, kGreatestClan = 1, kTwinsCamp = 2;
    if (row["type"] == kMainType)
        return world.clans.at(row["cityid"] == 1 ? kVeteransClan : kGreatestClan).members.front();
    if (row["shdid"] == kTwinsCamp)
        for (const int markCode : world.cast)
            if (world.accounts.at(markCode).player.heroes.contains(Stronghold::kLeadingTwin)) return markCode;
    // Also reached when nobody of the cast has the twin. The caller sees to it that `number` is
    // below the size of the cast.
    return world.cast[number];
}

std::map<int, Stronghold>& Strongholds::of(World& world) {
    constexpr int kSpearmen = 4, kContested = 3;
    std::map<int, Stronghold>& all = world.record<Strongholds>().all;
    for (const Json::Value& row : world.tables.rows("dic_stronghold_war")) {
        const int warId = row["warid"].asInt();
        const auto [place, isNew] = all.try_emplace(warId);
        // The new entry is already counted in the size. A row that is skipped here keeps holder 0,
        // and later calls leave it so, as it is no longer new.
        if (!isNew || row["shdid"] == 1 || all.size() >= world.cast.size()) continue;
        Stronghold& stronghold = place->second;
        stronghold.holder = firstHolder(world, row, all.size());
        const auto& heroes = world.accounts.at(stronghold.holder).player.heroes;
        // Hero 1 leads, followed by the leading twin or else the hero with the highest id.
        const std::vector<int> heroIds{
            1, heroes.contains(Stronghold::kLeadingTwin) ? Stronghold::kLeadingTwin : heroes.rbegin()->first};
        stronghold.formation = guardOf(world.tables, warId, heroIds, kSpearmen);
        stronghold.taxDue = world.clock.now() + Clock::kHour;
        if (row["shdid"] != kContested) continue;
        // Nothing has to reset this: state() answers Open as soon as the ten minutes are over.
        stronghold.passing = Stronghold::UnderAttack;
        stronghold.deadline = world.clock.now() + 10 * Clock::kMinute;
    }
    // Always noted, or it would never pass on a day on which the clock went back.
    for (auto& [warId, stronghold] : all)
        for (int64_t* const date : {&stronghold.deadline, &stronghold.taxDue})
            *date = world.bringBack(*date, world.clock.now() + Clock::kHour);
    return all;
}
