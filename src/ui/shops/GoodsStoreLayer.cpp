/*
 * Shows a store with one tab per shelf, filled by a single request. The reply is parsed into
 * store_, and both a reply and a change of tab go through updateDisplay(), which hands the grid a
 * copy of the current shelf, so changing tabs sends nothing. The purse follows history instead and
 * is redrawn by updateShow().
 */
#include "ui/shops/GoodsStoreLayer.h"

#include "app/SceneHandler.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/shops/GoodsDealLayer.h"
#include "ui/shops/GoodsTableView.h"
#include "ui/shops/Prices.h"

using namespace engine;

void GoodsStoreLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<GoodsStoreLayer>());
}

bool GoodsStoreLayer::init() {
    constexpr int kSecondShelfSystem = 8;
    constexpr const char* kCaptions = "new_ui/shop/shop_ban%d.png";
    if (!VxLayer::init()) return false;
    addShop("shop_txt3");
    addPurse("");
    tabs_ = addTo(middle_, Tabs::create([this](int) { updateDisplay(); }));
    tabs_->add(tabButton({15, kCaptions, 7}, {293, 62}));
    // The tab is added even while its system is closed, and merely hidden.
    tabs_->add(tabButton({15, kCaptions, 9}, {293, -28}))
        ->setVisible(history->isSystemOpen(kSecondShelfSystem));
    tabs_->choose(0);
    updateShow(0);
    updateState();
    return true;
}

void GoodsStoreLayer::updateState() {
    Ask(this, "getGoodsMan").tag("SHOP_STROE_INIT").then([this](const Json::Value& result) {
        store_.loadJson(result);
        notice_->setText(store_.content);
        updateDisplay();
    });
}

void GoodsStoreLayer::updateDisplay() {
    const auto shelf = static_cast<size_t>(tabs_->current());
    // Before the reply there are no shelves, and a reply may bring just one; the grid is then
    // emptied instead of reading out of range.
    grid_->updateTableView(shelf < store_.shelves.size() ? store_.shelves[shelf] : Offers{});
}

void GoodsStoreLayer::updateShow(int) {
    showPurse(currencyIcon(PayType::DragonCoins), history->longCoin);
    updateTitleBar();
}

void GoodsStoreLayer::offerTapped(const SellGoods& offer) {
    addChild(GoodsDealLayer::create(offer, this));
}
