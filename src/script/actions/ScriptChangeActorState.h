// Changes the states, abilities, HP and MP of units, and shows it: seven frames for each unit.
#pragma once
#include "model/wars/CellRect.h"
#include "script/Script.h"

class ScriptChangeActorState : public Script {
public:
    /// The bits of `stateFlags`.
    enum StateBit : uint16_t {
        kRooted = 0x2,
        kSilenced = 0x4,
        kStunned = 0x8,
        kPoisoned = 0x10,
        kNoState = 0x20,
        kConfused = 0x40,
        kRemove = 0x80,  // ends the states instead
        kAsleep = 0x100,
        kExposed = 0x200,
        kWardAura = 0x400,
        kThorns = 0x800,
        kHexAura = 0x1000,
    };

    int actorId = 0;
    uint16_t stateFlags = 0;       // all bits set: none
    int hpLoss = 0, mpLoss = 0;    // a gain is a negative loss
    bool showMiss = false;         // when there is nothing else to show
    bool healsOnlyLiving = false;  // else a gain raises the fallen

    ScriptChangeActorState() : Script(ScriptCode::ChangeActorState) {}
    /// Unlike those of scene files, these losses show in the gain panel and count for the war's conditions.
    static std::unique_ptr<ScriptChangeActorState> ofLosses(int unitId, int hpLoss, int mpLoss);
    static std::unique_ptr<ScriptChangeActorState> ofStates(int unitId, int stateFlags);

    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    enum TargetMode { kHero, kOwnPlace, kArea };

    std::vector<HistoryActor*> getActorList() const;
    void showLosses(HistoryActor& unit);
    void applyLosses(HistoryActor& unit) const;
    void changeState(HistoryActor& unit, int frame) const;

    int targetMode = kHero, ownListIndex = 0, areaSide = 0;
    CellRect area;
    int abilityIndex = -1;  // an Ability
    int abilityStep = 1;    // less lowers it, more raises it
    bool clampAndShow = false;

    std::vector<HistoryActor*> targets_;
    int hp_ = 0, mp_ = 0;  // the losses of the unit at hand
};
