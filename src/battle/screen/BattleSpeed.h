// How many steps of the game a frame of the battle holds.
#pragma once
#include <algorithm>
#include <array>

#include "model/state/History.h"
#include "ui/battle/ModeRules.h"

namespace battlespeed {

/// A device keeps the chosen one by its place here.
inline constexpr std::array kScales{1, 5, 10};

/// The player's choice, as a place in kScales.
inline int chosen() {
    return std::clamp<int>(history->settingFlags[SettingFlag::BattleSpeed], 0, kScales.size() - 1);
}

inline bool isFixed() {
    return ModeRules::current().isTimed;
}

}  // namespace battlespeed
