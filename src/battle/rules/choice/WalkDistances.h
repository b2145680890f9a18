// How far a unit has to walk to one goal from every cell of the map.
#pragma once
#include <utility>
#include <vector>

#include "base/DPoint.h"

class HistoryActor;

/// One search back from the goal. A walk pays for each cell that it enters, and units don't block it.
class WalkDistances {
public:
    static constexpr int kNoWay = 65535;

    void measure(const HistoryActor& walker, DPoint goal);
    /// The movement points from a cell to the goal; kNoWay without a way.
    int from(DPoint cell) const;

private:
    struct Open {
        int costThrough;  // of a walk that enters this cell next
        DPoint cell;
    };
    void reach(const HistoryActor& walker, DPoint cell, int distance);

    DPoint goal_;
    std::vector<int> distances_;
    std::vector<Open> open_;  // a heap, the cheapest first
};
