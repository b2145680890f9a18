// The cells that a unit reaches in its turn, or while it is deployed.
#include <queue>

#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/Facts.h"
#include "model/unit/AiModes.h"
#include "model/unit/MoveList.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"

namespace {

int walkingJob(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("ACTOR_JOBID");
}

// The unit's own cell becomes path 0, with no cost and no points. spreadMoveList starts from it
// and relies on it being there.
void startMoveList(const HistoryActor& unit) {
    MoveList::clearMoveList();
    MoveList::is_default_move = 0;
    MoveList::moveList.push_back({.x = unit.cell_x, .y = unit.cell_y});
}

// The defaults refuse the step, so returning {} is enough to close a cell.
struct StepInto {
    int cost = 0;
    BattleAI::MoveAttr passage = BattleAI::kCannotEnter;
};

/// Lists the cells in the order in which they are reached. What a step costs depends on its end alone, so a
/// cell is first met on its cheapest path.
template <class Step>
void spreadMoveList(int points, Step stepInto) {
    // The order matters: among cells reached at equal cost it decides which is listed first and
    // through which neighbour its path runs.
    constexpr DPoint kDirections[] = {{0, -1}, {0, 1}, {1, 0}, {-1, 0}};
    std::vector<MovePath>& paths = MoveList::moveList;
    std::vector<bool> met(history->mapGrid.size());
    // Asking also marks the cell, even if the step is refused afterwards. Nothing is lost, because
    // a later path to it would have spent at least as much and meet the same cost.
    const auto isNew = [&met](DPoint cell) {
        if (!isOnMap(cell) || met[history->cellIndex(cell)]) return false;
        met[history->cellIndex(cell)] = true;
        return true;
    };
    isNew({paths[0].x, paths[0].y});

    using Open = std::pair<int, size_t>;  // cost, path: of equal costs the older first
    // The cheapest open path must come out first; a plain queue would settle cells on paths with
    // few steps but high costs.
    std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
    open.push({0, 0});
    while (!open.empty()) {
        const auto [spent, from] = open.top();
        open.pop();
        for (const DPoint& direction : kDirections) {
            const DPoint cell{paths[from].x + direction.x, paths[from].y + direction.y};
            if (!isNew(cell)) continue;
            const StepInto step = stepInto(cell);
            // Spending exactly all points is allowed: with 5 points and 3 spent, a step of 2 is
            // taken and one of 3 is not.
            if (step.passage == BattleAI::kCannotEnter || spent + step.cost > points) continue;
            MovePath path{.x = cell.x, .y = cell.y, .moveCost = spent + step.cost};
            // Room for one more point keeps the copy and the added cell within a single
            // allocation.
            path.points.reserve(paths[from].points.size() + 1);
            path.points = paths[from].points;
            path.points.push_back(cell);
            // A cell where the unit must stop is listed but never opened, so no path leads through
            // it. The size is taken before the push below and is therefore the index of the new
            // path.
            if (step.passage == BattleAI::kMayGoOn) open.push({path.moveCost, paths.size()});
            paths.push_back(std::move(path));
        }
    }
}

int movePointsOfTurn(const HistoryActor& unit) {
    const JobAttr* job = unit.jobRow();
    // A robot that no Engineer aura of its own camp reaches gets no points.
    if (job && job->isRobot == 1 && unit.GetRangeBuffEffect(Auras::Engineer, true, true) < 1) return 0;
    // Any value but 0 replaces the normal speed: 2 here beats a speed of 6.
    const int rest = unit.getActorIdAttributeValue("ACTOR_IRESTSPEED");
    return rest != 0 ? rest : unit.GetActorSpeed(1);
}

// The trait lifts only the Fortress state; a unit that is also frozen stays where it is.
bool isPinnedDown(const HistoryActor& unit) {
    const BuffFlags& flags = unit.buffFlags;
    return flags[States::Rooted] || flags[States::Frozen] || flags[States::Asleep] ||
           flags[States::Petrified] ||
           (flags[States::Fortress] && !unit.isHadSpecial(Traits::MobileFortress));
}

bool rushesPastOpponents(const HistoryActor& unit) {
    return unit.isHadSpecial(Traits::RushesPast) || unit.buffFlags[States::Charging] ||
           unit.buffFlags[States::Rage];
}

void dropBarrierOfOtherScene(HistoryActor& unit) {
    // The scene is stored as its number + 1, so that 0 can mean no barrier: one set in scene 4
    // holds 5 and is dropped in any other scene.
    if (unit.moveBarrierScene == 0 || unit.moveBarrierScene == history->battleSceneNo + 1) return;
    unit.moveBarrierScene = 0;
    unit.moveBarrierMinX = unit.moveBarrierMinY = unit.moveBarrierMaxX = unit.moveBarrierMaxY = 0;
}

// The bounds themselves are open: from 2 to 6, columns 2 and 6 can be entered and 7 can't.
bool isBehindBarrier(const HistoryActor& unit, DPoint cell) {
    return unit.moveBarrierScene != 0 && (cell.x < unit.moveBarrierMinX || cell.x > unit.moveBarrierMaxX ||
                                          cell.y < unit.moveBarrierMinY || cell.y > unit.moveBarrierMaxY);
}

}  // namespace

// Judges for the current actor, so that must be set first. Comrades and ethereal units don't block
// the way, and a cell with an enemy beside it ends the move.
BattleAI::MoveAttr BattleAI::GetMoveAttr(int x, int y, int jobId) const {
    const HistoryActor* other = facts::unitAt({x, y});
    if ((other && !other->ethereal && !actor->isSameCamp(other)) || history->HasElem(x, y, jobId))
        return kCannotEnter;
    return actor->HasEnemyAside(x, y) ? kMustStop : kMayGoOn;
}

// Never demands a stop, so opponents nearby don't hold the unit up. Only enemy or not enemy
// counts, which makes all other sides one camp.
BattleAI::MoveAttr BattleAI::GetShockMoveAttr(int x, int y, int side, int jobId) {
    const HistoryActor* other = facts::unitAt({x, y});
    return history->HasElem(x, y, jobId) || (other && (other->side == Sides::Enemy) != (side == Sides::Enemy))
               ? kCannotEnter
               : kMayGoOn;
}

void BattleAI::GenerateMoveList(HistoryActor* unit) {
    actor = unit;
    startMoveList(*unit);
    // Returning here leaves the unit's own cell as the only path, so it can still act from there.
    if (isPinnedDown(*unit) || unit->aiMode == AiModes::Hold) return;
    dropBarrierOfOtherScene(*unit);

    const int job = walkingJob(*unit);
    // Added to the cost of every step: with 4 points, cells of cost 1 and a mire of 1, the unit
    // gets 2 cells far.
    const int mire = unit->getEnemyRangeEffect(Auras::Mire, true);
    const bool rushes = rushesPastOpponents(*unit);
    spreadMoveList(movePointsOfTurn(*unit), [&](DPoint cell) -> StepInto {
        if (isBehindBarrier(*unit, cell)) return {};
        const MoveAttr usual = GetMoveAttr(cell.x, cell.y, job);
        // The cost is asked with the usual passage, even if the unit rushes or passes through and
        // another passage is returned.
        const int cost = unit->getMoveSpeedUsed(cell.x, cell.y, usual) + mire;
        if (rushes) return {cost, GetShockMoveAttr(cell.x, cell.y, unit->side, job)};
        if (unit->passThroughUnits)
            return {cost, history->HasElem(cell.x, cell.y, job) ? kCannotEnter : kMayGoOn};
        return {cost, usual};
    });
}

void BattleAI::GenerateDispatchMoveList(HistoryActor* unit) {
    actor = unit;
    startMoveList(*unit);
    if (unit->aiMode == AiModes::Hold) return;
    // Deployment counts the plain speed alone: states, barriers, mire and rushing play no part.
    spreadMoveList(unit->GetActorSpeed(1), [&](DPoint cell) -> StepInto {
        const MoveAttr usual = GetMoveAttr(cell.x, cell.y, walkingJob(*unit));
        return {unit->getMoveSpeedUsed(cell.x, cell.y, usual), usual};
    });
}
