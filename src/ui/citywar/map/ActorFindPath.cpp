/*
 * Finds a route by breadth-first search, one ring of cities at a time, then follows reachedFrom
 * back from the goal and reverses the result.
 */
#include "ui/citywar/map/ActorFindPath.h"

#include <algorithm>
#include <utility>

#include "data/rows/CountryRows.h"

std::vector<int> ActorFindPath::GetTowPointMovePath(const CountryMap& world, int start, int goal) {
    if (!world.cities.row(start)) return {};
    // The start counts as reached from itself, so no link leads back into it.
    std::map<int, int> reachedFrom{{start, start}};
    for (std::vector<int> ring{start}; !ring.empty();) {
        const std::vector<int> taken = std::exchange(ring, {});
        for (auto city = taken.rbegin(); city != taken.rend(); ++city)
            for (const auto& [position, next] : world.cities.row(*city)->link)
                if (world.cities.row(next) && reachedFrom.emplace(next, *city).second) ring.push_back(next);
    }
    std::vector<int> path;
    // A goal equal to the start gives an empty path too.
    if (reachedFrom.contains(goal))
        for (int city = goal; city != start; city = reachedFrom[city]) path.push_back(city);
    std::ranges::reverse(path);
    return path;
}
