// What the target takes off a blow, and how far its HP can rise.
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"

namespace outcome {
namespace {

// The share that traits alone take off, in percent. Entrenched counts only until the unit moves in
// the round. reduceExtraEntry uses this sum without the buffs that reduceByTraitsAndBuffs puts on
// top.
int reductionOfTraits(const HistoryActor& unit) {
    return unit.getSpecialInt(Traits::ToxicArmour) + unit.getSpecialInt(Traits::DamageReduction) +
           (unit.movedThisRound ? 0 : unit.getSpecialInt(Traits::Entrenched));
}

// Percentages are summed first and applied once: traits of 20 and a buff of 30 turn -100 into -50,
// where two separate steps would leave -56. An execution is exempt because its damage is worked
// out from the target's HP and has to stay deadly.
void reduceByTraitsAndBuffs(Blow& b) {
    if (!b.wounds() || !b.hitsOther() || b.whole.kind == AttackKinds::Execution) return;
    const HistoryActor& unit = b.target;
    int percent = reductionOfTraits(unit);
    // The sum is cut to a whole number after every addition, so 10 plus 7.6 counts as 17.
    const auto add = [&percent](float more) { percent = truncated(static_cast<float>(percent) + more); };
    if (unit.buffFlags[States::Provoking]) add(buffValue(unit, States::Provoking));
    if (unit.buffFlags[States::Fortress])
        add(unit.isHadSpecial(Traits::MobileFortress)
                ? static_cast<float>(unit.getSpecialMap(Traits::MobileFortress)[1])
                : buffValue(unit, States::Fortress));
    b.hp = reducedBy(b.hp, percent);
}

// The sign and the source aren't checked here, so heals, goods and what a unit does to itself
// shrink as well.
void dampenEveryChange(Blow& b) {
    b.hp = reducedBy(b.hp, b.target.getSpecialInt(Traits::Dampening));
}

// A value of 1 lifts the cap for skills, 2 for blows without a skill and 99 for both; 0 matches
// neither.
bool ignoresDamageCap(const Blow& b) {
    enum { kWithSkills = 1, kWithoutSkills, kAlways = 99 };
    const int when = b.actor.getSpecialInt(Traits::IgnoresDamageCap);
    return when == kAlways || when == (b.action.skill ? kWithSkills : kWithoutSkills);
}

void capDamage(Blow& b) {
    if (!b.target.isHadSpecial(Traits::DamageCap) || b.action.goods) return;
    if (history->BattleMode == BattleModes::Arena || ignoresDamageCap(b)) return;
    int cap = shareOf(totalHp(b.target), b.target.getSpecialInt(Traits::DamageCap));
    // A unit that is meant to blow up must be able to die.
    if (cap == 0 && currentHp(b.target) == 1 && b.target.isHadSpecial(Traits::DeathCast)) cap = 1;
    // Damage is negative, so the larger number is the milder one: with 200 HP in total and a cap
    // of 30 percent, -90 becomes -60, while -40 and heals pass unchanged.
    b.hp = std::max(b.hp, -cap);
}

void softenHeavyBlow(Blow& b) {
    const TraitParams& soften = b.target.getSpecialMap(Traits::SoftensHeavyBlows);
    // The limit is a share of the HP left before the blow, and reaching it exactly isn't enough:
    // at 100 HP and a limit of 50 percent, -50 stays and -51 is reduced.
    if (b.wounds() && shareOf(currentHp(b.target), soften[0]) < -b.hp) b.hp = reducedBy(b.hp, soften[1]);
}

/// The higher maximum counts at once, so that this heal can fill it.
void fortifyByHeal(Blow& b) {
    if (b.hp < 1 || !b.actor.isHadSpecial(Traits::FortifyingHeal)) return;
    b.entry.marks.set(States::Fortified, -1);
    const int room = std::numeric_limits<int>::max() / 2;  // the model adds it to the unit's own HP
    const int added = std::min(shareOf(b.hp, b.actor.getSpecialInt(Traits::FortifyingHeal)), room);
    // A second heal doesn't stack on the first; the greater bonus stays. Without the flag an old
    // hpAdded means nothing and is overwritten.
    b.target.hpAdded = b.target.buffFlags[States::Fortified] ? std::max(b.target.hpAdded, added) : added;
    b.target.buffFlags.set(States::Fortified, 1);
}

// Must follow fortifyByHeal, which can raise the maximum. At 95 of 100 HP a heal of 20 shrinks to
// 5, at full HP to 0.
void stopAtFullHp(Blow& b) {
    b.hp = std::min(b.hp, boundedSum(totalHp(b.target), -currentHp(b.target)));
}

constexpr BlowStep kReductions[] = {reduceByTraitsAndBuffs, dampenEveryChange, capDamage,
                                    softenHeavyBlow,        fortifyByHeal,     stopAtFullHp};

}  // namespace

void applyReductions(Blow& blow) {
    for (const BlowStep step : kReductions) step(blow);
}

void reduceExtraEntry(Blow& blow) {
    if (blow.wounds() && blow.hitsOther()) blow.hp = reducedBy(blow.hp, reductionOfTraits(blow.target));
    blow.stopAtNoHp();
}

}  // namespace outcome
