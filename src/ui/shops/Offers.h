// The offers of each shop, from what the server sent. They are numbered as the grid shows them; those of
// unknown goods are left out.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "ui/shops/SellGoods.h"

using Offers = std::vector<SellGoods>;

/// From the result of "getShopData" or "refreshShopData".
Offers shopOffers(const Json::Value& result);

/// From the rows that VxActivity keeps of a kind.
Offers exchangeOffers(int kind);
std::string tokenIcon(int kind);
int heldTokens(int kind);

/// From the result of "getPrizeShop".
Offers pointOffers(const Json::Value& result);
inline constexpr const char* kPointIcon = "new_ui/img_global/icon_pz81.png";

/// The result of "getGoodsMan".
struct StoreInfo {
    std::string content;
    std::vector<Offers> shelves;  // in the order of their names; discounts out of date are gone

    void loadJson(const Json::Value& result);
};
