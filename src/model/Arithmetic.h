// The model's number rules: 32-bit sums and products wrap, divisions truncate, floats saturate.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

constexpr int wrappingAdd(int a, int b) {
    return static_cast<int>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}
constexpr int wrappingMul(int a, int b) {
    return static_cast<int>(static_cast<uint32_t>(a) * static_cast<uint32_t>(b));
}
/// Out of range gives the nearest limit.
constexpr int saturated(int64_t value) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<int64_t>(value, Limits::min(), Limits::max()));
}

/// a × b / c; 0 when c is 0. Out of range gives the nearest limit.
constexpr int mulDiv(int a, int b, int c) {
    return c == 0 ? 0 : saturated(int64_t{a} * b / c);
}
constexpr int percentOf(int value, int percent) {
    return mulDiv(value, percent, 100);
}

/// A holding after a gain. It stops at the most, but what was above it before stays.
constexpr int afterGain(int held, int gain, int most) {
    return std::min(saturated(int64_t{held} + gain), std::max(held, most));
}

/// How much a balance has grown. A reply may bring any number.
constexpr int growthOf(int now, int before) {
    return saturated(int64_t{now} - before);
}

/// Drops the fraction; out of range gives the nearest limit, no number gives 0.
inline int truncated(double value) {
    if (std::isnan(value)) return 0;
    if (value >= 2147483647.0) return std::numeric_limits<int>::max();
    if (value <= -2147483648.0) return std::numeric_limits<int>::min();
    return static_cast<int>(value);
}
