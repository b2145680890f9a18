// The units around a unit, for callers that need no list of them.
#pragma once
#include "data/ChessData.h"
#include "model/unit/Camps.h"

inline constexpr DPoint kCellsAround[] = {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1},
                                          {0, 1},   {1, -1}, {1, 0},  {1, 1}};

/// Whether a unit's abilities go by who is near, apart from auras (HistoryActorAbilities.cpp).
bool mindsNeighbours(const HistoryActor& unit);

/// Visits the opponents, or allies, inside a range row placed around the unit.
template <class Visit>
void eachInRangeOf(const HistoryActor& unit, bool allies, int row, Visit visit) {
    for (const auto& units : campOf(unit, allies))
        for (HistoryActor* other : units)
            if (other->hidden == 0 && other->actorId != unit.actorId &&
                qmData->canRangeEffect(row, unit.cell_x, unit.cell_y, other->cell_x, other->cell_y))
                visit(other);
}

/// A trait, and the position among its parameters, that names the range row of its unit.
struct RowTrait {
    int type = 0, position = 0;
};
inline constexpr RowTrait kBodyguardRow{605, 1};

/// Visits the units of a camp that have this one inside their range row. A row that a trait names stays for
/// the units after its owner.
template <class Visit>
void eachThatReaches(const HistoryActor& unit, bool allies, int row, RowTrait trait, Visit visit) {
    for (const auto& units : campOf(unit, allies))
        for (HistoryActor* other : units) {
            if (trait.type != 0 && other->isHadSpecial(trait.type))
                row = rangeRow(trait.type, other->getSpecialMap(trait.type)[trait.position]);
            if (other->hidden == 0 && other->actorId != unit.actorId &&
                qmData->canRangeEffect(row, other->cell_x, other->cell_y, unit.cell_x, unit.cell_y))
                visit(other);
        }
}
