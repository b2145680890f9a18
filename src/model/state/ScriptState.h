// What event scripts remember. Another login starts it anew.
#pragma once
#include <array>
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
    int scriptSceneKind = 0;
    int curSceneNo = -1;
    int scriptMoney = 0;
    std::string scriptInfoA, scriptInfoB, sceneTitle;
    std::array<int, 4> scriptActorAction{-1, -1, 0, 0};
    int scriptActorActionState = 0;
    std::map<int, int> scriptRewards;  // choice → 1 when it can be paid
    uint8_t choiceResult = 0;
    int msgTransmitState = -1;
    int freeMoveMode = 0;
    int forceLimitCount = 0;
    std::vector<int> forceLimitA, forceLimitB;  // heroes that the deployment must and must not take
};
