// The HP that the enemies of a clan boss battle have lost.
#pragma once
#include <map>

class ArmyFuBenBattle {
public:
    void ClearBossGainHp() { bossHpLost.clear(); }
    void SetBossGainHp(int heroId, int hp) { bossHpLost[heroId] = hp; }
    int GetBossGainHp(int heroId) const;
    int GetAllEnemyGainHp() const;
    /// Records what the enemies on the field have lost when the battle ends.
    void SetEndBossGainHp(int warId);

    std::map<int, int> bossHpLost;  // by hero id
};
