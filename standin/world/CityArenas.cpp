/*
 * Runs the contest for eight seats in each arena: one record holds the seats and their news,
 * another each player's attacks. CityArenas::of fills arenas that have no seats yet, so it comes
 * before a search for one. beginFight notes its target as fought, endFight turns that into won
 * when the seat is taken, and saveDefence clears won once the player's chosen line-up guards the
 * seat. The seats are never reordered, as keepOnly pairs them with firstSeats_ by index.
 */
#include "standin/world/CityArenas.h"

#include <algorithm>
#include <set>
#include <utility>

#include "standin/world/Arena.h"
#include "standin/world/Clans.h"

CityArenas& CityArenas::of(World& world) {
    CityArenas& arenas = world.record<CityArenas>();
    if (world.clans.empty()) return arenas;
    // The last seats are easy to take.
    constexpr int kClanOfSeat[][kSeats] = {{1, 2, 1, 3, 12, 2, 20, 22}, {2, 1, 4, 2, 5, 13, 21, 23}};
    Arena::of(world);  // gives the cast their line-ups
    size_t turn = 0;
    for (const Json::Value& war : world.tables.rows("net_map_city_war")) {
        if (war["model"] != 1) continue;
        // The turn advances even for an arena that has its seats already, so that a war's row of
        // clans doesn't depend on which were filled before.
        const auto& clans = kClanOfSeat[turn++ % std::size(kClanOfSeat)];
        if (arenas.seat(war["warid"].asInt(), 1)) continue;
        for (int location = 1; const int clanId : clans) {
            const std::vector<int>& members = world.clans.at(clanId).members;
            // Picks members by location, so seats 1 and 3 of clan 1 go to its first and third
            // member; a clan of one wraps round to its leader.
            const int holder = members[static_cast<size_t>(location - 1) % members.size()];
            const Json::Value& lineUp = world.accounts.at(holder).player.record<ArenaStanding>().defence;
            arenas.seats_.push_back({war["warid"].asInt(), location++, holder, lineUp});
            arenas.firstSeats_.push_back(arenas.seats_.back());
            arenas.addNews(world, arenas.seats_.back(), "「Q」的Q攻下了第Q席", holder);
        }
    }
    return arenas;
}

CityArenas::Seat* CityArenas::seat(int warId, int location) {
    const auto found = std::ranges::find_if(
        seats_, [&](const Seat& each) { return each.warId == warId && each.location == location; });
    return found == seats_.end() ? nullptr : &*found;
}

void CityArenas::addNews(World& world, const Seat& seat, const char* content, int markCode) {
    const Clan* const clan = findClan(world, markCode);
    Json::Value& log = logs_[seat.warId];
    Json::Value entry;
    // Counted before the insert: the oldest entry has 1, and the newest, put in front, the highest
    // number.
    entry["id"] = log.size() + 1;
    entry["warID"] = seat.warId;
    entry["content"] = content;
    entry["info"]["Q1"] = clan ? clan->name : "";
    entry["info"]["Q2"] = world.accounts.at(markCode).player.name;
    entry["info"]["Q3"] = seat.location;
    log.insert(0, entry);
}

const CityArenas::Seat& CityArenas::beginFight(World& world, Account& account, int warId) {
    const Clan* const clan = findClan(world, account.markCode);
    if (!clan) throw Refusal{Errors::NotOpen, "in no clan"};
    CityArenaStanding& standing = account.player.record<CityArenaStanding>();
    int& made = standing.attacks.today(world.clock)[warId];
    if (made >= CityArenaStanding::kAttacks) throw Refusal{Errors::NoTriesLeft, "no attack left"};
    // Searches from seat 8 towards seat 1 and passes over those of the player's clan. A holder
    // without a clan gives null, which differs from clan, so that seat can be attacked.
    const auto target = std::find_if(seats_.rbegin(), seats_.rend(), [&](const Seat& each) {
        return each.warId == warId && findClan(world, each.holder) != clan;
    });
    if (target == seats_.rend()) throw Refusal{Errors::NotOpen, "no seat to take"};
    ++made;
    standing.fought = {warId, target->location};
    return *target;
}

void CityArenas::endFight(World& world, Account& account, bool won, const Json::Value& lineUp) {
    CityArenaStanding& standing = account.player.record<CityArenaStanding>();
    // Emptied at once, so a second report looks for location 0, finds no seat and changes nothing.
    const CityArenaStanding::Place fought = std::exchange(standing.fought, {});
    Seat* const target = seat(fought.warId, fought.location);
    if (!target) return;
    addNews(world, *target, won ? "「Q」的Q攻下了第Q席" : "「Q」的Q挑战第Q席，铩羽而归", account.markCode);
    if (!won) return;
    target->holder = account.markCode;
    target->lineUp = lineUp;
    standing.won = fought;
    standing.deadline = world.clock.now() + kSecondsToDefend;
}

void CityArenas::saveDefence(Account& account, int warId, int location, const Json::Value& lineUp) {
    Seat* const held = seat(warId, location);
    if (!held || held->holder != account.markCode) throw Refusal{Errors::NotOpen, "not the player's seat"};
    // Starts with the heroes on the player's other seats, in all arenas, and then takes in the new
    // line-up's own. A failed insert thus means either a hero busy elsewhere or one named twice.
    // The held seat is left out, or its heroes couldn't be saved there again.
    std::set<int> taken;
    for (const Seat& other : seats_)
        if (&other != held && other.holder == account.markCode)
            for (const Json::Value& item : other.lineUp["item"]) taken.insert(item["hid"].asInt());
    if (lineUp["item"].empty()) throw Refusal{Errors::Failed, "nobody defends"};
    for (const Json::Value& item : lineUp["item"])
        if (const int id = item["hid"].asInt();
            !account.player.heroes.contains(id) || !taken.insert(id).second)
            throw Refusal{Errors::Failed, "no sound line-up"};
    held->lineUp = lineUp;
    CityArenaStanding::Place& won = account.player.record<CityArenaStanding>().won;
    // The seat still waiting may be another one, and its countdown must go on.
    if (won.warId == warId && won.location == location) won = {};
}

void CityArenas::keepOnly(int warId, const Account& account) {
    for (size_t at = 0; at < seats_.size(); ++at)
        if (seats_[at].holder == account.markCode && seats_[at].warId != warId) seats_[at] = firstSeats_[at];
}

Json::Value incompleteCityWar(World& world, Account& account) {
    const CityArenaStanding& standing = account.player.record<CityArenaStanding>();
    const CityArenas::Seat* const seat =
        CityArenas::of(world).seat(standing.won.warId, standing.won.location);
    constexpr int64_t kGrace = 6;  // for a player who comes back too late
    // A deadline 100 seconds past gives 6, and a clock set back can't give more than 180.
    const int64_t left =
        std::clamp<int64_t>(standing.deadline - world.clock.now(), kGrace, CityArenas::kSecondsToDefend);
    Json::Value value;
    value["location"] = 0;
    // Somebody else may have taken the seat since the win.
    if (!seat || seat->holder != account.markCode) return value;
    value["warID"] = seat->warId;
    value["location"] = seat->location;
    value["timeount"] = static_cast<int>(left);
    value["atkLineup"] = seat->lineUp;
    return value;
}
