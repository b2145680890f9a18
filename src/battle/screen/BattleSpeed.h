// How many steps of the game a frame of the battle holds.
#pragma once
#include <algorithm>
#include <array>

#include "model/state/History.h"

namespace battlespeed {

inline constexpr std::array kScales{1, 5, 10};
inline constexpr size_t kSetting = 8;

/// The player's choice, as a place in kScales.
inline int chosen() {
    return std::clamp<int>(history->settingFlags[kSetting], 0, kScales.size() - 1);
}

/// These modes are fought against the clock.
inline bool isFixed() {
    return history->BattleMode == BattleModes::CityWarStronghold ||
           history->BattleMode == BattleModes::EliteArmy;
}

}  // namespace battlespeed
