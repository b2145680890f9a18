#pragma once
#include "model/Arithmetic.h"

/// What the guards of a wolf-city stage bring of one kind of goods, by the quality of the best of them.
inline int guardYield(int quality, int base) {
    return truncated(1.0 * quality * base * (quality * 0.1 + 1.0));
}
