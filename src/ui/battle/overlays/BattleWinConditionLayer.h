// What wins and what loses the battle.
#pragma once
#include "app/VxLayer.h"

class BattleScreen;

class BattleWinConditionLayer : public VxLayer {
public:
    static BattleWinConditionLayer* create(BattleScreen* screen, bool autoClose);
};
