// The two camps of a battle.
#pragma once
#include <array>
#include <span>

#include "model/state/History.h"

/// The unit lists of a camp: the enemies, or the own units and then the friendly ones.
inline std::array<std::span<HistoryActor* const>, 2> unitsOfCamp(bool enemies) {
    if (enemies) return {history->enemyList, {}};
    return {history->ownList, history->friendList};
}
/// The unit's own camp, or the opposing one.
inline auto campOf(const HistoryActor& unit, bool own) {
    return unitsOfCamp((unit.side == 2) == own);
}
