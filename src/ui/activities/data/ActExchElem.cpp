/*
 * Reads one exchange's id, VIP level, costs and gains from its record.
 */
#include "ui/activities/data/ActExchElem.h"

void ActExchElem::loadJson(int id, const Json::Value& row) {
    elemId = id;
    takeMember(vipLv, row, "vipLv");
    original = readGoodsMap(memberOf(row, "original"));
    target = readGoodsMap(memberOf(row, "target"));
}
