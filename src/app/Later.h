// The little that is needed of battle rules, scripts and screens that don't exist yet.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "base/DPoint.h"

class GoodsItem;
class HistoryActor;
class SkillAttr;

/// A way to a cell.
struct MovePath {
    int x = 0, y = 0;
    std::vector<DPoint> points;  // first step to end cell
    int moveCost = 0;
};

/// What an action does to one unit.
class ActionSingleGain {
public:
    HistoryActor* actor = nullptr;
    HistoryActor* guardUnit = nullptr;  // takes the change in the unit's place
    int hpChange = 0;
    int isExtraEntry = 0;  // turned back on the acting side
};

class ActionGain {
public:
    const SkillAttr* skill = nullptr;
    const GoodsItem* goods = nullptr;
    std::vector<ActionSingleGain> targets;
};

class BattleActor {
public:
    static std::vector<MovePath> moveList;
    static int is_default_move;  // 1: holds one path, not the unit's reach
    static void clearMoveList() { moveList.clear(); }
};

class BattleControler {
public:
    static int auto_run;  // 1 while the computer leads a side
};

/// The opponents of the expedition.
class BattleLadder {
public:
    static BattleLadder* getInstance();
    /// The name that the server gave an opponent; empty for an unknown one.
    std::string GetBattleActorName(int heroId, int kind) const;

    std::map<int, std::map<int, std::string>> names;  // hero id → kind
};
