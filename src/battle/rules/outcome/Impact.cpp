// Who takes the blow in the end, what it throws back and which states it leaves.
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"

namespace outcome {
namespace {

// Shared by two steps: patronKeepsStatesOff drops the negative marks among these, clearMarksOfMiss
// drops them whatever their sign.
constexpr int kHarmfulMarks[] = {States::Power,    States::Intelligence, States::Defence,  States::Explosion,
                                 States::Fortune,  States::Speed,        States::Stunned,  States::Asleep,
                                 States::Silenced, States::Exposed,      States::Confused, States::Rooted,
                                 States::Burning,  States::Poisoned,     States::Brittle,  States::Provoked,
                                 States::Frozen,   States::Petrified};
/// A miss loses these as well; all others stay.
constexpr int kOtherMarksOfAHit[] = {
    States::Regenerating, States::Enduring,      States::Charging,
    States::Withered,     States::Provoking,     States::Vigilant,
    States::Purified,     States::PowerBlessing, States::IntelligenceBlessing,
    States::Trance,       States::Rage,          States::Inspired,
    States::Fortress};

// Takes the first fit unit in the order of getAroundActor, not the best one. The third value of
// the trait limits how often a unit may step in, and guardCount holds how often it has.
HistoryActor* bodyguardOf(const HistoryActor& unit) {
    constexpr int kAround = 1;
    for (HistoryActor* guard : unit.getAroundActor(kAround, true, true))
        if (currentHp(*guard) >= 1 && guard->guardCount < guard->getSpecialMap(Traits::Bodyguard)[2])
            return guard;
    return nullptr;
}

void bodyguardStepsIn(Blow& b) {
    // A guard is looked for just when the blow would kill, so lighter damage doesn't use up its
    // count.
    HistoryActor* guard = b.lands() && b.kills() ? bodyguardOf(b.taker()) : nullptr;
    if (!guard) return;
    const int resisted = b.action.skill
                             ? sumOfGroupsAbout(*guard, Traits::SkillResistance, b.action.skill->type)
                             : jobGuardPercent(*guard, b.actor);
    b.hp = shareOf(b.hp, guard->getSpecialInt(Traits::Bodyguard));
    // The trait's percentage is applied first, then the guard's own resistance: -400 at 50 percent
    // is -200, and with 30 resisted -140. Resistance above 100 is held at no damage, since a
    // negative share would heal.
    b.hp = shareOf(b.hp, std::max(100 - resisted, 0));
    b.entry.guardUnit = guard;
    ++guard->guardCount;
}

void stopAtNoHp(Blow& b) {
    b.stopAtNoHp();
}

// Once nullifiedHits has reached the trait's value, blows go through again.
void nullifyHit(Blow& b) {
    if (!b.lands() || !b.hurts() || b.target.nullifiedHits >= b.target.getSpecialInt(Traits::NullifyHits))
        return;
    b.hp = 0;
    // Drops a loss of MP but keeps a gain.
    b.mp = std::max(b.mp, 0);
    ++b.target.nullifiedHits;
}

void reflectDamage(Blow& b) {
    // A reference to the sum of the whole action, so each target adds its part.
    int& sum = b.whole.reflectedDamage;
    if (!b.actor.isHadSpecial(Traits::IgnoresReflection))
        sum = boundedSum(sum, -shareOf(b.hp, b.target.reflectPercent));
    // IgnoresReflection doesn't cover Thorns. A blow of -200 with reflectPercent 15 adds 30, and
    // Thorns of 10 add another 20.
    if (b.action.isPlain() && b.target.buffFlags[States::Thorns])
        sum = boundedWhole(static_cast<float>(b.hp) * buffValue(b.target, States::Thorns) / -100.0f +
                           static_cast<float>(sum));
    // A heal has the opposite sign and would pull the sum below 0.
    sum = std::max(sum, 0);
}

// Looks at the HP that the blow would leave. With 1000 full HP and a value of 30 the line is 300:
// going from 350 to 250 gives -1, ending at exactly 300 gives 1.
void testGuardAura(Blow& b) {
    if (!b.target.isHadSpecial(Traits::GuardAura)) return;
    const int least = shareOf(totalHp(b.target), b.target.getSpecialInt(Traits::GuardAura));
    b.entry.seid731Mark = boundedSum(currentHp(b.target), b.hp) < least ? -1 : 1;
}

/// Friendly units have no patrons.
bool hasPatron(const HistoryActor& unit) {
    if (!unit.isHadSpecial(Traits::PatronShield) || (unit.side != Sides::Own && unit.side != Sides::Enemy))
        return false;
    // The trait holds the patron's number, one above its actorId. Being on the side's list is
    // enough; the patron's HP isn't asked.
    const int patronId = unit.getSpecialMap(Traits::PatronShield)[1] - 1;
    return std::ranges::any_of(unit.side == Sides::Own ? history->ownList : history->enemyList,
                               [patronId](const HistoryActor* other) { return other->actorId == patronId; });
}

void patronKeepsStatesOff(Blow& b) {
    if (!hasPatron(b.target)) return;
    // Negative marks inflict a state. Positive ones, which end it, are left alone.
    for (const int state : kHarmfulMarks)
        if (b.entry.marks[state] < 0) b.entry.marks.set(state, 0);
}

void clearMarksOfMiss(Blow& b) {
    if (b.lands()) return;
    for (const int state : kHarmfulMarks) b.entry.marks.set(state, 0);
    for (const int state : kOtherMarksOfAHit) b.entry.marks.set(state, 0);
}

/// After state, rest, mode and bonus the trait lists the skills that it goes with.
bool isPrimedFor(const TraitParams& primed, const ActionGain& action) {
    enum { kSkillsOnly, kAttacksToo };
    constexpr int kFirstSkill = 4;
    const int mode = primed[2];
    if (action.goods || primed.size() < kFirstSkill) return false;
    if (!action.skill) return mode == kAttacksToo;
    // The listed skills are one above skillIndex, so an entry of 12 stands for index 11. An
    // unknown mode primes nothing.
    return (mode == kSkillsOnly || mode == kAttacksToo) &&
           std::count(primed.begin() + kFirstSkill, primed.end(), action.skill->skillIndex + 1) > 0;
}

void releasePrimedStrike(Blow& b) {
    const TraitParams& primed = b.actor.getSpecialMap(Traits::PrimedStrike);
    if (!b.hitsOther() || !b.lands() || b.actor.buffFlags[States::Primed] != 1 ||
        !isPrimedFor(primed, b.action))
        return;
    b.entry.marks.set(States::Primed, 1);
    // The bonus is added to 100 percent: with 50, a blow of -200 becomes -300.
    b.hp = shareOf(b.hp, 100 + primed[3]);
    markInflicted(b.entry, primed[0]);
}

// bodyguardStepsIn must see the uncapped blow, so it precedes stopAtNoHp. Reflection follows
// nullifyHit, so a nullified hit throws nothing back. The bonus of a primed strike comes last and
// enters neither the reflection nor the aura's test.
constexpr BlowStep kImpact[] = {bodyguardStepsIn, stopAtNoHp,         nullifyHit,
                                reflectDamage,    testGuardAura,      patronKeepsStatesOff,
                                clearMarksOfMiss, releasePrimedStrike};

}  // namespace

void applyImpact(Blow& blow) {
    for (const BlowStep step : kImpact) step(blow);
}

}  // namespace outcome
