// Routes between the cities of a world.
#pragma once
#include <vector>

struct CountryMap;

struct ActorFindPath {
    /// The cities to pass over the fewest links, without the start and with the goal; none when there is no
    /// way. Of cities equally far, the one that was reached last is tried first.
    static std::vector<int> GetTowPointMovePath(const CountryMap& world, int start, int goal);
};
