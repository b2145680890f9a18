// The shop that takes the points of the lucky draw.
#pragma once
#include "ui/shops/ShopLayer.h"

/// The opener hears updateState() after each purchase.
class PrizeShopLayer : public ShopLayer {
public:
    /// From the result of "getPrizeShop".
    static PrizeShopLayer* create(const Json::Value& result, EventDelegate* opener, std::string drawId);

    void updateShow(int) override;

private:
    void offerTapped(const SellGoods& offer) override;

    DelegateRef opener_;
    std::string drawId_;
};
