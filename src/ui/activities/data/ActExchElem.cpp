#include "ui/activities/data/ActExchElem.h"

#include "base/JsonRead.h"

std::map<int, int> readGoodsMap(const Json::Value& list) {
    std::map<int, int> goods;
    for (const Json::Value& entry : listOf(list)) {
        int goodsId = 0, count = 0;
        takeMember(goodsId, entry, "goodID");
        takeMember(count, entry, "count");
        goods[goodsId] = count;
    }
    return goods;
}

void ActExchElem::loadJson(int id, const Json::Value& row) {
    elemId = id;
    takeMember(vipLv, row, "vipLv");
    original = readGoodsMap(memberOf(row, "original"));
    target = readGoodsMap(memberOf(row, "target"));
}
