// Units that blows and skills move: pushed back, dragged, jumped over and charged.
#include "base/Dice.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/AutoRun.h"
#include "model/unit/Traits.h"

namespace {

// Works out where blows and skills may move units, without moving anybody. behind finds the target
// cell, isFree and canEnter test it for units, terrain and objects, and standsFirm lets the unit
// resist. The public methods combine these for pushing, dragging, jumping over and charging, and
// return the answer or write the target to their output parameters.
constexpr int sign(int value) {
    return (value > 0) - (value < 0);
}

/// The cell on the other side of `cell`, seen from another one.
DPoint behind(DPoint cell, DPoint from) {
    const int dx = from.x - cell.x, dy = from.y - cell.y;
    // The step is straight when one axis clearly prevails, otherwise diagonal. For cell (5,5), a
    // blow from (3,4) leads to (6,5), one from (4,4) to (6,6), and one from (4,3) to (5,6). From
    // the cell itself the result is that same cell.
    const bool steep = std::abs(dx) < std::abs(dy), flat = std::abs(dx) >= 2 * std::abs(dy);
    return {cell.x - (steep ? 0 : sign(dx)), cell.y - (flat ? 0 : sign(dy))};
}

DPoint cellOf(const HistoryActor* unit) {
    return {unit->cell_x, unit->cell_y};
}

bool canEnter(const HistoryActor* unit, DPoint cell) {
    const int job = unit->getActorIdAttributeValue("ACTOR_JOBID");
    return qmData->dic_jobWalk.at(job, history->terrainAt(cell.x, cell.y)) != kImpassable &&
           !history->HasElem(cell.x, cell.y, job);
}

/// While the computer weighs its moves, the acting unit still stands where it will have left.
bool isFree(DPoint cell, const HistoryActor* acting) {
    const HistoryActor* unit = history->FindActorPosition(cell.x, cell.y);
    return !unit || (AutoRun::auto_run && acting && unit->actorId == acting->actorId);
}

/// Draws a random number unless a trait settles it.
bool standsFirm(const HistoryActor* unit) {
    return unit->getSpecialInt(Traits::StandsFirm) != 0 ||
           Dice::chance(unit->getSpecialInt(Traits::Steadfast));
}

}  // namespace

bool HistoryActor::needAssault(int fromX, int fromY, const HistoryActor* pusher) const {
    return needAssault(fromX, fromY, cell_x, cell_y, pusher);
}

bool HistoryActor::needAssault(int fromX, int fromY, int atX, int atY, const HistoryActor* pusher) const {
    // standsFirm comes first, so its random draw happens even if a later condition refuses the
    // push. Another order would change how many numbers are drawn.
    if (standsFirm(this) || isHadSpecial(Traits::Unshakable) || (fromX == atX && fromY == atY)) return false;
    const DPoint target = behind({atX, atY}, {fromX, fromY});
    return isFree(target, pusher) && canEnter(this, target);
}

void HistoryActor::needAssault(const HistoryActor* other, int& outX, int& outY) const {
    const DPoint target = behind(cellOf(this), cellOf(other));
    // Leaves the outputs untouched if the cell is taken or can't be entered, so the caller has to
    // preset them. Resistance isn't asked here.
    if (history->FindActorPosition(target.x, target.y) || !canEnter(this, target)) return;
    outX = target.x;
    outY = target.y;
}

bool HistoryActor::CanDrag(int toX, int toY, const HistoryActor* dragger, bool skipResistance) const {
    if (!skipResistance && standsFirm(this)) return false;
    const int dx = toX - cell_x, dy = toY - cell_y;
    const int distance = std::max(std::abs(dx), std::abs(dy));
    if (isHadSpecial(Traits::Unshakable) || (dx != 0 && dy != 0) || distance < 2) return false;
    // Tests the cells in between but not the destination. A unit at (2,5) dragged to (6,5) needs
    // (3,5), (4,5) and (5,5) free and passable.
    for (int step = 1; step < distance; ++step) {
        const DPoint cell{cell_x + step * sign(dx), cell_y + step * sign(dy)};
        if (!isFree(cell, dragger) || !canEnter(this, cell)) return false;
    }
    return true;
}

bool HistoryActor::isCrossEnable(int fromX, int fromY, const HistoryActor* jumper, int& outX,
                                 int& outY) const {
    const DPoint from{fromX, fromY};
    const DPoint target = behind(cellOf(this), from);
    // The jumper lands there, so it is the jumper's job that has to suit the terrain, not this
    // unit's.
    if (from == cellOf(this) || !isFree(target, jumper) || !canEnter(jumper, target)) return false;
    outX = target.x;
    outY = target.y;
    return true;
}

int HistoryActor::getHitbackStep(int fromX, int fromY, int toX, int toY) const {
    const int dx = sign(toX - fromX), dy = sign(toY - fromY);
    if (dx != 0 && dy != 0) return 0;
    const HistoryActor* pushed = nullptr;
    int steps = 0;
    for (DPoint at{fromX, fromY}; at != DPoint{toX, toY}; ++steps) {
        const DPoint next{at.x + dx, at.y + dy};
        // The first unit met is pushed along for the rest of the way. It doesn't really move, so
        // its supposed cell is passed to needAssault instead of being read from it.
        if (!pushed) pushed = history->FindActorPosition(next.x, next.y);
        if (pushed && isSameCamp(pushed)) break;
        // Until somebody is met, the cell itself has to be passable; afterwards, the one behind
        // the pushed unit. Charging from (2,3) to (6,3) with an enemy at (4,3) and (7,3) blocked,
        // the walk stops at (5,3) after 3 steps.
        if (pushed ? !pushed->needAssault(at.x, at.y, next.x, next.y, this)
                   : MapisMoveable(next.x, next.y) == 0)
            break;
        at = next;
    }
    // The sign gives the direction along the axis: 3 steps towards smaller coordinates return -3.
    return steps * (dx + dy);
}
