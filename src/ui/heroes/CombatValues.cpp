/*
 * Splits a combat value into what the hero has and what the states of a battle add or take. For
 * Speed both parts come from sources of their own; for the other abilities the change is a
 * percentage of the value.
 */
#include "ui/heroes/CombatValues.h"

#include "data/rows/JobRows.h"
#include "model/Arithmetic.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"

namespace {

float percentByStates(const HistoryActor& hero, int ability) {
    const auto of = [&hero](int state) {
        return hero.getFiveAbilityBuffEffect(hero.buffFlags[state], state);
    };
    // The state ids of the abilities lie two apart: ability 3 reads States::Power + 6.
    float percent = of(States::Empowered) +
                    hero.getFiveAbilityTypeBuffEffect(hero.buffFlags[States::Bulwark], States::Bulwark) +
                    of(States::Power + 2 * ability) + of(States::Overdrive) + of(States::Inspired);
    if (ability == Ability::Power)
        percent += of(States::PowerBlessing) + of(States::Rage) - of(States::Fortress);
    if (ability == Ability::Intelligence) percent += of(States::IntelligenceBlessing);
    return percent;
}

int percentByDeaths(const HistoryActor& hero) {
    return wrappingMul(hero.getSpecialMap(Traits::FeedsOnDeaths)[1],
                       valueAt(hero.seidStacks, Traits::FeedsOnDeaths));
}

}  // namespace

CombatValue combatValueOf(HistoryActor& hero, int ability) {
    if (ability == Ability::Speed)
        return {(hero.jobRow() ? hero.jobRow()->spe : 0) + hero.getActorIdAttributeValue("GOODS_ADD_SPEED"),
                hero.GetActorSpeed(2)};
    const int value = hero.getRealAbility(ability, false, -1, -1, true);
    // A value of 250 at 15 percent makes 37.5, which is cut to 37.
    const int change = truncated(static_cast<float>(value) * percentByStates(hero, ability) / 100);
    // The share for deaths is also taken from the plain value, so the two percentages add up and
    // do not compound.
    return {value,
            wrappingAdd(change, ability == Ability::Power ? percentOf(value, percentByDeaths(hero)) : 0)};
}
