// Where each mode looks for an action, and where it walks when it finds none.
#include "battle/rules/Aims.h"
#include "battle/rules/choice/Search.h"
#include "model/unit/AiModes.h"
#include "model/unit/Camps.h"
#include "model/unit/MoveList.h"
#include "model/unit/Vitals.h"

namespace {

bool wasFound(const ActionGain& action) {
    return action.moveIndex != ActionGain::kNone;
}

int reachableCells() {
    return static_cast<int>(MoveList::moveList.size());
}

// Without such an entry the choice stays as it was, so wasFound may still be false afterwards. Of
// an earlier action only the entries are cleared here, not the totals.
void walkTo(ActionGain& choice, int moveIndex) {
    const MovePath* path = MoveList::movePath(moveIndex);
    if (!path) return;
    choice.moveIndex = moveIndex;
    choice.fromX = path->x;
    choice.fromY = path->y;
    choice.targets.clear();
}

// A unit with hidden at 1 counts as gone, so its hunter gives it up for good.
const HistoryActor* unitOnField(int id) {
    const HistoryActor* unit = history->FindActor(id);
    return unit && unit->hidden != 1 ? unit : nullptr;
}

/// The nearest on ground that the unit can enter; else the last of the first list.
const HistoryActor* opponentToApproach(const HistoryActor& unit) {
    const auto isInSight = [](const HistoryActor* other) {
        return other->hidden != 1 && canBeAimedAt(*other);
    };
    const auto distanceTo = [&unit](const HistoryActor* other) {
        return other ? stepsBetween(standingCell(unit), standingCell(*other)) : WalkDistances::kNoWay;
    };
    const auto opponents = campOf(unit, false);
    const HistoryActor* nearest = nullptr;
    // The fallback may stand on ground closed to the unit. The loops below replace it only for a
    // strictly shorter distance, counted in steps between the cells and not by walking.
    for (const HistoryActor* other : opponents[0])
        if (isInSight(other)) nearest = other;
    for (const auto& units : opponents)
        for (const HistoryActor* other : units)
            if (distanceTo(other) < distanceTo(nearest) && isInSight(other) &&
                unit.MapisMoveable(other->cell_x, other->cell_y) != 0)
                nearest = other;
    return nearest;
}

}  // namespace

void BattleAI::Search::chooseByMode(ActionGain& choice) {
    switch (unit().aiMode) {
        case AiModes::Wait:
            return weighEveryCell(choice, MereMoves::Ignored);
        case AiModes::Advance:
            return advance(choice);
        case AiModes::Hold:
            return weighCell(choice, 0, MereMoves::Ignored);
        case AiModes::Hunt:
            return hunt(choice);
        case AiModes::March:
            return march(choice);
        case AiModes::Escort:
            return escort(choice);
        case AiModes::Withdraw:
            return withdraw(choice);
        case AiModes::Provoked:
            return chaseProvoker(choice);
        default:
            return;
    }
}

// A cell without an action is weighed only on request. Such a mere move does no damage, but it can
// win by its shelter score when the unit is badly hurt.
void BattleAI::Search::weighCell(ActionGain& choice, int moveIndex, MereMoves moves) {
    if (!canStopAt(moveIndex)) return;
    ActionGain& action = bestFrom(moveIndex);
    if (wasFound(action) || moves == MereMoves::Weighed) weigh(choice, action, moveIndex);
}

// Entry 0, staying put, comes first, and the ranking keeps the earlier of two equals.
void BattleAI::Search::weighEveryCell(ActionGain& choice, MereMoves moves) {
    for (int i = 0; i < reachableCells(); ++i) weighCell(choice, i, moves);
}

/// Takes the first cell whose best action is aimed at the target; else walks toward it.
void BattleAI::Search::goFor(ActionGain& choice, const HistoryActor& target, bool weighsOthers) {
    for (int i = 0; i < reachableCells(); ++i) {
        ActionGain& action = bestFrom(i);
        if (!wasFound(action)) continue;
        // The first such cell ends the search, even if the choice already holds something
        // stronger. The test has to come before weigh, which may swap the action away.
        if (action.firstUnit() == &target) return std::swap(choice, action);
        if (weighsOthers) weigh(choice, action, i);
    }
    if (!wasFound(choice)) walkTo(choice, entryNearestTo(standingCell(target)));
}

// --- The modes

void BattleAI::Search::advance(ActionGain& choice) {
    // Hunt and chase also end up here once their unit is gone. The mode is stored in the unit, so
    // the change outlasts this choice.
    unit().aiMode = AiModes::Advance;
    weighEveryCell(choice, MereMoves::Weighed);
    // A move into shelter counts as found, so a badly hurt unit that took one doesn't approach.
    if (!wasFound(choice)) approachNearestOpponent(choice);
}

void BattleAI::Search::holdFromNowOn(ActionGain& choice) {
    unit().aiMode = AiModes::Hold;
    weighCell(choice, 0, MereMoves::Ignored);
}

void BattleAI::Search::hunt(ActionGain& choice) {
    if (const HistoryActor* prey = unitOnField(unit().followUnitId)) return goFor(choice, *prey, true);
    unit().followUnitId = 0;
    advance(choice);
}

void BattleAI::Search::chaseProvoker(ActionGain& choice) {
    if (const HistoryActor* provoker = unitOnField(unit().controllerId))
        return goFor(choice, *provoker, false);
    unit().controllerId = -1;
    advance(choice);
}

void BattleAI::Search::march(ActionGain& choice) {
    weighEveryCell(choice, MereMoves::Weighed);
    if (!wasFound(choice)) walkTo(choice, entryNearestTo({unit().aiPointX, unit().aiPointY}));
}

void BattleAI::Search::escort(ActionGain& choice) {
    // Unlike hunt, this doesn't ask whether the leader is hidden; only a leader that can't be
    // found makes the unit hold.
    const HistoryActor* leader = history->FindActor(unit().followUnitId);
    if (!leader) return holdFromNowOn(choice);
    const int beside = entryNearestTo(standingCell(*leader));
    // No other cell is weighed, so the unit doesn't leave the leader for a better target
    // elsewhere.
    weighCell(choice, beside, MereMoves::Weighed);
    if (!wasFound(choice)) walkTo(choice, beside);
}

void BattleAI::Search::withdraw(ActionGain& choice) {
    const DPoint point{unit().aiPointX, unit().aiPointY};
    const int nearest = entryNearestTo(point);
    // The walk is the default that a heal has to outrank. On the point itself the mode changes to
    // Hold, and at full HP the unit just walks.
    walkTo(choice, nearest);
    if (standingCell(unit()) == point) return holdFromNowOn(choice);
    if (currentHp(unit()) >= totalHp(unit())) return;
    if (ActionGain& heal = bestSelfHealFrom(nearest); wasFound(heal)) weigh(choice, heal, nearest);
}

// --- Walking

int BattleAI::Search::entryNearestTo(DPoint goal) {
    distances_.measure(unit(), goal);
    int nearest = 0, shortest = WalkDistances::kNoWay;
    for (int i = 0; i < reachableCells(); ++i)
        if (const int walk = distances_.from(MoveList::movePath(i)->end()); walk < shortest && canStopAt(i)) {
            nearest = i;
            shortest = walk;
        }
    return nearest;
}

void BattleAI::Search::approachNearestOpponent(ActionGain& choice) {
    const HistoryActor* opponent = opponentToApproach(unit());
    if (!opponent) return;
    const int nearest = entryNearestTo(standingCell(*opponent));
    // Entry 0 can also mean that there is no way, so the distance is checked again. distances_
    // still holds the walks to this opponent from the call above.
    if (canStopAt(nearest) && distances_.from(MoveList::movePath(nearest)->end()) < WalkDistances::kNoWay)
        walkTo(choice, nearest);
}
