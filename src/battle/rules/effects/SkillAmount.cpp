// What a skill costs, and its damage before its kind has a say.
#include "battle/rules/Facts.h"
#include "battle/rules/effects/SkillPrediction.h"
#include "data/ChessData.h"
#include "model/state/History.h"

namespace effects {
namespace {

constexpr int kAnyElement = 999;

// Ability times land, still a hundred times too large. Whoever uses it divides, as findSkillAmount
// and the healing kinds do, so that rounding happens late.
int64_t skillAttackProduct(const SkillPrediction& p) {
    int64_t ability = p.actorAbility(p.isMartial() ? Ability::Power : Ability::Intelligence);
    if (p.actor.crossAbilityPercent != 0)
        ability += shareOf(p.actorAbility(Ability::Power), p.actor.crossAbilityPercent);
    return ability * p.actorLand;
}

/// A martial skill meets defence and a little intelligence, all others intelligence alone.
int64_t skillDefenceValue(const SkillPrediction& p) {
    const TraitParams& mixed = p.target.getSpecialMap(Traits::MixedDefence);
    int64_t land = facts::terrainGain(p.target);
    int64_t intelligence = facts::ability(p.target, Ability::Intelligence);
    if (p.isMartial()) {
        const int64_t defence =
            int64_t{facts::ability(p.target, Ability::Defence)} + shareOf(intelligence, mixed[0]);
        // Three tenths of the defence and a fifth of the intelligence, both on their land: defence
        // 200, intelligence 100 and land 110 give 66 + 22 = 88.
        return 3 * (defence * land / 100) / 10 + intelligence * land / 500;
    }
    if (p.skill.type == SkillTypes::Magic) {
        if (mixed[1] != 0) intelligence += shareOf(facts::ability(p.target, Ability::Defence), mixed[1]);
        // Comes off the land before the product, so it weakens the whole value and not just a
        // terrain bonus.
        land -= p.actor.getSpecialInt(Traits::SkillIgnoresTerrain);
    }
    return intelligence * land / 100;
}

// --- The percent

/// The value of the first of the pairs that names the element.
int valueForElement(std::span<const int16_t> pairs, int element) {
    // Stops before a last element that has no value beside it.
    for (size_t i = 0; i + 1 < pairs.size(); i += 2)
        if (pairs[i] == kAnyElement || pairs[i] == element) return pairs[i + 1];
    return 0;
}

// Adds up every trait of the type on the terrain, but takes one value from each. A missing terrain
// row gives 0.
int terrainElementPercent(const LandAttr* terrain, int traitType, int element) {
    if (!terrain) return 0;
    int sum = 0;
    for (const int id : terrain->seids)
        if (const Seid* trait = qmData->dic_seid.row(id); trait && trait->type == traitType)
            sum += valueForElement(trait->params, element);
    return sum;
}

int casterSkillBonus(const SkillPrediction& p) {
    return bounded(int64_t{sumOfGroupsAbout(p.actor, Traits::ElementBonus, p.skill.skillType)} +
                   sumOfGroupsAbout(p.actor, Traits::SkillTypeBonus, p.skill.type) +
                   p.actor.getSpecialInt(Traits::Potency));
}

int casterTerrainBonus(const SkillPrediction& p) {
    // The terrain of the cell that the action starts from, which is not read from the actor
    // itself.
    const LandAttr* terrain = qmData->map_terrain.row(history->terrainAt(p.action.fromX, p.action.fromY));
    return terrainElementPercent(terrain, Traits::ElementBonus, p.skill.skillType);
}

int targetSkillGuard(const SkillPrediction& p) {
    // Only the first pair of the guard's parameters counts. The size is checked first because a
    // span of two needs two values. The result is negative, since it is added to the percent.
    const Seid* guard =
        p.target.skillGuardSeid != 0 ? qmData->dic_seid.row(p.target.skillGuardSeid) : nullptr;
    const bool complete = guard && guard->params.size() >= 2;
    const int cut = complete ? valueForElement(std::span(guard->params).first(2), p.skill.skillType) : 0;
    return -cut - p.target.skillDamageCut;
}

int targetTerrainGuard(const SkillPrediction& p) {
    return -terrainElementPercent(p.targetTerrain, Traits::ElementResistance, p.skill.skillType);
}

int elementMastery(const SkillPrediction& p) {
    constexpr int kFire = 900, kEarth = 903;
    if (p.skill.skillType == kFire) return p.actor.skillType900Percent;
    return p.skill.skillType == kEarth ? p.actor.skillType903Percent : 0;
}

}  // namespace

// The order matters: the base needs attackProduct, and kinds later read baseChange. Level 30,
// product 20000 and defence value 80 give 30 + (200 - 80) / 3 + 25 = 95; at 120 percent that is
// -114, and power 150 makes it -171. The bound of -1 keeps a strong defence from turning the base
// into healing.
void findSkillAmount(SkillPrediction& p) {
    p.attackProduct = skillAttackProduct(p);
    const int64_t base = levelOf(p.actor) + (p.attackProduct / 100 - skillDefenceValue(p)) / 3 + 25;
    const int64_t percent =
        100LL + sumOf<casterSkillBonus, casterTerrainBonus, targetSkillGuard, targetTerrainGuard>(p);
    p.baseChange = std::min(shareOf(shareOf(-base, percent), 100 + elementMastery(p)), -1);

    const int power = p.skill.power;
    // The deadly power goes 10 beyond the target's current HP.
    p.hp = power == SkillPrediction::kDeadlyPower ? bounded(-10LL - currentHp(p.target))
                                                  : shareOf(p.baseChange, power);
    // A skill of power 0 does no damage, so it gets no flat part either.
    if (power != 0) p.hp = boundedWhole(p.hp - static_cast<double>(p.hurtNum()));
}

// The costs are assigned, so working out several targets doesn't add them up. They must be set
// before applySkillKind, where some kinds replace them.
void findSkillCost(SkillPrediction& p) {
    const bool takesAll = p.skill.seid == SkillKinds::Insight;
    p.action.actorMpCost = takesAll ? currentMp(p.actor) : p.skill.GetMpConsume(&p.actor, 0);
    if (p.skill.seid == SkillKinds::Berserk) p.action.actorHpLoss = totalHp(p.actor) / 2;
}

}  // namespace effects
