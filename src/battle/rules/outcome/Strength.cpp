// How hard the blow really is: why it is struck, luck, and what the acting unit adds to it.
#include <utility>

#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"
#include "model/unit/Camps.h"
#include "model/unit/TraitGroups.h"

namespace outcome {
namespace {

// Percent of the ordinary damage: -100 becomes -80 as a follow-up and -150 as a critical hit.
constexpr int kFollowUpPercent = 80, kCriticalPercent = 150;

void weakenAsCounter(Blow& b) {
    b.hp = shareOf(b.hp, kFollowUpPercent);
    // Both bonuses are taken out as they are read, so they serve one counter only. For -100 and a
    // follow-up bonus of 25 the steps give -80, then -100.
    b.hp = raisedBy(b.hp, std::exchange(b.ai.followUpBonus, 0));
    b.hp = raisedBy(b.hp, std::exchange(b.actor.dodgeBonus, 0));
    if (isOnActingSide(b.target)) b.hp = reducedBy(b.hp, b.target.getSpecialInt(Traits::CounterResistance));
}

// Applies what the reason for the strike does to its damage. For the kinds that go by a trait, the
// trait's value is the percentage that remains, not a bonus on top of 100.
void scaleByAttackKind(Blow& b) {
    const auto byTrait = [&b](int traitType) { b.hp = shareOf(b.hp, b.actor.getSpecialInt(traitType)); };
    switch (b.whole.kind) {
        case AttackKinds::Second:
            b.hp = shareOf(b.hp, kFollowUpPercent + b.actor.getSpecialInt(Traits::StrongSecondStrike));
            // A miss only clears the hit rate; the damage is still worked out by the steps that
            // follow.
            if (Dice::chance(b.target.getSpecialInt(Traits::DodgeSecondStrike))) b.miss();
            break;
        case AttackKinds::Halved:
            // Integer division rounds toward zero, so -5 becomes -2.
            b.hp /= 2;
            break;
        case AttackKinds::Counter:
        case AttackKinds::CounterToCounter:
            weakenAsCounter(b);
            break;
        case AttackKinds::GuardStrike:
            byTrait(Traits::GuardStrike);
            break;
        case AttackKinds::Execution:
            // Two more than the HP left, which gives -32 at 30 HP. The margin outlasts
            // randomSpread, which can take back at most 2.
            if (!b.entry.onlyCarriesStates) b.hp = boundedSum(-2, -currentHp(b.target));
            break;
        case AttackKinds::AfterKill:
            byTrait(Traits::AttackAfterKill);
            break;
        case AttackKinds::DyingStrike:
            byTrait(Traits::Revenge);
            b.entry.sureHit = true;
            break;
        default:
            break;
    }
}

// The strike that was merged in appears as a raise of the first one: with 60 and 20 percent, -100
// becomes -180.
void addMergedStrike(Blow& b) {
    if (b.whole.mergesStrikes)
        b.hp = raisedBy(b.hp, b.actor.getSpecialInt(Traits::MergedStrikes) +
                                  b.actor.getSpecialInt(Traits::StrongSecondStrike));
}

void criticalHit(Blow& b) {
    if (!b.whole.isCritical()) return;
    const bool ownFactor = b.actor.isHadSpecial(Traits::MergedStrikes);
    // A unit with merged strikes brings its own critical percentage in the second parameter, which
    // replaces the usual 150. Bonus and resistance then work on the result: -100 becomes -150,
    // with a bonus of 20 -180, and with a resistance of 50 -90.
    b.hp = shareOf(b.hp, ownFactor ? b.actor.getSpecialMap(Traits::MergedStrikes)[1] : kCriticalPercent);
    b.hp = raisedBy(b.hp, b.actor.criticalDamageBonus);
    if (Dice::chance(b.target.getSpecialInt(Traits::DodgeCritical))) b.miss();
    b.hp = reducedBy(b.hp, b.target.getSpecialInt(Traits::CriticalResistance));
}

/// Only whole hundreds of a promised critical hit count.
void spendSureCriticals(Blow& b) {
    if (!b.whole.isCritical()) return;
    const auto spend = [&b](int& percent) {
        // A promise of 250 gives a factor of 3, one of 99 a factor of 1. It is set to zero either
        // way, so the rest below a hundred is lost.
        if (percent >= 1) b.hp = scaled(b.hp, std::exchange(percent, 0) / 100 + 1, 1);
    };
    NextHit& own = b.actor.nextHit;
    // While an evasion is pending, the matching promise isn't spent and stays for a later hit.
    if (b.target.nextHit.evadeAttack == 0) spend(own.sureCritical);
    if (b.target.nextHit.evadeSkill == 0 && own.evadeSkill == 0) spend(own.sureCritical2);
}

void weakenAsRepeatedCast(Blow& b) {
    if (b.actor.isHadSpecial(Traits::RepeatedCast) && b.ai.proc815 != 0 && b.ai.proc784 == 0)
        b.hp = shareOf(b.hp, b.actor.getSpecialMap(Traits::RepeatedCast)[1]);
    const bool repeatsByItself = b.ai.effectSeventeen != 0 ||
                                 (b.whole.casts(SkillKinds::RandomTarget) && b.ai.randomTargetRepeats != 0);
    // A castPercent of 0 means that no percentage is set, so it must not be used as a factor.
    if (!repeatsByItself && b.actor.castPercent != 0) b.hp = shareOf(b.hp, b.actor.castPercent);
}

/// The strength of a cast that a trait of the type brings about, or else the trait of the row.
int castPercentOf(const HistoryActor& caster, int traitType, int traitId) {
    // The percentage is the third parameter of a trait found by type, but the second of a row
    // found by number. Without a row the cast keeps its full strength.
    if (caster.isHadSpecial(traitType)) return caster.getSpecialMap(traitType)[2];
    const TraitParams row = traitRow(traitId);
    return row.size() == 0 ? 100 : row[1];
}

void scaleByCastKind(Blow& b) {
    switch (b.ai.skillKind) {
        case CastKinds::Repeat:
            weakenAsRepeatedCast(b);
            // Repeated and chained casts are free of MP. This runs for each blow, but setting zero
            // again changes nothing.
            b.action.actorMpCost = 0;
            break;
        case CastKinds::Support:
            b.hp = shareOf(b.hp, b.actor.isHadSpecial(Traits::SupportCast)
                                     ? b.actor.getSpecialInt(Traits::SupportCast)
                                     : castPercentOf(b.actor, Traits::FollowingCast, b.actor.kind8Seid));
            break;
        case CastKinds::StrikeBack:
            b.hp = shareOf(b.hp, castPercentOf(b.actor, Traits::SkillStrikeBack, b.actor.type308Seid));
            break;
        case CastKinds::Chain:
            b.action.actorMpCost = 0;
            break;
        default:
            break;
    }
}

void spareUntouchable(Blow& b) {
    // A zero set here lasts: randomSpread leaves zero alone, and the later steps only scale damage
    // or ask for a value below zero.
    if (b.target.buffFlags[States::Untouchable] == 1) b.hp = 0;
}

void spendSkillPercent(Blow& b) {
    // The flag belongs to the whole battle logic and is cleared on reading, so only the first blow
    // that gets here is scaled.
    if (std::exchange(b.ai.skillPercentOnce, 0) != 0) b.hp = shareOf(b.hp, b.actor.skillDamagePercent);
}

void randomSpread(Blow& b) {
    constexpr int kWidth = 2;
    if (b.hp == 0 || b.action.goods || b.whole.casts(SkillKinds::Frenzy) ||
        b.whole.casts(SkillKinds::Provoke))
        return;
    // Five equally wide steps from -2 to 2.
    const int spread = Dice::below(2 * kWidth + 1) - kWidth;
    const int changed = boundedSum(b.hp, spread);
    // Damage stays damage: -1 with a spread of 2 would turn into a heal of 1 and is held at -1.
    b.hp = b.hurts() ? std::min(changed, -1) : changed;
    // What the actor gains or loses by the blow moves the opposite way: if -10 becomes -12, a gain
    // of 10 becomes 12.
    if (b.action.actorHpChange != 0) b.action.actorHpChange = boundedSum(b.action.actorHpChange, -spread);
}

// Throws away the damage worked out so far, including the critical steps, which is why the
// critical percentage is applied again: a fixed 20 gives -20 or -30. Pushes, doubling and the
// bonuses below still count.
void weaponOfFixedDamage(Blow& b) {
    if (!b.woundsPlainly()) return;
    if (const std::optional<int> damage = fixedWeaponDamage(b.actor))
        b.hp = -shareOf(*damage, b.whole.isCritical() ? kCriticalPercent : 100);
}

/// Two kinds of push add damage when they fail, two when they succeed.
void pushBonuses(Blow& b) {
    if (b.index != 0 || !b.action.isPlain()) return;
    if (b.actor.assaultSeid != 0 && b.ai.assaultRequest.kind == AssaultRequest::kCleared)
        b.hp = raisedBy(b.hp, traitRow(b.actor.assaultSeid)[0]);
    if (b.actor.firstHitBonusSeid != 0 && b.ai.stepBackState == -1)
        b.hp = raisedBy(b.hp, traitRow(b.actor.firstHitBonusSeid)[0]);
    // The bonus grows with the count: 10 percent and a count of 3 raise the damage by 30 percent.
    // Each raise in this method builds on the one before.
    if (b.ai.assaultCount >= 1 && !b.target.isHadSpecial(Traits::Unshakable))
        b.hp = raisedBy(b.hp, b.actor.getSpecialInt(Traits::PushBack) * b.ai.assaultCount);
    if (b.ai.firstAssault3 >= 1) b.hp = raisedBy(b.hp, b.actor.firstHitBonus);
}

// Has to follow weaponOfFixedDamage, which would otherwise replace the zero's source with its own
// number. Skills still hurt an entranced unit.
void spareEntranced(Blow& b) {
    const BuffFlags& flags = b.target.buffFlags;
    if (b.woundsPlainly() && (flags[States::Trance] || flags[States::SoberTrance])) b.hp = 0;
}

void doubleDamage(Blow& b) {
    // The dice come last, so nothing is rolled for a blow that can't be doubled.
    if (b.woundsPlainly() && b.target.getSpecialInt(Traits::NoDoubleDamage) == 0 &&
        Dice::chance(b.actor.getSpecialInt(Traits::DoubleDamage)))
        b.hp = scaled(b.hp, 2, 1);
}

void bonusAgainstStates(Blow& b) {
    if (!b.wounds() || !b.hitsOther()) return;
    constexpr int kNoState = std::numeric_limits<int>::min();
    int percent = 0;
    for (const TraitGroup group : TraitGroups(b.actor, Traits::StateBonus))
        if (b.target.isBuff(group[0]) || isAbout(Traits::StateBonus, group[0], kNoState)) percent += group[1];
    // Groups that fit are added before they are applied: 10 and 20 give 130 percent.
    b.hp = shareOf(b.hp, 100 + percent);
}

int bonusOfWardAura(const HistoryActor& unit) {
    // The owner's key is stored one higher, so a stored 0 looks up -1. If nobody is found, there
    // is no bonus.
    const HistoryActor* owner = history->heroes.find(unit.getRangeBuffActorAndNum(Auras::Ward, true)[0] - 1);
    if (!owner) return 0;
    const TraitParams& bonus = owner->getSpecialMap(Traits::WardAuraBonus);
    return bonus[0] == States::WardAura ? bonus[1] : 0;
}

void generalDamageBonus(Blow& b) {
    if (!b.wounds() || !b.hitsOther()) return;
    const int risen = b.actor.buffFlags[States::Risen] ? b.actor.getSpecialMap(Traits::Comeback)[2] : 0;
    // These bonuses share one sum, so 10, 20 and 5 make 135 percent, but they multiply with the
    // state bonus of the step before.
    b.hp = shareOf(b.hp, 100 + b.actor.getSpecialInt(Traits::DamageBonus) + risen + bonusOfWardAura(b.actor));
}

// The two raises compound: 10 and 20 percent turn -100 into -110 and then -132.
void bonusAgainstWeakened(Blow& b) {
    if (b.wounds() && b.target.buffFlags[States::Exposed])
        b.hp = raisedBy(b.hp, b.target.state4DamagePercent);
    if (b.wounds() && b.target.buffFlags[States::Exhausted])
        b.hp = raisedBy(b.hp, b.target.buff526DamagePercent);
}

constexpr BlowStep kStrength[] = {
    scaleByAttackKind, addMergedStrike,   criticalHit,        spendSureCriticals,  scaleByCastKind,
    spareUntouchable,  spendSkillPercent, randomSpread,       weaponOfFixedDamage, pushBonuses,
    spareEntranced,    doubleDamage,      bonusAgainstStates, generalDamageBonus,  bonusAgainstWeakened};

}  // namespace

void applyStrength(Blow& blow) {
    for (const BlowStep step : kStrength) step(blow);
}

}  // namespace outcome
