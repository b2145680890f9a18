// The craft button and what follows from it.
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "net/screens/NetPromptTool.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"

using namespace engine;

void MergeLayer::callBackMerge() {
    if (!order_) return;
    // Asked anew at each press, so the choices and balances of that moment count.
    switch (order_->obstacle()) {
        case CraftOrder::Obstacle::None:
            return onHttpRequest();
        case CraftOrder::Obstacle::Materials:
            return refuseWith(LL("materialnotenough"));
        case CraftOrder::Obstacle::Gold:
            return GoldExchangeLayer::open(this);
        case CraftOrder::Obstacle::OwnedAlready:
            return refuseWith(LL("wufazhizuo"));
        case CraftOrder::Obstacle::Gem:
            PopLayer::open(PopType::MaterialHasStones, this);
    }
}

void MergeLayer::onHttpRequest() {
    // The callback gets its own copy of the order, because the player may turn to another product
    // before the answer comes. What is taken off must match what was sent.
    Ask(this, "compose",
        SignedRequest().add("id", order_->goodsId).addJson("original", order_->getNetIdData()).addToken())
        .spends()
        .then([this, order = *order_](const Json::Value& result) {
            order.takeOff();  // first, or what comes back would be told as less than it is
            applyGains(this, result);
            // Rebuilds the recipe on view, which may be another one by now, so that used pieces
            // leave its slots and the held amounts are read again.
            if (order_) updateMaterial(order_->goodsId);
            if (order.isBroadcast) NetPromptTool::getInstance()->AddNetPrompt(Deeds::Crafted, order.goodsId);
        });
}
