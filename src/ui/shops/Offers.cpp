/*
 * Turns server replies and local tables into lists of SellGoods, one function per kind of shop.
 * They all pass their offers through addOffer(), which numbers and filters them. The limited-time
 * store needs more: StoreInfo::loadJson() derives the store's day from the time in the reply,
 * decides by it which discounts apply, and gives its offers a common deadline at the next
 * midnight.
 */
#include "ui/shops/Offers.h"

#include <algorithm>
#include <chrono>
#include <map>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/shops/Prices.h"

using namespace std::chrono_literals;

namespace {

void addOffer(Offers& offers, SellGoods offer) {
    // The number is the place the offer is about to take, so a dropped one leaves no gap: if the
    // second of three is unknown, the third gets index 1.
    offer.index = static_cast<int>(offers.size());
    if (HistoryGoods(offer.goodsId).isGoods()) offers.push_back(std::move(offer));
}

/// In the order of the numbers that name them.
std::map<int, const Json::Value*> entriesByKey(const Json::Value& object) {
    // Member names sort as text, which puts "10" before "2"; int keys give 2, then 10. The
    // pointers lead into the object, which has to outlive the map.
    std::map<int, const Json::Value*> entries;
    eachNumbered(object, [&entries](int key, const Json::Value& entry) { entries[key] = &entry; });
    return entries;
}

/// "2024-03-09" as 20240309.
int getIntTime(const Json::Value& date) {
    std::string digits = date.isString() ? date.asString() : "";
    std::erase(digits, '-');
    return StringToInt(digits.c_str());
}

/// The server's, which is eight hours ahead of UTC wherever the player is.
std::chrono::sys_seconds storeTime(const Json::Value& milliseconds) {
    using namespace std::chrono;
    constexpr double kLatest = 2.5e14;  // the year 9892
    // The clamp keeps negative or huge numbers within what the casts and the calendar can hold.
    // Anything that isn't a number counts as 0, the start of 1970.
    const double since1970 = milliseconds.isNumeric() ? std::clamp(milliseconds.asDouble(), 0., kLatest) : 0;
    // The shift makes this a wall clock and not a true instant, fit for dates and for differences
    // between such times: 16:00 UTC on 9 March is already 10 March here.
    return sys_seconds{seconds{static_cast<int64_t>(since1970 / 1000)}} + hours{8};
}

/// Its date in the same form.
int storeDay(std::chrono::sys_seconds time) {
    const std::chrono::year_month_day date{floor<std::chrono::days>(time)};
    // Year, month and day weigh 10000, 100 and 1, so these numbers compare as their dates do, also
    // across the end of a month or year.
    return int{date.year()} * 10000 + static_cast<int>(unsigned{date.month()} * 100 + unsigned{date.day()});
}

SellGoods storeItem(const Json::Value& json, int today) {
    const int code = intMember(json, "payType");
    // This reply numbers currencies differently from PayType, where 1 is gold and 2 is jade.
    // Without the translation a jade offer would be charged as gold. Other codes are taken over as
    // they are.
    const PayType currency = code == 1 ? PayType::Jade : code == 2 ? PayType::DragonCoins : PayType{code};
    // Both days count: a discount from 20240309 to 20240310 holds on the 9th and the 10th. Outside
    // them the discount becomes 0, which means the full price.
    const bool discounted =
        getIntTime(memberOf(json, "startTime")) <= today && today <= getIntTime(memberOf(json, "endTime"));
    return {.goodsId = intMember(json, "goodID"),
            .count = intMember(json, "count"),
            .price = intMember(json, "price"),
            .discount = discounted ? intMember(json, "discount") : 0,
            .payType = currency,
            .dealType = DealMode::Store,
            .iconPath = currencyIcon(currency)};
}

}  // namespace

Offers shopOffers(const Json::Value& result) {
    Offers offers;
    for (const auto& [key, entry] : entriesByKey(memberOf(result, "goods"))) {
        // The reply only names a row and tells whether it was bought; goods, amount and price come
        // from the local table. An entry without a row is skipped.
        const NetShopItem* const row = qmData->net_shop_item.row(intMember(*entry, "id"));
        if (!row) continue;
        const PayType currency{row->moneyType};
        // Offers for anything but gold show the jade icon, while payType keeps the currency of the
        // row.
        addOffer(offers, {.keyId = key,
                          .goodsId = row->goodsId,
                          .count = row->val,
                          .price = row->price,
                          .payType = currency,
                          .isSell = flagMember(*entry, "isBuy"),
                          .iconPath = currencyIcon(currency == PayType::Gold ? currency : PayType::Jade)});
    }
    return offers;
}

// An offer shows the first target and the first cost of its row, and costs 0 if no cost is listed.
// Rows without a target are skipped, since there would be nothing to give.
Offers exchangeOffers(int kind) {
    Offers offers;
    for (const auto& [id, row] : valueAt(VxActivity::getInstance()->m_mExchGoods, kind))
        if (!row.target.empty())
            addOffer(offers, {.keyId = id,
                              .goodsId = row.target.begin()->first,
                              .count = row.target.begin()->second,
                              .price = row.original.empty() ? 0 : row.original.begin()->second,
                              .payType = PayType::Token,
                              .dealType = DealMode::Exchange,
                              .iconPath = tokenIcon(kind),
                              .vipLv = row.vipLv});
    return offers;
}

std::string tokenIcon(int kind) {
    return formatText("new_ui/img_global/icon_pz%d.png", kind + 1);
}

int heldTokens(int kind) {
    // Glory is a total of its own in history; the other kinds are paid with a material, counted
    // like any goods.
    return kind == ExchangeKinds::Glory ? history->glory
                                        : HistoryGoods(VxActivity::getMaterialId(kind)).getStoreNum();
}

Offers pointOffers(const Json::Value& result) {
    Offers offers;
    // No payType is set, so it stays None, and the icon has to be given here instead of coming
    // from currencyIcon().
    for (const Json::Value& json : listOf(memberOf(result, "pointGoods")))
        addOffer(offers, {.keyId = intMember(json, "key"),
                          .goodsId = intMember(json, "goodID"),
                          .count = intMember(json, "count"),
                          .price = intMember(json, "price"),
                          .iconPath = kPointIcon});
    return offers;
}

void StoreInfo::loadJson(const Json::Value& result) {
    *this = {};
    takeMember(content, result, "explain");
    const std::chrono::sys_seconds now = storeTime(memberOf(result, "time"));
    const int today = storeDay(now);
    // The added second matters at midnight itself, where rounding up alone would give a wait of 0
    // instead of a full day of 86400 seconds. At 22:00:00 the wait is 7200, at 23:59:59 it is 1.
    const Deadline midnight = Deadline::in((ceil<std::chrono::days>(now + 1s) - now).count());
    const Json::Value& all = memberOf(result, "goodsMan");
    if (!all.isObject()) return;
    for (const std::string& name : all.getMemberNames()) {
        // The shelf is added even if all its offers are dropped, so the later shelves keep their
        // places, by which the tabs find them. The reference holds only until the next
        // emplace_back().
        Offers& shelf = shelves.emplace_back();
        for (const auto& [id, json] : entriesByKey(all[name])) {
            SellGoods offer = storeItem(*json, today);
            offer.keyId = id;
            offer.strType = name;
            offer.until = midnight;  // that is when discounts begin and end
            addOffer(shelf, std::move(offer));
        }
    }
}
