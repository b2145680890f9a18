// How the struck side answers.
#include <algorithm>

#include "base/Dice.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Pushes.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

// The trait's own skill number goes before type308Seid. The result may be null, which
// canSkillBack() takes as no answer.
SkillAttr* counterSkillOf(const HistoryActor& unit) {
    return unit.isHadSpecial(Traits::SkillStrikeBack)
               ? skillOfNumber(unit.getSpecialMap(Traits::SkillStrikeBack)[1])
               : skillOfTrait(unit.type308Seid);
}

}  // namespace

/// A sure blow from wherever the target stands. The action that has played stays the current one.
void FollowUps::BounceAttack() {
    // The answer borrows the place of the current action: the played one is moved out, the struck
    // unit becomes the actor, and both are put back once the script list exists. Later entries
    // then still find the original attacker, skill and targets.
    BattleAI& rolls = ai();
    HistoryActor* const attacker = rolls.actor;
    HistoryActor* const unit = history->FindBattleActor(rolls.seid796TargetId - 1);
    // Only a unit that the played action really had among its targets may answer.
    if (isAlive(unit) && isAlive(attacker) && rolls.mostGain &&
        std::ranges::count(rolls.mostGain->targets, unit, &ActionSingleGain::actor) > 0) {
        ActionGain played = std::exchange(*rolls.mostGain, {.isCounterAttack = true});
        rolls.actor = unit;
        // The played action is handed to the calculation explicitly, because mostGain already
        // holds the new one.
        rolls.mostGain->targets.push_back(CalcAttackSingleGain(unit, attacker, &played));
        rolls.mostGain->targets.back().sureHit = true;
        rolls.GenerateRealGain();
        play();
        rolls.actor = attacker;
        rolls.mostGain = std::move(played);
    }
    // Cleared even when no blow was possible, or this entry would stay armed.
    rolls.seid796TargetId = 0;
}

/// Waits for the attacker's own further blows.
bool FollowUps::canSkillBack() {
    // This condition has a side effect: once a skill is found it uses up targetType308, so calling
    // it twice does not give the same result.
    BattleAI& rolls = ai();
    // While further blows are pending the mark is left alone, and the question is asked again in a
    // later call.
    if (!rolls.targetType308 || rolls.attackTwice || rolls.value428 || rolls.proc784) return false;
    HistoryActor* const unit = firstTarget();
    const SkillAttr* const skill = unit ? counterSkillOf(*unit) : nullptr;
    if (!skill) return false;
    // Spent before range, cost and silence are checked, so an answer that fails now is not tried
    // again later.
    rolls.targetType308 = 0;
    const HistoryActor& attacker = *history->curActor;
    const bool reaches = rangeCountOf(*skill, *unit) == RangeCodes::Anywhere ||
                         skillReaches(*skill, *unit, standingCell(attacker));
    return unit != rolls.actor && reaches && isAlive(&attacker) && !attacker.buffFlags[States::Silenced] &&
           castsFreely(*unit) && canAfford(*skill, *unit);
}

/// A cast that was answered stays the current action: it may still be repeated.
void FollowUps::processSkillBack() {
    // Relies on canSkillBack() having just found a first target and its skill; neither is checked
    // again here.
    BattleAI& rolls = ai();
    HistoryActor& unit = *firstTarget();
    // Cleared before the copy is taken, so the action put back below cannot lead to an ordinary
    // counter either. That also holds when the roll on the next line cancels the answer.
    rolls.mostGain->canCounter = false;
    if (Dice::chance(rolls.mostGain->targets.front().seid783Value)) return;
    HistoryActor* const attacker = rolls.actor;
    ActionGain played = *rolls.mostGain;
    unit.supportCastLevel = levelOf(unit);
    cast(*counterSkillOf(unit), unit, standingCell(*history->curActor), CastKinds::StrikeBack);
    unit.supportCastLevel = 0;
    // After a plain blow the answer stays current. After a cast the attacker and the cast return,
    // since castAgain() reads its skill and target from there.
    if (!played.skill) return;
    rolls.actor = attacker;
    rolls.mostGain = std::move(played);
}

/// The fallen unit's last blow.
void FollowUps::revenge() {
    // The pair is copied, so the id is still good for the erase at the end. Only the killer has to
    // be alive; the mark goes in either case.
    const auto [fallenId, killerId] = *ai().seid838Marks.begin();
    HistoryActor* const fallen = history->FindBattleActor(fallenId);
    if (const HistoryActor* const killer = history->FindBattleActor(killerId); fallen && isAlive(killer))
        strike(*fallen, *killer, AttackKinds::DyingStrike);
    ai().seid838Marks.erase(fallenId);
}

void FollowUps::counterAttack() {
    BattleAI& rolls = ai();
    // The lock is read and cleared in one step. With 2 the roles swap: the unit whose turn it is
    // answers the target, instead of the target answering the actor.
    if (HistoryActor* const target = firstTarget()) {
        // After a first strike and a surrounding it is the unit whose turn it is that still has to answer.
        const bool turnedRound = std::exchange(rolls.followUpLock, 0) == 2;
        HistoryActor &unit = turnedRound ? *history->curActor : *target,
                     &victim = turnedRound ? *target : *rolls.actor;
        // This refers into the action that counter() replaces, so the hit rate is compared before
        // the call and passed by value.
        const ActionSingleGain& entry = rolls.mostGain->targets.front();
        if (!Dice::chance(entry.seid783Value) && isAlive(&victim) && canStrike(&unit) &&
            unit.isAttackArea(victim.cell_x, victim.cell_y, true))
            counter(unit, victim, entry.hitRate < 1);
        rolls.targetType308 = 0;
    }
    // After a counter, mostGain is no longer the action that was answered. Clearing the flag here
    // keeps the counter from being countered through this same entry.
    rolls.mostGain->canCounter = false;
}

void FollowUps::counter(HistoryActor& unit, HistoryActor& victim, bool wasMissed) {
    BattleAI& rolls = ai();
    // The strong counter sets the bonus and a dodge adds to it: 20 and 30 give 50 after a miss.
    // Both must be in place before the strike is resolved.
    if (unit.isHadSpecial(Traits::StrongCounter))
        rolls.followUpBonus = unit.getSpecialInt(Traits::StrongCounter);
    if (wasMissed) rolls.followUpBonus += unit.getSpecialMap(Traits::DodgeAndCounter)[1];
    // Only notes the push; assault() or pushBack() carries it out in a later call. A unit with
    // assaultSeid never takes the second branch.
    if (unit.assaultSeid != 0)
        needAssault(unit, victim, rolls.assaultRequest);
    else if (pushesBack(unit, victim))
        rolls.assaultCount = cellsPushedBack(unit, victim);

    unit.hitStreak = 0;
    if (strike(unit, victim, AttackKinds::Counter).targets.empty()) return;
    if (&unit == history->curActor) return;  // the blows below go to the one whose turn it is
    // The rolls stop at the first success. The chance to attack twice counts only for a unit with
    // the double counter trait.
    if (rollsTrait(unit, Traits::SecondCounter) || Dice::chance(unit.counterTwiceChance) ||
        (unit.isHadSpecial(Traits::DoubleCounter) &&
         (Dice::chance(rolls.GetAttackTwiceProbably(&victim)) || unit.twiceAttackSure == 100))) {
        rolls.counterAgain = 1;
        aimAgain(unit, *history->curActor);
    }
    // Independent of the second counter, so both marks may be set. The table puts the second one
    // first, which allows three blows in all.
    if (rollsTrait(unit, Traits::ExtraCounter)) {
        rolls.counterSeid848 = 1;
        aimAgain(unit, *history->curActor);
    }
}

void FollowUps::counterOnceMore() {
    if (isAlive(history->curActor) && isAlive(ai().actor))
        strike(*ai().actor, *history->curActor, AttackKinds::Second);
}

void FollowUps::secondCounter() {
    counterOnceMore();
    ai().counterAgain = 0;
}

void FollowUps::extraCounter() {
    counterOnceMore();
    // Unlike the second counter, this one closes the exchange: it may not be answered.
    if (ai().mostGain) ai().mostGain->canCounter = false;
    ai().counterSeid848 = 0;
}

/// The attacker's answer to the counter.
void FollowUps::riposte() {
    // The roles turn back: the unit whose turn it is strikes the actor. The mark goes even if it
    // cannot, so there is one attempt.
    HistoryActor &unit = *history->curActor, &other = *ai().actor;
    if (isAlive(&other) && canStrike(&unit) && unit.isAttackArea(other.cell_x, other.cell_y, true))
        strike(unit, other, AttackKinds::CounterToCounter);
    ai().extraAttack = 0;
}

/// The current action becomes the prediction of a blow, from which the next one takes over.
void FollowUps::aimAgain(HistoryActor& unit, const HistoryActor& target) {
    // Nothing is played here and no script list is built; only the current action changes.
    ai().mostGain = ai().GetAttackGain(unit.cell_x, unit.cell_y, target.cell_x, target.cell_y, &unit);
}
