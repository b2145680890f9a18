// The words in which the flow of a battle is written.
#pragma once
#include <optional>
#include <vector>

#include "base/DPoint.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"

class SkillAttr;
struct RangeRow;

/// The attribute "ACTOR_ONLY_MOVE": a walk after the action.
struct OnlyMove {
    enum : int { No, Allowed, UnderWay };
};

/// Both arenas: the computer leads all sides, one unit of each in turn.
bool isArenaFight();

/// These are false for no unit.
inline bool isAlive(const HistoryActor* unit) {
    return unit && currentHp(*unit) >= 1;
}
bool canStrike(const HistoryActor* unit);
bool canCast(const HistoryActor* unit);

/// A state keeps it from striking.
bool isDisabled(const HistoryActor& unit);
/// It is also free to cast by itself: neither silenced nor provoked.
bool castsFreely(const HistoryActor& unit);
bool isOutOfSight(const HistoryActor& unit);
bool areAdjacent(const HistoryActor& a, const HistoryActor& b);
/// It has acted, and only its walk afterwards is left.
bool mayOnlyMove(const HistoryActor& unit);
/// An own unit that may still strike, cast or use an item in this turn.
bool mayAct(const HistoryActor& unit);
/// It has the trait, and the chance in its first parameter comes up.
bool rollsTrait(const HistoryActor& unit, int trait);

bool isFreeCell(DPoint cell);
/// Whether the terrain is closed to the unit's job.
bool isImpassableFor(const HistoryActor& unit, DPoint cell);
void putOnCell(HistoryActor& unit, DPoint cell);
/// Sideways when the columns differ.
void turnToward(HistoryActor& unit, DPoint cell);
/// Moves it only when there is a cell and nobody stands on it.
bool moveIfFree(HistoryActor& unit, std::optional<DPoint> cell);

/// Null when the cell holds none, or only a fallen one.
HistoryActor* livingOpponentAt(const HistoryActor& unit, DPoint offset);
/// In the order of its attack area.
std::vector<HistoryActor*> livingOpponentsInReach(HistoryActor& unit);
template <class Qualifies>
HistoryActor* firstOpponentInReach(HistoryActor& unit, Qualifies qualifies) {
    for (HistoryActor* const opponent : livingOpponentsInReach(unit))
        if (qualifies(*opponent)) return opponent;
    return nullptr;
}

/// Counted from 1; null when the table lacks it.
SkillAttr* skillOfNumber(int number);
/// The skill that a trait names with its first parameter.
SkillAttr* skillOfTrait(int traitId);
/// Whether the listed cells of a row, or of a skill's range, hold a cell.
bool rowReaches(const RangeRow* row, DPoint origin, DPoint cell);
bool skillReaches(const SkillAttr& skill, const HistoryActor& caster, DPoint cell);
/// The count of a skill's range row: its cells, or one of RangeCodes.
int rangeCountOf(const SkillAttr& skill, const HistoryActor& caster);
/// Its conditions and its cost allow it.
bool canAfford(const SkillAttr& skill, HistoryActor& caster);
/// What it casts in support of a comrade's action; null when it has no such trait.
SkillAttr* supportSkillOf(const HistoryActor& unit);
