// More blows of the acting side.
#include <algorithm>

#include "base/Dice.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/rules/AttackKinds.h"
#include "model/unit/Traits.h"

/// Nobody strikes at a body, but a further blow may reach others behind it.
static bool findsTheLiving(const BattleAI& rolls, HistoryActor& unit, const HistoryActor& target) {
    // The reach is worked out only for a dead target: one living unit among those that a blow at
    // its cell would hit is enough.
    return isAlive(&target) ||
           std::ranges::any_of(
               rolls.GetAttackGain(unit.cell_x, unit.cell_y, target.cell_x, target.cell_y, &unit).targets,
               isAlive, &ActionSingleGain::actor);
}

void FollowUps::repeatStrike() {
    const HistoryActor* const target = firstTarget();
    if (target && isAlive(ai().actor) && findsTheLiving(ai(), *ai().actor, *target))
        strike(*ai().actor, *target, AttackKinds::Repeat);
    ai().repeatStrike = 0;
}

// Counts extra strikes in a row at one target. The exchange stores the new id and hands back the
// old one, so the comparison is with the previous target; a change starts the count at 2. With a
// threshold of 3, the first extra strike at a unit gives 2, the second gives 3 and wins the
// charge.
static void lengthenStreak(HistoryActor& unit, const HistoryActor& target) {
    unit.sameTargetStreak =
        std::exchange(unit.streakTargetId, target.actorId) == target.actorId ? unit.sameTargetStreak + 1 : 2;
    if (!unit.isHadSpecial(Traits::StreakCharge) ||
        unit.sameTargetStreak < unit.getSpecialMap(Traits::StreakCharge)[1])
        return;
    unit.seid857Charge = 1;
    unit.sameTargetStreak = 0;
    unit.streakTargetId = -1;
}

void FollowUps::extraStrike() {
    BattleAI& rolls = ai();
    const HistoryActor* const target = firstTarget();
    // The striker can be another unit than rolls.actor, but the streak below is credited to
    // rolls.actor in both cases.
    HistoryActor* const striker =
        rolls.seid903Strike || rolls.surroundCount ? rolls.actor : history->curActor;
    if (!target || !isAlive(striker) || !findsTheLiving(rolls, *striker, *target)) {
        rolls.attackTwice = rolls.value428 = 0;
        return;
    }
    lengthenStreak(*rolls.actor, *target);
    strike(*striker, *target, AttackKinds::Second);
    // attackTwice is used up first, and value428 stays untouched in that call. Once attackTwice is
    // 0, a passed roll lowers value428 by one, say from 3 to 2, and a failed roll drops it to 0 at
    // once.
    if (std::exchange(rolls.attackTwice, 0) == 0)
        rolls.value428 = Dice::chance(rolls.chance428) ? std::max(rolls.value428 - 1, 0) : 0;
}

void FollowUps::resetStreak() {
    ai().actor->sameTargetStreak = 0;
    // With the id left in place, the next extra strike at the same unit would count 0 + 1 = 1
    // instead of starting at 2.
    ai().actor->streakTargetId = -1;
}

/// The comrades around the target join in, and each spends its turn on it.
void FollowUps::surround() {
    BattleAI& rolls = ai();
    HistoryActor *spent = rolls.actor, *surrounded = firstTarget();
    if (!surrounded) return controler.endSurrounding();
    if (rolls.followUpLock == 1) std::swap(spent, surrounded);  // the target has struck first
    if (!spent->actsAfterCutWalk) spent->setActorIdAttribute("ACTION_FINISHED", 1);
    BattleControler::ClearGain();

    // A count of 1 is the closing call: it strikes nobody, but has marked the actor as finished
    // and cleared the gain. From 3 the count goes to 2 and to 1 with a blow each, then to 0
    // without one.
    HistoryActor* const striker = rolls.surroundCount != 1 && isAlive(surrounded)
                                      ? surrounded->RangeOfEnemy(history->curActor->actorId)
                                      : nullptr;
    if (!striker) {
        rolls.surroundCount = 0;
        return;
    }
    striker->surroundChosen = true;
    if (rolls.followUpLock != 0) rolls.followUpLock = rolls.mostGain->canCounter ? 2 : 0;
    strike(*striker, *surrounded, AttackKinds::Plain);
    rolls.surroundCount = std::max(rolls.surroundCount - 1, 0);
}

/// After a kill: the healthiest of those whom it outmatches.
void FollowUps::execute() {
    HistoryActor& unit = *ai().actor;
    const int64_t percent = unit.getSpecialInt(Traits::Execution);
    const auto abilityOf = [](HistoryActor& of, int ability) {
        return of.getRealAbility(ability, true, -1, -1, true);
    };
    const HistoryActor* chosen = nullptr;
    if (percent >= 1 && canStrike(&unit))
        for (HistoryActor* const opponent : livingOpponentsInReach(unit)) {
            if (opponent->isHadSpecial(Traits::Unshakable) || isOutOfSight(*opponent)) continue;
            // Power has to exceed the share of the defence: at 150 percent and a defence of 200,
            // 300 isn't enough and 301 is. The 64-bit percent keeps the product from overflowing
            // an int.
            if (abilityOf(unit, Ability::Power) <= percent * abilityOf(*opponent, Ability::Defence) / 100)
                continue;
            if (!chosen || currentHp(*opponent) > currentHp(*chosen)) chosen = opponent;
        }
    if (chosen) strike(unit, *chosen, AttackKinds::Execution);
    ai().killFollowUp = 0;
}

void FollowUps::zoneStrike() {
    HistoryActor& unit = *ai().actor;
    // zoneCells holds actor ids, not cells; the first one whose unit is still alive is taken.
    const auto living =
        std::ranges::find_if(unit.zoneCells, [](int id) { return isAlive(history->FindBattleActor(id)); });
    if (living != unit.zoneCells.end() && isAlive(&unit)) {
        const HistoryActor& target = *history->FindBattleActor(*living);
        unit.zoneCells.erase(living);
        strike(unit, target, AttackKinds::Second);
    }
    // Counts calls, not blows: a call that finds nobody uses one up too. At 0 the ids that are
    // left are dropped.
    if (--ai().kind158Value > 0) return;
    unit.zoneCells.clear();
    ai().kind158Value = ai().kind158Flag = 0;
}

void FollowUps::chainStrike() {
    HistoryActor& unit = *history->curActor;
    const int range = unit.getSpecialMap(Traits::ChainStrikes)[1] - 1;
    const HistoryActor* const next = drawNextOfChain(range, ai().units892);
    if (next) strike(unit, *next, AttackKinds::Plain, Playback::WithoutOpening);
    // The count goes down only after a blow; without a next unit the chain ends at once, whatever
    // was left of it.
    if (next && --ai().value892 > 0) return;
    ai().value892 = 0;
    ai().units892.clear();
}

/// A comrade of the first target in a range row around it, whom the chain hasn't reached yet.
HistoryActor* FollowUps::drawNextOfChain(int range, std::set<HistoryActor*>& reached) const {
    HistoryActor* const last = firstTarget();
    if (!last || !isAlive(history->curActor)) return nullptr;
    // Put in before the draw, so that the chain can't return to this unit; the one drawn is added
    // below for the same reason.
    reached.insert(last);
    History::Units candidates = last->getAroundActor(range, true, false);
    std::erase_if(candidates, [&](HistoryActor* unit) { return !isAlive(unit) || reached.contains(unit); });
    if (candidates.empty()) return nullptr;
    return *reached.insert(candidates[static_cast<size_t>(Dice::below(static_cast<int>(candidates.size())))])
                .first;
}

/// Everybody on the side of the first target.
void FollowUps::sideSweep() {
    std::optional<SideSweep>& request = ai().seid785Request;
    HistoryActor* const unit = history->FindBattleActor(request->strikerId);
    const HistoryActor* const first = history->FindBattleActor(request->firstTargetId);
    // On neither axis may the other unit lie across the striker from the first target. With the
    // striker on (5, 5) and the first target on (5, 3), the x product is 0 for everybody, and y
    // passes up to 5.
    const auto liesAhead = [&](const HistoryActor& other) {
        return (other.cell_x - unit->cell_x) * (first->cell_x - unit->cell_x) >= 0 &&
               (other.cell_y - unit->cell_y) * (first->cell_y - unit->cell_y) >= 0 &&
               !request->struckIds.contains(other.actorId);
    };
    const HistoryActor* const target =
        first && canStrike(unit) ? firstOpponentInReach(*unit, liesAhead) : nullptr;
    if (!target) return request.reset();
    request->struckIds.insert(target->actorId);
    // The current target is already counted: with a trait value of 2 the sweep ends with the blow
    // that makes struckIds hold 3.
    const bool isLast = unit->getSpecialInt(Traits::FrontSweep) < std::ssize(request->struckIds);
    strike(*unit, *target, AttackKinds::Chain);
    if (isLast) request.reset();
}

/// A blow at a new target, which is an attack of its own: it may be doubled and countered.
void FollowUps::strikeOnward(HistoryActor& unit, const HistoryActor& target, int kind, bool countered) {
    ActionGain& action = strike(unit, target, kind);
    // False leaves canCounter as strike() returned it; it doesn't forbid the counter.
    if (countered) action.canCounter = true;
    if (unit.twiceAttackSure == 100) ai().attackTwice = 1;
}

void FollowUps::sweep() {
    HistoryActor& unit = *history->curActor;
    const auto isNew = [this](const HistoryActor& other) {
        return !ai().sweepTargets.contains(other.actorId);
    };
    if (const HistoryActor* const target = canStrike(&unit) ? firstOpponentInReach(unit, isNew) : nullptr) {
        ai().sweepTargets.insert(target->actorId);
        ++ai().sweepCount;
        strikeOnward(unit, *target, AttackKinds::Sweep, true);
        // With a trait value of 3 and a count that starts at 0, the first sweep gives 1 + 1 < 3
        // and leaves the rest for the next call; the second gives 2 + 1 and falls through to the
        // clearing below.
        if (ai().sweepCount + 1 < unit.getSpecialInt(Traits::Sweep)) return;
    }
    ai().sweepHit = 0;
    ai().sweepTargets.clear();
}

void FollowUps::attackAfterKill() {
    HistoryActor& unit = *history->curActor;
    ai().seid108Pending = 0;
    if (!isAlive(&unit) || ai().seid108Count >= unit.getSpecialMap(Traits::AttackAfterKill)[1]) return;
    const History::Units opponents = livingOpponentsInReach(unit);
    if (opponents.empty()) return;
    ai().seid108Pending = 1;  // until a blow fails to kill
    ++ai().seid108Count;
    strikeOnward(unit, *opponents.front(), AttackKinds::AfterKill, true);
}

/// From the last of the guards to the first.
void FollowUps::guardStrike() {
    BattleAI& rolls = ai();
    const HistoryActor* const target = history->FindBattleActor(rolls.guardStrikers[0]);
    // Entry 0 is the target and the guards start at 1. The count serves as the index and then
    // drops: 2 takes entry 2 and leaves 1. It must be at least 1 on entry, or the target would be
    // picked as the guard.
    HistoryActor* const guard =
        history->FindBattleActor(rolls.guardStrikers[static_cast<size_t>(rolls.guardStrikeCount--)]);
    if (!isAlive(target) || isOutOfSight(*target)) {
        rolls.guardStrikeCount = 0;
    } else if (isAlive(guard) && guard->withdrawn == 0 && guard->hidden == 0) {
        guard->hitStreak = 0;
        aimAgain(*guard, *target);
        strike(*guard, *target, AttackKinds::GuardStrike);
        ++guard->guardStrikes;
    }
}

/// Everybody in reach but the marked target, a cell at a time.
void FollowUps::markedSweep() {
    BattleAI& rolls = ai();
    HistoryActor& unit = *history->curActor;
    const HistoryActor::Offsets area = unit.getAttackAreaPoint(0);
    // The step is kept between calls and moves on before the cell is judged, so a call strikes at
    // most once and the next one resumes at the following cell.
    while (firstTarget() && canStrike(&unit) && rolls.markedTargetStep < std::ssize(area)) {
        const HistoryActor* const target =
            livingOpponentAt(unit, area[static_cast<size_t>(rolls.markedTargetStep++)]);
        // markedTargetId is an actor id plus one: 8 spares actor 7.
        if (target && target->actorId + 1 != rolls.markedTargetId)
            return strikeOnward(unit, *target, AttackKinds::Plain, unit.counterImmunity != 100);
    }
    rolls.markedTargetId = rolls.markedTargetStep = 0;
}
