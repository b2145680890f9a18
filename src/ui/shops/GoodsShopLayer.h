// The shop whose offers the server chooses. Each sells once, and jade brings new ones.
#pragma once
#include "ui/shops/ShopLayer.h"

class GoodsShopLayer : public ShopLayer {
public:
    static void open();
    bool init() override;

    /// Asks for the offers.
    void updateState() override;
    /// The offer of that index was bought.
    void updateShow(int index) override;
    void updateMoneyShow() override;

private:
    /// Answers the label of the amount.
    engine::Label* addMoneyButton(PayType currency, float y, void (*getMore)(EventDelegate*));
    void offerTapped(const SellGoods& offer) override;
    void callBackRefresh();
    void callBackConfirm() override;
    void parseJson(const Json::Value& result);
    void showNextRefresh(int time);
    bool isChanging() const;

    int refreshCount_ = 1;
    Deadline listEnds_ = Deadline::never();
    engine::Label *gold_ = nullptr, *jade_ = nullptr;
};
