// The units of a story or a battle; they live among the hero records.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "model/unit/Sides.h"

class HistoryActor;

/// What somebody else's hero is called while the player fights it.
struct OpponentName {
    std::string unit, player;
};

struct BattleUnits {
    using Units = std::vector<HistoryActor*>;

    Units storyActors;
    Units ownList, friendList, enemyList;
    HistoryActor* curActor = nullptr;  // the unit whose turn it is
    int actionSide = Sides::Own;
    std::map<int, int> bossUnits;                                  // hero id → boss mark
    std::map<int, std::map<int, HistoryActor*>> eliteUnitsByType;  // a key per row of the soldier table
    std::map<int, int> lineupLeads;                                // lead units of copied line-ups → 1
    std::map<int, int> externalEquipUnits;                         // units with table equipment → 1
    std::map<int, std::map<int, int>> eliteBonus;  // hero id, 0 all enemies → 1 to 7 → value
    std::map<int, int> externalEquipLevels;
    std::map<int, OpponentName> opponentNames;  // of the expedition, by hero id
    std::map<int, DPoint> unitPositions;        // marked cells
    int victoryUnitId = -1;                     // the unit whose fall is the victory, by hero index
    int fallPoseUnitId = -1;                    // the unit that falls in its own pose
    int reviveLevel = 0;                        // levels that those who come back are above the enemies' base
    std::array<int16_t, 5> highlightArea{};     // on, then two corners
    int baseLevel = 0;                          // that scales the enemies
    bool autoBattle = false;
    bool autoBattleAll = false;  // one unit of each side acts in turn
    bool battleEndFlag = false;
    bool playerInputReady = false;  // the battle waits for the player to choose a unit
};
