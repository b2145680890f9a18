// Commands that take a unit, or those of a rectangle one after the other, off the field.
#pragma once
#include "model/wars/CellRect.h"
#include "script/Script.h"
#include "script/ScriptUnits.h"

class ScriptLeave : public Script {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() final;

protected:
    int selectMode = 0, actorId = 0;

private:
    virtual int namedHero() const { return actorId; }
    /// Answers the frames that it takes.
    virtual int letGo(const HistoryActor& unit) const = 0;
    std::vector<HistoryActor*> getActorList() const;

    CellRect area;
    int areaSide = 0;
    std::vector<HistoryActor*> waiting_;  // the next one last
};

/// A retreat, which counts for the war's conditions.
class ScriptBattleActorLeave : public ScriptLeave {
public:
    void initPara(ParamReader& in) override;

private:
    int letGo(const HistoryActor& unit) const override;

    int leaveKind = 0;
};

/// In a story it takes one unit only.
class ScriptActorDisappear : public ScriptLeave {
public:
    int HandleRScript(RedeScreen*) override;

private:
    int namedHero() const override { return resolveUnit(actorId); }
    int letGo(const HistoryActor& unit) const override;
};
