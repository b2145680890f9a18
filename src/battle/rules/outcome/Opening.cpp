// What is settled for an action before its entries are walked.
#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"
#include "model/unit/MoveList.h"

namespace outcome {
namespace {

// A skill without a cooldown leaves no entry in skillLastRound.
void startCooldown(Resolution& r) {
    if (const SkillAttr* skill = r.action.skill; skill && skill->skillCd != 0)
        r.actor.skillLastRound[skill->skillIndex] = history->GetCurRound();
}

void prolongBattle(Resolution& r) {
    constexpr int kMoreRounds = 12;
    history->SetMaxRound(-1, kMoreRounds);
    // The cost is booked here because openAction returns false right after this and runs none of
    // the steps in kOpening.
    r.action.actorMpChange = boundedSum(r.action.actorMpChange, -r.action.actorMpCost);
}

/// Only for a unit that hasn't walked yet, and only after the last of its actions.
void grantMoveAfterAction(Resolution& r) {
    HistoryActor* unit = history->curActor;
    if (r.actor.moveAfterAction == 0 || !unit || unit->actorId != r.actor.actorId) return;
    const MovePath* start = MoveList::movePath(0);
    // A unit that stands elsewhere than at the start of its path has walked. Without a path it
    // counts as not having walked.
    if (start && (start->x != unit->cell_x || start->y != unit->cell_y)) return;
    const bool actsTwice =
        unit->getActorIdAttributeValue("ACTOR_TWICE_ACTOIN") != 0 || unit->extraActionFlag != 0;
    // A unit with two actions gets the move once firstActionUsed is set, that is, on its second
    // action.
    if (!actsTwice || unit->firstActionUsed != 0) unit->setActorIdAttribute("ACTOR_ONLY_MOVE", 1);
}

// A repeated strike takes the kind that splitStrike stored in repeatKind, so both halves count as
// the same kind of attack.
void settleAttackKind(Resolution& r) {
    r.repeats = r.ai.actionKind == AttackKinds::Repeat;
    r.kind = r.repeats ? r.actor.repeatKind : r.ai.actionKind;
}

void decideCritical(Resolution& r) {
    r.action.deadlyBlow = r.ai.IsDeadlyAttack();
    if (r.action.deadlyBlow) r.ai.actionKind |= AttackKinds::Critical;
}

// Clearing attackTwice calls off the second strike. mergesStrikes keeps the fact that there was
// one.
void mergeSecondStrike(Resolution& r) {
    r.mergesStrikes = r.ai.attackTwice != 0 && r.actor.isHadSpecial(Traits::MergedStrikes);
    if (r.mergesStrikes) r.ai.attackTwice = 0;
}

void forgetBarrierChange(Resolution& r) {
    r.actor.barrierChanged = 0;
}

void countShadowStrikes(Resolution& r) {
    if (!r.casts(SkillKinds::Shadow)) return;
    // The value is the number of the actor's zone cells. The flag it raises also keeps the
    // action's strikes from being split or counted in HitRoll.
    r.ai.kind158Value = static_cast<int>(r.actor.zoneCells.size());
    if (r.ai.kind158Value >= 1) r.ai.kind158Flag = 1;
}

// settleAttackKind must come before decideCritical: with the Critical bit added, actionKind would
// no longer equal Repeat.
constexpr ActionStep kOpening[] = {grantMoveAfterAction, settleAttackKind,    decideCritical,
                                   mergeSecondStrike,    forgetBarrierChange, countShadowStrikes};

/// The repeated casts aim at the same cell while one of these units lives.
void rememberRandomTargets(Resolution& r) {
    r.ai.randomTargetList.clear();
    for (const ActionSingleGain& entry : r.action.targets)
        if (entry.actor) r.ai.randomTargetList.push_back(entry.actor);
    if (const HistoryActor* first = r.action.firstUnit())
        r.ai.randomTargetCell = {first->cell_x, first->cell_y};
}

}  // namespace

void drawRandomTarget(Resolution& r) {
    std::vector<ActionSingleGain>& entries = r.action.targets;
    if (!r.casts(SkillKinds::RandomTarget) || entries.empty()) return;
    if (r.ai.randomTargetFirst != 0) rememberRandomTargets(r);
    if (entries.size() < 2) return;
    std::erase_if(entries,
                  [](const ActionSingleGain& entry) { return !entry.actor || currentHp(*entry.actor) < 1; });
    // Asked again because the dead are gone now: one survivor needs no draw, and with none left
    // there is nothing to draw from.
    if (entries.size() < 2) return;
    // Drops a random number of entries from the front, from none to all but one, and then keeps
    // the first of the rest. Of 5 entries a roll of 3 keeps the one at index 3, so each has the
    // same chance.
    entries.erase(entries.begin(), entries.begin() + Dice::below(static_cast<int>(entries.size())));
    entries.resize(1);
}

// Returns false when the cast has been dealt with here in full. The cooldown is started before
// that, so it holds for such a cast too.
bool openAction(Resolution& r) {
    startCooldown(r);
    if (r.casts(SkillKinds::MoreRounds)) {
        prolongBattle(r);
        return false;
    }
    for (const ActionStep step : kOpening) step(r);
    return true;
}

}  // namespace outcome
