// The last changes to a skill's amount, what the caster gains by it, and why it may not be cast.
#include "battle/rules/Facts.h"
#include "battle/rules/effects/SkillPrediction.h"
#include "model/state/History.h"
#include "model/unit/TraitGroups.h"

namespace effects {
namespace {

void hurtBanished(const SkillPrediction& p) {
    if (p.target.buffFlags[States::Banished] == 1 && p.isDamage())
        p.hp = raisedByFloat(p.hp, buffValue(p.target, States::Banished));
}

void exploitState(const SkillPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::ExploitsState);
    // The trait's second value names the state to look for, its first is the percentage by which
    // the amount grows.
    if (hasNameableState(p.target, trait[1])) p.hp = raisedBy(p.hp, trait[0]);
}

/// A share of the HP that the target really loses or gains.
void drainMovedHp(const SkillPrediction& p) {
    const int percent = p.actor.getSpecialInt(Traits::SkillDrain);
    if (percent == 0) return;
    const int64_t hp = currentHp(p.target), most = totalHp(p.target), after = hp + p.hp;
    // The change is clipped to the room there is, so overkill and overheal earn nothing. At 30 of
    // 100 HP a hit of 50 moves 30 and a heal of 90 moves 70; at 20 percent the caster drains 6 or
    // 14.
    const int drained = shareOf(after > most ? most - hp : after < 0 ? hp : std::abs(p.hp), percent);
    p.action.actorHpChange = boundedSum(p.action.actorHpChange, drained);
    p.action.actorHpDrain = boundedSum(p.action.actorHpDrain, drained);
}

void resistByFacing(const SkillPrediction& p) {
    if (p.isDamage() && p.target.isHadSpecial(Traits::FacingResistance))
        p.hp = cutBy(p.hp, p.target.getAttackedType(&p.actor));
}

void raiseNamedSkill(const SkillPrediction& p) {
    // Each fitting group works on what the one before it left, so two of 10 percent turn −100 into
    // −121.
    for (const TraitGroup group : TraitGroups(p.actor, Traits::NamedSkillBonus))
        if (isAbout(Traits::NamedSkillBonus, p.skillId(), group[0])) p.hp = raisedBy(p.hp, group[1]);
}

/// A unit whose guard aura reaches the target takes a skill that is aimed at the target alone.
void findGuard(const SkillPrediction& p) {
    if (p.entry.hitRate == 0 || !p.isDamage() || p.onItself() || p.target.buffFlags[States::Linked] ||
        p.skill.getSkillEffectId(&p.actor) != 0)
        return;
    HistoryActor* guard = facts::auraOwner(p.target, Auras::Guard);
    // The guard must be another unit, alive and with covers left, and the fourth value of its
    // trait must fit the type of the skill.
    if (!guard || guard == &p.target || guard->coverCount == 0 || currentHp(*guard) < 1 ||
        !isAbout(Traits::GuardAura, guard->getSpecialMap(Traits::GuardAura)[3], p.skill.type))
        return;
    p.entry.guardUnit = guard;
    // The target's own store was served among the resistances; here the guard's trait takes its
    // share of what is left.
    storeSkillDamage(p, *guard);
}

void purifyByHeal(const SkillPrediction& p) {
    if (p.hp > 0 && p.actor.isHadSpecial(Traits::PurifyingHeal)) p.mark(States::Purified, kPutOn);
}

void findRefusals(const SkillPrediction& p) {
    const SkillAttr& skill = p.skill;
    p.entry.hitProtectedUnit =
        skill.power == SkillPrediction::kDeadlyPower && p.target.actorId == history->victoryUnitId;
    // A limit of 0 means none. With a limit of 2, a target that has two hits on its count blocks
    // the third.
    if (skill.heroTimes != 0 && valueAt(p.target.skillHits, skill.skillIndex) >= skill.heroTimes)
        p.entry.blocked = true;
    p.entry.seid810Mark =
        std::ranges::count(p.target.getSpecialMap(Traits::NamedSkillImmunity), p.skillId()) > 0;
}

void noteSkillBuffs(const SkillPrediction& p) {
    EffectNotes& notes = p.entry.notes;
    notes.mpBarrier = p.skill.seid == SkillKinds::ChangeStance && p.actor.isHadSpecial(Traits::MpBarrier) &&
                      currentMp(p.actor) != 0;
    noteReactionBuff(p, Traits::BuffWhenCastOn, p.skill.skillType);
    notes.skillBoundBuff = p.actor.getSpecialInt(Traits::SkillBoundBuff) == p.skillId();
}

}  // namespace

// The drain is measured before facing, named bonuses and the guard change the amount, so it does
// not follow them. Purifying looks at the sign of the amount, so it waits until these steps are
// through.
void addLateSkillEffects(SkillPrediction& p) {
    hurtBanished(p);
    exploitState(p);
    stealLife(p);
    drainMovedHp(p);
    resistByFacing(p);
    raiseNamedSkill(p);
    resistWhenAlone(p);
    findGuard(p);
    purifyByHeal(p);
    findRefusals(p);
    noteSkillBuffs(p);
}

}  // namespace effects
