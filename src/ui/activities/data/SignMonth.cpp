/*
 * Reads the sign-in month, with one entry in days for each member of "content".
 */
#include "ui/activities/data/SignMonth.h"

#include <algorithm>

#include "base/JsonRead.h"

void SignGoods::loadJson(const Json::Value& json) {
    takeMember(goodsId, json, "goodID");
    takeMember(count, json, "count");
    takeMember(isDouble, json, "isDouble");
    takeMember(vipLv, json, "vipLv");
}

void SignMonth::loadJson(const Json::Value& result) {
    takeMember(month, result, "month");
    takeMember(totalTimes, result, "count");
    takeMember(isSign, result, "isSign");
    takeMember(missTimes, result, "repairSignCount");
    const Json::Value& content = memberOf(result, "content");
    days.assign(content.size(), {});
    // The server's keys count from 1, so key "1" fills days[0].
    for (int day = 1; SignGoods & goods : days) goods.loadJson(memberOf(content, std::to_string(day++)));
    // Keeps the count within the list: 35 signed days with 31 entries become 31, and an empty
    // month gives 0.
    totalTimes = std::clamp(totalTimes, 0, static_cast<int>(days.size()));
}
