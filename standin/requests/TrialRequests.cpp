// The countries of the trial, their floors and first kills.
#include <algorithm>

#include "standin/requests/Requests.h"
#include "standin/world/Ranking.h"
#include "standin/world/Wars.h"

namespace {

// Kept with the world and not with a player, so all players see the same first kills.
struct FirstKills : Record {
    struct Kill {
        int markCode = 0;
        bool isOpened = false;
    };
    std::map<int, Kill> byGroup;
};

// Throws for an unknown id, so its callers can use the row without a check.
const Json::Value& countryOf(const Call& call) {
    const Json::Value& country = call.world.tables.row("net_proving", "id", call.number("countryId"));
    if (country.isNull()) throw Refusal{Errors::NotOpen, "no such country"};
    return country;
}

/// A group goes to the last of those who have cleared it when somebody first looks; null while nobody has.
FirstKills::Kill* firstKillOf(World& world, const Json::Value& group, const Ranking& ranking) {
    auto& kills = world.record<FirstKills>().byGroup;
    const int groupId = group["id"].asInt();
    // Each later place that qualifies overwrites the one before. If the last war of the group is 5
    // and the places stand at floors 9, 6 and 4, the 9 is written first and the 6 replaces it.
    // Once stored, the entry is no longer touched, whoever climbs later.
    if (!kills.contains(groupId))
        for (const auto& [account, floor] : ranking.places())
            if (floor >= numbersOf(group["include_war"]).back()) kills[groupId] = {account->markCode};
    return kills.contains(groupId) ? &kills[groupId] : nullptr;
}

// The mark code must belong to an account of the world, or at() throws. Clans are searched by
// their members, and without a match only "hasGuild" is told, as false.
Json::Value killerCard(const World& world, int markCode) {
    Json::Value card = playerCard(world.accounts.at(markCode).player);
    card["hasGuild"] = false;
    for (const auto& [clanId, clan] : world.clans) {
        if (std::ranges::count(clan.members, markCode) == 0) continue;
        card["hasGuild"] = true;
        card["guildName"] = clan.name;
    }
    return card;
}

Json::Value trialCountries(const Call& call) {
    Json::Value result;
    for (const Json::Value& country : call.world.tables.rows("net_proving")) {
        Json::Value& entry = result["country"].append(Json::objectValue);
        entry["countryId"] = country["id"];
        entry["floor"] = floorsCleared(call.world.tables, country, call.player());
        // While nobody has climbed a country, "topMan" is left out of its entry.
        if (const Ranking ranking = climbers(call.world, country); !ranking.places().empty())
            entry["topMan"] = ranking.places().front().account->player.name;
    }
    return result;
}

// Looking at this list is what settles the first kills, through firstKillOf. The ranking is made
// once and serves all groups of the country.
Json::Value trialFloors(const Call& call) {
    const Json::Value& country = countryOf(call);
    const Ranking ranking = climbers(call.world, country);
    Json::Value result;
    result["floor"] = floorsCleared(call.world.tables, country, call.player());
    for (const Json::Value& group : call.world.tables.rows("net_proving_list")) {
        if (group["proving_id"] != country["id"] || group["first_kill"] == 0) continue;
        const FirstKills::Kill* const kill = firstKillOf(call.world, group, ranking);
        Json::Value& entry = result["listInfo"].append(Json::objectValue);
        entry["listId"] = group["id"];
        entry["hasFirstKill"] = kill != nullptr;
        // 0 while nobody has cleared the group, 1 while the box waits, 2 once it is opened.
        entry["boxStatus"] = !kill ? 0 : kill->isOpened ? 2 : 1;
        if (kill) entry["firstKillMan"] = killerCard(call.world, kill->markCode);
    }
    return result;
}

// The player's own line is built apart from the ranking, so it is there even for someone who has
// no place in it.
Json::Value trialRanking(const Call& call) {
    const Json::Value& country = countryOf(call);
    Json::Value result;
    result["allRankInfo"] = climbers(call.world, country).rows("floor");
    result["myRankInfo"] = playerCard(call.player());
    result["myRankInfo"]["floor"] = floorsCleared(call.world.tables, country, call.player());
    return result;
}

// Reads only what firstKillOf has stored, so a group has no box to open until trialFloors has been
// asked for its country.
Json::Value openFirstKillBox(const Call& call) {
    auto& kills = call.world.record<FirstKills>().byGroup;
    const auto kill = kills.find(call.number("listId"));
    // An unsettled group, another player's kill and a second opening all get the same refusal.
    if (kill == kills.end() || kill->second.markCode != call.account->markCode || kill->second.isOpened)
        throw Refusal{Errors::NotOpen, "not the player's to open"};
    // Marked in the shared record, so the next request for this box is refused above.
    kill->second.isOpened = true;
    Json::Value result;
    call.player().grant(goodsOf(call.world.tables.row("net_proving_list", "id", kill->first)["reward"]),
                        result);
    return result;
}

}  // namespace

Requests trialRequests() {
    return {
        {"getCountry", {"gameToken", trialCountries}},
        {"getCountryList", {"countryId gameToken", trialFloors}},
        {"getCountryRank", {"countryId gameToken", trialRanking}},
        {"openFirstKillBox", {"listId gameToken", openFirstKillBox}},
    };
}
