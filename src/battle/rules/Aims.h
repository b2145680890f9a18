// Whom an action can be aimed at, and who can answer it.
#pragma once
#include "base/DPoint.h"
#include "data/ChessData.h"
#include "model/state/History.h"

/// SkillAttr::object. Every other value aims at the caster's camp.
struct SkillTargets {
    enum : int {
        Opponents = 0,
        Allies = 1,
        EmptyCell = 3,
        Destination = 4,  // where the caster goes
        OtherAllies = 5,
        AnyCell = 7,
        SummonCell = 8,
        Anybody = 9
    };
};

/// The counts of range rows that list no cells.
struct RangeCodes {
    enum : int { Anywhere = -1, WholeCamp = -5 };
};

/// The counts of area rows that name a shape. Plain attacks have lines of their own.
struct AreaCodes {
    enum : int {
        EveryCell = -2,
        LongLine = -3,
        ShortLine = -4,
        ThrustOfTwo = -6,
        ThrustOfFour = -8,
        BlockOfThree = -10,
        BlockOfFour = -11,
        LineOfThree = -12,
        Charge = -13,
        BlockOfSix = -14,
        EveryUnit = -15
    };
};

/// The area row of skills that jump on to further targets. It is never a shape.
inline constexpr int kBouncingArea = 17;

inline DPoint standingCell(const HistoryActor& unit) {
    return {unit.cell_x, unit.cell_y};
}
inline int stepsBetween(DPoint a, DPoint b) {
    return std::abs(a.x - b.x) + std::abs(a.y - b.y);
}
inline bool isOnMap(DPoint cell) {
    return history->isOnMap(cell);
}
/// One step from a cell toward another, diagonally if need be.
constexpr DPoint stepToward(DPoint from, DPoint to) {
    return {(to.x > from.x) - (to.x < from.x), (to.y > from.y) - (to.y < from.y)};
}

/// Whether a state keeps a unit from striking and casting.
bool isOutOfAction(const HistoryActor& unit);
/// Whether an opponent can aim at it: it has a body and nothing conceals it.
bool canBeAimedAt(const HistoryActor& unit);
/// The opponent on a cell, if a unit can aim at it.
HistoryActor* visibleOpponentAt(const HistoryActor& unit, DPoint cell);
/// Whether the target can answer a plain attack from a cell.
bool canCounterAttack(HistoryActor& target, const HistoryActor& attacker, DPoint from);

/// The range row of a skill for its caster; null when the table lacks it.
const RangeRow* rangeOf(const SkillAttr& skill, const HistoryActor& caster);
/// Whether a skill that reaches the whole map is for the caster's own camp.
bool reachesOwnCamp(const SkillAttr& skill);
