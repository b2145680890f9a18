// A rectangle in canvas pixels, origin top left.
#pragma once
#include <cstdint>

struct DRect {
    int32_t x = 0, y = 0, width = 0, height = 0;
    constexpr bool operator==(const DRect&) const = default;
};
