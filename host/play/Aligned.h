// Things in the order in which a person reads them.
#pragma once
#include <algorithm>
#include <span>
#include <vector>

namespace host {

/// Sorts by a coordinate, and gives the groups that stand about level. A thing's own pixels don't matter so.
template <class Thing, class Coordinate>
std::vector<std::span<Thing>> aligned(std::span<Thing> things, Coordinate coordinate) {
    constexpr float kSlack = 8;
    std::ranges::stable_sort(things, {}, coordinate);
    std::vector<std::span<Thing>> groups;
    for (auto first = things.begin(); first != things.end();) {
        const auto last = std::find_if(
            first, things.end(),
            [&, start = coordinate(*first)](const Thing& one) { return coordinate(one) > start + kSlack; });
        groups.emplace_back(first, last);
        first = last;
    }
    return groups;
}

}  // namespace host
