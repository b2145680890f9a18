// The month of the sign-in calendar.
#pragma once
#include <json/json.h>

#include <vector>

#include "base/Deadline.h"

struct SignGoods {
    int goodsId = 0, count = 0;
    int isDouble = 0;
    int vipLv = 0;  // from which on it is doubled; 0 for none

    void loadJson(const Json::Value& json);
};

struct SignMonth {
    int month = 0;
    int totalTimes = 0;  // days signed, repairs included
    int isSign = 0;      // not 0 while today is NOT signed yet
    int missTimes = 0;   // days that can be repaired
    std::vector<SignGoods> days;
    Deadline dayEnds;

    void loadJson(const Json::Value& result);
};
