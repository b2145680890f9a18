// Commands on the units and faces of a story. In a battle they do nothing.
#pragma once
#include "script/Script.h"

class HistoryActor;

/// For one hero; an unknown one ends it at once.
class ScriptStoryUnit : public Script {
public:
    void initPara(ParamReader& in) override { hero_ = in.value(); }
    int HandleRScript(RedeScreen* screen) final;

private:
    virtual int step(RedeScreen& screen, HistoryActor& unit) = 0;

    int hero_ = 0;
};

/// With a place in pixels.
class ScriptMapFace : public ScriptStoryUnit {
public:
    void initPara(ParamReader& in) override;

protected:
    int16_t x_ = 0, y_ = 0;
};

class ScriptMapFaceAppear : public ScriptMapFace {
    int step(RedeScreen& screen, HistoryActor& unit) override;
};

class ScriptMapFaceMove : public ScriptMapFace {
    int step(RedeScreen& screen, HistoryActor& unit) override;
};

class ScriptMapFaceDisAppear : public ScriptStoryUnit {
    int step(RedeScreen& screen, HistoryActor& unit) override;
};

class ScriptActorAppear : public ScriptStoryUnit {
public:
    void initPara(ParamReader& in) override;

private:
    int step(RedeScreen&, HistoryActor& unit) override;

    int16_t column_ = 0, row_ = 0, facing_ = 0, pose_ = 0;
};

class ScriptActorTurn : public ScriptStoryUnit {
public:
    void initPara(ParamReader& in) override;

private:
    int step(RedeScreen&, HistoryActor& unit) override;

    int16_t pose_ = 0, facing_ = 0;
};

/// Whether the hero is the selected one.
class ScriptTestActorClicked : public Script {
public:
    void initPara(ParamReader& in) override { hero_ = in.value(); }
    int HandleRScript(RedeScreen* screen) override;

private:
    int hero_ = 0;
};

class ScriptClearActor : public Script {
public:
    int HandleRScript(RedeScreen*) override;
};
