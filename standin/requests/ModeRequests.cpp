// The challenge hub, the dungeons, the tower and the random wars.
#include "standin/requests/StageLadders.h"
#include "standin/requests/WarLimits.h"
#include "standin/world/GreatBattle.h"

namespace {

// Answers only for the wars that findWar knows; an unknown ID is skipped, so "arr" can be shorter
// than "warIDs" and its entries are told apart by their warID, not by position.
Json::Value isOpenGroup(const Call& call) {
    Json::Value result;
    // Both start as empty arrays, so that the reply has [] instead of no member at all when
    // nothing is appended below.
    result["arr"] = result["bbwy"] = Json::arrayValue;
    for (const Json::Value& id : call.fields["warIDs"]) {
        const std::optional<War> war = findWar(call.world.tables, id.asInt());
        if (!war) continue;
        const WarLimits& limits = WarLimits::of(*war);
        Json::Value& state = result["arr"].append(Json::objectValue);
        state["warID"] = id;
        state["isOpen"] = limits.isUnlocked(call, *war);
        if (war->mode == BattleModes::WolfCity) tellWolfStage(call, *war, state, result);
        if (war->mode != BattleModes::Daily) continue;
        // The client wants the tries used, while the limits count those left, hence the
        // subtraction: with 3 allowed and 1 left, "num" is 2.
        const int tries = call.world.tables.row("net_daily", "mapid", war->mapId)["number_battle"].asInt();
        state["maxNum"] = tries;
        state["num"] = tries - limits.triesLeft(call, *war);
    }
    tellStageLadders(call, result);
    // Lists what the player has won of the whole table, whatever wars were asked for.
    for (const Json::Value& row : call.world.tables.rows("net_bbwy_war"))
        if (call.player().record<WarProgress>().won.contains(row["warid"].asInt()))
            result["bbwy"].append(row["warid"]);
    tellGreatBattle(call.world, call.player(), result);
    return result;
}

Json::Value getTowerNum(const Call& call) {
    auto& visits = call.player().record<TowerVisits>();
    Json::Value result;
    result["maxTowerNum"] = TowerVisits::kTokens;
    result["towerNum"] = visits.used.today(call.world.clock);
    result["maxTowerRefNum"] = TowerVisits::kPurchases;
    result["towerRefNum"] = visits.bought.today(call.world.clock);
    result["price"] = TowerVisits::kPrice;
    call.player().tellCurrencies(result);
    return result;
}

// The limit is checked before the payment, so a refused purchase costs nothing, and the counters
// move only after pay has returned. The purchase sets the used visits back to 0; it doesn't raise
// the maximum. "bought" refers to the record itself, so the increment is kept and getTowerNum
// already tells it.
Json::Value refreshTowerNum(const Call& call) {
    auto& visits = call.player().record<TowerVisits>();
    int& bought = visits.bought.today(call.world.clock);
    if (bought >= TowerVisits::kPurchases) throw Refusal{Errors::NoTriesLeft, "no purchases left"};
    call.player().pay({{kJade, TowerVisits::kPrice}});
    ++bought;
    visits.used.today(call.world.clock) = 0;
    return getTowerNum(call);
}

Json::Value getRandomWar(const Call& call) {
    const RandomDeal::Today& today = randomWarsOf(call);
    Json::Value result;
    result["battleNum"] = today.entries;
    result["maxNum"] = RandomDeal::kEntries;
    result["refreshJade"] = RandomDeal::kPrice;
    for (const auto& [warId, done] : today.wars) {
        const Json::Value& row = call.world.tables.row("net_random_war", "warid", warId);
        Json::Value& war = result["randomWar"].append(Json::objectValue);
        war["warID"] = warId;
        war["name"] = row["name"];
        war["level"] = row["enemy_lv"];
        // "status" tells whether the war is done in the present deal, "canSweep" whether it was
        // ever won; a war newly dealt can therefore be open and still allow a sweep.
        war["status"] = done ? 2 : 1;
        war["canSweep"] = call.player().record<WarProgress>().won.contains(warId) ? 1 : 0;
    }
    call.player().tellCurrencies(result);
    return result;
}

// With the entries used up, only rules later than HollowGifts refuse a new deal. The number of
// entries isn't changed here: the jade buys other wars, not more tries.
Json::Value refreshRandomWar(const Call& call) {
    if (randomWarsOf(call).entries >= RandomDeal::kEntries && call.world.rules > Rules::HollowGifts)
        throw Refusal{Errors::NoTriesLeft, "no tries left"};
    call.player().pay({{kJade, RandomDeal::kPrice}});
    auto& wars = randomWarsOf(call).wars;
    wars.clear();
    // Deals by elimination: every war of the table goes in as not done, then random ones are
    // erased until kWars are left. Were kWars 4 and the table 10 rows long, six would go; a table
    // with fewer rows than kWars is dealt whole. Marks of wars done before are lost with the clear
    // above.
    for (const Json::Value& row : call.world.tables.rows("net_random_war"))
        wars[row["warid"].asInt()] = false;
    while (wars.size() > RandomDeal::kWars) wars.erase(int{call.world.chance.oneOf(wars).first});
    return getRandomWar(call);
}

}  // namespace

Requests modeRequests() {
    return {
        {"isOpenGroup", {"gameToken warIDs", isOpenGroup}},    {"getTowerNum", {"gameToken", getTowerNum}},
        {"refreshTowerNum", {"gameToken", refreshTowerNum}},   {"getRandomWar", {"gameToken", getRandomWar}},
        {"refreshRandomWar", {"gameToken", refreshRandomWar}},
    };
}
