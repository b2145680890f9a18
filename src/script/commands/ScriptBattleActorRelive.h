// Revives a fallen unit, or summons one.
#pragma once
#include "script/Script.h"

class HistoryActor;

class ScriptBattleActorRelive : public Script {
public:
    /// Two summoned machines combine into a third one, which splits again.
    enum class TowerMode { Revive, Summon, Combine, Split };

    int selectMode = 0, actorId = 0, ownListIndex = 0;
    int x = 0, y = 0, facing = 0;
    int level = 0;  // of the summoning skill
    HistoryActor* summoner = nullptr;
    TowerMode towerMode = TowerMode::Revive;

    ScriptBattleActorRelive() : Script(ScriptCode::BattleActorRelive) {}
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void revive();
    void standOnCell(HistoryActor& unit) const;
    bool sink(int unitId);
    void takeAfterSummoner(HistoryActor& unit, int finished) const;
    void AddTowerActor();
    void DecomposeTowerActor();
};
