/*
 * Offers a drink with one guest for gold or for jade and carries the purchase through. A tap on a
 * price first settles whether the guest can still be there, by the deadline alone or by asking the
 * server, and only then sends the order. The answer's goods are taken in, the owner hears which
 * guest has drunk, and the reward is shown on the tavern while this dialog closes.
 */
#include "ui/draws/PubPopupLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/draws/PubRewardLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/shops/Prices.h"

using namespace engine;

PubPopupLayer* PubPopupLayer::create(const DrinkerItem& offer, EventDelegate* owner) {
    PubPopupLayer* const dialog = makeInit<PubPopupLayer>();
    // The offer must be in place before initControl(), which writes the guest's name into the
    // dialog.
    dialog->offer_ = offer;
    dialog->owner_ = owner;
    dialog->initControl();
    return dialog;
}

void PubPopupLayer::initControl() {
    Sprite* const panel = addPanel(this, "new_ui/img_global/pub_bg2.png");
    Node* const middle = addMiddle(panel);
    middle->addChild(textAt({0, 63}, formatText(LL("pubdrinkname"), offer_.name()), {.color = kDarkRed}));
    middle->addChild(textAt({0, 25}, LL("pubdrinknotice1"), {.size = 16}));
    middle->addChild(textAt({0, 0}, LL("pubdrinknotice2"), {.size = 16}));

    const auto addChoice = [&](PayType currency, int price, Color color, float iconX, float buttonX) {
        const int series = static_cast<int>(currency) + 1;
        middle->addChild(sharedPicture(currencyIcon(currency), {iconX, -58}));
        middle->addChild(textAt({iconX + 44, -58}, std::to_string(price), {.color = color}));
        middle->addChild(pictureButton(formatText("new_ui/img_global/pub_ban%d_1.png", series),
                                       {buttonX, -100}, [this, currency] { callBackBuy(currency); },
                                       {.held = formatText("new_ui/img_global/pub_ban%d_2.png", series)}));
    };
    // Without a price row both choices show 0.
    const PubInvitePrice* const price = qmData->net_pub_qinju.row(1);
    addChoice(PayType::Gold, price ? price->gold : 0, Colors::Yellow, -122, -90);
    addChoice(PayType::Jade, price ? price->jade : 0, Colors::Green, 54, 90);
    middle->addChild(closeButton({200, 125}, this));
    popIn(panel);
}

void PubPopupLayer::callBackBuy(PayType currency) {
    // Three cases: the deadline has surely passed, surely has not, or is too close to tell. Only
    // the last one costs a question to the server.
    if (offer_.until.hasPassed()) return guestHasLeft();
    if (!offer_.until.mayHavePassed()) return drink(currency);
    Ask(this, "getPubData").then([this, currency](const Json::Value& result) {
        // A key outlives its guest, so the hero behind it is compared as well.
        const Json::Value& guest = memberOf(memberOf(result, "heros"), std::to_string(offer_.keyId));
        intMember(guest, "hid") == offer_.heroId ? drink(currency) : guestHasLeft();
    });
}

void PubPopupLayer::guestHasLeft() {
    owner_->updateState();
    removeFromParent();
}

void PubPopupLayer::drink(PayType currency) {
    Ask(this, "drink",
        SignedRequest().add("payType", static_cast<int>(currency)).add("key", offer_.keyId).addToken())
        .spends()
        .then([this, tavern = WeakRef(parent())](const Json::Value& result) {
            const std::vector<Prize> goods = takeTavernGoods(result);
            // Keys count from 1 and the owner's indexes from 0, so key 3 is reported as 2.
            owner_->updateShow(offer_.keyId - 1);
            if (tavern && !goods.empty()) tavern->addChild(PubRewardLayer::create(goods));
            removeFromParent();
        });
}
