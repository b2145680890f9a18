// The special traits of a unit.
#include <cstdlib>

#include "base/Dice.h"
#include "data/ChessData.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/History.h"
#include "model/unit/BuildSteps.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/TraitTable.h"
#include "model/unit/Traits.h"
#include "model/wars/StandDetailsTool.h"

namespace {

enum OpeningCondition { kNoCondition, kNeedsQuality };

// The first value of a trait's quality list is its condition; with kNeedsQuality the second is the
// quality that the unit must reach.
int openingCondition(const Seid& trait) {
    return valueAt(trait.quality, 0);
}

}  // namespace

// --- Getting traits

void HistoryActor::AddSpecialEffect(int traitId, int level, bool fromStrengthen) {
    if (traitId == 0) return;
    if (fromStrengthen) {
        // A strengthening names a property, whose trait lies kTraitOfProperty rows further on. An
        // id without a row adds nothing.
        const StrengthenProperty* property = qmData->dic_strengthen_property.row(traitId);
        if (!property) return;
        traitId = property->id + kTraitOfProperty;
    }
    if (const Seid* trait = qmData->dic_seid.row(traitId)) gainTrait(*trait, level);
}

void HistoryActor::gainTrait(const Seid& trait, int level) {
    // A trait that isn't open is dropped, not kept for later.
    if (openingCondition(trait) > kNoCondition && !GetSeidIsOpen(trait.id)) return;
    // A type with an action of its own isn't recorded here; what remains of it is up to that
    // action.
    if (const TraitAction action = traitAction(trait.type)) {
        action(*this, {trait, level});
    } else {
        recordTrait(trait);
    }
    // Repeated after each gained trait, so an assault trait clears these three whether it came
    // before or after the traits that set them.
    if (assaultSeid != 0) {
        hitAreaOverride = 0;
        twiceAttackSure = 0;
        counterTwiceChance = 0;
    }
}

void HistoryActor::addSpecialEffect(int traitId) {
    // Unlike AddSpecialEffect, this records the trait directly: neither its opening condition nor
    // an action of its type counts.
    if (const Seid* trait = qmData->dic_seid.row(traitId)) recordTrait(*trait);
}

void HistoryActor::recordTrait(const Seid& trait) {
    const SeidType* rule = qmData->net_seid_add.row(trait.type);
    if (!rule) return;
    const TraitParams params({trait.params.begin(), trait.params.end()});
    // The first trait of a type is stored whole. Later ones are merged into it by the rule of
    // their type.
    const auto [entry, isNew] = specials.try_emplace(rule->type, params);
    if (!isNew) mergeTrait(entry->second, params, *rule);

    if (trait.type == Traits::ExtraSpeed)
        setActorIdAttribute("GOODS_ADD_SPEED", getSpecialInt(Traits::ExtraSpeed));
    // Rolled again for each such trait, after the merge. A later miss doesn't take the flag back.
    if (trait.type == Traits::MayActTwice && Dice::chance(getSpecialInt(Traits::MayActTwice)))
        extraActionFlag = 1;
}

bool HistoryActor::GetSeidIsOpen(int traitId) const {
    const Seid* trait = qmData->dic_seid.row(traitId);
    // False for a trait without a condition too, which is why gainTrait looks at the condition
    // first.
    return trait && openingCondition(*trait) == kNeedsQuality && quality >= valueAt(trait->quality, 1);
}

// --- Asking for traits

bool HistoryActor::isHadSpecial(int type) const {
    if (!specials.contains(type)) return false;
    // A season ban only hides the trait from the player's own units; its entry stays in specials.
    const bool banned = side == Sides::Own && history->seasonBattle &&
                        history->BattleMode == BattleModes::Season &&
                        StandDetailsTool::getInstance()->bannedSeids.contains(type);
    return !banned;
}

const TraitParams& HistoryActor::getSpecialMap(int type) const {
    static const TraitParams kNone;
    // Callers hold on to the reference, so a missing or banned trait answers one lasting empty
    // set.
    return isHadSpecial(type) ? specials.find(type)->second : kNone;
}

IntMap HistoryActor::getDicHeroSeid(bool onlyHero) const {
    IntMap traits;
    const IntMap replaced = valueAt(exclusiveGemEffects, GemEffect::Replaced);
    const IntMap replacements = valueAt(exclusiveGemEffects, GemEffect::Replacements);
    if (heroRow()) {
        for (const auto& [position, traitId] : heroSeids) {
            // A gem can swap a hero's trait: the trait leads to a gem, and the gem to the new
            // trait. If the gem has no replacement, the old trait is left out altogether.
            const auto gem = replaced.find(traitId);
            if (gem == replaced.end()) {
                append(traits, traitId);
            } else if (const auto found = replacements.find(gem->second); found != replacements.end()) {
                append(traits, found->second);
            }
        }
    }
    // With onlyHero just the gem's exclusive traits are missing; the given traits of a season
    // enemy still follow.
    if (!onlyHero)
        for (const auto& [position, traitId] : valueAt(exclusiveGemEffects, GemEffect::Exclusive))
            append(traits, traitId);
    if (side == Sides::Enemy && history->BattleMode == BattleModes::Season)
        for (const IntMap* given : {&externalSeids, &scriptSeids})
            for (const auto& [position, traitId] : *given)
                if (traitId != 0) append(traits, traitId);
    return traits;
}

// --- Traits that act once the others are known

void setSpecialAddAbility(HistoryActor& unit) {
    if (!unit.isHadSpecial(Traits::GrowthBoost)) return;
    enum Mode { kWorstFirst = 1, kBestFirst };
    const TraitParams& params = unit.getSpecialMap(Traits::GrowthBoost);
    const int count = params[0], tenths = params[1], mode = params[2];

    struct Growth {
        int ability;
        float rate;
    };
    std::array<Growth, 5> order;
    // The ability is also the index, so Power to Fortune must be 0 to 4. All rates are read before
    // any is raised.
    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
        order[static_cast<size_t>(ability)] = {ability, unit.getGrownValue(ability, true)};
    // Ties stay in ability order, and another mode sorts nothing. With rates 1.0, 1.5, 1.5, 0.8,
    // 1.2, best first and a count of 2, abilities 1 and 2 grow.
    if (mode == kBestFirst) std::ranges::stable_sort(order, std::greater(), &Growth::rate);
    if (mode == kWorstFirst) std::ranges::stable_sort(order, std::less(), &Growth::rate);
    for (int i = 0; i < std::min(count, 5); ++i)
        unit.SetExtraGrow(order[static_cast<size_t>(i)].ability, -1, tenths);
}

void GetSeidAddSkill(HistoryActor& unit) {
    for (const TraitGroup skill : TraitGroups(unit, Traits::GrantsSkills))
        if (unit.CurSkillLevelIsNull(skill[0])) unit.traitSkills.insert(skill[0]);
}
