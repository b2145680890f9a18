// Progress in the wars, and the chests, boxes and gifts that it earns.
#include <algorithm>

#include "standin/requests/StageLadders.h"
#include "standin/requests/Trade.h"

namespace {

Json::Value mapInfo(const Call& call) {
    Json::Value result;
    result["MapInfo"] = Json::arrayValue;
    for (const auto& [warId, war] : call.player().record<WarProgress>().won) {
        if (!war.isTold) continue;
        Json::Value entry;
        entry["mapID"] = war.mapId;
        entry["warID"] = warId;
        entry["star"] = war.star;
        entry["score"] = war.score;
        result["MapInfo"].append(entry);
    }
    return result;
}

Json::Value plotScripts(const Call& call) {
    Json::Value result;
    result["maps"] = Json::objectValue;
    for (const auto& [scenario, wars] : call.player().record<WarProgress>().plots)
        for (const int war : wars) result["maps"][std::to_string(scenario)].append(war);
    return result;
}

struct WarRewards : Record {
    std::set<int> levyBoxes;
    Daily<bool> cityGift;
};

Json::Value openTreasures(const Call& call) {
    const int mapId = call.number("mapID"), stars = call.number("star");
    for (const Json::Value& chest : call.world.tables.rows("net_chest")) {
        if (chest["mapid"] != mapId || chest["star"] != stars || !isChestEarned(call, mapId, stars)) continue;
        if (!call.player().record<OpenedChests>().chests.emplace(mapId, stars).second) break;
        Goods goods = contentsOf(chest);
        std::erase_if(goods, [&call](const auto& entry) { return isSecondCopy(call, entry.first); });
        Json::Value result;
        call.player().grant(goods, result);
        return result;
    }
    throw Refusal{Errors::NotOpen, "no such chest waits"};
}

enum LevyState { kLevyLocked, kLevyReady, kLevyOpened };

LevyState levyStateOf(const Call& call, const Json::Value& box) {
    if (call.player().record<WarRewards>().levyBoxes.contains(box["id"].asInt())) return kLevyOpened;
    return call.player().record<WarProgress>().won.contains(box["warid"].asInt()) ? kLevyReady : kLevyLocked;
}

Json::Value getLevyList(const Call& call) {
    Json::Value result;
    for (const Json::Value& box : call.world.tables.rows("net_levy"))
        result["levyBox"][box["id"].asString()][box["warid"].asString()] = int{levyStateOf(call, box)};
    return result;
}

Json::Value openLevyBox(const Call& call) {
    const Json::Value& box = call.world.tables.row("net_levy", "id", call.number("countryID"));
    if (levyStateOf(call, box) != kLevyReady) throw Refusal{Errors::NotOpen, "no such box waits"};
    Player& player = call.player();
    const int cost = box["levy"].asInt(), tickets = std::min(cost, player.count(kSweepTicket));
    player.pay({{kSweepTicket, tickets}, {kJade, cost - tickets}});
    player.record<WarRewards>().levyBoxes.insert(box["id"].asInt());
    Json::Value result;
    player.grant(goodsOf(box["itemid"]), result);
    return result;
}

/// Once a day, from the last city that the player has won.
Json::Value getCityWarGift(const Call& call) {
    Json::Value result;
    for (const Json::Value& city : call.world.tables.rows("net_map_city_war"))
        if (call.player().record<WarProgress>().won.contains(city["warid"].asInt()))
            result["warID"] = city["warid"];
    if (result.isNull()) throw Refusal{Errors::NotOpen, "no city is won"};
    if (std::exchange(call.player().record<WarRewards>().cityGift.today(call.world.clock), true))
        throw Refusal{Errors::NoTriesLeft, "taken today"};
    result["myRank"] = 1;
    call.player().grantForShow({{kGold, 1000}, {2001, 3}, {2101, 5}, {kSweepTicket, 2}}, result);
    return result;
}

}  // namespace

Requests campaignRequests() {
    return {
        {"getMapInfo", {"gameToken", mapInfo}},
        {"openTreasures", {"mapID star gameToken", openTreasures}},
        {"getLevyList", {"gameToken", getLevyList}},
        {"openLevyBox", {"countryID gameToken", openLevyBox}},
        {"getCityWarGift", {"gameToken", getCityWarGift}},
        {"getUserPlotScript", {"gameToken", plotScripts}},
    };
}
