/*
 * Carries out what a prediction only noted, so that units change when an action really happens and
 * not while it is weighed. carryOutNotes walks the action's entries, takes the notes out of each
 * and applies them to the source or the target. Effects tied to a skill go through a RealCast,
 * which bundles action, skill, caster and target and passes the buff changes on. Some kinds reach
 * beyond the entry's target to whole camps or to the caster's surroundings.
 */
#include "battle/rules/effects/EffectNotes.h"

#include <utility>

#include "battle/rules/Summons.h"
#include "battle/rules/effects/SkillPrediction.h"
#include "model/unit/Camps.h"

namespace effects {
namespace {

/// One entry of a skill that is really cast.
struct RealCast {
    // Holds references only, so it must not outlive the action and units it was built from.
    const ActionGain& action;
    const SkillAttr& skill;
    HistoryActor& caster;
    HistoryActor& target;

    void grant(HistoryActor& unit, int buffId) const {
        unit.updateActorBuff(buffId, kGrant, false, &action, &caster);
    }
    void step(HistoryActor& unit, int abilityId, int change) const {
        unit.updateActorBuff(abilityId, change, true, &action, &caster);
    }
    float percent() const { return skill.getTotalSkillHurt(&caster, 3); }
};

// Called for the first acting entry of a cast, so a skill with many targets counts as one cast.
void countFrenzy(const RealCast& cast) {
    ++cast.caster.kind134Casts;
    cast.caster.skillUseStates[cast.skill.skillIndex] = SkillUse::Cast;
}

void enterShadow(const RealCast& cast) {
    HistoryActor& caster = cast.caster;
    caster.shadowState = 1;
    caster.shadowRound = history->GetCurRound();
    // Despite its name the set receives the ids of the opponents in reach, not cells. It is
    // cleared first so that those of an earlier shadow don't linger.
    caster.zoneCells.clear();
    for (const HistoryActor* unit : opponentsInReach(caster)) caster.zoneCells.insert(unit->actorId);
}

// Hits every unit of the other camp with one step down in each ability from Power to Fortune,
// whoever the entry's target is.
void weakenOtherCamp(const RealCast& cast) {
    for (const auto& units : campOf(cast.caster, false))
        for (HistoryActor* unit : units)
            for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
                cast.step(*unit, abilityState(ability), kLower);
}

void takeSummonersMp(const RealCast& cast) {
    // Only a living shape changer on the own side pays. The floor of 0 means that 30 MP against a
    // price of 50 leaves 0.
    for (HistoryActor* unit : history->ownList)
        if (unit->actorId == kShapeChanger && currentHp(*unit) > 0)
            unit->setActorIdAttribute("CUR_MP", std::max(currentMp(*unit) - cast.skill.propNum, 0));
}

void raiseDefenceAround(const RealCast& cast) {
    // Walks the own list, so a caster from another side raises nobody.
    if (cast.caster.side != Sides::Own) return;
    for (HistoryActor* unit : history->ownList)
        if (unit->hidden == 0 && unit->getDistance(&cast.caster) <= 2)
            cast.step(*unit, States::Defence, kRaise);
}

void linkOwnBeasts(const RealCast& cast) {
    constexpr int kTamer = 46;
    const auto belongs = [](const HistoryActor* unit) { return isBeast(*unit) || unit->actorId == kTamer; };
    const auto count = std::ranges::count_if(history->ownList, belongs);
    // Each member is granted the link once for every other member: three members get two grants
    // each, and a lone one gets none.
    for (HistoryActor* unit : history->ownList)
        for (int other = 1; other < count && belongs(unit); ++other) cast.grant(*unit, States::Linked);
}

// This runs for every entry whose kind acts, so what touches the caster or a whole camp is
// repeated for each of them. Only Frenzy looks at firstOfCast.
void carryOutKind(const RealCast& cast, const EffectNotes& notes, bool firstOfCast) {
    NextHit& next = cast.target.nextHit;
    switch (cast.skill.seid) {
        case SkillKinds::ScaleMaxHp:
            cast.target.buffFlags.set(States::Withered, 1);
            cast.target.hpPercent = cast.skill.propPer;
            break;
        case SkillKinds::Frenzy:
            if (firstOfCast) countFrenzy(cast);
            break;
        case SkillKinds::MpGuard:
            cast.caster.mpGuardRatio = cast.percent();
            break;
        case SkillKinds::Shadow:
            return enterShadow(cast);
        case SkillKinds::WeakenEnemies:
            return weakenOtherCamp(cast);
        case SkillKinds::ChangeStance:
            return cast.grant(cast.caster, States::Transformed);
        case SkillKinds::BorrowMp:
            return takeSummonersMp(cast);
        case SkillKinds::SleepAndWeaken:
            return cast.step(cast.target, States::Defence, kLower);
        case SkillKinds::HoldTheLine:
            return raiseDefenceAround(cast);
        case SkillKinds::LinkBeasts:
            return linkOwnBeasts(cast);
        case SkillKinds::EvadeSkill:
            // Evasion isn't used up here: it is stored on the target for its next hit, together
            // with the percentage cut to a whole number.
            next.evadeSkill = 1;
            next.sureCritical2 = truncated(cast.percent());
            break;
        case SkillKinds::EvadeAttack:
            next.evadeAttack = 1;
            next.sureCritical = truncated(cast.percent());
            break;
        case SkillKinds::Sacrifice:
            next.counterDamage = notes.counterDamage;
            break;
        default:
            break;
    }
}

void giveSkillBoundBuff(const RealCast& cast) {
    enum Receiver { kTarget = 1, kCaster = 2, kBoth = 99 };
    const TraitParams& trait = cast.caster.getSpecialMap(Traits::SkillBoundBuff);
    const int receiver = trait[1], lastUse = trait[3], buffId = trait[4];
    const bool toCaster = receiver == kCaster || receiver == kBoth;
    // A buff meant for the target alone is withheld when casters aim at themselves, and such a
    // cast doesn't use up the count either.
    const bool toTarget = receiver == kBoth || (receiver == kTarget && &cast.caster != &cast.target);
    // The count is compared before it is raised, so with lastUse 2 the counts 0, 1 and 2 still
    // pass and 3 doesn't.
    if (cast.caster.seid870Count > lastUse || (!toCaster && !toTarget)) return;
    if (toCaster) cast.grant(cast.caster, buffId);
    if (toTarget) cast.grant(cast.target, buffId);
    ++cast.caster.seid870Count;
}

}  // namespace
}  // namespace effects

void carryOutNotes(ActionGain& action) {
    using namespace effects;
    bool kindActed = false;
    for (ActionSingleGain& entry : action.targets) {
        // Swapping in empty notes means that a second call on the same action can't carry them out
        // twice.
        const EffectNotes notes = std::exchange(entry.notes, {});
        if (!notes.source || !entry.actor) continue;
        HistoryActor &source = *notes.source, &target = *entry.actor;
        // Built only on demand, because it dereferences the skill, which a plain attack may lack.
        // Every use must therefore test action.skill first.
        const auto cast = [&] { return RealCast{action, *action.skill, source, target}; };

        // The flag turns true at the first entry whose kind acts, which needn't be the first in
        // the list.
        if (notes.kindActs && action.skill) carryOutKind(cast(), notes, !std::exchange(kindActed, true));
        if (notes.mpBarrier && action.skill) cast().grant(source, States::MpBarrier);
        if (notes.reactionBuff) target.updateActorBuff(*notes.reactionBuff, kRaise, true);
        if (notes.skillBoundBuff && action.skill) giveSkillBoundBuff(cast());
        if (notes.spendsCharge) source.seid857Charge = 0;
        // Goes to the attacker, while the reaction buff above goes to the unit that was hit.
        if (notes.revengeBuff) source.updateActorBuff(*notes.revengeBuff, kPutOn, false);
        if (notes.exposedPercent != 0) target.state4DamagePercent = notes.exposedPercent;
    }
}
