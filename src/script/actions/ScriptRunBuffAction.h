// Changes buffs and plays their effects. Only generated lists hold it.
#pragma once
#include <map>

#include "script/Script.h"

class HistoryActor;

struct BuffAction {
    int actorId = 0, buffId = 0, buffState = 0;
};

class ScriptRunBuffAction : public Script {
public:
    /// Only shows how a buff has begun or ended.
    ScriptRunBuffAction(HistoryActor* shownUnit, int shownBuff) : unit(shownUnit), buffId(shownBuff) {}
    /// One change for each unit, by its index.
    explicit ScriptRunBuffAction(std::map<int, BuffAction> changes);
    int HandleScript() override;

    HistoryActor* const unit = nullptr;
    const int buffId = 0;

private:
    std::map<int, BuffAction> changes_;
};

/// Raises or lowers an ability, named by its raised state, by the sign of `step`, and shows the buff that
/// begins or ends by that.
void stepAbilityAndShow(HistoryActor& unit, int raisedId, int step);
/// Changes a buff and shows it. The states of abilities take the step that their id names.
void changeBuffAndShow(HistoryActor& unit, int buffId, int change);
