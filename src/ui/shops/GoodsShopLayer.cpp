/*
 * Runs the shop for jade and gold, whose list the server replaces from time to time or for a
 * payment in jade. Both replies go through parseJson, which renews the end of the list, the grid
 * and the count of refreshes together. A tapped offer opens a dialog that reports back here:
 * updateShow marks the offer as sold, updateState fetches the list again. While a paid refresh or
 * a deal is unanswered, isChanging holds back new requests and taps.
 */
#include "ui/shops/GoodsShopLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/ChineseNumbers.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"
#include "ui/shops/GoodsDealLayer.h"
#include "ui/shops/GoodsTableView.h"
#include "ui/shops/Prices.h"

using namespace engine;

// callBackConfirm sends under this tag and isChanging looks for it, so both must use the same one.
static constexpr const char* kShopRefreshTag = "SHOP_SELL_REFRESH";

void GoodsShopLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<GoodsShopLayer>());
}

bool GoodsShopLayer::init() {
    if (!VxLayer::init()) return false;
    addShop("shop_txt1");
    jade_ = addMoneyButton(PayType::Jade, 155, [](EventDelegate* owner) { BuyJadeLayer::open(owner); });
    gold_ = addMoneyButton(PayType::Gold, 118, GoldExchangeLayer::open);
    notice_ = addTo(middle_, textAt({0, 115}, "", {.color = kInk}));
    middle_->addChild(plateButton(
        3, {228, 115}, [this] { callBackRefresh(); },
        {.caption = "new_ui/img_text/imgtxt2_5.png", .heldCaption = "new_ui/img_text/imgtxt2_6.png"}));
    // Shows 0 until the first reply brings the real time.
    showNextRefresh(0);
    updateMoneyShow();
    updateState();
    return true;
}

void GoodsShopLayer::updateState() {
    if (isChanging()) return;
    Ask(this, "getShopData").tag("SHOP_SELL_INIT").then([this](const Json::Value& result) {
        parseJson(result);
        // A reply without a whole number here leaves the notice as it is.
        if (const Json::Value& time = result["nextRefTime"]; time.isInt()) showNextRefresh(time.asInt());
    });
}

/// Then the keys are about to mean other goods, or the reply marks one of those that show now.
bool GoodsShopLayer::isChanging() const {
    return Ask::isUnderWay(kShopRefreshTag) || GoodsDealLayer::isBuying();
}

Label* GoodsShopLayer::addMoneyButton(PayType currency, float y, void (*getMore)(EventDelegate*)) {
    constexpr const char* kBar = "new_ui/main/main_bg2.png";
    // The pressed picture is the same as the normal one, so the bar doesn't change under a touch.
    // Icon and label hang on the button's inner item, one layer above it.
    Node* const bar =
        &addTo(middle_, pictureButton(kBar, {-200, y}, [this, getMore] { getMore(this); }, {.held = kBar}))
             ->item();
    bar->addChild(sharedPicture(currencyIcon(currency), {115, 16}), 1);
    return addTo(bar, textAt({90, 16}, "", {.size = 16, .color = kYellow, .anchor = Anchors::Right}), 1);
}

void GoodsShopLayer::showNextRefresh(int time) {
    notice_->setText(formatText(LL("nextrefreshtime"), time));
}

void GoodsShopLayer::parseJson(const Json::Value& result) {
    // The end must be read first, because the loop below copies it into each offer. The deal
    // dialog later checks that copy before it buys.
    takeNextRefresh(listEnds_, result);
    Offers offers = shopOffers(result);
    for (SellGoods& offer : offers) offer.until = listEnds_;
    grid_->updateTableView(std::move(offers));
    takeMember(refreshCount_, result, "refreshCount");
}

void GoodsShopLayer::updateShow(int index) {
    // The index is the offer's own, handed back by the dialog, and fits as long as the grid still
    // has the same list. That is why updateState does nothing during a purchase.
    grid_->markSold(index);
    updateMoneyShow();
}

void GoodsShopLayer::updateMoneyShow() {
    gold_->setText(IntToStringEx(history->gold));
    jade_->setText(std::to_string(history->jade));
    updateTitleBar();
}

void GoodsShopLayer::offerTapped(const SellGoods& offer) {
    if (isChanging()) return;
    // An offer that is sold gets a message instead of a dialog.
    offer.isSell ? refuseWith(LL("goodssold")) : addChild(GoodsDealLayer::create(offer, this));
}

void GoodsShopLayer::callBackRefresh() {
    // When the list has run out, the new one is fetched without payment and no price is asked.
    if (listEnds_.hasPassed()) return updateState();
    PopLayer::open(PopType::ShopRefresh, this,
                   {.value = refreshPrice(qmData->net_shop_price, refreshCount_),
                    .confirmed = [this] { callBackConfirm(); }});
}

void GoodsShopLayer::callBackConfirm() {
    // The checks are made again, since time passes while the question is open: the list may have
    // run out. The price is worked out afresh too, from the current count of refreshes.
    if (isChanging()) return;
    if (listEnds_.hasPassed()) return updateState();
    if (!canPay(PayType::Jade, refreshPrice(qmData->net_shop_price, refreshCount_), this)) return;
    Ask(this, "refreshShopData").tag(kShopRefreshTag).spends().then([this](const Json::Value& result) {
        // The jade left and the new list are both taken in before the money is drawn again.
        takeMember(history->jade, result, "jade");
        parseJson(result);
        updateMoneyShow();
    });
}
