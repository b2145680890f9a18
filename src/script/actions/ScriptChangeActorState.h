// Changes the states, abilities, HP and MP of units, and shows it.
#pragma once
#include "script/Script.h"

class ScriptChangeActorState : public Script {
public:
    /// A gain is a negative loss.
    static std::unique_ptr<ScriptChangeActorState> ofLosses(int unitId, int hpLoss, int mpLoss);
};
