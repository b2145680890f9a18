/*
 * Copies JSON members into typed fields after checking their type, so a mismatched member leaves
 * the field's earlier value in place. Numbers are clamped before they are narrowed.
 */
#include "ui/activities/data/RecordFields.h"

#include <algorithm>

#include "base/Format.h"
#include "data/FunctionConst.h"

std::string Amount::text() const {
    return funConst->isGoogleChannel() ? formatText("%0.2f", exact) : std::to_string(whole);
}

void takeMember(bool& field, const Json::Value& object, std::string_view name) {
    if (const Json::Value& member = memberOf(object, name); member.isBool()) field = member.asBool();
}

void takeMember(float& field, const Json::Value& object, std::string_view name) {
    // The clamp works on the double, since converting a value beyond a float's range would be
    // undefined.
    if (const Json::Value& member = memberOf(object, name); member.isNumeric())
        field = static_cast<float>(std::clamp(member.asDouble(), -1e30, 1e30));
}

void takeMember(Amount& field, const Json::Value& object, std::string_view name) {
    takeMember(field.whole, object, name);
    takeMember(field.exact, object, name);
}

void takeMember(RewardState& field, const Json::Value& object, std::string_view name) {
    // Any integer is accepted, so a number outside the three named states is stored and equals
    // none of them.
    if (const Json::Value& member = memberOf(object, name); member.isInt())
        field = RewardState{member.asInt()};
}

int wholePartOf(float number) {
    // The bound is 2e9 because a float can't hold the largest int exactly: it rounds up to
    // 2147483648, which no longer fits.
    return static_cast<int>(std::clamp(number, -2e9f, 2e9f));
}
