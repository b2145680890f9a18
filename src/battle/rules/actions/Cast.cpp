/*
 * Turns the cells of a skill's area into entries of the action. cover sends a cell either to
 * actOnGround or, through targetOn, to hit, and both end in add, which books the entry into the
 * totals. The methods are const but write to the action through its reference. The centre flag
 * decides which entry sets the main damage and which ones may resist as splash.
 */
#include "battle/rules/actions/Cast.h"

#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/ActingFrom.h"
#include "battle/rules/actions/Totals.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/Traits.h"

namespace {

void actOnGround(const Cast& cast, DPoint cell, bool centre) {
    HistoryActor* inTheWay = facts::opponentAt(cast.caster, cell);
    if (!inTheWay) inTheWay = facts::allyAt(cast.caster, cell);
    if (inTheWay) return cast.add({.actor = inTheWay, .blocked = true}, centre);

    // The power of a Revive skill is the id of the revived unit plus 1. When that unit isn't
    // found, the cell gets no entry.
    HistoryActor* unit =
        cast.skill.seid == SkillKinds::Revive ? history->FindActor(cast.skill.power - 1) : &cast.caster;
    if (unit) cast.place(*unit, cell, centre);
}

}  // namespace

ActionSingleGain Cast::effectOn(HistoryActor& unit) const {
    // Lives until the result has been computed, then puts the caster back on its own cell.
    const ActingFrom there(caster, from);
    return CalcSkillSingleGain(&caster, &unit, &skill, &action);
}

void Cast::add(ActionSingleGain&& entry, bool centre) const {
    // Damage is a negative HP change, so -30 becomes a main hurt of 30. It has to be read before
    // the entry is moved away.
    if (centre) action.mainHurt = -entry.hpChange;
    appendTotalled(action, std::move(entry));
}

void Cast::place(HistoryActor& unit, DPoint cell, bool centre) const {
    ActionSingleGain entry = effectOn(unit);
    entry.placeX = cell.x;
    entry.placeY = cell.y;
    add(std::move(entry), centre);
}

void Cast::resistSplash(ActionSingleGain& entry) const {
    // Healing and hits without damage aren't resisted.
    if (entry.hpChange >= 0) return;
    const TraitParams& resistance = entry.actor->getSpecialMap(Traits::SplashResistance);
    if (resistance[0] == SkillTypes::kAny || resistance[0] == skill.type)
        entry.hpChange = cutBy(entry.hpChange, resistance[1]);
}

void Cast::hit(HistoryActor& unit, bool centre) const {
    ActionSingleGain entry = effectOn(unit);
    // Resistance comes before the kill count, so a blow that it makes survivable isn't counted as
    // a kill.
    if (!centre) resistSplash(entry);
    countKill(action, entry);
    add(std::move(entry), centre);
}

HistoryActor* Cast::targetOn(DPoint cell) const {
    if (skill.object == SkillTargets::Opponents) return facts::opponentAt(caster, cell);
    HistoryActor* ally = facts::allyAt(caster, cell);
    return skill.object == SkillTargets::OtherAllies && ally == &caster ? nullptr : ally;
}

void Cast::cover(DPoint cell, bool centre) const {
    if (!isOnMap(cell)) return;
    if (skill.object == SkillTargets::EmptyCell)
        actOnGround(*this, cell, centre);
    else if (HistoryActor* unit = targetOn(cell))
        hit(*unit, centre);
}
