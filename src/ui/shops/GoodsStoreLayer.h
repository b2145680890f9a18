// The store: two shelves for jade and dragon coins, which never sell out.
#pragma once
#include "ui/shops/ShopLayer.h"

class Tabs;

class GoodsStoreLayer : public ShopLayer {
public:
    static void open();
    bool init() override;

    /// Asks for the offers.
    void updateState() override;
    void updateShow(int) override;
    void updateMoneyShow() override { updateShow(0); }

private:
    void updateDisplay();
    void offerTapped(const SellGoods& offer) override;

    StoreInfo store_;
    Tabs* tabs_ = nullptr;
};
