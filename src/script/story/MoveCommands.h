// Commands that let units walk or come back, in a battle and in a story.
#pragma once
#include <optional>

#include "base/DPoint.h"
#include "script/Script.h"

/// What walks share: who walks, and how that plays.
class ScriptWalk : public Script {
public:
    int actorId = 0;

    int HandleScript() override;

protected:
    void readWalker(ParamReader& in);
    /// Null for an unknown one.
    HistoryActor* walker(bool byOwnPlace);
    int walkInStory(RedeScreen& screen, bool byOwnPlace);

    int selectMode = 0, ownListIndex = 0;
    int16_t arrivalFacing = -1;  // below 0 that of the last step

private:
    /// None when it depends on an unknown hero.
    virtual std::optional<DPoint> goal(bool inBattle) = 0;
    int startWalkInBattle();

    const HistoryActor* led_ = nullptr;  // by its last walk in a battle
};

class ScriptActorMove : public ScriptWalk {
public:
    DPoint cell;

    void initPara(ParamReader& in) override;
    int HandleRScript(RedeScreen* screen) override { return walkInStory(*screen, selectMode == 1); }

private:
    std::optional<DPoint> goal(bool) override { return cell; }
};

/// To a cell that is counted from another unit. In a battle it can bring a unit back there instead.
class ScriptRelaReviveOrMove : public ScriptWalk {
public:
    void initPara(ParamReader& in) override;
    int HandleScript() override;
    int HandleRScript(RedeScreen* screen) override { return walkInStory(*screen, selectMode > 0); }

private:
    std::optional<DPoint> goal(bool inBattle) override;
    void revive();

    int referenceId_ = 0;
    DPoint offset_;
    bool revives_ = false;
};
