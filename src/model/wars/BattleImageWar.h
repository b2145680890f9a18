// Progress in the mirror war.
#pragma once
#include <json/json.h>

#include <map>

class BattleImageWar {
public:
    /// Reads the stages from the war table.
    BattleImageWar();

    void LoadJsonValue(const Json::Value& result);
    void SetBattleData(int warId) { passedWars[warId] = 1; }
    int GetBattleState(int warId) const;
    const std::map<int, int>& GetAllBattleData() const { return passedWars; }
    void SetTreasures(int chest, int state) { treasures[chest] = state; }
    const std::map<int, int>& GetTreasures() const { return treasures; }
    int GetStageNum() const { return static_cast<int>(stages.size()); }
    /// The first war of a stage that isn't passed, 0 when none is left.
    int GetCurBattleWar(int stage) const;
    /// The running number of a stage's first war.
    int GetBattleStar(int, int stage) const;
    /// The running number of a war over all stages.
    int GetXMTWarStar(int warId, int stage) const;
    void SetImageActorList(std::map<int, int> images) { enemyImages = std::move(images); }
    void ClearActorList() { enemyImages.clear(); }
    int GetEnemyImageId(int unitId) const;

    std::map<int, int> enemyImages;            // unit id → image id, in the current battle
    std::map<int, int> passedWars;             // war id → 1
    std::map<int, int> treasures;              // chest → state
    std::map<int, std::map<int, int>> stages;  // stage → war id → 1
};
