// Progress in the great battle.
#pragma once
#include <json/json.h>

#include <map>

class BattleGreatWar {
public:
    void LoadJsonValue(const Json::Value& result);
    void SetBattleData(int warId) {
        passedWars[warId] = 1;
        ++passNum;
    }
    int GetBattleState(int warId) const { return passedWars.contains(warId); }
    int getBattlePassNum() const { return passNum; }
    const std::map<int, int>& GetAllBattleData() const { return passedWars; }
    bool GreatBattleIsOpen() const { return isOpen; }
    int getMaxNum() const { return maxNum; }
    void setMaxNum(int limit) { maxNum = limit; }

    std::map<int, int> passedWars;  // war id → 1
    bool isOpen = false;            // never closes again for this account
    int passNum = 0;                // battles counted against the limit
    int maxNum = 3;
};
