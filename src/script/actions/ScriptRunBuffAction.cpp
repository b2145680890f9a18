/*
 * Changes buffs and then shows them, in that order because stepAbilityAndShow picks the effect
 * from what the unit has after the update.
 */
#include "script/actions/ScriptRunBuffAction.h"

#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/unit/States.h"

void stepAbilityAndShow(HistoryActor& unit, int raisedId, int step) {
    unit.updateActorBuff(raisedId, step, true);
    const int loweredId = raisedId + 1;
    // A step down shows the lowered state only if the unit has it by now, and otherwise the raised
    // one; a step up mirrors this.
    const bool showsLowered = step < 0 ? unit.isBuff(loweredId) : step > 0 && !unit.isBuff(raisedId);
    showBuffChange(unit, showsLowered ? loweredId : raisedId);
}

void changeBuffAndShow(HistoryActor& unit, int buffId, int change) {
    // Even ids raise and odd ones lower; `change` plays no part for them.
    if (buffId >= States::Power && buffId <= States::SpeedDown)
        return stepAbilityAndShow(unit, buffId & ~1, buffId % 2 == 0 ? 1 : -1);
    unit.updateActorBuff(buffId, change, false);
    showBuffChange(unit, buffId);
}

ScriptRunBuffAction::ScriptRunBuffAction(std::map<int, BuffAction> changes) : changes_(std::move(changes)) {
    waitUntil = 20;
}

int ScriptRunBuffAction::HandleScript() {
    if (isFirstStep()) {
        if (unit) showBuffChange(*unit, buffId);
        for (const auto& [index, change] : changes_)
            if (HistoryActor* const changed = history->heroes.find(index))
                changeBuffAndShow(*changed, change.buffId, change.buffState);
    }
    return std::max(framesLeft(), kDone);
}
