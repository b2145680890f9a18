// A kind of soldiers that a clan sells to its members.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "ui/shops/SellGoods.h"

struct BarracksGoods {
    /// The voucher that pays for some.
    static constexpr int kMaterial = 2510;

    /// The "shop" of a reply. The guards of the strongholds learn the stock from it too.
    static std::vector<BarracksGoods> LoadJson(const Json::Value& result);

    PayType payType() const;
    /// Empty for unknown goods.
    const char* priceIcon() const;
    /// How many the player can pay for; 1 where that can't be told.
    int affordable() const;

    int mId = 0, mJob = 0, mImgId = 0;
    std::string mStrName;
    int GoodsId = 0, Count = 0;  // the price of one
    int IsCanBuy = 0;
    int mbuyTimes = 0;  // in stock
};
