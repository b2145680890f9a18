// The chance that a skill lands. The row's own "hit_per" has no part in it.
#include "battle/rules/effects/SkillPrediction.h"

namespace effects {
namespace {

int casterAccuracy(const SkillPrediction& p) {
    const int sense = p.onItself() ? 0 : p.actor.getSpecialMap(Traits::CombatSense)[1];
    return boundedSum(sumOfGroupsAbout(p.actor, Traits::SkillAccuracy, p.skill.type), sense);
}

int targetSkillEvasion(const SkillPrediction& p) {
    if (p.onItself() || !p.isDamage()) return 0;
    return -bounded(int64_t{sumOfGroupsAbout(p.target, Traits::SkillEvasion, p.skill.type)} +
                    p.target.getSpecialMap(Traits::CombatSense)[3] + woundedDodge(p.target));
}

/// After the skill's element the trait lists an amount and the buff that it needs.
int buffedSkillEvasion(const SkillPrediction& p) {
    if (!p.target.seid851Ready) return 0;
    const TraitParams& trait = p.target.getSpecialMap(Traits::BuffedSkillEvasion);
    const int at = static_cast<int>(std::ranges::find(trait, p.skill.skillType) - trait.begin());
    const int buffId = trait[at + 2];
    const bool has =
        buffId == States::Petrified ? p.target.buffFlags[buffId] != 0 : hasNameableState(p.target, buffId);
    return has ? trait[at + 1] : 0;
}

}  // namespace

void findSkillHitChance(SkillPrediction& p) {
    int chance = boundedSum(100, sumOf<casterAccuracy, targetSkillEvasion>(p));
    if (p.target.buffFlags[States::Marked] == 1 && chance != 100)
        chance =
            std::min(boundedWhole(buffValue(p.target, States::Marked) + static_cast<float>(chance)), 100);
    p.entry.hitRate = std::clamp(boundedSum(chance, -buffedSkillEvasion(p)), 0, 100);
}

}  // namespace effects
