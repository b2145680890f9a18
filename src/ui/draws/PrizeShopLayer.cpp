/*
 * Fills a shop with the server's offers and opens a PrizeShopDealLayer for the one tapped.
 */
#include "ui/draws/PrizeShopLayer.h"

#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/draws/PrizeShopDealLayer.h"
#include "ui/shops/GoodsTableView.h"

using namespace engine;

PrizeShopLayer* PrizeShopLayer::create(const Json::Value& result, EventDelegate* opener, std::string drawId) {
    PrizeShopLayer* const shop = makeInit<PrizeShopLayer>();
    shop->opener_ = opener;
    shop->drawId_ = std::move(drawId);
    shop->addShop("shop_txt7");
    shop->addPurse(LL("tonggzpandjfdhshop"));
    shop->showPurse(kPointIcon, history->drawPoints);
    shop->grid_->updateTableView(pointOffers(result));
    return shop;
}

// Refreshes the purse here and the opener's points. Both read history->drawPoints, which the deal
// has to update from the server's answer beforehand.
void PrizeShopLayer::updateShow(int) {
    showPurse(kPointIcon, history->drawPoints);
    opener_->updateState();
}

void PrizeShopLayer::offerTapped(const SellGoods& offer) {
    addChild(PrizeShopDealLayer::create(offer, this, drawId_), 2);
}
