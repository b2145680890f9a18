// Exchanging tokens or glory for an offer.
#pragma once
#include "ui/shops/AmountDealLayer.h"

class ShopExchDealLayer : public AmountDealLayer {
public:
    /// `kind`: one of ExchangeKinds.
    static ShopExchDealLayer* create(const SellGoods& offer, int kind, EventDelegate* opener);

private:
    const char* refusal() const override;
    void dealHttpRequest(int amount) override;

    int kind_ = 0;
};
