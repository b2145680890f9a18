/*
 * Changes what the history keeps about a hero: one attribute, a set of abilities taken from
 * another hero, an item or the picture. initPara only stores ids and numbers; HandleScript looks
 * the heroes up when the command runs, writes to them at once and answers kDone. An unknown hero
 * ends a command before anything is written.
 */
#include "script/story/HeroCommands.h"

#include <algorithm>

#include "data/rows/JobRows.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "script/ScriptAttributes.h"

namespace {

enum AttributeChange { kSetAttribute, kRaiseAttribute, kLowerAttribute };

// Raising stops at the limit, which is the sum of the base and goods values, and lowering stops at
// 0. With base 100, goods 20 and a current value of 110, raising by 30 gives 120 and lowering by
// 150 gives 0.
void changeWithinLimit(HistoryActor& unit, int ability, int mode, int amount) {
    const auto& [base, goods, current] = kAbilityKeys[static_cast<size_t>(ability)];
    const int limit = wrappingAdd(unit.getActorIdAttributeValue(base), unit.getActorIdAttributeValue(goods));
    // Held in 64 bits, so that adding or taking away the amount can't overflow before the result
    // is brought back to an int.
    const int64_t now = unit.getActorIdAttributeValue(current);
    const int changed = mode == kRaiseAttribute ? std::min(saturated(now + amount), limit)
                                                : std::max(saturated(now - amount), 0);
    unit.setActorIdAttribute(current, changed);
}

void copyAttribute(AttributeKey key, const HistoryActor& source, HistoryActor& target) {
    target.setActorIdAttribute(key, source.getActorIdAttributeValue(key));
}

}  // namespace

void ScriptSetActorAbility::initPara(ParamReader& in) {
    hero_ = in.value();
    attribute_ = in.value();
    mode_ = in.value();
    value_ = in.low();
}

int ScriptSetActorAbility::HandleScript() {
    HistoryActor* const unit = history->heroes.find(hero_);
    // Other modes end here, so below this line each mode that isn't kSetAttribute either raises or
    // lowers.
    if (!unit || mode_ < kSetAttribute || mode_ > kLowerAttribute) return kDone;
    const bool adds = mode_ != kSetAttribute;
    // The sign carries the direction for the plain attributes and the face. changeWithinLimit gets
    // value_ without it, as it goes by the mode itself.
    const int amount = mode_ == kLowerAttribute ? -value_ : value_;
    // Only raising and lowering are held to the limit here; setting one of these two goes on to
    // the branches below.
    if (adds && (attribute_ == ScriptedAttribute::MpLimit || attribute_ == ScriptedAttribute::Hp))
        changeWithinLimit(*unit, attribute_ == ScriptedAttribute::Hp ? Ability::Hp : Ability::Mp, mode_,
                          value_);
    else if (attribute_ == ScriptedAttribute::Face)
        unit->faceId = wrappingAdd(adds ? unit->faceId : 0, amount);
    else if (attribute_ >= 0 && attribute_ < ScriptedAttribute::Face)
        unit->setActorIdAttribute(kScriptedAttributes[attribute_], amount, adds);
    return kDone;
}

void ScriptActorAbilityCopy::initPara(ParamReader& in) {
    source_ = in.value();
    target_ = in.value();
}

int ScriptActorAbilityCopy::HandleScript() {
    HistoryActor *const source = history->heroes.find(source_), *const target = history->heroes.find(target_);
    if (!source || !target) return kDone;
    // Hp and Mp are left out, so the target keeps its own.
    for (int attribute = 0; attribute < ScriptedAttribute::Face; ++attribute)
        if (attribute != ScriptedAttribute::Hp && attribute != ScriptedAttribute::Mp)
            copyAttribute(kScriptedAttributes[attribute], *source, *target);
    copyAttribute("BASE_SPEED", *source, *target);
    target->keepWrittenAbilities();
    target->scriptMark = source->scriptMark;
    return kDone;
}

void ScriptAbilityChooseCopy::initPara(ParamReader& in) {
    source_ = in.value();
    target_ = in.value();
    choice_ = in.wide();
}

int ScriptAbilityChooseCopy::HandleScript() {
    HistoryActor *const source = history->heroes.find(source_), *const target = history->heroes.find(target_);
    // A hero named as both source and target ends here, so an item slot is never set from itself.
    if (!source || !target || source == target) return kDone;
    // 17 and 18 give CurrentFive, 19 and 20 the attribute after it, and so on up to 25 and 26 for
    // the fifth. A choice outside the three groups copies nothing.
    if (choice_ >= 17 && choice_ <= 26) {  // two numbers each
        copyAttribute(kScriptedAttributes[ScriptedAttribute::CurrentFive + (choice_ - 17) / 2], *source,
                      *target);
    } else if (choice_ >= 33 && choice_ <= 37) {
        // One number each: 33 gives BaseFive itself and 37 gives BaseFive + 4.
        copyAttribute(kScriptedAttributes[ScriptedAttribute::BaseFive + choice_ - 33], *source, *target);
    } else if (choice_ == 46 || choice_ == 49 || choice_ == 52) {
        // The choices lie three apart, so 46, 49 and 52 become the slots 0, 1 and 2.
        const auto slot = static_cast<size_t>(choice_ - 46) / 3;
        target->equipSlots[slot].setGoods(source->equipSlots[slot]);
    }
    return kDone;
}

void ScriptAssignSImage::initPara(ParamReader& in) {
    hero_ = in.value();
    picture_ = in.value();
}

int ScriptAssignSImage::HandleScript() {
    // One number serves two purposes. From 401 on it is the picture itself, up to 7 it is the
    // colour, with negative numbers counted as 0, and between them it changes neither. So 3 sets
    // only the colour, while 0 sets colour 0 and also brings back the picture of the job.
    constexpr int kLastColour = 7, kFirstOwnPicture = 401;
    HistoryActor* const unit = history->heroes.find(hero_);
    if (!unit) return kDone;
    if (picture_ >= kFirstOwnPicture) unit->unitImageId = picture_;
    if (picture_ <= kLastColour) unit->imageGrade = std::max<int>(picture_, 0);
    if (picture_ == 0 && unit->jobRow()) unit->unitImageId = unit->jobRow()->imageId;
    history->LoadBattleActorImage(hero_);
    return kDone;
}
