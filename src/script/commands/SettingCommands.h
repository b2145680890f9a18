// Commands on the battle as a whole: rounds, weather, barriers and highlights.
#pragma once
#include "model/wars/CellRect.h"
#include "script/Script.h"

/// What a battle starts with.
class ScriptSetBattleValue : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int rounds_ = 0, reviveLevel_ = 0, victoryUnit_ = 0, fallPoseUnit_ = 0, climate_ = 0, weather_ = 0;
};

class ScriptSetMaxRound : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int mode_ = 0, rounds_ = 0;
};

class ScriptSetAirType : public Script {
public:
    void initPara(ParamReader& in) override { climate_ = in.value(); }
    int HandleScript() override;

private:
    int climate_ = 0;
};

class ScriptSetCurAir : public Script {
public:
    void initPara(ParamReader& in) override { weather_ = in.value(); }
    int HandleScript() override;

private:
    int weather_ = 0;  // column of the climate's row
};

/// Puts a mark or a gate on a cell, in place of what is there.
class ScriptSetBattleBarrier : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    void build() const;

    int type_ = 0, variant_ = 0, terrain_ = 0, x_ = 0, y_ = 0;
    int delay = 0, extraFrames = 0;
};

class ScriptBattleHighlightArea : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    CellRect area_;
    int storeArea = 0;  // 0 and −1: the conditions panel shows it again
};

class ScriptBattleHighlightActor : public Script {
public:
    void initPara(ParamReader& in) override { hero_ = in.value(); }
    int HandleScript() override;

private:
    int hero_ = 0;
};
