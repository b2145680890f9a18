// The units that skills call by the terrain.
#pragma once
#include <optional>

#include "model/unit/KnownHeroes.h"

class HistoryActor;

/// Whether it is an own builder of machines.
bool leadsMachines(const HistoryActor& unit);

struct TerrainSummon {
    HeroRange ids;  // of the whole kind
    int firstId;    // on this terrain
    int limit;      // of such units at a time
};

/// What the summoning skill of a power calls onto a cell; none when the terrain allows nothing.
std::optional<TerrainSummon> terrainSummon(int power, int x, int y);
