// Unlocking story scenarios, and the score races.
#include <algorithm>

#include "standin/requests/Settlement.h"
#include "standin/world/Ranking.h"

namespace {

// Every hero listed in the condition must be owned. An empty list is met by anyone, which leaves
// the VIP level as the only term.
bool meetsUnlockTerms(const Player& player, const Json::Value& scenario) {
    return player.vipLevel() >= scenario["viplv"].asInt() &&
           std::ranges::all_of(numbersOf(scenario["condition"]),
                               [&player](int heroId) { return player.heroes.contains(heroId); });
}

/// It brings the first of the heroes and of the goods that it shows; the others are won in its wars.
Json::Value buyPlotScript(const Call& call) {
    constexpr int kJoiningLevel = 10;
    const int mapId = call.number("mapID");
    const Json::Value& scenario = call.world.tables.row("net_story", "mapid", mapId);
    Player& player = call.player();
    auto& plots = player.record<WarProgress>().plots;
    // The missing row is tested first, so the terms are never read from an unknown scenario. All
    // refusals come before the payment.
    if (scenario.isNull() || plots.contains(mapId) || !meetsUnlockTerms(player, scenario))
        throw Refusal{Errors::NotOpen, "the scenario can't be unlocked"};
    player.pay({{kJade, scenario["jade"].asInt()}});

    Json::Value result;
    result["isTrue"]["mapID"] = mapId;
    const int firstWar = call.world.tables.row("net_story_war", "mapid", mapId)["warid"].asInt();
    // This entry opens the first war and also marks the scenario as bought, since the check above
    // looks for the map in "plots".
    plots[mapId].insert(firstWar);
    result["warIDs"].append(firstWar);
    // Takes the first number of each list; at(0) throws on an empty one, so a scenario's row must
    // name at least one good and one hero. If enlist doesn't add the hero, rules later than
    // HollowGifts give souls in its place. They join the goods before the single grant, so
    // "addGoods" shows both together.
    Goods goods{{numbersOf(scenario["good_id"]).at(0), 1}};
    if (const int heroId = numbersOf(scenario["hid"]).at(0); enlist(player, heroId, kJoiningLevel, result))
        result["heroes"].append(player.heroRecord(heroId));
    else if (call.world.rules > Rules::HollowGifts)
        addTo(goods, player.soulsOf(heroId));
    result["addGoods"] = player.grant(goods);
    player.tellCurrencies(result);
    return result;
}

/// The cast has run too, the stronger the better.
Json::Value getActivityRank(const Call& call) {
    const Ranking ranking = raceRanking(call.world, warOf(call).id);
    Json::Value result;
    result["ranks"] = ranking.rows();
    result["myRank"] = ranking.rankOf(*call.account);
    return result;
}

}  // namespace

Requests scenarioRequests() {
    return {
        {"buyPlotScript", {"gameToken mapID", buyPlotScript}},
        {"getActivityRank", {"warID gameToken", getActivityRank}},
    };
}
