// Skills that an action sets off.
#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "model/unit/Neighbours.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

/// Not when there is nobody to hit, nor when the caster would only run.
static bool reachesSomebody(const ActionGain& action) {
    // An action without entries reaches nobody. Entries that have no unit or only carry states do
    // not count.
    return std::ranges::any_of(action.targets, [](const ActionSingleGain& entry) {
        return entry.actor && !entry.onlyCarriesStates;
    });
}

// Works from the action that has just played, so each repeat takes skill and target from the one
// before. If a check fails nothing is cast, and the callers still clear their marks.
void FollowUps::castAgain() {
    SkillAttr* const skill = playedSkill();
    const HistoryActor* const target = firstTarget();
    if (!skill || !isAlive(target) || !canCast(history->curActor)) return;
    // Read before the cast replaces the action. A repeat that could not be countered itself thus
    // still passes on the counter that the first cast allowed.
    const bool countered = ai().mostGain->canCounter;
    cast(*skill, *history->curActor, standingCell(*target), CastKinds::Repeat).canCounter |= countered;
}

void FollowUps::secondCast() {
    castAgain();
    // canSkillBack() holds back while this is set, so clearing it lets the struck side answer in
    // the next call.
    ai().proc784 = 0;
}

void FollowUps::repeatedCast() {
    // Worked out before the cast changes the first target. A value of 3 leaves 2, then 1, then 0,
    // which makes three casts; without a target it is 0 and the series ends.
    const int left = firstTarget() ? ai().proc815Value - 1 : 0;
    castAgain();
    ai().proc815Value = std::max(left, 0);
    ai().proc815 = left > 0;
}

void FollowUps::randomTargetCast() {
    BattleAI& rolls = ai();
    HistoryActor& caster = *history->curActor;
    SkillAttr* const skill = playedSkill();
    rolls.randomTargetFirst = 0;
    // One living unit in the list is enough to go on. The series ends early when the caster has
    // fallen or nobody listed is left.
    if (skill && isAlive(&caster) && std::ranges::any_of(rolls.randomTargetList, isAlive)) {
        cast(*skill, caster, rolls.randomTargetCell, CastKinds::Repeat, Playback::WithoutCaption);
        // With 3 repeats the first two casts return here and stay armed; the third falls through
        // to the clearing.
        if (--rolls.randomTargetRepeats > 0) return;
    }
    rolls.randomTargetSkill = rolls.randomTargetRepeats = 0;
    // Reached once per series, so all its casts together count as one use here.
    if (skill) ++caster.skillUses[skill->skillIndex];
}

/// The fallen blow up, each once, and may take others with them.
void FollowUps::deathCast() {
    // Marks stay in the set while the blasts run, and a second set remembers who has had its turn.
    // With 3 and 5 marked, the calls take 3, then 5, and the third clears both sets. A unit marked
    // meanwhile still gets its blast, and one marked again does not get another.
    std::set<int>& marks = ai().seid745Marks;
    const auto next = std::ranges::find_if(marks, [this](int id) { return !deathCastsDone_.contains(id); });
    if (next == marks.end()) {
        marks.clear();
        return deathCastsDone_.clear();
    }
    // Noted before anything can fail, so a unit without a unit record or a skill is not picked
    // again and playLastBlows() comes to an end.
    deathCastsDone_.insert(*next);
    HistoryActor* const unit = history->FindBattleActor(*next);
    SkillAttr* const skill = unit ? skillOfNumber(unit->getSpecialInt(Traits::DeathCast)) : nullptr;
    if (!skill) return;
    // Resolved without cast(), which would play at once; a blast that hits nobody is dropped
    // below.
    ai().GenerateGain_SkillType(skill, unit, unit->cell_x, unit->cell_y, CastKinds::Plain);
    std::optional<ActionGain>& blast = ai().mostGain;
    if (!blast || blast->targets.empty()) return;
    // The fallen unit must not win health back from its own blast: a gain of 40 becomes 0, a loss
    // of 25 stays.
    blast->actorHpChange = std::min(blast->actorHpChange, 0);
    play();
}

void FollowUps::bouncingCast() {
    constexpr int kAroundRow = 1, kLastStage = 4;
    BattleAI& rolls = ai();
    HistoryActor& caster = *history->curActor;
    SkillAttr* const skill = playedSkill();
    if (const HistoryActor* const next = skill ? drawNextOfChain(kAroundRow, rolls.bounceUnits) : nullptr) {
        // Has to be set before the cast is resolved. With 3 bounces left the stage is 1, then 2,
        // then 3.
        caster.chargeStage = kLastStage - rolls.effectSeventeen;
        cast(*skill, caster, standingCell(*next), CastKinds::Repeat, Playback::WithoutOpening);
        // While bounces remain, the units already reached and the stage are kept for the next
        // call. The last bounce, or finding no next target, clears them.
        if (--rolls.effectSeventeen > 0) return;
    }
    rolls.effectSeventeen = caster.chargeStage = 0;
    rolls.bounceUnits.clear();
}

/// Once on each opponent around the caster, as many as the skill allows.
void FollowUps::chainCast() {
    constexpr int kCountValue = 2;
    // The progress lives in the chain itself: each call goes on from the cell after the last one
    // looked at, so no cell is tried twice.
    std::optional<ChainCast>& chain = ai().chainSkill;
    HistoryActor& caster = *history->curActor;
    // The chain stores an index from 0 while skills are looked up by a number from 1: index 4 asks
    // for number 5.
    SkillAttr* const skill = skillOfNumber(chain->skillIndex + 1);
    while (skill && canStrike(&caster) && chain->nextCell < std::ssize(kCellsAround)) {
        const HistoryActor* const target = livingOpponentAt(caster, kCellsAround[chain->nextCell++]);
        if (!target || target->actorId == chain->skippedId) continue;
        // The limit is one less than the skill's value: with 4.0 the third cast is the last. The
        // count rises before the comparison, so even a value of 1 allows one cast.
        const bool isLast = static_cast<float>(++chain->casts) >=
                            std::trunc(skill->getTotalSkillHurt(&caster, kCountValue)) - 1;
        cast(*skill, caster, standingCell(*target), CastKinds::Chain, Playback::WithoutCaption);
        if (!isLast) return;
        break;
    }
    chain.reset();
}

void FollowUps::energyCast() {
    // Copied, because the entry is erased by its id at the end, whether or not the cast took
    // place.
    const auto [unitId, skillIndex] = *ai().energyFullSkill.begin();
    HistoryActor* const unit = history->FindBattleActor(unitId);
    if (SkillAttr* const skill = skillOfNumber(skillIndex + 1); skill && isAlive(unit))
        cast(*skill, *unit, standingCell(*unit), CastKinds::Plain);
    ai().energyFullSkill.erase(unitId);
}

/// From the last of the casters to the first. Who would attack a comrade that was healed keeps its cast.
void FollowUps::supportCast() {
    BattleAI& rolls = ai();
    // Slot 0 is the target and the casters follow from 1. A count of 2 takes slot 2, then slot 1,
    // and at 0 the entry is disarmed before slot 0 could be taken for a caster.
    const HistoryActor* const target = history->FindBattleActor(rolls.supportCasters[0]);
    HistoryActor* const caster =
        history->FindBattleActor(rolls.supportCasters[static_cast<size_t>(rolls.supportCastCount--)]);
    if (!isAlive(target) || isOutOfSight(*target)) {
        rolls.supportCastCount = 0;
        return;
    }
    SkillAttr* const skill = caster ? supportSkillOf(*caster) : nullptr;
    // Only this caster drops out; the count has already moved on to the next. A lost target, by
    // contrast, ends the support for all of them.
    if (!skill || !canAfford(*skill, *caster) || !castsFreely(*caster)) return;
    if (caster->isHadSpecial(Traits::SupportCast) || caster->isHadSpecial(Traits::FollowingCast))
        caster->supportCastLevel = levelOf(*caster);
    // The prediction needs the caster as actor. If it reaches nobody, the previous actor is put
    // back and nothing is played.
    HistoryActor* const acted = std::exchange(rolls.actor, caster);
    if (reachesSomebody(
            rolls.GetSkillGain(skill, caster->cell_x, caster->cell_y, target->cell_x, target->cell_y))) {
        cast(*skill, *caster, standingCell(*target), CastKinds::Support);
        ++caster->supportCasts;
    } else {
        rolls.actor = acted;
    }
    caster->supportCastLevel = 0;
}
