// Buying an offer with the points of the lucky draw.
#pragma once
#include "ui/shops/AmountDealLayer.h"

class PrizeShopDealLayer : public AmountDealLayer {
public:
    static PrizeShopDealLayer* create(const SellGoods& offer, EventDelegate* owner, std::string drawId);

private:
    const char* refusal() const override;
    void dealHttpRequest(int amount) override;

    std::string drawId_;
};
