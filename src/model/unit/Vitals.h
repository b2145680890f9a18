// The HP and MP that a unit has, and the most it can have.
#pragma once
#include "model/unit/HistoryActor.h"

inline int currentHp(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("CUR_HP");
}
inline int currentMp(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("CUR_MP");
}
inline int totalHp(const HistoryActor& unit) {
    return unit.getTotalAbility(Ability::Hp);
}
inline int totalMp(const HistoryActor& unit) {
    return unit.getTotalAbility(Ability::Mp);
}
