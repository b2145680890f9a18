/*
 * Holds the money rules that shops share: whether a price can be met, what a refresh costs, how
 * many units fit the purse and what a breakup returns. canPay() compares with the totals in
 * history and, when it answers false, has already told the player or opened the exchange, so
 * callers just stop. The others only calculate, apart from takeNextRefresh(), which moves the
 * caller's deadline.
 */
#include "ui/shops/Prices.h"

#include <algorithm>
#include <cmath>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/Toast.h"
#include "ui/payments/GoldExchangeLayer.h"

bool canPay(PayType currency, int64_t price, EventDelegate* owner) {
    // Holding exactly the price is enough.
    const auto lacks = [=](PayType which, int held) { return currency == which && held < price; };
    if (lacks(PayType::Gold, history->gold))
        GoldExchangeLayer::open(owner);
    else if (lacks(PayType::Jade, history->jade))
        refuseWith(LL("gouyubuzu"));
    else if (lacks(PayType::DragonCoins, history->longCoin))
        refuseWith(LL("longbibuzu"));
    else
        return true;
    return false;
}

const char* currencyIcon(PayType currency) {
    switch (currency) {
        case PayType::Gold:
            return "new_ui/img_global/icon_gb.png";
        case PayType::Jade:
            return "new_ui/img_global/icon_gy.png";
        case PayType::DragonCoins:
            return "new_ui/img_global/icon_gld.png";
        default:
            return "";
    }
}

int refreshPrice(const std::map<int, int>& prices, int refreshesMade) {
    // Rows are numbered from 1 without gaps. With three rows, no refresh made yet reads row 1, and
    // five made read row 3.
    return valueAt(prices, std::min(refreshesMade, static_cast<int>(prices.size()) - 1) + 1);
}

void takeNextRefresh(Deadline& deadline, const Json::Value& result) {
    if (const Json::Value& hour = memberOf(result, "nextRefTime"); hour.isInt())
        deadline = Deadline::renewal(hour.asInt());
}

int mostUnits(const SellGoods& offer, int held) {
    // The check for a price of 0 or less also guards the division below. With 10 held and a price
    // of 3, the answer is 3.
    if (HistoryGoods(offer.goodsId).isOnly() || offer.price > held || offer.price <= 0) return 1;
    return held / offer.price;
}

BreakupReturn breakupReturn(int starLevel, bool vip) {
    const auto share = [percent = kBreakupPercent + (vip ? kBreakupVipPercent : 0)](int spent) {
        // Rounds to the nearest whole number: 40 percent of 7 is 2.8 and gives 3; with VIP it is
        // 60 percent, 4.2, and gives 4.
        return static_cast<int>(std::lround(static_cast<float>(percent) * static_cast<float>(spent) / 100));
    };
    const StrengthenConsume& row = starLevelRow(starLevel);
    return {.stones = share(row.gemSum), .gold = share(row.moneySum)};
}
