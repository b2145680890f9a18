// Changes buffs and plays their effects.
#pragma once
#include <map>

#include "script/Script.h"

struct BuffAction {
    int actorId = 0, buffId = 0, buffState = 0;
};

class ScriptRunBuffAction : public Script {
public:
    /// One change for each unit, by its index.
    explicit ScriptRunBuffAction(std::map<int, BuffAction> changes);
};
