// Reports a battle to the server and shows its result.
#pragma once
#include "app/VxLayer.h"

class BattleEndLayer : public VxLayer {
public:
    /// Takes its report of the battle at once. Leaving it clears `battleEndFlag`.
    static BattleEndLayer* create(bool lost);
};
