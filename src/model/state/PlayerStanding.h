// How far the player has come and what waits for him. Another login starts it anew.
#pragma once
#include <json/json.h>

#include <map>

#include "data/rows/RowTables.h"

/// The notice of History::popOpenNotice for a full first line-up. The others have the number of a war.
inline constexpr int kArmyGrownNotice = 1;

struct PlayerStanding {
    bool guideRunning = false;
    int pendingOpenNotice = 0;
    int vipFlag = 0;
    int vipLevel = 0;
    int mailCount = 0;  // unread
    int drawPoints = 0;
    Json::Value drawInfo;
    bool actPrizeFlag = false;
    bool firstHeartbeat = true;                          // until the first notice was handled
    bool seasonBattle = false;                           // in the season war, which bans traits and skills
    std::map<int, int> ratioList;                        // hero id → score-race bonus
    std::map<int, std::map<int, int>> scenarioProgress;  // of the story scenarios
    std::map<int, int> dispatchMap;                      // of the deployment screen

    void setRatioList(int heroId, int ratio) { ratioList[heroId] = ratio; }
    int getRatioList(int heroId) const { return valueAt(ratioList, heroId); }
    void clearRatioList() { ratioList.clear(); }
    const std::map<int, int>& getRatioListMap() const { return ratioList; }
};
