// Buying and opening the soul box.
#include "base/Dice.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/draws/PubBoxLayer.h"
#include "ui/draws/PubDrinkLayer.h"
#include "ui/draws/PubRewardLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/shops/Prices.h"

using namespace engine;

// Only fetches the offer; nothing is paid until callBackConfirm().
void PubDrinkLayer::askForBox() {
    Ask(this, "getSoulBox").tag("PUB_BOX_INIT").then([this](const Json::Value& result) {
        onBoxInitSucceed(result);
    });
}

void PubDrinkLayer::onBoxInitSucceed(const Json::Value& result) {
    SoulBoxInfo box;
    if (!box.loadJson(result)) return refuseWith(LL("soulboxclosed"));
    // The saved text is replaced, and the home page told, only when the news is neither empty nor
    // the one already stored.
    if (std::string& news = history->playerInfo->strPubInfo; !box.news.empty() && box.news != news) {
        news = box.news;
        Net_HomePage::delegate()->updatePubInfo();
    }
    // Kept because callBackConfirm() takes no argument; the same price is offered again on the
    // reward layer.
    boxPrice_ = box.price;
    addChild(PubBoxLayer::create(box, this));
}

void PubDrinkLayer::callBackConfirm() {
    if (!canPay(PayType::Jade, boxPrice_, this)) return;
    // The goods have to be taken in even if the player has left the tavern by the time the answer
    // comes; then there is just no show.
    Ask(this, "buySoulBox").tag("PUB_BOX_BUY").spends().then([this](const Json::Value& result) {
        if (isRunning())
            onBoxBuySucceed(result);
        else
            takeTavernGoods(result);
    });
}

void PubDrinkLayer::onBoxBuySucceed(const Json::Value& result) {
    box_->setVisible(false);
    Skeleton* const opening = addTo(this, screenEffect("icon_eff", "box_002", screenMiddle()));
    blockTouches(opening);
    // The result is captured by value, since the animation outlasts this call. Any movement event
    // but Start ends the show.
    opening->onMovement = [this, result](Skeleton* box, MovementEvent event, const std::string&) {
        if (event == MovementEvent::Start) return;
        showBoxGoods(result);
        box->removeFromParent();
    };
}

void PubDrinkLayer::showBoxGoods(const Json::Value& result) {
    box_->setVisible(true);
    std::vector<Prize> goods = takeTavernGoods(result);
    // Shuffles from the back: with three goods, slot 2 swaps with one of 0 to 2, then slot 1 with
    // 0 or 1.
    for (size_t left = goods.size(); left > 1; --left)
        std::swap(goods[left - 1], goods[static_cast<size_t>(Dice::below(static_cast<int>(left)))]);
    if (!goods.empty()) addChild(PubRewardLayer::create(goods, this, boxPrice_));
}
