/*
 * Compares a candidate action with the best so far by an ordered table of rules. Each rule takes
 * the candidate, keeps the best or passes the question on, and the first that decides ends the
 * comparison. The rules share one Contest, built anew for each comparison. Two of them never
 * decide: one sets a flag and the other rewrites the candidate's heals for the damage rules that
 * follow, so the order of the table is part of the result.
 */
#include "battle/rules/choice/Ranking.h"

#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/Facts.h"
#include "battle/rules/HpArithmetic.h"
#include "battle/rules/actions/PredictedActions.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

enum class Verdict { Take, Keep, Pass };

constexpr Verdict takeOrKeep(bool take) {
    return take ? Verdict::Take : Verdict::Keep;
}
constexpr Verdict takeIf(bool condition) {
    return condition ? Verdict::Take : Verdict::Pass;
}
constexpr Verdict keepIf(bool condition) {
    return condition ? Verdict::Keep : Verdict::Pass;
}

/// Entries that only mark a blocked cell don't count.
HistoryActor* leadingTarget(const ActionGain& action) {
    for (const ActionSingleGain& entry : action.targets)
        if (entry.actor) return entry.actor;
    return nullptr;
}

// The division is of integers: with a total of 95 the limit is 9, so 8 HP is badly hurt and 9
// isn't.
bool isBadlyHurt(const HistoryActor& unit) {
    return currentHp(unit) < totalHp(unit) / 10;
}

bool castsKind(const ActionGain& action, int kind) {
    return action.skill && action.skill->seid == kind;
}

struct Contest {
    ActionGain& candidate;
    const ActionGain& best;
    const BattleAI& ai;
    ActionGain& counter;
    HistoryActor& unit = *ai.actor;
    HistoryActor* candidateTarget = leadingTarget(candidate);
    HistoryActor* bestTarget = leadingTarget(best);
    bool touchesBadlyHurt = false;

    /// What an action is worth when nobody answers it, and when its target does.
    static int64_t worth(const ActionGain& action) { return int64_t{action.totalHurt} + action.terrainScore; }
    // Overwrites counter on each call, so a result must be reduced to its number before the next
    // call. A hurt of 50 with a terrain score of 0, answered with 20, is worth 30.
    int64_t worthAfterCounter(const ActionGain& action, HistoryActor& target) const {
        predictAttack(counter, ai,
                      {.attacker = target, .from = standingCell(target), .aim = standingCell(unit)});
        return worth(action) - counter.totalHurt;
    }
    /// A skill that costs no action, cast before the unit moves. One that touches nobody would be cast
    /// without end.
    bool isFreeBoost(const ActionGain& action) const {
        return action.moveIndex == 0 && leadingTarget(action) &&
               (castsKind(action, SkillKinds::Frenzy) ||
                (castsKind(action, SkillKinds::Rage) && unit.isHadSpecial(Traits::FreeRage)));
    }
};

// Never passes for a provoked unit, so no later rule has a say. Each candidate on the provoker
// replaces the one before it, and the last one weighed stays.
Verdict onlyTheProvoker(Contest& c) {
    if (!c.unit.buffFlags[States::Provoked]) return Verdict::Pass;
    return takeOrKeep(c.candidateTarget && c.candidateTarget->actorId == c.unit.controllerId);
}

Verdict freeBoostFirst(Contest& c) {
    return c.isFreeBoost(c.best) ? Verdict::Keep : takeIf(c.isFreeBoost(c.candidate));
}

Verdict nothingAfterItsAction(Contest& c) {
    return keepIf(c.unit.getActorIdAttributeValue("ACTOR_ONLY_MOVE") == 2);
}

Verdict moreKills(Contest& c) {
    return takeIf(c.candidate.killCount > c.best.killCount);
}

// Placed before fewerKills, so a best aimed at a unit out of action gives way even to a candidate
// that kills fewer.
Verdict letSleepersLie(Contest& c) {
    if (!c.bestTarget || !c.candidateTarget) return Verdict::Pass;
    return isOutOfAction(*c.bestTarget) ? Verdict::Take : keepIf(isOutOfAction(*c.candidateTarget));
}

Verdict fewerKills(Contest& c) {
    return keepIf(c.candidate.killCount < c.best.killCount);
}

// The power to beat is 0 while the best isn't a provocation, so the first one needs a target with
// some power. At equal power the earlier one stays.
Verdict provokeTheStrongest(Contest& c) {
    const bool bestProvokes = castsKind(c.best, SkillKinds::Provoke);
    if (!castsKind(c.candidate, SkillKinds::Provoke)) return keepIf(bestProvokes);
    const auto powerOf = [](HistoryActor* unit) { return unit ? facts::ability(*unit, Ability::Power) : 0; };
    return takeOrKeep(powerOf(c.candidateTarget) > powerOf(bestProvokes ? c.bestTarget : nullptr));
}

Verdict shelterWhenBadlyHurt(Contest& c) {
    return takeIf(c.candidate.terrainScore > c.best.terrainScore && isBadlyHurt(c.unit));
}

// Must run before countHeals, which can cut a heal to 0 and so hide that it touched a badly hurt
// unit.
Verdict noteBadlyHurtTargets(Contest& c) {
    c.touchesBadlyHurt = std::ranges::any_of(c.candidate.targets, [](const ActionSingleGain& entry) {
        return entry.actor && entry.hpChange != 0 && isBadlyHurt(*entry.actor);
    });
    return Verdict::Pass;
}

/// From here on a heal counts like damage, as far as it is needed. Wasted on one unit, it counts nothing.
Verdict countHeals(Contest& c) {
    ActionGain& heal = c.candidate;
    if (heal.totalHurt >= 0) return Verdict::Pass;
    int64_t moved = 0;
    for (ActionSingleGain& entry : heal.targets) {
        if (entry.actor && entry.hpChange >= 1) {
            const int wound = totalHp(*entry.actor) - currentHp(*entry.actor);
            if (wound < entry.hpChange) entry.hpChange = heal.targets.size() == 1 ? 0 : std::max(wound, 0);
        }
        moved += std::abs(entry.hpChange);
    }
    // Heals of 50 on wounds of 30 and 80 count 30 + 50 = 80, or 40 where GetActorOccuType is 0.
    // The total is no longer negative afterwards, so an action that is weighed again isn't
    // converted twice.
    heal.mainHurt = heal.totalHurt = bounded(c.unit.GetActorOccuType() == 0 ? moved / 2 : moved);
    return Verdict::Pass;
}

// Applies when the candidate can't be countered and the best can. A best of 50 that is answered
// with 20 is worth 30, so a candidate worth 30 is enough to replace it.
Verdict escapeTheCounter(Contest& c) {
    if (c.candidate.canCounter || !c.best.canCounter || c.candidate.totalHurt < 1) return Verdict::Pass;
    return takeOrKeep(!c.bestTarget || c.touchesBadlyHurt || isBadlyHurt(c.unit) ||
                      c.worthAfterCounter(c.best, *c.bestTarget) <= c.worth(c.candidate));
}

// Keeps or passes, never takes. The pairs compare the totals first and the main hurt at equal
// totals, so 40 with 20 beats 40 with 15. In a full tie on equal ground the earlier action stays,
// unless the candidate touches a badly hurt unit.
Verdict noMoreDamage(Contest& c) {
    const ActionGain &candidate = c.candidate, &best = c.best;
    const bool stronger =
        std::pair(candidate.totalHurt, candidate.mainHurt) > std::pair(best.totalHurt, best.mainHurt);
    const bool betterGround = candidate.totalHurt > 0 && candidate.terrainScore > best.terrainScore;
    return keepIf(!c.touchesBadlyHurt && !stronger && !betterGround);
}

Verdict notWorthItsCounter(Contest& c) {
    if (!c.candidate.canCounter || !c.candidateTarget || !c.bestTarget) return Verdict::Pass;
    const int64_t offered = c.worthAfterCounter(c.candidate, *c.candidateTarget);
    return keepIf(offered <=
                  (c.best.canCounter ? c.worthAfterCounter(c.best, *c.bestTarget) : c.worth(c.best)));
}

/// The first that doesn't pass decides. A candidate that passes all is taken.
constexpr Verdict (*kRankingRules[])(Contest&) = {
    onlyTheProvoker,      freeBoostFirst, nothingAfterItsAction, moreKills,
    letSleepersLie,       fewerKills,     provokeTheStrongest,   shelterWhenBadlyHurt,
    noteBadlyHurtTargets, countHeals,     escapeTheCounter,      noMoreDamage,
    notWorthItsCounter,
};

}  // namespace

bool ranksHigher(ActionGain& candidate, const ActionGain& best, const BattleAI& ai, ActionGain& counter) {
    Contest contest{candidate, best, ai, counter};
    for (const auto rule : kRankingRules)
        if (const Verdict verdict = rule(contest); verdict != Verdict::Pass) return verdict == Verdict::Take;
    return true;
}
