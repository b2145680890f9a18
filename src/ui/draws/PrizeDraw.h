// The lucky draw as the server describes it.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "ui/shops/SellGoods.h"

struct Prize {
    int goodsId = 0, count = 0;
};
/// One for each element of a list of "goodID" and "count".
std::vector<Prize> readPrizes(const Json::Value& list);

struct PrizeDraw {
    std::string id, startDate, endDate;
    std::string strInfo;  // the odds
    int perPoint = 0;
    Prize pay;                   // for one draw
    std::vector<Prize> pool;     // by place on the wheel
    std::vector<Prize> hotSale;  // of the point shop

    /// Takes the result of "getPrizeDraw".
    void loadJson(const Json::Value& result);
    /// None when it is paid with anything but money.
    PayType currency() const;
};
