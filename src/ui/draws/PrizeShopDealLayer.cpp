/*
 * Buys from the point shop: refusal() compares the price with history->drawPoints, and
 * dealHttpRequest() sends the purchase under the draw's id and takes the new points from the
 * answer.
 */
#include "ui/draws/PrizeShopDealLayer.h"

#include "base/JsonRead.h"
#include "model/state/History.h"

using namespace engine;

PrizeShopDealLayer* PrizeShopDealLayer::create(const SellGoods& offer, EventDelegate* owner,
                                               std::string drawId) {
    PrizeShopDealLayer* const dialog = makeInit<PrizeShopDealLayer>();
    dialog->drawId_ = std::move(drawId);
    dialog->initControl(offer, owner, "xiaohaodxjifen", history->drawPoints);
    return dialog;
}

// Gives a text key when the points fall short, or null when they suffice; points equal to the
// price are enough.
const char* PrizeShopDealLayer::refusal() const {
    return history->drawPoints < offer_.price ? "jifenbuzu" : nullptr;
}

void PrizeShopDealLayer::dealHttpRequest(int amount) {
    if (drawId_.empty()) return;
    send("buyPointGoods", "REQ_DEAL_BUY",
         SignedRequest().add("id", drawId_).add("key", offer_.keyId).add("num", amount).addToken(),
         [](const Json::Value& result) { takeMember(history->drawPoints, result, "point"); });
}
