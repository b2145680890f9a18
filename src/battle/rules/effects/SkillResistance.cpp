// What the target's buffs and traits take off a skill.
#include "battle/rules/effects/SkillPrediction.h"
#include "model/unit/MoveList.h"
#include "model/unit/TraitGroups.h"

namespace effects {
namespace {

void refundOverheal(const SkillPrediction& p) {
    // Damage counts as 0 percent, so from here on the amount is positive and can serve as a
    // divisor below.
    const int percent = p.hp > 0 ? p.actor.getSpecialInt(Traits::OverhealRefund) : 0;
    if (percent == 0) return;
    const int64_t wasted = int64_t{currentHp(p.target)} + p.hp - totalHp(p.target);
    if (wasted <= 0) return;
    // The refund is the wasted part of the heal, as a share of the MP cost. A heal of 40 at 90 of
    // 100 HP wastes 30; at 50 percent and a cost of 16 that gives back 30 × 800 / 4000 = 6 MP.
    const int refund = scaled(wasted, int64_t{percent} * p.action.actorMpCost, 100LL * p.hp);
    // The action's gain is kept if it is larger already; refunds do not add up.
    p.action.actorMpChange = std::max(p.action.actorMpChange, refund);
}

void resistByType(const SkillPrediction& p) {
    if (p.onItself() || !p.isDamage()) return;
    const int64_t left = 100LL - sumOfGroupsAbout(p.target, Traits::SkillResistance, p.skill.type);
    // Groups that sum to 120 percent would turn damage into healing, so at least 1 percent is
    // left.
    p.hp = shareOf(p.hp, std::max<int64_t>(left, 1));
}

void beReceptive(const SkillPrediction& p) {
    const int percent = p.target.getSpecialInt(Traits::Receptive);
    p.hp = p.hp < 1 ? cutBy(p.hp, percent) : raisedBy(p.hp, percent);
}

/// Only the elements that the trait lists hurt, by the percentage of the last that fits.
void ignoreOtherElements(const SkillPrediction& p) {
    if (!p.isDamage() || !p.target.isHadSpecial(Traits::SelectiveImmunity)) return;
    std::optional<int> percent;
    // No break here: a later group that fits replaces an earlier one, and a splash skill fits them
    // all.
    for (const TraitGroup group : TraitGroups(p.target, Traits::SelectiveImmunity))
        if (p.skill.seid == SkillKinds::Splash ||
            isAbout(Traits::SelectiveImmunity, group[0], p.skill.skillType))
            percent = group[1];
    // Without a fitting group the damage is gone. The upper bound of 0 keeps a percentage below
    // −100 from healing.
    p.hp = percent ? std::min(raisedBy(p.hp, *percent), 0) : 0;
}

void resistFromAfar(const SkillPrediction& p) {
    const TraitParams& trait = p.target.getSpecialMap(Traits::DistantSkillResistance);
    if (trait[1] == 0 || (trait[0] != SkillTypes::kAny && trait[0] != p.skill.type) ||
        MoveList::moveList.empty())
        return;
    if (p.isDamage() && p.actor.getDistance(&p.target) > 1) p.hp = cutBy(p.hp, trait[1]);
}

}  // namespace

void storeSkillDamage(const SkillPrediction& p, const HistoryActor& keeper) {
    if (!p.isDamage() || !keeper.isHadSpecial(Traits::StoresSkillDamage)) return;
    // Noted as a positive number: at −80 and 25 percent, 20 is absorbed and −60 remains. The
    // keeper may be a guard instead of the target.
    p.entry.valueMap.absorbed =
        shareOf(-p.hp, sumOfGroupsAbout(keeper, Traits::StoresSkillDamage, p.skill.type));
    p.hp = boundedSum(p.hp, p.entry.valueMap.absorbed);
}

// Damage is tested anew before several steps because an earlier one may have brought it to 0.
// Storing comes last, so the target stores a share of what its resistances let through.
void resistSkill(SkillPrediction& p) {
    if (p.isDamage()) cutByBuff(p, States::WardAura);
    cutByBuff(p, States::Brittle);
    if (p.isDamage()) absorbWithMp(p);
    refundOverheal(p);
    resistByType(p);
    beReceptive(p);
    ignoreOtherElements(p);
    if (p.isDamage()) cutByBuff(p, States::Enduring);
    resistFromAfar(p);
    storeSkillDamage(p, p.target);
}

}  // namespace effects
