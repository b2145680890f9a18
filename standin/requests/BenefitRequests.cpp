// Packs, funds, monthly cards, the first payment's reward, VIP gifts and the gold exchange.
#include <algorithm>
#include <chrono>

#include "base/Format.h"
#include "standin/requests/Requests.h"
#include "standin/world/Activities.h"
#include "standin/world/Purchases.h"

namespace {

// Lists and grants the packs, funds, cards, first payment reward and VIP gifts, and exchanges jade
// for gold. Rows come from the server tables; what the player bought and claimed is in Purchases,
// reached through purchasesOf(). benefitsList() picks the detail by the type of a server_benefit
// row, so the numbers of this enum must match that column. Claims write their marks to the same
// record that the lists read, and they check before they mark and mark before they grant.
enum BenefitKind { kPackBenefit = 1, kLevelFund, kCardBenefit, kFirstPayBenefit, kDayFund };

Purchases& purchasesOf(const Call& call) {
    return call.player().record<Purchases>();
}

/// A row with its goods as a list, and its price.
Json::Value onSale(const Call& call, Json::Value row) {
    // Set first, so that a row for which tellPrices writes nothing still has a price.
    row["price"] = 0;
    tellPrices(row, call.world.tables);
    row["goods"] = goodsEntries(goodsOf(row["goods"]));
    return row;
}

// Day counts from 1 January 1970, so 59 gives "03-01".
std::string shortDateOf(int day) {
    const std::chrono::year_month_day date{std::chrono::sys_days(std::chrono::days(day))};
    return formatText("%02d-%02d", static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()));
}

// --- What the list tells of each kind

Json::Value packPeriods(const Call& call) {
    Json::Value periods = call.world.tables.rows("server_pack_period");
    for (Json::Value& period : periods)
        for (const Json::Value& row : call.world.tables.rows("server_pack")) {
            if (row["period"] != period["period"]) continue;
            Json::Value& pack = period["packs"].append(onSale(call, row));
            pack["num"] = purchasesOf(call).packsBought(row, call.world.clock);
            pack["isFree"] = int{row["chargeID"] == 0};
            pack["isSale"] = row["sale"].asDouble() > 0;
            pack["hasPeriod"] = 1;
        }
    return periods;
}

Json::Value fundRecord(const Call& call, const Json::Value& row) {
    Json::Value fund = onSale(call, row);
    const int fundId = row["id"].asInt();
    fund["buyStatus"] = int{purchasesOf(call).fundsBoughtOn.contains(fundId)};
    // Replaces the list from onSale(), since the tiers below are stored under string keys, which
    // need an object.
    fund["goods"] = Json::objectValue;
    for (const Json::Value& tier : call.world.tables.rows("server_fund_tier")) {
        if (tier["id"] != fundId) continue;
        const std::string key = tier["gid"].asString();
        fund["goods"][key]["condition"] = tier["condition"];
        fund["goods"][key]["goods"] = goodsEntries(goodsOf(tier["goods"]));
        fund["receiveStatus"][key] = int{purchasesOf(call).claimed.contains({fundId, tier["gid"].asInt()})};
    }
    return fund;
}

Json::Value cardRecords(const Call& call) {
    Json::Value cards = Json::arrayValue;
    for (const Json::Value& row : call.world.tables.rows("server_card")) {
        Json::Value& record = cards.append(onSale(call, row));
        const Purchases::Card& card = purchasesOf(call).cards[row["id"].asInt()];
        // The last day still counts. A card that isn't running goes out with just its sale data,
        // without the fields set below.
        if (card.lastDay < call.world.clock.day()) continue;
        record["buyStatus"] = 1;
        record["receiveStatus"] = int{card.claimedOn == call.world.clock.day()};
        record["startDate"] = shortDateOf(card.firstDay);
        record["endDate"] = shortDateOf(card.lastDay);
    }
    return cards;
}

/// What isn't taken today is lost.
bool waitsForToday(const Json::Value& card) {
    return card["buyStatus"] == 1 && card["receiveStatus"] == 0;
}

/// 0 before the first jade was bought, 1 then, 2 once claimed.
int firstPayStatus(const Call& call, int id) {
    // The mark shares a set with the fund tiers and has 0 in place of the tier's gid.
    return purchasesOf(call).claimed.contains({id, 0}) ? 2 : int{!purchasesOf(call).jadeBought.empty()};
}

Json::Value benefitsList(const Call& call) {
    const Tables& tables = call.world.tables;
    Json::Value result;
    for (Json::Value& benefit : result["benefits"] = tables.rows("server_benefit")) {
        Json::Value& detail = benefit["detail"];
        switch (benefit["type"].asInt()) {
            case kPackBenefit:
                detail = packPeriods(call);
                break;
            case kCardBenefit:
                detail = cardRecords(call);
                benefit["remind"] = std::ranges::any_of(detail, waitsForToday);
                break;
            case kFirstPayBenefit:
                detail[0] = onSale(call, tables.rows("server_first_payment")[0]);
                detail[0]["status"] = firstPayStatus(call, detail[0]["id"].asInt());
                break;
            default:
                // Funds of both kinds, by level and by day, come here. They are linked to the
                // benefit by aid, not by their own id.
                detail[0] = fundRecord(call, tables.row("server_fund", "aid", benefit["aid"].asInt()));
        }
    }
    return result;
}

/// Cards and packs stand in one list.
Json::Value benefitTimes(const Call& call) {
    const Clock& clock = call.world.clock;
    Json::Value result;
    result["VIP"] = int{purchasesOf(call).lastVipDay(clock) != 0};
    result["time"] = cardRecords(call);
    for (const Json::Value& pack : call.world.tables.rows("server_pack")) {
        Json::Value& entry = result["time"].append(Json::objectValue);
        entry["id"] = pack["id"];
        // The rest of today and the whole days after it: with an hour left and 2 more days, 3600 +
        // 2 * 86400 = 176400 seconds.
        entry["remainTime"] =
            static_cast<int>(clock.secondsLeftToday() + daysLeftOf(pack, clock) * Clock::kDay);
    }
    return result;
}

/// The day of the purchase is the first.
int daysOfFund(const Call& call, int fundId) {
    auto& funds = purchasesOf(call).fundsBoughtOn;
    const int today = call.world.clock.day();
    // 0 means not bought, so callers can test for that. Bought on day 100, with that date left as
    // it is by bringBack, day 103 is the fourth.
    return funds.contains(fundId) ? today - call.world.bringBack(funds.at(fundId), today) + 1 : 0;
}

Json::Value fundCounter(const Call& call) {
    Json::Value result = call.world.tables.row("server_fund", "id", call.number("id"));
    result["num"] = daysOfFund(call, call.number("id"));
    return result;
}

// --- Claims

void refuseUnlessDue(bool isDue) {
    if (!isDue) throw Refusal{Errors::NotOpen, "nothing to claim"};
}

Goods claimFundTier(const Call& call, const Json::Value& fund) {
    const int fundId = fund["id"].asInt(), days = daysOfFund(call, fundId);
    const bool byDays =
        call.world.tables.row("server_benefit", "aid", fund["aid"].asInt())["type"] == kDayFund;
    // emplace must stay last: it notes the claim, and a tier that fails an earlier test must not
    // be marked. Days above 0 prove the purchase. For a day fund a condition of 3 is met two days
    // after buying, for a level fund once hero 1 has level 3.
    for (const Json::Value& tier : call.world.tables.rows("server_fund_tier"))
        if (tier["id"] == fundId && tier["gid"] == call.number("gid") && days > 0 &&
            tier["condition"].asInt() <= (byDays ? days : call.player().heroes.at(1).level) &&
            purchasesOf(call).claimed.emplace(fundId, call.number("gid")).second)
            return goodsOf(tier["goods"]);
    throw Refusal{Errors::NotOpen, "nothing to claim"};
}

Json::Value claimBenefit(const Call& call) {
    const Tables& tables = call.world.tables;
    const int id = call.number("id"), today = call.world.clock.day();
    Player& player = call.player();
    Json::Value result;
    // The id alone tells what is claimed. Funds are tried first, then cards, then the first
    // payment, so an id used in two of these tables would hide the later one.
    if (const Json::Value& fund = tables.row("server_fund", "id", id); !fund.isNull()) {
        player.grantForShow(claimFundTier(call, fund), result);
    } else if (const Json::Value& row = tables.row("server_card", "id", id); !row.isNull()) {
        Purchases::Card& card = purchasesOf(call).cards[id];
        refuseUnlessDue(card.lastDay >= today && card.claimedOn != today);
        // A day number is noted and not a flag, so the next day is due again without any reset.
        card.claimedOn = today;
        result["receiveStatus"] = 1;
        player.grantForShow(goodsOf(row["goods"]), result);
    } else {
        const Json::Value& reward = tables.row("server_first_payment", "id", id);
        refuseUnlessDue(!reward.isNull() && firstPayStatus(call, id) == 1);
        purchasesOf(call).claimed.emplace(id, 0);
        Goods goods = goodsOf(reward["goods"]);
        // A hero that can't be added is replaced by souls, which join the goods before these are
        // granted. Under HollowGifts and the rules below it, nothing takes the hero's place.
        if (const int heroId = reward["hid"].asInt(); player.addHero(heroId))
            result["hero"].append(player.heroRecord(heroId));
        else if (call.world.rules > Rules::HollowGifts)
            addTo(goods, player.soulsOf(heroId));
        player.grantForShow(goods, result);
        player.record<LimitedPacks>().push(reward["pushes"].asInt(), tables, call.world.clock, result);
    }
    return result;
}

Json::Value claimVipGift(const Call& call) {
    const int level = call.number("lv");
    // The range is tested before insert, so a level the player hasn't reached leaves no mark. The
    // set belongs to today, which allows a level once a day.
    refuseUnlessDue(level >= 1 && level <= call.player().vipLevel() &&
                    purchasesOf(call).vipGifts.today(call.world.clock).insert(level).second);
    Json::Value result;
    call.player().grant(goodsOf(call.world.tables.row("net_vip", "viplv", level)["vip_reward"]), result);
    return result;
}

Json::Value vipEnd(const Call& call) {
    const int lastDay = purchasesOf(call).lastVipDay(call.world.clock);
    // Null without VIP, otherwise the day in milliseconds: 20000 becomes 1728000000000. That is
    // beyond 32 bits, so kDay has to be of a wider type.
    return objectWith("dueTime",
                      lastDay == 0 ? Json::Value() : Json::Value(Json::Int64{lastDay * Clock::kDay * 1000}));
}

/// This server gives its VIP gifts by level, and none from the city.
Json::Value cityVipGift(const Call&) {
    return objectWith("goods", Json::arrayValue);
}

// --- Gold

Json::Value goldPurchases(const Call& call) {
    return objectWith("num", purchasesOf(call).goldBought.today(call.world.clock));
}

Json::Value exchangeJadeForGold(const Call& call) {
    int& bought = purchasesOf(call).goldBought.today(call.world.clock);
    // Rows are numbered by purchase of the day: after 2, row 3 sets the price. Running out of rows
    // is the day's limit.
    const Json::Value& row = call.world.tables.row("net_jade_of_gold", "id", bought + 1);
    if (row.isNull()) throw Refusal{Errors::NoTriesLeft, "no more today"};
    call.player().pay({{kJade, row["jade"].asInt()}});
    ++bought;
    // Read after the count has risen, so num includes this purchase.
    Json::Value result = goldPurchases(call);
    call.player().grant({{kGold, row["gold"].asInt()}}, result);
    return result;
}

}  // namespace

Requests benefitRequests() {
    return {
        {"getBenefitsList", {"gameToken", benefitsList}},
        {"getBenefitsPacksRefTime", {"gameToken", benefitTimes}},
        {"getBenefitsNum", {"id gameToken", fundCounter}},
        {"receiveBenefits", {"id gid gameToken", claimBenefit}},
        {"receiveVip", {"gameToken", cityVipGift}},
        {"receiveVipReward", {"lv gameToken", claimVipGift}},
        {"getCurVIPDate", {"gameToken", vipEnd}},
        {"getBuyGldNum", {"gameToken", goldPurchases}},
        {"buyGold", {"gameToken", exchangeJadeForGold}},
    };
}
