// Places one unit of the own list; in the arenas, the whole line-up.
#pragma once
#include "script/Script.h"

class HistoryActor;
struct ArenaLineUp;

class ScriptDispatchOwn : public Script {
public:
    int ownSlot = 0;
    int cellX = 0, cellY = 0, facing = 2, hidden = 0;

    void initPara(ParamReader& in) override;
    int HandleScript() override;
    /// Lets the slot count from a later page of the own list.
    void turnToPage(int page);

private:
    static void setActorRealLv(HistoryActor& unit);
    void place(HistoryActor& unit, int x, int y) const;
    void placeLineUp(const ArenaLineUp& lineUp) const;
};
