// The end of a unit's action: whether it may act once more.
#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "model/state/BattleSides.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/MoveList.h"
#include "model/unit/Recovery.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/Traits.h"

namespace {

// Decides, once an action is over, whether the unit keeps its turn. SetActionfinish packs the
// current unit, its action and whether it walked into an Ending and tries the functions of
// kReasonsToGoOn in order; if none agrees, finishTurn closes the turn. The functions spend
// counters and flags on the unit as they answer, so asking twice or in another order changes the
// result.
struct Ending {
    HistoryActor& unit;
    const ActionGain* action;  // null when it only walked or stood
    bool moved;
};

bool hasTwoActions(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("ACTOR_TWICE_ACTOIN") != 0 || unit.extraActionFlag != 0;
}

// extraActionsLeft is -1 while no chain of kills is running. With extraActionsOnKill at 2, the
// first kill loads 2 and leaves 1, the second leaves 0 and a third grants nothing. An ending
// without a kill sets -1, so that the next kill loads 2 again.
bool actionAfterKill(const Ending& e) {
    int& left = e.unit.extraActionsLeft;
    if (e.unit.extraActionsOnKill == 0 || !e.action || e.action->playbackKills == 0) {
        left = -1;
        return false;
    }
    if (left == -1) left = e.unit.extraActionsOnKill;
    if (left < 1) return false;
    --left;
    // Marks the first action as spent, or secondAction would grant one more when the chain of
    // kills ends.
    if (hasTwoActions(e.unit)) e.unit.firstActionUsed = 1;
    return true;
}

bool secondAction(const Ending& e) {
    return hasTwoActions(e.unit) && std::exchange(e.unit.firstActionUsed, 1) == 0;
}

// The flag is shared with secondAction and tested last, so a skill that isn't free, or that
// follows a walk, doesn't spend it.
bool freeSkill(const Ending& e) {
    return e.action && e.action->skill && e.action->skill->isFree(&e.unit) && !e.moved &&
           std::exchange(e.unit.firstActionUsed, 1) == 0;
}

bool moveAfterAction(const Ending& e) {
    if (e.unit.getActorIdAttributeValue("ACTOR_ONLY_MOVE") != OnlyMove::Allowed) return false;
    e.unit.setActorIdAttribute("ACTOR_ONLY_MOVE", OnlyMove::UnderWay);
    return true;
}

bool markedToActAgain(const Ending& e) {
    if (e.unit.actAgainMark != 1) return false;
    e.unit.firstActionUsed = 1;
    e.unit.actAgainMark = e.unit.actAgainValue = 0;
    return true;
}

// With a trait value of 2 the count goes 0, 1, 2: two endings grant a further attack and the third
// doesn't. finishTurn erases the count.
bool standingAttack(const Ending& e) {
    if (!e.unit.isHadSpecial(Traits::StandingAttacks) || !e.action || !e.action->isPlain() || e.moved)
        return false;
    int& made = e.unit.roundSeidMarks[Traits::StandingAttacks];
    if (made >= e.unit.getSpecialInt(Traits::StandingAttacks)) return false;
    ++made;
    return true;
}

/// Only the player makes use of it.
bool restOfMovement(const Ending& e) {
    if (!AutoRun::auto_run && e.unit.isHadSpecial(Traits::MoveAfterAction)) {
        const MovePath* const walked = MoveList::movePath(MoveList::move_index);
        const bool wasUsed = e.unit.getActorIdAttributeValue("ACTOR_IRESTSPEED") != 0;
        // A speed of 6 and a walk that cost 4 leave 2, which keeps the turn open. At the next
        // ending those 2 are found stored, so the rest is 0.
        const int rest = wasUsed ? 0 : e.unit.GetActorSpeed(1) - (walked ? walked->moveCost : 0);
        e.unit.setActorIdAttribute("ACTOR_IRESTSPEED", std::max(rest, 0));
    } else {
        e.unit.setActorIdAttribute("ACTOR_IRESTSPEED", 0);
    }
    if (e.unit.getActorIdAttributeValue("ACTOR_IRESTSPEED") == 0) return false;
    e.unit.setActorIdAttribute("ACTOR_ONLY_MOVE", OnlyMove::UnderWay);
    return true;
}

/// The first that applies keeps the unit's turn open.
constexpr bool (*kReasonsToGoOn[])(const Ending&) = {actionAfterKill, secondAction,     freeSkill,
                                                     moveAfterAction, markedToActAgain, standingAttack,
                                                     restOfMovement};

void finishTurn(HistoryActor& unit) {
    unit.setActorIdAttribute("ACTION_FINISHED", 1);
    unit.setActorIdAttribute("ACTOR_ONLY_MOVE", OnlyMove::No);
    unit.roundSeidMarks.erase(Traits::StandingAttacks);
}

void clearActionMarks(const Ending& e) {
    enum { kSeen, kHasKilled, kConcealed };
    if (e.moved) e.unit.movedThisRound = true;
    e.unit.hitStreak = e.unit.chargeLength = 0;
    e.unit.interceptChecked = false;
    if (e.unit.concealStage == kHasKilled)
        e.unit.concealStage = kConcealed;
    else if (e.moved)
        e.unit.concealStage = kSeen;
}

}  // namespace

void BattleControler::SetActionfinish() {
    reviveFallen();
    // Taken before the early return, so that a cut walk can't count for a later unit.
    const bool wasCut = std::exchange(walkWasCut, false);
    if (!history->curActor) return;
    HistoryActor& unit = *history->curActor;
    // Reads ai.mostGain and the move list, so callers may clear them only afterwards.
    const Ending ending{unit, ai.mostGain ? &*ai.mostGain : nullptr,
                        !MoveList::moveList.empty() && MoveList::move_index >= 1};
    const auto applies = [&ending](auto reason) { return reason(ending); };
    const bool keepsTurn = wasCut && unit.actsAfterCutWalk;
    if (!keepsTurn && std::ranges::none_of(kReasonsToGoOn, applies)) finishTurn(unit);
    clearActionMarks(ending);

    if (unit.getIsCopySkill()) {
        if (ending.action && ai.copiedSkillId != -1) unit.updateCopySkill(ai.copiedSkillId + 1);
        unit.setIsCopySkill(false);
        ai.copiedSkillId = -1;
    }
    if (isArenaFight() && unit.side != Sides::Friendly) exchangeWithPartner(&unit, HeroTypes::Main);
}

void BattleControler::reviveFallen() {
    for (HistoryActor* const unit : unitsOfSide(kAllSides)) {
        if (unit->hidden != 0 || isAlive(unit) || unit->getSpecialInt(Traits::Revival) <= unit->reviveCount)
            continue;
        sayLastWords(*unit);
        // Counted before recoverInBattle and written after it, so the count holds whatever that
        // resets. With a trait value of 1, a count of 0 allows a revival and a count of 1 doesn't.
        const int revivals = unit->reviveCount + 1;
        recoverInBattle(*unit);
        unit->initCopySkill();
        unit->reviveCount = revivals;
    }
}
