// Chance for scenery, which leaves the dice of the rules alone.
#pragma once
#include <algorithm>
#include <cstdlib>

/// A whole number from 0.
inline float randomBelow(float limit) {
    return static_cast<float>(std::rand() % std::max(static_cast<int>(limit), 1));
}

/// There must be a choice.
template <class List>
auto anyOneOf(const List& choices) {
    return choices[static_cast<size_t>(std::rand()) % choices.size()];
}
