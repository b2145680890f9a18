// What a plain attack takes from and gives to both units, and the last changes to its damage.
#include "base/Dice.h"
#include "battle/rules/effects/AttackPrediction.h"
#include "model/unit/Camps.h"

namespace effects {
namespace {

// Adds the target's total HP to the damage instead of replacing it, for common enemy units at 29
// percent HP or less.
void slayWounded(const AttackPrediction& p) {
    constexpr int kMostHpPercent = 29;
    if (p.actor.isHadSpecial(Traits::SlaysWounded) && p.target.side == Sides::Enemy &&
        isCommonUnit(p.target) && hpPercentOf(p.target) <= kMostHpPercent)
        p.hp = boundedSum(p.hp, -int64_t{totalHp(p.target)});
}

void gainMpWhenHit(const AttackPrediction& p) {
    const int gain = p.target.getSpecialInt(Traits::MpWhenHit);
    if (gain != 0 && currentMp(p.target) < totalMp(p.target) && isOnActingSide(p.actor))
        p.entry.mpChange += gain;
}

void drainMpByDamage(const AttackPrediction& p) {
    if (p.actor.mpDrainPercent == 0) return;
    // Counts the MP changes already in the entry, so MP gained from being hit can be drained as
    // well. With 10 left, 200 damage at 10 percent drains 10 and not 20, and the attacker gains
    // just what the target loses.
    const int left = boundedSum(currentMp(p.target), p.entry.mpChange);
    const int drained = std::min(shareOf(-p.hp, p.actor.mpDrainPercent), left);
    p.action.actorMpChange = boundedSum(p.action.actorMpChange, drained);
    p.entry.mpChange = boundedSum(p.entry.mpChange, -drained);
}

void burnMp(const AttackPrediction& p) {
    p.entry.mpChange = boundedSum(p.entry.mpChange, -p.actor.getSpecialInt(Traits::MpBurn));
}

void gainMpOnce(const AttackPrediction& p) {
    // The entry being predicted isn't in the action yet, so an empty list means the first target.
    // An attack on several targets thus pays this out once.
    if (p.action.targets.empty())
        p.action.actorMpChange =
            boundedSum(p.action.actorMpChange, p.actor.getSpecialInt(Traits::MpOnAttack));
}

void payBloodPrice(const AttackPrediction& p) {
    // The price is a share of the total HP, not of what the attacker has left.
    if (const int percent = p.actor.getSpecialInt(Traits::BloodPrice); percent != 0)
        p.action.actorHpChange = boundedSum(p.action.actorHpChange, -shareOf(totalHp(p.actor), percent));
}

// --- The damage

void leaveOneHp(const AttackPrediction& p) {
    // Replaces the damage found so far with what leaves one HP: 350 HP gives -349. An invulnerable
    // target is left out entirely, so it gets neither the poison nor the guard loss.
    if (p.actor.lastHpStand == 0 || p.target.invulnerableTurns != 0) return;
    p.mark(States::Poisoned, kPutOn);
    p.entry.guardChange = -1;
    p.hp = bounded(1LL - currentHp(p.target));
}

void spareInvulnerable(const AttackPrediction& p) {
    if (p.target.invulnerableTurns != 0 && p.isDamage()) p.hp = 0;
}

void addFinalDamage(const AttackPrediction& p) {
    p.hp = raisedBy(p.hp, p.actor.getSpecialInt(Traits::FinalDamage));
}

void crushBrittle(const AttackPrediction& p) {
    if (p.target.buffFlags[States::Brittle]) p.hp = raisedBy(p.hp, 10);
}

/// One percent for every twentieth of its MP that the attacker lacks.
void raiseByMissingMp(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::MissingMpBonus);
    // Zero stands both for a missing trait and for a unit without MP, so the return below also
    // prevents a division by zero.
    const double most = trait.size() > 0 ? totalMp(p.actor) : 0;
    if (most == 0) return;
    const auto missing = static_cast<float>((most - currentMp(p.actor)) / (most * 0.05));
    // An attacker without MP gets the full second trait value, and each twentieth it still has
    // costs a point. With a value of 30, half the MP missing gives 10 + 30 - 20 = 20 percent. The
    // floor of 0 keeps a small value from lowering the damage.
    p.hp = raisedBy(p.hp, std::max(truncated(missing + static_cast<float>(trait[1] - 20)), 0));
}

void raiseBySpeed(const AttackPrediction& p) {
    if (const int64_t perPoint = p.actor.getSpecialInt(Traits::SpeedDamage); perPoint != 0)
        p.hp = raisedBy(p.hp, perPoint * p.actor.getTotalAbility(Ability::Speed));
}

// The second trait value applies when the attacker already looks towards the target, the first
// when it doesn't.
void raiseByFacing(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::FacingBonus);
    if (trait.size() == 0) return;
    const bool facing = p.actor.direction == p.actor.getActionDirect(p.target.cell_x, p.target.cell_y);
    p.hp = raisedBy(p.hp, trait[facing ? 1 : 0]);
}

void addLevelDamage(const AttackPrediction& p) {
    p.hp = boundedSum(p.hp, -shareOf(levelOf(p.actor), p.actor.getSpecialInt(Traits::LevelDamage)));
}

// Only stores the chance in the entry; nothing is rolled here.
void blockCounter(const AttackPrediction& p) {
    const int chance = p.actor.getSpecialInt(Traits::BlocksCounter);
    if (chance != 0 && !p.target.isHadSpecial(Traits::UnblockableCounter)) p.entry.seid783Value = chance;
}

// --- After the preview

void addBloodlust(const AttackPrediction& p) {
    if (p.actor.buffFlags[States::Bloodlust] != 1) return;
    const auto power = static_cast<float>(p.actor.getRealAbility(Ability::Power, false, -1, -1, true));
    // Power 200 with a buff value of 25 adds 50 damage. The sum is made in floating point and cut
    // to a whole number once, at the end.
    p.hp = boundedWhole(static_cast<float>(p.hp) - power * buffValue(p.actor, States::Bloodlust) / 100.0f);
}

void strikeWithMp(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::MpStrike);
    if (trait.size() == 0) return;
    const int cost = shareOf(totalMp(p.actor), trait[0]);
    // The cost must stay below the current MP, so this strike never takes the last point, whereas
    // fuelWithMp may spend all of it.
    if (cost >= currentMp(p.actor)) return;
    p.action.actorMpCost = cost;
    // Every MP spent deals the second trait value in damage: a cost of 20 at 3 each adds 60.
    p.hp = boundedSum(p.hp, -int64_t{cost} * trait[1]);
}

// One roll decides for the whole list, so either all the listed buffs go or none do. A blow with
// hit rate 0 doesn't roll.
void rollDispel(const AttackPrediction& p) {
    static constexpr int kDispelled[] = {States::Thorns,        States::DefensiveStance,
                                         States::Brittle,       States::Enduring,
                                         States::Charging,      States::Withered,
                                         States::Purified,      States::MpGuard,
                                         States::PowerBlessing, States::IntelligenceBlessing};
    if (p.entry.hitRate == 0 || !Dice::chance(sumOfGroupHeads(p.actor, Traits::Dispel))) return;
    // Only raised abilities are lowered; those already lowered are left alone.
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (p.target.buffFlags[abilityState(ability)] > 0) p.mark(abilityState(ability), kLower);
    for (const int buffId : kDispelled)
        if (p.target.buffFlags[buffId] > 0) p.mark(buffId, kTakeOff);
}

}  // namespace

// The order matters. The slaying damage comes first so that the drains which use the damage see
// it, and MP is burnt after the drain so that burning doesn't reduce what can be drained.
void drainByAttack(AttackPrediction& p) {
    slayWounded(p);
    gainMpWhenHit(p);
    stealLife(p);
    drainMpByDamage(p);
    burnMp(p);
    gainMpOnce(p);
    payBloodPrice(p);
}

// Each step works on the result of the one before, so moving one changes the numbers. Level damage
// follows absorbWithMp and so isn't absorbed by MP, but it precedes the cuts for Enduring and
// FrostArmour, which do reduce it.
void finishAttackDamage(AttackPrediction& p) {
    p.entry.sureHit = p.actor.alwaysHits != 0;
    leaveOneHp(p);
    spareInvulnerable(p);
    addFinalDamage(p);
    crushBrittle(p);
    raiseByMissingMp(p);
    raiseBySpeed(p);
    raiseByFacing(p);
    absorbWithMp(p);
    addLevelDamage(p);
    cutByBuff(p, States::Enduring);
    resistWhenAlone(p);
    cutByBuff(p, States::FrostArmour);
    blockCounter(p);
}

// Must run after the preview has been copied from the entry. These steps change the real result
// while the preview keeps the earlier numbers.
void addHiddenAttackEffects(AttackPrediction& p) {
    addBloodlust(p);
    strikeWithMp(p);
    rollDispel(p);
}

}  // namespace effects
