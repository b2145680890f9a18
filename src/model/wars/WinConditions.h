// The kinds of victory and star conditions, each with what the battle has done for it.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "data/rows/RowTables.h"

class HistoryActor;
struct NetWarCondition;

/// A unit that an action has killed. Ids of heroes count from 1 here, as in the condition table.
struct Kill {
    int heroId;
    int side;  // 2 for an enemy that fights for the player
    int killerId;
};

/// One kind of condition in one battle. Rows of a kind share it: the last row's limits hold, lists add up.
class WinCondition {
public:
    virtual ~WinCondition() = default;

    /// Null for a type that nothing judges.
    static std::shared_ptr<WinCondition> create(int type);
    /// Types with the same answer share their condition.
    static int family(int type) { return type == 101 ? 100 : type; }
    /// Whether a type is only reached by a victory.
    static bool needsVictory(int type);

    virtual void add(const NetWarCondition& row) = 0;
    virtual void battleStarts() {}
    virtual void killed(const Kill&) {}
    /// After every action, with the number of units that it killed.
    virtual void acted(int /*heroId*/, int /*kills*/, bool /*withItem*/) {}
    virtual void retreated(int /*heroId*/) {}
    /// When the own side has acted, and once more at the victory.
    virtual void ownTurnEnds() {}
    virtual void won() {}
    virtual bool isReached(const NetWarCondition& row) const = 0;
};
