// Lists of ids and numbers as replies about progress hold them. What isn't a whole number is left out.
#pragma once
#include <map>
#include <set>
#include <utility>
#include <vector>

#include "base/JsonRead.h"

/// An object whose member names are ids: id → number.
inline std::map<int, int> numbersById(const Json::Value& object) {
    std::map<int, int> numbers;
    eachNumbered(object, [&](int id, const Json::Value& number) {
        if (number.isInt()) numbers[id] = number.asInt();
    });
    return numbers;
}

inline std::set<int> numbersIn(const Json::Value& list) {
    std::set<int> numbers;
    for (const Json::Value& number : listOf(list))
        if (number.isInt()) numbers.insert(number.asInt());
    return numbers;
}

/// The wars that the records of a list name: war id → 1.
inline std::map<int, int> warsIn(const Json::Value& list) {
    std::map<int, int> wars;
    for (const Json::Value& record : listOf(list)) {
        const int warId = intMember(record, "warID");
        if (warId > 0) wars[warId] = 1;
    }
    return wars;
}

/// The "goodID" and "count" of the records that have both, in their order.
inline std::vector<std::pair<int, int>> wholeGoodsIn(const Json::Value& list) {
    std::vector<std::pair<int, int>> goods;
    for (const Json::Value& entry : listOf(list)) {
        const Json::Value &id = memberOf(entry, "goodID"), &count = memberOf(entry, "count");
        if (id.isInt() && count.isInt()) goods.emplace_back(id.asInt(), count.asInt());
    }
    return goods;
}

/// Goods id → count.
using GoodsMap = std::map<int, int>;
/// Here what a record lacks reads as 0. Goods that come twice keep the last count.
inline GoodsMap readGoodsMap(const Json::Value& list) {
    GoodsMap goods;
    for (const Json::Value& entry : listOf(list))
        goods[intMember(entry, "goodID")] = intMember(entry, "count");
    return goods;
}
