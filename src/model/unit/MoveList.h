// The cells that the acting unit can reach.
#pragma once
#include <cstddef>
#include <vector>

#include "base/DPoint.h"

/// A way to a cell.
struct MovePath {
    int x = 0, y = 0;
    std::vector<DPoint> points{};  // first step to end cell; empty for the unit's own cell
    int moveCost = 0;

    DPoint end() const { return {x, y}; }
};

/// The one move list of a battle, rebuilt before each use. The battle view knows it as part of BattleActor.
struct MoveList {
    static std::vector<MovePath> moveList;  // entry 0 is the unit's own cell; empty when there is no list
    static int move_index;                  // the entry that the unit has walked
    static int is_default_move;             // 1: holds one path, not the unit's reach

    static void clearMoveList() {
        moveList.clear();
        move_index = 0;
    }
    /// An entry of the list; null when there is none.
    static const MovePath* movePath(int index) {
        return index >= 0 && index < static_cast<int>(moveList.size()) ? &moveList[static_cast<size_t>(index)]
                                                                       : nullptr;
    }
};
