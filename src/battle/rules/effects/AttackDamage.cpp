// The damage of a plain attack: attack against defence, and the shares that traits add to it.
#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/effects/AttackPrediction.h"
#include "data/rows/JobRows.h"
#include "model/unit/Camps.h"
#include "model/unit/MoveList.h"

namespace effects {
namespace {

// A unit that attacks by intelligence uses that ability alone, scaled by its land percentage. Any
// other unit uses Power, or its weakest ability against an Inscrutable target. The cross-ability
// share goes in before the land is applied and the MP share after it, so terrain scales the first
// but not the second. With Power 200, land 110 and a suppression of 10, the value is 200 * (110 -
// 10) / 100 = 200.
int64_t attackValue(const AttackPrediction& p) {
    HistoryActor& actor = p.actor;
    const auto intelligence = [&actor] { return int64_t{facts::ability(actor, Ability::Intelligence)}; };

    int64_t value = 0;
    if (actor.attackByIntelligence != 0) {
        value = intelligence() * p.actorLand / 100;
    } else {
        const bool outwitted = p.target.isBuff(States::Inscrutable);
        value = p.actorAbility(outwitted ? facts::weakestAbility(actor) : Ability::Power);
        if (actor.crossAbilityPercent != 0) value += shareOf(intelligence(), actor.crossAbilityPercent);
        value = value * (p.actorLand - p.target.terrainSuppress) / 100;
        value += shareOf(actor.getActorIdAttributeValue("BASE_MP"), actor.mpAttackPercent);
    }
    // Dividing by 1000 instead of 100 makes this a tenth of the intelligence attack: intelligence
    // 200 on land 110 adds 22.
    if (fightsWithMind(actor)) value += intelligence() * p.actorLand / 1000;
    return value;
}

// The order of the tests is their priority. The target's Insight beats the attacker's, the
// attacker's beats an Inscrutable target, and StrikesWeakSpot counts only when none of these
// states applies.
int defendingAbility(const AttackPrediction& p) {
    if (p.target.buffFlags[States::Insight] == 1) return facts::strongestAbility(p.target);
    if (p.actor.buffFlags[States::Insight] == 1) return facts::weakestAbility(p.target);
    if (p.target.isBuff(States::Inscrutable)) return facts::strongestAbility(p.target);
    return p.actor.isHadSpecial(Traits::StrikesWeakSpot) ? facts::weakestAbility(p.target) : Ability::Defence;
}

/// A hundred times the defence value.
int64_t defenceProduct(const AttackPrediction& p) {
    int64_t ability = facts::ability(p.target, defendingAbility(p));
    if (const int mixed = p.target.getSpecialInt(Traits::MixedDefence); mixed != 0)
        ability += shareOf(facts::ability(p.target, Ability::Intelligence), mixed);
    // Whatever the attacker ignores comes off the land percentage, not off the ability, so 20
    // ignored on land 110 leaves 90 percent of the ability.
    int ignored = p.actor.getSpecialInt(Traits::IgnoresTerrain) + p.actor.terrainSuppress;
    if (p.charged) ignored += p.actor.getSpecialMap(Traits::StreakCharge)[1];
    return ability * (p.targetLand - ignored);
}

// Damage is a negative change of HP. At level 20, attack 200 and defence product 12000, half the
// defence (60) leaves 140, half of that is 70, and level plus 25 make 115. At 100 percent and 20
// fatigue this becomes -92. DefenceAsDamage comes last, so neither the percentage nor fatigue
// shrinks it.
int baseAttackChange(const AttackPrediction& p) {
    // A fixed weapon skips level, defence, percentage and fatigue, but the extra shares in
    // findAttackDamage still build on its amount.
    if (const auto fixed = fixedWeaponDamage(p.actor)) return -*fixed;
    const int64_t defence = defenceProduct(p);
    int change = -shareOf(levelOf(p.actor) + (attackValue(p) - defence / 200) / 2 + 25, p.percent);
    change = shareOf(change, 100LL - p.fatigue);
    change = boundedSum(change, -shareOf(defence / 100, p.actor.getSpecialInt(Traits::DefenceAsDamage)));
    // Even when defence outweighs the attack, the base stays at one point of damage or more, which
    // also keeps the sign right for the shares taken from it.
    return std::min(change, -1);
}

// --- Extra damage: each is a share of the base

int momentumDamage(const AttackPrediction& p) {
    // While the attacker is Charging, the buff's value replaces the Momentum trait; the two don't
    // add up.
    const int perStep = p.actor.buffFlags[States::Charging] ? truncated(buffValue(p.actor, States::Charging))
                                                            : p.actor.getSpecialInt(Traits::Momentum);
    const int64_t steps = perStep != 0 ? p.stepsWalked() : 0;
    // A single step earns nothing. Two steps at 5 percent each add 10 percent of the base.
    return steps >= 2 ? shareOf(p.hp, steps * perStep) : 0;
}

// Unlike momentum, this pays from the first step on.
int piercingChargeDamage(const AttackPrediction& p) {
    const int64_t perStep = p.actor.getSpecialMap(Traits::PiercingCharge)[1];
    return perStep != 0 ? shareOf(p.hp, p.stepsWalked() * perStep) : 0;
}

// Counts the cells between the two units as they stand, not the steps walked, and gives nothing
// while the move list is empty.
int distanceDamage(const AttackPrediction& p) {
    const int64_t perCell = p.actor.getSpecialInt(Traits::DistanceDamage);
    if (perCell == 0 || MoveList::moveList.empty()) return 0;
    return shareOf(p.hp, perCell * stepsBetween(standingCell(p.actor), standingCell(p.target)));
}

// Each point of speed that the target lacks to 14 adds speedGapPercent: speed 10 at 3 percent
// gives 12 percent. Without the trait or a job row there is no bonus.
int speedGapDamage(const AttackPrediction& p) {
    constexpr int kFast = 14;
    const JobAttr* job = p.actor.speedGapPercent != 0 ? p.target.jobRow() : nullptr;
    if (!job) return 0;
    const int64_t speed = int64_t{p.target.buffFlags[States::Speed] ? p.target.GetActorSpeed(2) : 0} +
                          job->spe + p.target.getActorIdAttributeValue("GOODS_ADD_SPEED");
    return speed < kFast ? shareOf(p.hp, (kFast - speed) * p.actor.speedGapPercent) : 0;
}

int grudgeDamage(const AttackPrediction& p) {
    if (p.actor.seid383Stacks == 0 || !isOnActingSide(p.actor)) return 0;
    return shareOf(p.hp, int64_t{p.actor.getSpecialMap(Traits::Grudge)[1]} * p.actor.seid383Stacks);
}

// A flat amount, not a share of the base, and only with goods in the first equipment slot.
int crowdDamage(const AttackPrediction& p) {
    const bool counts = p.actor.rangeDamageCut != 0 && p.actor.equipSlots[0].isGoods();
    return counts ? -p.actor.rangeDamageCut * p.actor.RangeOfNumbers() : 0;
}

int attackerSwingDamage(const AttackPrediction& p) {
    return shareOf(p.hp, std::max<int>(p.actor.damagePercent, 0));
}

// Takes only the negative half of the target's percentage, as attackerSwingDamage takes only the
// positive half of the attacker's. The clamp keeps the cut from exceeding the whole base.
int targetSwingDamage(const AttackPrediction& p) {
    return shareOf(p.hp, std::clamp<int>(p.target.damagePercent, -100, 0));
}

int loneTargetDamage(const AttackPrediction& p) {
    return p.opponentsInLine == 1 ? shareOf(p.hp, p.actor.getSpecialInt(Traits::LoneTargetBonus)) : 0;
}

// With trait values 2 and 10, a target of speed 7 takes 2 * (10 - 7) = 6 percent more; a faster
// one never lowers the damage.
int slowTargetDamage(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::SlowTargetBonus);
    if (trait[0] == 0) return 0;
    return shareOf(p.hp, std::max<int64_t>(trait[0] * (int64_t{trait[1]} - p.target.GetActorSpeed(1)), 0));
}

int isolatedTargetDamage(const AttackPrediction& p) {
    const int percent = p.actor.getSpecialInt(Traits::IsolatedTargetBonus);
    return percent != 0 && p.target.SeparateState(1) ? shareOf(p.hp, percent) : 0;
}

}  // namespace

// Needs the percentage from findDamagePercent. All extras read the same base in p.hp and are added
// in one go, so they don't compound: two bonuses of 10 percent turn -100 into -120, not -121. An
// extra that wrote to p.hp itself would break this.
void findAttackDamage(AttackPrediction& p) {
    p.hp = baseAttackChange(p);
    const int extra =
        sumOf<momentumDamage, piercingChargeDamage, distanceDamage, speedGapDamage, grudgeDamage, ownMpDamage,
              buffCountDamage, finisherDamage, crowdDamage, attackerSwingDamage, targetSwingDamage,
              loneTargetDamage, slowTargetDamage, killStackDamage, isolatedTargetDamage>(p);
    p.hp = boundedSum(p.hp, extra);
}

}  // namespace effects
