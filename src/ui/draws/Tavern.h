// The guests of the tavern, its soul box and what they give.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "base/Deadline.h"
#include "ui/draws/PrizeDraw.h"

struct DrinkerItem {
    int keyId = 0;  // by which the server knows the offer
    int heroId = 0;
    bool isSell = false;                 // has left
    int posIndex = 0;                    // a row of the table of places
    Deadline until = Deadline::never();  // then the key means somebody else

    /// Empty for an unknown hero.
    std::string name() const;
};

/// From the result of "getPubData" or "refreshPubData", each at a place of its own that chance picks. The
/// first places are for VIPs only. Guests who find none are left out.
std::vector<DrinkerItem> seatGuests(const Json::Value& result, bool vip);

struct SoulBoxInfo {
    int price = 0;  // jade
    std::string content;
    std::string news;  // for the city
    std::vector<int> heroes, goods;

    /// Takes the result of "getSoulBox"; false when no box is on sale.
    bool loadJson(const Json::Value& result);
};

/// Takes a result's currencies and goods into the game, without a toast, and answers the goods.
std::vector<Prize> takeTavernGoods(const Json::Value& result);
