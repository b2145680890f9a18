/*
 * Trades tokens or glory for an offer, in the amount dialog of its base class. refusal() names the
 * text that explains why a trade can't go ahead, and dealHttpRequest() sends it. On success the
 * materials are taken from history here, while glory is set to the total in the reply.
 */
#include "ui/shops/ShopExchDealLayer.h"

#include <algorithm>
#include <climits>

#include "base/JsonRead.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/VIPData.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/shops/Offers.h"

using namespace engine;

/// Currencies are left to the totals of the reply.
static void takeExchangeCosts(const std::map<int, int>& costs, int amount) {
    // The product is formed in 64 bits and held between 0 and INT_MAX, so it can't wrap into a
    // negative reduction. A cost of 3 taken twice removes 6.
    for (const auto& [goodsId, count] : costs)
        if (goodsId < GoodsIds::Jade || goodsId > GoodsIds::Glory)
            history->packGoodsReduce(
                goodsId, valueAt(history->consumableNetIds, goodsId),
                static_cast<int>(std::clamp<int64_t>(int64_t{count} * amount, 0, INT_MAX)));
}

ShopExchDealLayer* ShopExchDealLayer::create(const SellGoods& offer, int kind, EventDelegate* opener) {
    ShopExchDealLayer* const dialog = makeInit<ShopExchDealLayer>();
    // The kind is set before the controls are built, since refusal() and dealHttpRequest() both
    // depend on it.
    dialog->kind_ = kind;
    dialog->initControl(offer, opener, "xiaohaodx", heldTokens(kind));
    return dialog;
}

const char* ShopExchDealLayer::refusal() const {
    // The VIP level goes first: a player who lacks both level and tokens hears about the level.
    // The second check covers the price of a single unit.
    if (offer_.vipLv > VIPData::getInstance()->mVipLv) return "vipnotenough";
    return heldTokens(kind_) < offer_.price ? "exchnotenough" : nullptr;
}

void ShopExchDealLayer::dealHttpRequest(int amount) {
    const VxActivity& store = *VxActivity::getInstance();
    // The costs are copied into the callback as the request goes out, so the reply is settled with
    // those even if VxActivity has loaded other rows meanwhile.
    send("exChangeGoods", "REQ_DEAL_EXCH",
         SignedRequest()
             .addToken()
             .add("type", store.getExchType(kind_))
             .add("gid", offer_.keyId)
             .add("num", amount),
         [costs = valueAt(valueAt(store.m_mExchGoods, kind_), offer_.keyId).original,
          amount](const Json::Value& result) {
             takeExchangeCosts(costs, amount);
             takeMember(history->glory, result, "glory");
         });
}
