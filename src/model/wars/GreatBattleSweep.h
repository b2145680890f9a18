#pragma once

/// The jade that sweeping a level of the great battle costs; levels count from 1.
constexpr int greatBattleSweepCost(int level) {
    constexpr int kCosts[] = {80, 250, 500};
    return level >= 1 && level <= 3 ? kCosts[level - 1] : 0;
}
