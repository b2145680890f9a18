#include "battle/rules/Facts.h"

#include "model/state/History.h"

namespace facts {

HistoryActor* unitAt(DPoint cell) {
    return history->FindActorPosition(cell.x, cell.y);
}
HistoryActor* opponentAt(const HistoryActor& unit, DPoint cell) {
    return history->FindOppoActorPosition(&unit, cell.x, cell.y);
}
HistoryActor* allyAt(const HistoryActor& unit, DPoint cell) {
    return history->FindOwnActorPosition(&unit, cell.x, cell.y);
}
int ability(HistoryActor& unit, int ability, DPoint from) {
    return unit.getRealAbility(ability, true, from.x, from.y, true);
}
int weakestAbility(HistoryActor& unit) {
    return unit.getMinAbilityId();
}
int strongestAbility(HistoryActor& unit) {
    return unit.getMaxAbilityId();
}
int terrainGain(const HistoryActor& unit, DPoint cell) {
    if (cell == kOwnCell) cell = {unit.cell_x, unit.cell_y};
    return unit.getLandAbilityGain(history->terrainAt(cell.x, cell.y));
}
int auraSum(const HistoryActor& unit, int type, bool ownCamp) {
    return unit.GetRangeBuffEffect(type, ownCamp, true);
}
HistoryActor* auraOwner(const HistoryActor& unit, int type) {
    return history->FindBattleActor(unit.getRangeBuffActorId(type, true));
}

}  // namespace facts
