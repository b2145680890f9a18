// The shops that take tokens or glory.
#pragma once
#include <map>

#include "ui/shops/ShopLayer.h"

/// Which of them one screen offers.
enum class ExchangeEntry { Tokens, Clan, Glory, Tower };

class GoodsExchLayer : public ShopLayer {
public:
    /// On the kind that this entry showed last.
    static void open(ExchangeEntry entry);
    bool init(ExchangeEntry entry);

    void updateShow(int) override;

private:
    using VxLayer::init;
    void addTabs();
    void callBackSwitch(int kind);
    void updateToken();
    void offerTapped(const SellGoods& offer) override;
    void callBackClose() override;

    inline static std::map<ExchangeEntry, int> ms_mType;
    ExchangeEntry entry_ = ExchangeEntry::Tokens;
    int kind_ = 0;
};
