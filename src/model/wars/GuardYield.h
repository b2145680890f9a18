#pragma once

/// What the guards of a wolf-city stage bring of one kind of goods, by the quality of the best of them.
constexpr int guardYield(int quality, int base) {
    return static_cast<int>(quality * base * (quality * 0.1 + 1.0));
}
