// What things cost, and whether the player can pay.
#pragma once
#include <json/json.h>

#include <cstdint>
#include <map>

#include "ui/shops/SellGoods.h"

class EventDelegate;

/// Too little jade or dragon coins is a toast; too little gold opens the gold exchange for the owner. Other
/// currencies are left to the server.
bool canPay(PayType currency, int64_t price, EventDelegate* owner = nullptr);

/// Empty for what isn't money.
const char* currencyIcon(PayType currency);

/// Jade for the next refresh, from a table by its number. Beyond the table the last row holds.
int refreshPrice(const std::map<int, int>& prices, int refreshesMade);

/// Until when a list of offers holds: "nextRefTime" is an hour. A list that doesn't tell changes nothing.
void takeNextRefresh(Deadline& deadline, const Json::Value& result);

/// How many times an offer can be taken at once. One that is too dear still shows 1.
int mostUnits(const SellGoods& offer, int held);

struct BreakupReturn {
    int stones = 0, gold = 0;
    bool operator==(const BreakupReturn&) const = default;
};
constexpr int kBreakupPercent = 40, kBreakupVipPercent = 20;
/// The share of all that was spent on an item's stars.
BreakupReturn breakupReturn(int starLevel, bool vip);
