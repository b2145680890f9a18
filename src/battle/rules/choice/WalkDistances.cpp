/*
 * Runs Dijkstra's search outward from the goal, so that one pass gives the cost of walking there
 * from every cell. measure takes the cheapest open cell and offers its cost to the four
 * neighbours, and reach records and opens a cell only when that is an improvement. Afterwards from
 * just looks the result up, until the next measure.
 */
#include "battle/rules/choice/WalkDistances.h"

#include "battle/rules/Aims.h"

void WalkDistances::measure(const HistoryActor& walker, DPoint goal) {
    constexpr DPoint kSides[] = {{1, 0}, {-1, 0}, {0, -1}, {0, 1}};
    goal_ = goal;
    distances_.assign(history->mapGrid.size(), kNoWay);
    open_.reserve(distances_.size());
    reach(walker, goal, 0);
    while (!open_.empty()) {
        std::ranges::pop_heap(open_, std::greater(), &Open::costThrough);
        const auto [cost, cell] = open_.back();
        open_.pop_back();
        for (const DPoint& side : kSides) reach(walker, {cell.x + side.x, cell.y + side.y}, cost);
    }
}

// A walk may start on a cell that the unit couldn't enter, but none leads through it.
void WalkDistances::reach(const HistoryActor& walker, DPoint cell, int distance) {
    if (!isOnMap(cell) || distances_[history->cellIndex(cell)] <= distance) return;
    distances_[history->cellIndex(cell)] = distance;
    // The cost of entering this cell falls on its neighbours: a goal that costs 2 puts 2 on each.
    // A goal that costs 0 is never opened, which leaves all other cells at kNoWay.
    if (const int cost = walker.MapisMoveable(cell.x, cell.y); cost != 0) {
        open_.push_back({distance + cost, cell});
        std::ranges::push_heap(open_, std::greater(), &Open::costThrough);
    }
}

int WalkDistances::from(DPoint cell) const {
    if (cell == goal_) return 0;
    return isOnMap(cell) ? distances_[history->cellIndex(cell)] : kNoWay;
}
