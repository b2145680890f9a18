// The ways in which a blow that has hit still fails, and what follows from a miss or a hit.
#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"

namespace outcome {
namespace {

// The HP must be strictly below the limit: of 1000 full HP, 349 qualify and 350 don't. The die
// stands last in the condition, so it is thrown just for units that could dodge.
void dodgeInDespair(Blow& b) {
    constexpr int kBelowPercent = 35, kChance = 50;
    if (b.wounds() && b.target.isHadSpecial(Traits::DesperateDodge) &&
        currentHp(b.target) < shareOf(totalHp(b.target), kBelowPercent) && Dice::chance(kChance))
        b.miss();
}

// Takes the full HP rather than the current. Setting hitRate to 100 overrides a dodge in despair,
// but an evasion promised for the next hit is tested afterwards.
void killOutright(Blow& b) {
    if (!b.entry.killOutright) return;
    b.hp = -totalHp(b.target);
    b.entry.hitRate = 100;
    b.ai.instantKill = 1;
}

void spendPromisedEvasion(Blow& b) {
    if (b.helps() || b.whole.casts(SkillKinds::EvadeSkill)) return;
    // A reference, so that the reset below reaches the target. Whatever isn't a skill draws on
    // evadeAttack.
    int& evades = b.action.skill ? b.target.nextHit.evadeSkill : b.target.nextHit.evadeAttack;
    if (evades != 1) return;
    evades = 0;
    b.miss();
}

void clearNumbersOfMiss(Blow& b) {
    if (b.lands()) return;
    b.hp = b.mp = 0;
    // These amounts belong to the action, not to this entry, so what earlier entries booked goes
    // too.
    b.action.actorHpChange = b.action.actorMpChange = b.action.actorHpDrain = 0;
}

// A hit uses up one cover. A miss costs none and takes the guard off the entry.
void spendCover(Blow& b) {
    if (!b.entry.guardUnit || b.entry.guardUnit->coverCount < 1) return;
    if (b.lands())
        --b.entry.guardUnit->coverCount;
    else
        b.entry.guardUnit = nullptr;
}

void rewardDodge(Blow& b) {
    // Written on each blow, so a bonus lasts until the next blow at this target, and a hit sets it
    // back to 0.
    b.target.dodgeBonus =
        !b.lands() && b.action.isPlain() ? b.target.getSpecialInt(Traits::DodgeAndStrike) : 0;
}

void shrugOffByType(Blow& b) {
    if (!b.wounds()) return;
    // Attacks without a skill count as martial. Skills of other types than these two pass both
    // immunities.
    const int type = b.action.skill ? b.action.skill->type : SkillTypes::Martial;
    if ((type == SkillTypes::Magic && b.target.isHadSpecial(Traits::MagicImmunity)) ||
        (type == SkillTypes::Martial && b.target.isHadSpecial(Traits::PhysicalImmunity))) {
        // Has to clear the HP itself, because clearNumbersOfMiss has already run.
        b.hp = 0;
        b.miss();
    }
}

void resistNamedJobs(Blow& b) {
    constexpr int kEveryJob = 999;
    if (!b.wounds()) return;
    const TraitParams& pairs = b.target.getSpecialMap(Traits::NamedJobResistance);
    if (pairs[0] == kEveryJob) b.hp = 0;
    const int job = b.actor.getActorIdAttributeValue("ACTOR_JOBID") + 1;
    // Each pair is a percentage and a job number, which is one above ACTOR_JOBID. Pairs for the
    // same job build on each other: 30 and then 50 turn -200 into -140 and then -70.
    for (int i = 0; i < pairs.size(); i += 2)
        if (pairs[i + 1] == job) b.hp = reducedBy(b.hp, pairs[i]);
}

void inflictRandomAilment(Blow& b) {
    static constexpr struct Ailment {
        int below, state;
    } kAilments[] = {{15, States::Confused}, {30, States::Exposed}, {45, States::Burning},
                     {60, States::Silenced}, {75, States::Rooted},  {90, States::Poisoned},
                     {92, States::Stunned},  {100, States::Asleep}};
    if (!b.whole.casts(SkillKinds::FlatAilment) && !b.whole.casts(SkillKinds::BorrowedAilment)) return;
    if (!b.lands() || !b.hurts() || b.actor.hadBuff(&b.target)) return;
    // Picks the first row whose bound is above the roll: 14 confuses, 15 exposes, 99 puts to
    // sleep. The bounds must rise and end at 100, or a high roll would find no row. The chance of
    // a state is the distance from the bound before it, so 2 in 100 for Stunned.
    const int state = std::ranges::upper_bound(kAilments, Dice::below(100), {}, &Ailment::below)->state;
    if (isImmuneToState(b.target, state)) return;
    b.entry.marks.set(state, -1);
    b.target.updateActorBuff(state, -1, false);
}

constexpr BlowStep kEvasions[] = {dodgeInDespair,     killOutright,    spendPromisedEvasion,
                                  clearNumbersOfMiss, spendCover,      rewardDodge,
                                  shrugOffByType,     resistNamedJobs, inflictRandomAilment};

}  // namespace

void applyEvasions(Blow& blow) {
    for (const BlowStep step : kEvasions) step(blow);
}

}  // namespace outcome
