// A unit's level, the HP and MP that it has, and the most it can have.
#pragma once
#include "model/unit/HistoryActor.h"

inline int levelOf(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("ACTOR_LEVEL");
}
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
