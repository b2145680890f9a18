// Commands on units of the battle: showing, leading, turning and posing them.
#pragma once
#include "model/wars/CellRect.h"
#include "script/Script.h"

/// Brings a hidden unit onto the field.
class ScriptSetActorVisible : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int selectMode = 0, actorId = 0, ownListIndex = 0;
};

class ScriptChangeActorAI : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void lead(HistoryActor& unit) const;

    int selectMode = 0, actorId = 0, areaSide = 0;
    CellRect area;
    int16_t aiMode = 0, aiTargetId = 0, aiPointX = 0, aiPointY = 0;
};

/// Turns a unit toward another one or, without such, in a direction.
class ScriptBattleActorTurn : public Script {
public:
    int actorId = 0, faceActorId = -1, direction = -1;
    int delay = 0, extraFrames = 0;

    ScriptBattleActorTurn() : Script(ScriptCode::BattleActorTurn) {}
    void initPara(ParamReader& in) override;
    int HandleScript() override;
};

/// A pose with the numbers that float over it; they are losses.
class ScriptBattleActorAction : public Script {
public:
    int actorId = 0, pose = 0;
    int delay = 0, extraFrames = 0;
    int hpNumber = 0, mpNumber = 0, thirdNumber = 0, fourthNumber = 0;
    bool critical = false;
    int numberCarrier = -1;  // the unit that shows them instead

    ScriptBattleActorAction() : Script(ScriptCode::BattleActorAction) {}
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void strikePose();
};

class ScriptChangeActorOccu : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int actorId = 0, jobId = 0;
};
