// The cities' arenas; a fight's result is among those of the other battles.
#include <algorithm>

#include "standin/requests/Requests.h"
#include "standin/world/Arena.h"
#include "standin/world/CityArenas.h"
#include "standin/world/Clans.h"
#include "standin/world/Ranking.h"

namespace {

std::vector<CityArenas::Seat> seatsHeld(const Call& call) {
    std::vector<CityArenas::Seat> seats = CityArenas::of(call.world).seats();
    std::erase_if(seats, [&](const CityArenas::Seat& seat) { return seat.holder != call.account->markCode; });
    return seats;
}

/// The country map names a city instead of a war: it gets the arena of the player's seats, or the first.
int cityArenaMeant(const Call& call) {
    CityArenas& arenas = CityArenas::of(call.world);
    if (arenas.seat(call.number("warID"), 1)) return call.number("warID");
    if (arenas.seats().empty()) throw Refusal{Errors::NotOpen, "no arena"};
    const std::vector<CityArenas::Seat> held = seatsHeld(call);
    return (held.empty() ? arenas.seats() : held).front().warId;
}

Json::Value clanShares(World& world, int warId) {
    std::map<int, double> shares;
    for (const CityArenas::Seat& seat : CityArenas::of(world).seats())
        if (const Clan* const clan = findClan(world, seat.holder); clan && seat.warId == warId)
            shares[clan->id] += seat.share();
    std::vector<std::pair<int, double>> best(shares.begin(), shares.end());
    std::ranges::stable_sort(best, std::greater{}, &std::pair<int, double>::second);

    Json::Value rows = Json::arrayValue;
    for (const auto& [clanId, share] : best) {
        Clan& clan = world.clans.at(clanId);
        const Player& leader = world.accounts.at(clan.members.front()).player;
        const Json::Value card = playerCard(leader);
        Json::Value& row = rows.append(Json::objectValue);
        row["rank"] = rows.size();
        row["guildName"] = clan.name;
        row["occupyNumber"] = share;
        row["patriarch"] = leader.name;
        row["guildLV"] = clan.record<ClanLedger>().level;
        row["peopleNum"] = static_cast<int>(clan.members.size());
        row["gender"] = leader.gender;
        row["fashion1"] = card["Fashion1"];
        row["fashion2"] = card["Fashion2"];
    }
    return rows;
}

Json::Value cityArenaRanking(const Call& call) {
    const int warId = cityArenaMeant(call);
    Json::Value result;
    result["isOpen"] = true;
    result["joinGuild"] = findClan(call.world, call.account->markCode) != nullptr;
    result["warID"] = warId;
    result["cityName"] = call.world.tables.row("net_map_city_war", "warid", warId)["city_name"];
    result["locationNum"] = CityArenas::kSeats;
    result["totalCityWarArenaNum"] = CityArenaStanding::kAttacks;
    result["cityWarArenaNum"] =
        CityArenaStanding::kAttacks -
        call.player().record<CityArenaStanding>().attacks.today(call.world.clock)[warId];
    for (const CityArenas::Seat& seat : seatsHeld(call))
        for (const Json::Value& item : seat.lineUp["item"]) result["usedHeros"].append(item["hid"]);
    const Json::Value ranks = clanShares(call.world, warId);
    result["ranks"] = ranks;
    result["champion"] = ranks[0];
    result["gender"] = ranks[0]["gender"];
    return result;
}

Json::Value unfinishedCityFight(const Call& call) {
    const std::vector<CityArenas::Seat> held = seatsHeld(call);
    Json::Value result;
    result["curDefWarID"] = held.empty() ? 0 : held.front().warId;
    result["incompleteCityWar"] = incompleteCityWar(call.world, *call.account);
    return result;
}

Json::Value secondsToDefend(const Call& call) {
    return objectWith("timeount", incompleteCityWar(call.world, *call.account).get("timeount", 0));
}

Json::Value giveUpOtherSeats(const Call& call) {
    CityArenas::of(call.world).keepOnly(cityArenaMeant(call), *call.account);
    return affirmed();
}

Json::Value cityArenaNews(const Call& call) {
    return objectWith("log", CityArenas::of(call.world).logOf(cityArenaMeant(call)));
}

Json::Value attackSeat(const Call& call) {
    const CityArenas::Seat& seat =
        CityArenas::of(call.world).beginFight(call.world, *call.account, call.number("warID"));
    Json::Value result = affirmed();
    result["location"] = seat.location;
    result["isNpc"] = false;
    tellDefence(result, call.world.accounts.at(seat.holder).player, seat.lineUp);
    return result;
}

Json::Value saveSeatDefence(const Call& call) {
    CityArenas::of(call.world)
        .saveDefence(*call.account, call.number("warID"), call.number("location"), call.fields["defLineup"]);
    return affirmed();
}

Json::Value storedSeatDefences(const Call& call) {
    Json::Value result;
    result["isOpen"] = findClan(call.world, call.account->markCode) != nullptr;
    result["list"] = Json::arrayValue;
    for (const CityArenas::Seat& seat : seatsHeld(call)) {
        Json::Value& row = result["list"].append(Json::objectValue);
        row["warID"] = seat.warId;
        row["location"] = seat.location;
        row["index"] = seat.location;
        row["occupyNumber"] = seat.share();
        row["defLineup"] = seat.lineUp;
    }
    return result;
}

}  // namespace

Requests cityArenaRequests() {
    return {
        {"cityPVPRank", {"warID gameToken", cityArenaRanking}},
        {"getIncompleteCityWar", {"warID gameToken", unfinishedCityFight}},
        {"getCityPVPWarTimeout", {"warID location gameToken", secondsToDefend}},
        {"clearCityWarArena", {"warID gameToken", giveUpOtherSeats}},
        {"getCityPVPWarLogs", {"warID gameToken", cityArenaNews}},
        {"cityPVPAtkWar", {"warID gameToken", attackSeat}},
        {"saveCityPVPWarDefLineup", {"warID location defLineup gameToken", saveSeatDefence}},
        {"userCityWarArena", {"gameToken", storedSeatDefences}},
    };
}
