/*
 * Gives each trait type the action that runs when a unit gains a trait of it. traitAction searches
 * the sorted kActions table and hands back a function pointer, which takes the unit and the trait
 * with its row and level. Many entries are instances of small templates that write one field of
 * TraitValues through a pointer to member; others change attributes, growth or the unit's range
 * effects. Shares that need finished abilities are only queued in abilityShares. A type listed
 * with nothing yields a pointer that does no work, while an unlisted type yields null, so callers
 * can tell the two apart.
 */
#include "model/unit/TraitTable.h"

#include <cstdlib>

#include "base/Dice.h"
#include "model/Arithmetic.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/States.h"

namespace {

using V = TraitValues;

template <auto Field>
void store(HistoryActor& unit, int value) {
    using Type = std::remove_reference_t<decltype(unit.*Field)>;
    // The cast narrows to the width of the field, so a large value wraps: 200 stored in an int8_t
    // field reads back as -56.
    unit.*Field = static_cast<Type>(value);
}

/// For types that others look up by themselves.
void nothing(HistoryActor&, const GainedTrait&) {}

// Ignores the trait's parameters, so gaining the type again leaves the same value.
template <auto Field, int Value>
void constant(HistoryActor& unit, const GainedTrait&) {
    store<Field>(unit, Value);
}

template <auto Field>
void ownId(HistoryActor& unit, const GainedTrait& trait) {
    // Keeps a single id: a later trait written to the same field replaces the earlier one.
    store<Field>(unit, trait.row.id);
}

template <auto Field>
void first(HistoryActor& unit, const GainedTrait& trait) {
    // Replaces instead of adding, so the trait gained last decides. A trait without parameters
    // writes 0.
    store<Field>(unit, trait[0]);
}

template <auto Field>
void sum(HistoryActor& unit, const GainedTrait& trait) {
    // Adds in int and then narrows in store: an int8_t field at 100 that gains 60 ends at -96.
    store<Field>(unit, wrappingAdd(unit.*Field, trait[0]));
}

// --- Attributes

void addGoods(HistoryActor& unit, int ability, int value) {
    // The last argument makes this an addition to what the attribute holds; the calls without it
    // overwrite.
    unit.setActorIdAttribute(kAbilityKeys[static_cast<size_t>(ability)].goods, value, true);
}

template <int Ability>
void ability(HistoryActor& unit, const GainedTrait& trait) {
    addGoods(unit, Ability, trait[0]);
}

/// The parameter of the level, the last one for higher levels.
template <int Ability>
void abilityByLevel(HistoryActor& unit, const GainedTrait& trait) {
    const int last = static_cast<int>(trait.row.params.size()) - 1;
    // Level 1 reads position 0. With three parameters, level 5 gives 4 and is clamped to 2. With
    // no parameters last is -1, and std::max keeps the upper bound from falling below the lower
    // one, which std::clamp doesn't allow; the read then gives 0.
    const int position = std::clamp(trait.level - 1, 0, std::max(last, 0));
    addGoods(unit, Ability, trait[static_cast<size_t>(position)]);
}

void shareOfDefence(HistoryActor& unit, int percent) {
    addGoods(unit, Ability::Defence, percentOf(unit.getActorIdAttributeValue("CUR_DEFENCE"), percent));
}

void shareOfHp(HistoryActor& unit, int percent) {
    // Takes the share of BASE_HP, so HP from goods doesn't count: a base of 500 and 10 percent add
    // 50.
    addGoods(unit, Ability::Hp, percentOf(unit.getActorIdAttributeValue("BASE_HP"), percent));
}

/// Intelligence for the jobs that live by it, power for the others.
void shareOfMainAbility(HistoryActor& unit, int percent) {
    const int job = unit.getActorJobType();
    const int main =
        job == JobTypes::Strategist || job == JobTypes::AllRounder ? Ability::Intelligence : Ability::Power;
    // The same ability is both the source of the share and the one that is raised.
    const AttributeKey current = kAbilityKeys[static_cast<size_t>(main)].current;
    addGoods(unit, main, percentOf(unit.getActorIdAttributeValue(current), percent));
}

template <void (*take)(HistoryActor&, int)>
void later(HistoryActor& unit, const GainedTrait& trait) {
    // Stores only the function and the percent, not the trait, whose row is held by reference. The
    // share is worked out when the queue is run, from the abilities as they are then.
    unit.abilityShares.push_back({take, trait[0]});
}

void actsTwice(HistoryActor& unit, const GainedTrait&) {
    unit.setActorIdAttribute("ACTOR_TWICE_ACTOIN", 1);
}

void actsOftener(HistoryActor& unit, const GainedTrait& trait) {
    // A parameter of 2 stores 3, and a missing one stores 1, the same as actsTwice. Both overwrite
    // the attribute, so the two types don't add up.
    unit.setActorIdAttribute("ACTOR_TWICE_ACTOIN", trait[0] + 1);
}

// --- Auras

constexpr int kAround = 2;  // range row that most auras of one parameter have

/// An aura whose range and value stand at two positions.
template <int Type, int RangeAt, int ValueAt>
void aura(HistoryActor& unit, const GainedTrait& trait) {
    // The template arguments exist because the types order their parameters differently: 355 has
    // the value first and the range second, 720 the other way round.
    unit.rangeEffects.add(Type, true, {trait[RangeAt], trait[ValueAt], 100});
}

template <int Type>
void auraAround(HistoryActor& unit, const GainedTrait& trait) {
    unit.rangeEffects.add(Type, true, {kAround, trait[0], 100});
}

/// Says that the unit is near, not how strong it is.
void countedAura(HistoryActor& unit, const GainedTrait& trait) {
    unit.rangeEffects.add(Auras::Engineer, true, {trait[0], 1, 100});
}

void adjacentAura(HistoryActor& unit, const GainedTrait& trait) {
    // A single parameter is the value and the range is kAround, so {5} gives range 2 and value 5.
    // Otherwise the range comes first, so {3, 5} gives range 3 and value 5.
    trait.row.params.size() == 1 ? auraAround<Auras::Mire>(unit, trait)
                                 : aura<Auras::Mire, 0, 1>(unit, trait);
}

void fiveAbilitiesAround(HistoryActor& unit, const GainedTrait& trait) {
    // Counts on the ability numbers being consecutive. Speed comes after Fortune and gets no aura
    // here.
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
        unit.rangeEffects.add(ability, true, {kAround, trait[0], 100});
}

void weakeningAura(HistoryActor& unit, const GainedTrait& trait) {
    // The first parameter is a code that can name several abilities, and each one named gets its
    // own entry. The amount is written as a positive number and negated here: 10 with range 3 adds
    // {3, -10, 100}.
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (namesAbility(trait[0], ability))
            unit.rangeEffects.add(ability, false, {trait[2], -trait[1], 100});
}

void stateAura(HistoryActor& unit, const GainedTrait& trait) {
    // The value is fixed at 1; the second parameter goes to the third number, where the ability
    // auras pass 100.
    for (int state = TraitTarget::FirstState; state <= TraitTarget::LastState; ++state)
        if (namesState(trait[0], state)) unit.rangeEffects.add(state, true, {trait[2], 1, trait[1]});
}

// --- Others

void fixedDamage(HistoryActor& unit, const GainedTrait& trait) {
    unit.fixedAttackDamage = trait[0];
    unit.fixedAttackBonus = trait[1];
}

void damagePercent(HistoryActor& unit, const GainedTrait& trait) {
    // A negative percent, once stored, stays: 10 followed by -20 gives -20, but -20 followed by 10
    // or -30 remains -20.
    if (unit.damagePercent >= 0) first<&V::damagePercent>(unit, trait);
}

void growth(HistoryActor& unit, const GainedTrait& trait) {
    unit.addExtraGrowEffect(trait[0], trait[1]);
}

void growthWithoutPractice(HistoryActor& unit, const GainedTrait& trait) {
    // The third parameter counts from 1 and getPracGrown from 0. With {1, 5, 3, 20} the unit loses
    // 5 for ability 1 while getPracGrown(2) is below 20; at exactly 20 nothing happens. The test
    // is made once, when the trait is gained.
    if (truncated(unit.getPracGrown(trait[2] - 1)) < trait[3]) unit.addExtraGrowEffect(trait[0], -trait[1]);
}

void firstAbilityTransfer(HistoryActor& unit, const GainedTrait& trait) {
    // try_emplace leaves an existing entry of the type untouched, so the first trait stands.
    // Exactly three parameters are kept, missing ones as 0.
    unit.specials.try_emplace(trait.row.type, TraitParams({trait[0], trait[1], trait[2]}));
}

void luckyCaster(HistoryActor& unit, const GainedTrait& trait) {
    // Rolled once when the trait is gained, not for each skill. A success adds to the same field
    // as type 133; the trait's id is recorded whatever the roll gives.
    if (Dice::chance(trait[0])) unit.castPercent = wrappingAdd(unit.castPercent, trait[1]);
    unit.addSpecialEffect(trait.row.id);
}

// Must stay in strictly ascending order of type, because the look-up is a binary search. Put a new
// type at its numeric place.
constexpr struct Entry {
    int type;
    TraitAction action;
} kActions[] = {
    {4, nothing},
    {5, nothing},
    {6, nothing},
    {14, nothing},
    {33, constant<&V::traitValue33, 1>},
    {34, nothing},
    {35, sum<&V::skillType900Percent>},
    {37, sum<&V::skillType903Percent>},
    {39, constant<&V::classHitGuard, 100>},
    {42, sum<&V::skillDamageCut>},
    {43, constant<&V::mpTakesDamage, 1>},
    {44, sum<&V::classPercentCut>},
    {45, first<&V::autoItem>},
    {46, constant<&V::attackByIntelligence, 1>},
    {47, constant<&V::twiceAttackSure, 100>},
    {105, constant<&V::twiceAttackSure, 100>},
    {113, fixedDamage},
    {115, sum<&V::mpAttackPercent>},
    {116, ownId<&V::assaultSeid>},
    {117, nothing},
    {131, constant<&V::traitValue131, 1>},
    {132, nothing},
    {133, sum<&V::castPercent>},
    {134, sum<&V::skillDamagePercent>},
    {180, constant<&V::classHitGuard, 100>},
    {183, sum<&V::reflectPercent>},
    {184, nothing},
    {185, sum<&V::mpShieldRatio>},
    {186, sum<&V::weakenImmunity>},
    {187, sum<&V::stateImmunity>},
    {215, nothing},
    {216, ability<Ability::Speed>},
    {243, nothing},
    {244, nothing},
    {245, nothing},
    {246, constant<&V::raisesPower, 100>},
    {247, constant<&V::raisesDefence, 100>},
    {248, constant<&V::raisesIntelligence, 100>},
    {249, constant<&V::raisesExplosion, 100>},
    {250, constant<&V::raisesFortune, 100>},
    {251, constant<&V::raisesSpeed, 100>},
    {270, actsTwice},
    {273, nothing},
    {275, nothing},
    {304, ownId<&V::skillGuardSeid>},
    {306, nothing},
    {307, ownId<&V::kind8Seid>},
    {308, ownId<&V::type308Seid>},
    {311, nothing},
    {312, nothing},
    {321, ownId<&V::terrainWalkSeid>},
    {352, weakeningAura},
    {353, stateAura},
    {355, aura<Auras::HpRegen, 1, 0>},
    {356, aura<Auras::MpRegen, 1, 0>},
    {357, constant<&V::traitValue357, 100>},
    {360, first<&V::traitValue360>},
    {362, constant<&V::traitValue362, 1>},
    {363, constant<&V::noLandOverlay, 1>},
    {365, abilityByLevel<Ability::Intelligence>},
    {366, abilityByLevel<Ability::Defence>},
    {367, ownId<&V::jobBonusSeid>},
    {368, constant<&V::instantKillFlag, 1>},
    {369, constant<&V::actsAfterCutWalk, 1>},
    {370, nothing},
    {371, nothing},
    {373, first<&V::instantKillChance>},
    {374, first<&V::alwaysHits>},
    {375, first<&V::buff4Inflict>},
    {378, constant<&V::ethereal, 1>},
    {379, constant<&V::passThroughUnits, 1>},
    {380, first<&V::bounceStates>},
    {382, first<&V::extraActionsOnKill>},
    {384, constant<&V::maxAbilityMode, 100>},
    {386, first<&V::mpDrainPercent>},
    {387, nothing},
    {388, nothing},
    {389, constant<&V::markTargetFlag, 1>},
    {390, first<&V::traitValue390>},
    {391, sum<&V::traitValue391>},
    {394, first<&V::traitValue394>},
    {395, constant<&V::lastHpStand, 1>},
    {396, ownId<&V::mpExchangeSeid>},
    {398, sum<&V::moveDoubleBonus>},
    {399, sum<&V::speedGapPercent>},
    {400, sum<&V::rangeDamageCut>},
    {401, sum<&V::terrainSuppress>},
    {402, adjacentAura},
    {403, first<&V::terrainCap>},
    {404, constant<&V::moveAfterAction, 1>},
    {405, fiveAbilitiesAround},
    {407, first<&V::weatherSeidValue>},
    {408, first<&V::damageToShield>},
    {411, ownId<&V::firstHitBonusSeid>},
    {413, first<&V::firstHitBonus>},
    {414, first<&V::distanceDamagePercent>},
    {415, first<&V::crossAbilityPercent>},
    {417, first<&V::turnBonusPercent>},
    {418, first<&V::adjacentGuardPercent>},
    {419, first<&V::mpBreakLimit>},
    {420, auraAround<Auras::Hold>},
    {422, first<&V::criticalBonus>},
    {423, damagePercent},
    {425, first<&V::counterTwiceChance>},
    {426, first<&V::defenceRaiseChance>},
    {427, first<&V::speedRaiseChance>},
    {720, aura<Auras::MainAbility, 0, 1>},
    {748, countedAura},
    {765, aura<Auras::Ground, 0, 1>},
    {768, later<shareOfDefence>},
    {769, later<shareOfHp>},
    {770, later<shareOfMainAbility>},
    {771, aura<Auras::MpOnHit, 1, 0>},
    {800, growth},
    {850, firstAbilityTransfer},
    {858, luckyCaster},
    {1007, ability<Ability::Power>},
    {1008, ability<Ability::Intelligence>},
    {1009, ability<Ability::Defence>},
    {1010, ability<Ability::Explosion>},
    {1011, ability<Ability::Fortune>},
    {10800, growth},
    {10854, growthWithoutPractice},
    {10857, actsOftener},
};
// greater_equal also catches equal neighbours, so a type entered twice stops the build just like
// one out of order.
static_assert(std::ranges::adjacent_find(kActions, std::greater_equal(), &Entry::type) == std::end(kActions),
              "the look-up needs ascending types");

}  // namespace

TraitAction traitAction(int type) {
    // Finds the first type that isn't smaller, which may be another one: 7 lands on the entry of
    // 14, and the comparison below turns that into null. Beyond the last type it returns the end,
    // which must be ruled out before the entry is read.
    const Entry* found = std::ranges::lower_bound(kActions, type, {}, &Entry::type);
    return found != std::end(kActions) && found->type == type ? found->action : nullptr;
}
