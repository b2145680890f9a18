// The chance that a plain attack lands.
#include "battle/rules/Facts.h"
#include "battle/rules/effects/AttackPrediction.h"
#include "data/rows/JobRows.h"

namespace effects {
namespace {

/// 90 between equals.
int chanceByExplosion(const AttackPrediction& p) {
    const int own = shareOf(facts::ability(p.actor, Ability::Explosion), p.actorLand);
    const int other = shareOf(facts::ability(p.target, Ability::Explosion), p.targetLand);
    // Both branches meet at 90 and differ in slope. An attacker with 200 against 100 gets 20 + 80
    // = 100, while one with 50 against 100 gets 30 + 30 = 60.
    return own > other ? boundedSum(scaled(own, 10, other), 80) : boundedSum(scaled(own, 60, other), 30);
}

// The first trait value is the HP threshold in percent and the second the bonus: with 30 and 1000
// total HP, it counts at 300 HP or less.
int corneredFocus(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::CorneredFocus);
    return trait[1] != 0 && currentHp(p.actor) <= shareOf(totalHp(p.actor), trait[0]) ? trait[1] : 0;
}

int attackerAccuracy(const AttackPrediction& p) {
    return p.actor.getSpecialInt(Traits::Accuracy) + p.actor.getSpecialInt(Traits::CombatSense);
}

int attackerConfusion(const AttackPrediction& p) {
    return p.actor.buffFlags[States::Confused] ? -50 : 0;
}

// The target's dodges are summed as positive numbers and negated once, so they lower the common
// percentage.
int targetEvasion(const AttackPrediction& p) {
    const HistoryActor& target = p.target;
    return -boundedSum(woundedDodge(target), target.getSpecialInt(Traits::Parry) +
                                                 target.getSpecialMap(Traits::CombatSense)[2] +
                                                 target.getSpecialInt(Traits::Evasion) +
                                                 target.getSpecialInt(Traits::DodgeAndCounter));
}

int steadyAim(const AttackPrediction& p) {
    return p.actsAtOnce() ? p.actor.getSpecialInt(Traits::SteadyAim) : 0;
}

}  // namespace

// Runs after findAttackDamage, because a confused attacker's halving needs the finished p.hp.
void findAttackHitChance(AttackPrediction& p) {
    const int64_t percent =
        100LL + sumOf<corneredFocus, attackerAccuracy, attackerConfusion, targetEvasion>(p);
    // The traits scale the chance instead of adding points to it: 90 with a sum of -50 becomes 45.
    int chance = shareOf(chanceByExplosion(p), percent);
    if (p.target.buffFlags[States::Marked] == 1)
        chance = boundedWhole(buffValue(p.target, States::Marked) + static_cast<float>(chance));
    if (p.target.buffFlags[States::Banished] == 1) chance = 0;
    // These are plain points added after Banished has set the chance to 0, so a steady aim can
    // still hit a banished target.
    chance = boundedSum(chance, steadyAim(p));
    // Comes after the steady aim so that the guard cancels that too. Only a target that cannot
    // dodge is still hit.
    if (p.actorJobType == JobTypes::Shooter && p.target.classHitGuard != 0) chance = 0;

    // A confused attacker strikes with half its strength, unless it can't miss.
    if (chance > 100 || cannotDodge(p.target))
        chance = 100;
    else if (p.actor.buffFlags[States::Confused])
        p.hp /= 2;
    p.entry.hitRate = chance;
}

}  // namespace effects
