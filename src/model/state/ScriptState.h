// What event scripts remember. Another login starts it anew.
#pragma once
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "model/state/ScriptMemory.h"

/// What single commands remember until the scene ends.
struct CommandMemory {
    int forcedScene = -1;  // for which the own list was emptied and filled by force
    std::map<int, std::map<int, int>>
        lossTests;               // hero → 0 HP, 1 MP when it was last found to have lost some
    std::set<int> strengthened;  // heroes that have their arena's bonus
};

struct ScriptState {
    ScriptMemory<uint8_t, 10000> scriptFlags;
    ScriptMemory<int16_t, 10000> scriptVars;
    ScriptMemory<int64_t, 4096> scriptSlots;
    CommandMemory commandMemory;
    int battleSceneNo = 0;  // number of the battle's scene; scripts count with it
    int curSceneNo = -1;
    int scriptMoney = 0;
    std::string sceneTitle;
    int scriptActorActionState = 0;
    std::map<int, int> choiceAffordable;  // choice → 1 when it can be paid
    uint8_t choiceResult = 0;
    int freeMoveMode = 0;
    int deployLimit = 0;
    std::vector<int> deployListA, deployListB;  // heroes that the deployment must and must not take
};
