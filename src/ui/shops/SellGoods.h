// One offer of a shop.
#pragma once
#include <cstdint>
#include <string>

#include "base/Deadline.h"

/// What the pop-up of an item is for, and which trade an offer belongs to.
enum class DealMode {
    Shop = 0,  // the refreshing shop
    Bag = 1,
    Material = 2,  // picked for a slot of a recipe
    Exchange = 3,  // the token shops, which have a pop-up of their own
    Store = 4,     // the limited-time store
    Stone = 5,     // picked as a gem
};

enum class PayType { None = 0, Gold = 1, Jade = 2, DragonCoins = 3, Token = 4 };

struct SellGoods {
    int index = 0;  // in its grid
    int keyId = 0;  // by which the server knows it
    int goodsId = 0;
    int count = 0;     // that one purchase gives
    int price = 0;     // as listed
    int discount = 0;  // tenths of the price that are charged; 0 for none
    PayType payType = PayType::None;
    DealMode dealType = DealMode::Shop;
    bool isSell = false;        // sold out
    std::string iconPath = {};  // of the currency; may be empty
    std::string strType = {};   // its group in the limited-time store
    int vipLv = 0;
    Deadline until = Deadline::never();  // then its shop sells something else, or for another price

    int64_t pricePaid() const { return discount != 0 ? int64_t{price} * discount / 10 : price; }
};
