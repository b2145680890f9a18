// The units that skills call by the terrain.
#pragma once
#include <optional>

class HistoryActor;

struct SummonIds {
    int first, last;
};

/// One hero calls shadows of itself, which fall with it.
inline constexpr int kShadowSummoner = 17;
inline constexpr SummonIds kShadowIds{799, 802};

/// So do the machines with an own builder.
inline constexpr SummonIds kMachineIds{900, 903};
bool leadsMachines(const HistoryActor& unit);

struct TerrainSummon {
    SummonIds ids;  // of the whole kind
    int firstId;    // on this terrain
    int limit;      // of such units at a time
};

/// What the summoning skill of a power calls onto a cell; none when the terrain allows nothing.
std::optional<TerrainSummon> terrainSummon(int power, int x, int y);
