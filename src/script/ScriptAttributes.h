// The attributes of a unit, and their comparisons, as scene files number them.
#pragma once
#include "model/unit/HistoryActor.h"

inline constexpr AttributeKey kScriptedAttributes[] = {
    "CUR_POWER",         "CUR_DEFENCE",    "CUR_INTELLEGENCE", "CUR_EXPLOSION", "CUR_FORTUNE", "BASE_HP",
    "BASE_MP",           "CUR_HP",         "CUR_MP",           "ACTOR_LEVEL",   "BASE_POWER",  "BASE_DEFENCE",
    "BASE_INTELLEGENCE", "BASE_EXPLOSION", "BASE_FORTUNE"};
/// The face comes after the last.
struct ScriptedAttribute {
    enum : int { CurrentFive = 0, MpLimit = 6, Hp, Mp, BaseFive = 10, Face = 15 };
};

inline bool comparisonHolds(int64_t quantity, int comparison, int value) {
    enum { kAtLeast, kBelow, kEqual };
    return (comparison == kAtLeast && quantity >= value) || (comparison == kBelow && quantity < value) ||
           (comparison == kEqual && quantity == value);
}
