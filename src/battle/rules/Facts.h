// What the rules look up about the field. Each of these walks all units or a table, so a search remembers the
// answers.
#pragma once
#include "base/DPoint.h"

class HistoryActor;

namespace facts {

/// The unit on a cell, of any side, of the other camp than `unit` or of its own; null when there is none.
HistoryActor* unitAt(DPoint cell);
HistoryActor* opponentAt(const HistoryActor& unit, DPoint cell);
HistoryActor* allyAt(const HistoryActor& unit, DPoint cell);

/// An Ability with buffs, auras and partners.
int ability(HistoryActor& unit, int ability);
/// The lowest and the highest of its five abilities, as an Ability.
int weakestAbility(HistoryActor& unit);
int strongestAbility(HistoryActor& unit);
/// The percentage of its abilities that the ground lets it use.
int terrainGain(const HistoryActor& unit);

/// How strongly an element hits the unit's job class, in percent.
int elementPercent(const HistoryActor& unit, int element);

/// The sum of the auras of a type that its own camp, or the other, lays on it.
int auraSum(const HistoryActor& unit, int type, bool ownCamp);
/// The first unit of its camp whose aura of a type reaches it; null when there is none.
HistoryActor* auraOwner(const HistoryActor& unit, int type);

}  // namespace facts
