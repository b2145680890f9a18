// A map cell (column, row) or a canvas pixel.
#pragma once
#include <cstdint>

struct DPoint {
    int32_t x = 0, y = 0;
    constexpr bool operator==(const DPoint&) const = default;
};
