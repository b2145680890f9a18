// The soldiers that a clan drills, and those that its members buy for their guards.
#include <algorithm>

#include "standin/requests/Trade.h"
#include "standin/world/Clans.h"
#include "standin/world/Strongholds.h"

namespace {

constexpr int kDrillsADay = 5;

// Kept for each player, while ClanDrills belongs to the clan, so the daily limit holds for a
// member and not for the clan as a whole.
struct DrillsPaid : Record {
    Daily<int> count;
};

/// What a clan's members have paid for, by unit. A row's "plan" of them make a level.
struct ClanDrills : Record {
    std::map<int, int> paid;

    // Drills of a clan are to be fetched through here, not from the record, because a clan whose
    // first member belongs to the cast starts with some already paid. Other clans start from
    // nothing.
    static ClanDrills& of(World& world, Clan& clan) {
        ClanDrills& drills = clan.record<ClanDrills>();
        if (drills.paid.empty() && std::ranges::count(world.cast, clan.members.front()) > 0)
            drills.paid = {{1, 30}, {2, 11}, {3, 4}};
        return drills;
    }
    // Looks without inserting, so asking about a unit leaves no entry behind.
    int paidFor(int unitId) const { return paid.contains(unitId) ? paid.at(unitId) : 0; }
    // Whole levels alone count: with a "plan" of 10, 25 paid drills make level 2, and clanMilitary
    // tells the other 5 as "times".
    int levelOf(const Json::Value& unit) const { return paidFor(unit["id"].asInt()) / unit["plan"].asInt(); }
    /// Until the unit that its "lock" names has a level.
    bool locks(const Tables& tables, const Json::Value& unit) const {
        // When "lock" names no unit in the table, there is nothing to wait for and the unit is
        // open.
        const Json::Value& before = tables.row("net_army_list", "id", numbersOf(unit["lock"]).at(0));
        return !before.isNull() && levelOf(before) < 1;
    }
};

const Json::Value& soldierKindNamed(const Call& call) {
    const Json::Value& unit = call.world.tables.row("net_army_list", "id", call.number("id"));
    if (unit.isNull()) throw Refusal{Errors::Failed, "no such soldiers"};
    return unit;
}

// Gives a reference, so payForDrill can raise the count through it.
int& drillsPaidToday(const Call& call) {
    return call.player().record<DrillsPaid>().count.today(call.world.clock);
}

Json::Value clanMilitary(const Call& call) {
    const ClanDrills& drills = ClanDrills::of(call.world, clanOf(call.world, *call.account));
    Json::Value result;
    for (const Json::Value& row : call.world.tables.rows("net_army_list")) {
        Json::Value& unit = result["military"].append(Json::objectValue);
        unit["id"] = row["id"];
        unit["armyid"] = row["armyid"];
        unit["lv"] = drills.levelOf(row);
        unit["maxLv"] = row["lv_max"];
        unit["times"] = drills.paidFor(row["id"].asInt()) % row["plan"].asInt();
        unit["maxTimes"] = row["plan"];
        unit["locked"] = drills.locks(call.world.tables, row);
    }
    result["upMilitaryNum"] = kDrillsADay - drillsPaidToday(call);
    result["maxMilitaryNum"] = kDrillsADay;
    call.player().tellCurrencies(result);
    return result;
}

// All refusals come before the payment, and the counts rise after it, so a drill that isn't paid
// for uses up no try. The reply is the whole list with the new numbers.
Json::Value payForDrill(const Call& call) {
    Clan& clan = clanOf(call.world, *call.account);
    ClanDrills& drills = ClanDrills::of(call.world, clan);
    const Json::Value& unit = soldierKindNamed(call);
    if (drillsPaidToday(call) >= kDrillsADay) throw Refusal{Errors::NoTriesLeft, "no drills left"};
    if (drills.locks(call.world.tables, unit) || drills.levelOf(unit) >= unit["lv_max"].asInt())
        throw Refusal{Errors::NotOpen, "it can't be raised"};
    call.player().pay(goodsOf(unit["cost"]));
    ++drillsPaidToday(call);
    // Three counts go up together: the member's for today, the clan's for this unit, and the one
    // in the clan's ledger.
    ++drills.paid[unit["id"].asInt()];
    ++clan.record<ClanLedger>().military;
    return clanMilitary(call);
}

/// Without a clan, only those that need no other.
bool isSoldierKindOnSale(const Call& call, const Json::Value& unit) {
    Clan* const clan = findClan(call.world, call.account->markCode);
    // The empty ClanDrills stands in for a player without a clan. It has no levels, so each unit
    // whose "lock" names another one is locked.
    return !(clan ? ClanDrills::of(call.world, *clan) : ClanDrills()).locks(call.world.tables, unit);
}

Json::Value soldiersInStock(const Call& call) {
    Json::Value result;
    for (const Json::Value& row : call.world.tables.rows("net_army_list")) {
        const int job = row["job"].asInt();
        Json::Value& army = result["shop"].append(Json::objectValue);
        army["id"] = row["id"];
        army["job"] = job;
        // Jobs 1 to 3 give 1 and jobs 4 to 6 give 2, by whole division.
        army["imgid"] = (job + 2) / 3;  // the class, of three jobs each
        army["name"] = call.world.tables.row("dic_job", "jobid", job)["name"];
        army["canBuy"] = isSoldierKindOnSale(call, row) ? 1 : 0;
        army["buyTimes"] = call.player().record<Campaigner>().stockOf(job);
        army["cost"] = goodsEntries(goodsOf(row["price"]));
    }
    return result;
}

Json::Value buySoldiers(const Call& call) {
    // The clan itself isn't used. The call is there to refuse a player who has none, although
    // soldiersInStock shows the shop to such a player too.
    clanOf(call.world, *call.account);
    const Json::Value& unit = soldierKindNamed(call);
    if (!isSoldierKindOnSale(call, unit)) throw Refusal{Errors::NotOpen, "not on sale"};
    // Nothing is granted by the trade, hence the empty goods: soldiers are kept as a stock by job,
    // which is raised once the price is paid.
    Json::Value result = trade(call, goodsOf(unit["price"]), {}, call.number("num"));
    call.player().record<Campaigner>().stockOf(unit["job"].asInt()) += call.number("num");
    // Built anew after the stock has risen, so "buyTimes" includes the soldiers just bought.
    result["shop"] = soldiersInStock(call)["shop"];
    return result;
}

}  // namespace

Requests militaryRequests() {
    return {
        {"getMilitary", {"gameToken", clanMilitary}},
        {"upgradeMilitary", {"id gameToken", payForDrill}},
        {"getArmyShop", {"gameToken", soldiersInStock}},
        {"buyArmy", {"id num gameToken", buySoldiers}},
    };
}
