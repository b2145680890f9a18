/*
 * Applies trait types whose parameters are merged over all traits of the unit before they take
 * effect. traitTotal finds the function for a type, and that function gets the unit and the merged
 * list. The simple ones write a field or add points to the goods part of an ability; the others
 * add shares of values that the unit has at that moment, so they need those values to be up to
 * date when they run. None of these types has an entry in kActions.
 */
#include "model/Arithmetic.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/TraitTable.h"
#include "model/unit/Traits.h"

namespace {

constexpr int kSwords = 1, kFans = 30;  // item categories

const AbilityKeys& keysOf(int ability) {
    return kAbilityKeys[static_cast<size_t>(ability)];
}

void addToGoodsShare(HistoryActor& unit, int ability, int value) {
    unit.setActorIdAttribute(keysOf(ability).goods, value, true);
}

/// Adds a share of the current value of one ability to another one.
void addShare(HistoryActor& unit, int ability, int source, int percent) {
    // Reads the current value of the source and adds to the goods part of the target: an
    // intelligence of 200 and 15 percent give defence 30 points.
    addToGoodsShare(unit, ability, percentOf(unit.getActorIdAttributeValue(keysOf(source).current), percent));
}

template <auto Field>
void first(HistoryActor& unit, const TraitParams& params) {
    // Overwrites, since the parameters are merged already. The cast narrows to the field, so 256
    // in the uint8_t hitAreaOverride becomes 0.
    unit.*Field = static_cast<std::remove_reference_t<decltype(unit.*Field)>>(params[0]);
}

template <int Ability>
void amount(HistoryActor& unit, const TraitParams& params) {
    addToGoodsShare(unit, Ability, params[0]);
}

template <int Ability>
void share(HistoryActor& unit, const TraitParams& params) {
    addShare(unit, Ability, Ability, params[0]);
}

// --- HP and MP

/// Raises the capacity and what is left of it.
void addPoints(HistoryActor& unit, int ability, int value) {
    addToGoodsShare(unit, ability, value);
    // Moves together with the capacity, so a unit that lacks 20 HP still lacks 20 afterwards.
    unit.setActorIdAttribute(keysOf(ability).current, value, true);
}

void limitToCapacity(HistoryActor& unit, int ability) {
    const int capacity = unit.getTotalAbility(ability);
    const AttributeKey current = keysOf(ability).current;
    // Only ever lowers: with a capacity of 120, 150 becomes 120 and 90 stays. It has to follow
    // addPoints, which changes both sides of the comparison.
    if (capacity < unit.getActorIdAttributeValue(current)) unit.setActorIdAttribute(current, capacity);
}

void hp(HistoryActor& unit, const TraitParams& params) {
    // The special summon gets no points from the trait, but its HP is still limited.
    if (unit.actorId != kSpecialSummon) addPoints(unit, Ability::Hp, params[0]);
    limitToCapacity(unit, Ability::Hp);
}

void mp(HistoryActor& unit, const TraitParams& params) {
    addPoints(unit, Ability::Mp, params[0]);
    limitToCapacity(unit, Ability::Mp);
}

template <int Ability>
void shareOfPoints(HistoryActor& unit, const TraitParams& params) {
    // The share is of the base value, so points from goods don't raise it: a base of 400 and 10
    // percent add 40 to the capacity and to what is left.
    addPoints(unit, Ability, percentOf(unit.getActorIdAttributeValue(keysOf(Ability).base), params[0]));
    limitToCapacity(unit, Ability);
}

// --- Abilities

void defenceFromIntelligence(HistoryActor& unit, const TraitParams& params) {
    addShare(unit, Ability::Defence, Ability::Intelligence, params[0]);
}

void shareOfFiveAbilities(HistoryActor& unit, const TraitParams& params) {
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
        addShare(unit, ability, ability, params[0]);
}

void shareOfSpeed(HistoryActor& unit, const TraitParams& params) {
    const JobAttr* job = unit.jobRow();
    // Speed is built from the job row and the goods part instead of the current value that
    // addShare uses. A unit without a job row counts 0 for it: 20 from the job and 10 from goods
    // at 10 percent add 3.
    const int speed = wrappingAdd(job ? job->spe : 0, unit.getActorIdAttributeValue("GOODS_ADD_SPEED"));
    addToGoodsShare(unit, Ability::Speed, percentOf(speed, params[0]));
}

/// For each of weapon and armour that is of a category.
void itemCategory(HistoryActor& unit, const TraitParams& params) {
    const int category = params[0], target = params[1], value = params[2];
    // Slot 0 is the weapon and slot 1 the armour. When both are of the category, the bonus is
    // given twice.
    for (size_t slot : {0, 1}) {
        const HistoryGoods& goods = unit.equipSlots[slot];
        if (!goods.isGoods() || goods.getItId() != category) continue;
        for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
            if (namesAbility(target, ability)) addShare(unit, ability, ability, value);
        // Speed takes the value as plain points, not as percent: a value of 5 adds 10 to a power
        // of 200, but 5 to speed.
        if (namesAbility(target, Ability::Speed)) addToGoodsShare(unit, Ability::Speed, value);
    }
}

void weaponMastery(HistoryActor& unit, const TraitParams& params) {
    const int category = unit.equipSlots[0].getItId();
    // With a power of 200 and 10 percent, a sword adds 20 to power and a fan adds 20 to
    // intelligence. Other categories add nothing.
    if (category == kSwords) addShare(unit, Ability::Power, Ability::Power, params[0]);
    if (category == kFans)  // a share of power here too
        addShare(unit, Ability::Intelligence, Ability::Power, params[0]);
}

void onlyWeapon(HistoryActor& unit, const TraitParams& params) {
    const HistoryGoods& weapon = unit.equipSlots[0];
    if (weapon.isGoods() && weapon.getItId() == params[0])
        addShare(unit, Ability::Power, Ability::Power, params[1]);
}

// --- Auras

void strengtheningAuras(HistoryActor& unit, const TraitParams&) {
    // Leaves the merged parameters aside and goes through the groups one by one, so that each aura
    // keeps its own code, value and range, at positions 0, 1 and 2.
    for (const TraitGroup aura : TraitGroups(unit, Traits::StrengtheningAura))
        for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
            if (namesAbility(aura[0], ability)) unit.rangeEffects.add(ability, true, {aura[2], aura[1], 100});
}

void harmfulAura(HistoryActor& unit, const TraitParams& params) {
    // The counterpart of stateAura with the same order of parameters, but the flag is false and
    // the value -1.
    for (int state = TraitTarget::FirstState; state <= TraitTarget::LastState; ++state)
        if (namesState(params[0], state)) unit.rangeEffects.add(state, false, {params[2], -1, params[1]});
}

// --- Energy

void energyBar(HistoryActor& unit, const TraitParams&) {
    // Both kinds of bar count in this one attribute and start it at 0; the flag set afterwards
    // tells them apart.
    unit.setActorIdAttribute("ACTOR_CUR_ENERGY", 0);
    unit.setHadEnergy(true);
}

void shieldBar(HistoryActor& unit, const TraitParams&) {
    unit.setActorIdAttribute("ACTOR_CUR_ENERGY", 0);
    unit.setRaiseShield(true);
}

constexpr struct Total {
    int type;
    TraitTotal total;
} kTotals[] = {
    {7, amount<Ability::Power>},
    {8, amount<Ability::Intelligence>},
    {9, amount<Ability::Defence>},
    {10, amount<Ability::Explosion>},
    {11, amount<Ability::Fortune>},
    {12, hp},
    {13, mp},
    {26, first<&TraitValues::hitAreaOverride>},
    {30, first<&TraitValues::counterImmunity>},
    {31, first<&TraitValues::traitValue31>},
    {48, first<&TraitValues::preemptChance>},
    {111, first<&TraitValues::criticalDamageBonus>},
    {201, share<Ability::Power>},
    {202, share<Ability::Intelligence>},
    {203, share<Ability::Defence>},
    {204, share<Ability::Explosion>},
    {205, share<Ability::Fortune>},
    {206, shareOfPoints<Ability::Hp>},
    {207, shareOfPoints<Ability::Mp>},
    {274, first<&TraitValues::specialAutoItem>},
    {351, strengtheningAuras},
    {354, harmfulAura},
    {359, defenceFromIntelligence},
    {416, first<&TraitValues::divertPercent>},
    {603, itemCategory},
    {604, weaponMastery},
    {758, shareOfFiveAbilities},
    {819, shareOfSpeed},
    {837, energyBar},
    {841, onlyWeapon},
    {880, shieldBar},
};

}  // namespace

TraitTotal traitTotal(int type) {
    // A linear search, so unlike kActions this table needs no order. If a type stood here twice,
    // the first entry would be used.
    const Total* found = std::ranges::find(kTotals, type, &Total::type);
    return found != std::end(kTotals) ? found->total : nullptr;
}
