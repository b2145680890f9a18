// The numbers of a blow: products and sums are formed in 64 bits, divisions truncate, nothing wraps.
#pragma once
#include "model/Arithmetic.h"

/// The nearest int whose sign can be turned.
constexpr int bounded(int64_t value) {
    return std::max(saturated(value), -std::numeric_limits<int>::max());
}
constexpr int boundedSum(int64_t a, int64_t b) {
    return bounded(a + b);
}
/// value × factor / divisor; 0 when the divisor is 0.
constexpr int scaled(int64_t value, int64_t factor, int64_t divisor) {
    return divisor == 0 ? 0 : bounded(int64_t{bounded(value)} * bounded(factor) / divisor);
}
/// value × percent / 100.
constexpr int shareOf(int64_t value, int64_t percent) {
    return scaled(value, percent, 100);
}
/// value + value × percent / 100.
constexpr int raisedBy(int value, int64_t percent) {
    return boundedSum(value, shareOf(value, percent));
}
/// value − value × percent / 100.
constexpr int cutBy(int value, int64_t percent) {
    return raisedBy(value, -percent);
}
/// Reductions add up, but never turn a blow into a heal.
constexpr int reducedBy(int change, int64_t percent) {
    return cutBy(change, std::min<int64_t>(percent, 100));
}

/// Drops the fraction of a result in floating point.
inline int boundedWhole(double value) {
    return bounded(truncated(value));
}
/// value + value × percent / 100 in single precision, as the values of buffs and skills are.
inline int raisedByFloat(int value, float percent) {
    if (percent == 0) return value;
    const auto whole = static_cast<float>(value);
    return boundedWhole(whole + whole * percent / 100.0f);
}
