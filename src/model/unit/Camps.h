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
/// Whether it is the turn of the unit's camp.
inline bool isOnActingSide(const HistoryActor& unit) {
    return (unit.side == Sides::Enemy) == (history->actionSide == Sides::Enemy);
}
/// The unit's own camp, or the opposing one.
inline auto campOf(const HistoryActor& unit, bool own) {
    return unitsOfCamp((unit.side == Sides::Enemy) == own);
}
