// What lies on the battle map.
#include "data/ChessData.h"
#include "model/History.h"

namespace {

// A crossing cost of this value bars a job from the cell.
constexpr int kImpassable = 255;

int crossingCost(int job, const MapElem& elem) {
    return qmData->dic_jobWalk.at(job, elem.kind);
}

}  // namespace

// True only when an element on the cell is impassable for the job; a passable one doesn't count.
bool History::HasElem(int x, int y, int job) const {
    return std::ranges::any_of(mapElems, [&](const MapElem& elem) {
        return elem.x == x && elem.y == y && crossingCost(job, elem) == kImpassable;
    });
}

// The first passable element on the cell, in list order, sets the cost.
int History::getBarrierMoveSpend(int job, int x, int y) const {
    for (const MapElem& elem : mapElems)
        if (elem.x == x && elem.y == y && crossingCost(job, elem) != kImpassable)
            return crossingCost(job, elem);
    return 0;
}
