/*
 * Sets up a dialog with an offer, a count and a cost that follows the count, and takes the reply
 * of the deal into the game. Derived classes supply the refusal, the request and the way to pay.
 * initControl has to run first, because the cost, the press and the reply all read the offer and
 * the opener that it stores.
 */
#include "ui/shops/AmountDealLayer.h"

#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/items/GoodsLayer.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/Gains.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/shops/DealPanel.h"
#include "ui/shops/Prices.h"

using namespace engine;

void AmountDealLayer::initControl(const SellGoods& offer, EventDelegate* opener, const char* costKey,
                                  int held) {
    offer_ = offer;
    opener_ = opener;
    DealPanel* const panel = DealPanel::install(this, HistoryGoods(offer.goodsId), offer.count);
    onTap(panel->face(), [this] {
        playSound(Button::kClick);
        GoodsLayer::open(offer_.goodsId);
    });
    // The stepper gets this as its callback, so the cost follows the count: a price of 30 and a
    // count of 4 show 120.
    const auto showCost = [this, cost = panel->addSum(-53, costKey, offer.iconPath)](int amount) {
        cost->setText(std::to_string(offer_.pricePaid() * amount));
    };
    showCost(1);
    const CountStepper* const stepper =
        addTo(panel, CountStepper::create({-30, -2}, mostUnits(offer, held), showCost, false));
    panel->addAction(9, "jf_ban1", 1, [this, stepper] { callBackSell(stepper->count()); });
}

void AmountDealLayer::callBackSell(int amount) {
    // The derived class's reason goes before the item's own, so one press gives one message.
    if (const char* const why = refusal()) return refuseWith(LL(why));
    if (!HistoryGoods(offer_.goodsId).isGetEnable()) return refuseWith(LL("wufaduihuan"));
    dealHttpRequest(amount);
}

void AmountDealLayer::send(const char* request, const char* tag, const SignedRequest& fields, Ask::Take pay) {
    Ask(this, request, fields).tag(tag).spends().then([this, pay](const Json::Value& result) {
        pay(result);
        // Taken first, these get no toast.
        takeMember(history->jade, result, "jade");
        takeMember(history->gold, result, "gold");
        const std::vector<std::string> notices = takeGains(result);
        opener_->updateShow(offer_.index);
        // This comes last, after the lines that still need the dialog's offer and opener.
        closeWithToasts(this, notices);
    });
}
