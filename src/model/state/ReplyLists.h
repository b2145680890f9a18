// Lists of ids and numbers as replies about progress hold them. What isn't a whole number is left out.
#pragma once
#include <map>
#include <set>

#include "base/JsonRead.h"

/// An object whose member names are ids: id → number.
inline std::map<int, int> numbersById(const Json::Value& object) {
    std::map<int, int> numbers;
    eachNumbered(object, [&](int id, const Json::Value& number) {
        if (number.isInt()) numbers[id] = number.asInt();
    });
    return numbers;
}

inline bool isTrue(const Json::Value& value) {
    return value.isBool() && value.asBool();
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
        int warId = 0;
        takeMember(warId, record, "warID");
        if (warId > 0) wars[warId] = 1;
    }
    return wars;
}
