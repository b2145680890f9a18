// One row of an exchange shop: what is given for what.
#pragma once
#include <json/json.h>

#include <map>

/// A list of "goodID" and "count" as goods id → count. Goods that come twice keep the last count.
std::map<int, int> readGoodsMap(const Json::Value& list);

struct ActExchElem {
    int elemId = 0;
    int vipLv = 0;
    std::map<int, int> original, target;  // what one exchange takes and gives

    void loadJson(int id, const Json::Value& row);
};
