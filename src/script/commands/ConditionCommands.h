// Tests of the battlefield, which the event checks are made of.
#pragma once
#include "model/wars/CellRect.h"
#include "script/Script.h"

/// A unit, or one of a group, stands on a cell.
class ScriptTestActorPos : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int unit_ = 0, x_ = 0, y_ = 0;
};

class ScriptTestActorArea : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int unit_ = 0;
    CellRect area_;
};

/// Two units stand next to each other.
class ScriptTestActorBorder : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    bool meet(HistoryActor& a, HistoryActor& b) const;

    int first_ = 0, second_ = 0;
    bool needsReach_ = false;
};

/// Compares an attribute of a unit, or of any of a group.
class ScriptTestActorState : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    bool holdsFor(const HistoryActor* unit) const;
    bool holds() const;

    int selector_ = 0, kind_ = 0, value_ = 0, comparison_ = 0;
};

class ScriptTestActorNum : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int group_ = 0, count_ = 0, comparison_ = 0, inArea_ = 0;
    CellRect area_;
};

class ScriptTestVictory : public Script {
public:
    int HandleScript() override;
};

class ScriptTestFail : public Script {
public:
    int HandleScript() override;
};

// These three answer directly and leave the outcomes of other tests alone.

class ScriptTestRound : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    int round_ = 0, comparison_ = 0;
};

class ScriptTestActionSide : public Script {
public:
    void initPara(ParamReader& in) override { side_ = in.value(); }
    int HandleScript() override;

private:
    int side_ = 0;
};

class ScriptTestActorNotSame : public Script {
public:
    void initPara(ParamReader& in) override {
        const int first = in.value();
        same_ = first == in.value();
    }
    int HandleScript() override { return same_ ? kSkip : kDone; }

private:
    bool same_ = false;
};
