// The battle that the player chose.
#pragma once
#include <map>

#include "data/BattleMode.h"
#include "engine/scene/Object.h"

namespace engine {
class Node;
}

struct ChosenBattle {
    int BattleMode = BattleModes::None;
    int battleSubStage = 0;
    int battleWarId = 0;
    std::map<int, int> winConditions;            // 0, 1, 2 … → row of the condition table
    std::map<int, std::map<int, int>> warFlags;  // war id → script flag → value; 99999 for every war
    engine::WeakRef<engine::Node> battleTitleLayer;
};
