// One row of an exchange shop: what is given for what.
#pragma once
#include "ui/activities/data/RecordFields.h"

struct ActExchElem {
    int elemId = 0;
    int vipLv = 0;
    GoodsMap original, target;  // what one exchange takes and gives

    void loadJson(int id, const Json::Value& row);
};
