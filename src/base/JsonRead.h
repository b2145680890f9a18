// Reading JSON that comes from files and servers. Nothing here fails on a value of another type.
#pragma once
#include <json/json.h>

#include <string>
#include <string_view>

#include "base/NumberText.h"

/// Returns false and leaves a null value when the text is no JSON, whatever it holds.
bool readJson(std::string_view text, Json::Value& value);

/// The way back, without spaces or a line feed.
std::string oneLineJson(const Json::Value& value);

/// A member of an object; null when there is none.
inline const Json::Value& memberOf(const Json::Value& object, std::string_view name) {
    const Json::Value* found =
        object.isObject() ? object.find(name.data(), name.data() + name.size()) : nullptr;
    return found ? *found : Json::Value::nullSingleton();
}

/// The value to walk over, which has no elements unless it is a list.
inline const Json::Value& listOf(const Json::Value& value) {
    return value.isArray() ? value : Json::Value::nullSingleton();
}

/// Calls take(number, member) for every member of an object whose names are ids.
template <class Take>
void eachNumbered(const Json::Value& object, Take take) {
    if (!object.isObject()) return;
    for (auto member = object.begin(); member != object.end(); ++member)
        take(StringToInt(member.name().c_str()), *member);
}

/// These keep the field when the member is no whole number or no text.
inline void takeMember(int& field, const Json::Value& object, std::string_view name) {
    if (const Json::Value& member = memberOf(object, name); member.isInt()) field = member.asInt();
}
inline void takeMember(std::string& field, const Json::Value& object, std::string_view name) {
    if (const Json::Value& member = memberOf(object, name); member.isString()) field = member.asString();
}

/// 0 when the member is no whole number.
inline int intMember(const Json::Value& object, std::string_view name) {
    int number = 0;
    takeMember(number, object, name);
    return number;
}
/// Whether a flag is set, be it written as true or as 1. Where only one form counts, compare with that.
inline bool flagMember(const Json::Value& object, std::string_view name) {
    const Json::Value& flag = memberOf(object, name);
    return (flag.isBool() || flag.isNumeric()) && flag.asBool();
}
/// Empty when the member is no text.
inline std::string textMember(const Json::Value& object, std::string_view name) {
    std::string text;
    takeMember(text, object, name);
    return text;
}
