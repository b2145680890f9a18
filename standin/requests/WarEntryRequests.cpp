// Whether a war may be fought, and sweeps that take the place of a fight.
#include <algorithm>

#include "standin/requests/CityWars.h"
#include "standin/requests/Settlement.h"
#include "standin/requests/StageLadders.h"
#include "standin/requests/WarLimits.h"

namespace {

constexpr int kEliteArmyMap = 502;
// A sweep of any other type is a single pass.
constexpr int kSweepAll = 2, kMostSweeps = 10;

/// Refuses when there is none, or when the war is locked.
int triesLeft(const Call& call, const War& war) {
    // The lock is looked at first, so a locked war is told as locked even when its tries are used
    // up too.
    const WarLimits& limits = WarLimits::of(war);
    if (!limits.isUnlocked(call, war)) throw Refusal{Errors::NotOpen, "locked"};
    const int left = limits.triesLeft(call, war);
    if (left < 1) throw Refusal{Errors::NoTriesLeft, "no tries left"};
    return left;
}

Json::Value isOpenWar(const Call& call) {
    const War war = warOf(call);
    // Called for its refusal alone. It must come before entered, or a refused entry would be
    // counted, such as a token of the tower.
    triesLeft(call, war);
    WarLimits::of(war).entered(call);
    return objectWith("isOpen", true);
}

Json::Value isCityWarOpen(const Call& call) {
    Json::Value result = isOpenWar(call);
    result["time"] = kStrongholdSeconds;
    return result;
}

Json::Value isEliteWarOpen(const Call& call) {
    // Does the check and counts the entry, so neither is repeated here.
    Json::Value result = isOpenWar(call);
    const War war = warOf(call);
    const std::string scene = war.row["scenes"].asString();
    result["map"] = kEliteArmyMap;
    // Scene "a" of war 7 gives "a&7&a".
    result["scenes"] = scene + '&' + std::to_string(war.id) + '&' + scene;
    const Json::Value& hero = call.world.tables.row("net_elite_hero", "warid", war.id);
    // The hero shows up half the time, and only where the table has one for this war. The fields
    // below are filled either way.
    result["hasRefreshHero"] = !hero.isNull() && call.world.chance.percent(50);
    result["refreshHero"]["hid"] = hero["hid"].asInt();
    for (const auto& [goodsId, count] : goodsOf(war.row["itemid"]))
        result["refreshHero"]["goods"].append(goodsEntry(goodsId, count));
    return result;
}

/// Where a pass costs a ticket, it costs one jade when the tickets are out.
Json::Value warSweep(const Call& call) {
    const War war = warOf(call);
    Player& player = call.player();
    auto& progress = player.record<WarProgress>();
    if (!progress.won.contains(war.id)) throw Refusal{Errors::NotOpen, "never won"};
    // With four tries left, a sweep of everything makes four passes; with twenty, it stops at ten.
    const int passes = std::min(triesLeft(call, war), call.number("type") == kSweepAll ? kMostSweeps : 1);
    const int tickets = std::min(passes, player.count(kSweepTicket));
    const WarLimits& limits = WarLimits::of(war);
    // Four passes with three tickets cost three tickets and one jade.
    if (limits.sweepCostsTicket) player.pay({{kSweepTicket, tickets}, {kJade, passes - tickets}});
    // Only the great battle sets a price here, and it takes no tickets, so no mode pays in both
    // steps. One that did would have paid the first before the second could refuse.
    player.pay({{kJade, passes * limits.sweepJade(call.world.tables, war.id)}});

    Json::Value result;
    for (int pass = 0; pass < passes; ++pass) {
        // Every pass is counted as an entry and a won fight, just as if it had been played, but
        // with no stars and no score.
        progress.addWin(war, 0, 0, call.world.clock);
        limits.entered(call);
        limits.fought(call, war, true);
        result["goods"].append(
            player.grant(limits.sweepGoods ? goodsOf(war.row[limits.sweepGoods]) : war.spoils()));
    }
    // Comes after the last pass, so that the amounts include all that was granted.
    player.tellCurrencies(result);
    // The client reloads the wolf city's progress from it.
    if (war.mode == BattleModes::WolfCity) tellStageLadders(call, result);
    return result;
}

}  // namespace

Requests warEntryRequests() {
    return {
        {"isOpenWar", {"gameToken warID", isOpenWar}},
        {"isCityWarOpen", {"gameToken warID", isCityWarOpen}},
        {"isEliteWarOpen", {"warID gameToken", isEliteWarOpen}},
        {"isRandomWarOpen", {"warID gameToken", isOpenWar}},
        {"warSweep", {"warID type gameToken", warSweep}},
    };
}
