/*
 * Lets the player choose an amount of one item, shows what it would bring and sends the sale. The
 * stepper drives the total while the dialog is open and supplies the amount when the button is
 * pressed. After the reply, history is brought up to date first, then the opener redraws from it,
 * and the dialog goes last.
 */
#include "ui/shops/SellPopupLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/shops/DealPanel.h"
#include "ui/shops/Prices.h"

using namespace engine;

static void onSellSucceed(const HistoryGoods& item, int amount, const Json::Value& result) {
    // The reply carries the new total and not the gain, so the old one is kept before takeMember()
    // overwrites it: from 500 to 800 is news of 300.
    const int64_t before = history->gold;
    takeMember(history->gold, result, "gold");
    history->packGoodsReduce(item.getGoodsId(), item.getNetID(), amount);
    tellNews(formatText(LL("chushou"), item.GetGoodsName(amount)) +
             formatText(LL("huodessdd"), LL("jinbi"), growthOf(history->gold, before)));
    applyGains(nullptr, result);  // a gem that it held
}

SellPopupLayer* SellPopupLayer::create(const HistoryGoods& item, EventDelegate* opener) {
    SellPopupLayer* const dialog = makeInit<SellPopupLayer>();
    dialog->item_.setGoods(item);
    dialog->opener_ = opener;
    // The controls read item_, so they can be built only after setGoods(), not in init().
    dialog->initControl();
    return dialog;
}

void SellPopupLayer::initControl() {
    const int owned = item_.getStoreNum();
    DealPanel* const panel = DealPanel::install(this, item_, owned);
    // The price is widened before it is multiplied, so a large amount can't overflow an int. The
    // lambda holds copies, as it runs long after this method has returned.
    const auto showTotal = [total = panel->addSum(-53, "getmoney", currencyIcon(PayType::Gold)),
                            price = int64_t{item_.getPrice()}](int amount) {
        total->setText(std::to_string(price * amount));
    };
    showTotal(1);
    const CountStepper* const stepper = addTo(panel, CountStepper::create({-30, -2}, owned, showTotal));
    panel->addAction(13, "shop_txt3", 1, [this, stepper] { callBackSell(stepper->count()); });
}

void SellPopupLayer::callBackSell(int amount) {
    // An amount above the stock is refused here, before a request is sent.
    if (amount > item_.getStoreNum()) return refuseWith(LL("shujuyichang"));
    Ask(this, "sellGood",
        SignedRequest()
            .addToken()
            .add("id", item_.getNetID())
            .add("goodType", item_.getItId())
            .add("count", amount))
        .spends()
        .then([this, amount](const Json::Value& result) {
            onSellSucceed(item_, amount, result);
            opener_->updateShow(0);
            // This comes last, because item_ and opener_ belong to the dialog and may go with it.
            removeFromParent();
        });
}
