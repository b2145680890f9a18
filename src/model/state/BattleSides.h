// The units of a battle by their side.
#pragma once
#include <vector>

class HistoryActor;

/// The units of a side's list, or with kAllSides of all three in turn. A copy, so that the lists may change.
inline constexpr int kAllSides = 3;
std::vector<HistoryActor*> unitsOfSide(int side);

/// Puts a unit at the end of a side's list and out of any other; one that is there already keeps its place.
/// False, and nothing changes, when the list is full.
bool moveToSide(HistoryActor& unit, int side);
