// The last that the acting unit adds to its blow, and whether it lands.
#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"

namespace outcome {
namespace {

void focusOnFewTargets(Blow& b) {
    if (!b.action.skill || !b.hurts()) return;
    const int64_t emptyCells = b.action.skill->getEffectNum() - std::ssize(b.action.targets);
    if (emptyCells >= 1) b.hp = raisedBy(b.hp, emptyCells * b.actor.getSpecialInt(Traits::FocusedSkill));
}

/// The strikes that a skill brings about are neither split nor counted.
bool strikesOfItsOwn(const Blow& b) {
    return b.action.isPlain() && b.ai.kind158Flag == 0 && !b.actor.special159Active;
}

/// Not a retaliation: its second half would be the attacker's, who would be answered again, without end.
void splitStrike(Blow& b) {
    if (!b.actor.isHadSpecial(Traits::SplitStrike) || !strikesOfItsOwn(b) || b.action.isCounterAttack) return;
    b.hp = scaled(b.hp, b.actor.getSpecialInt(Traits::SplitStrike), 200);
    if (b.whole.repeats) {
        b.entry.repeatMark = true;
    } else {
        b.ai.repeatStrike = 1;
        b.actor.repeatKind = b.whole.kind;
    }
}

void growWithStreak(Blow& b) {
    if (b.actor.isHadSpecial(Traits::HitStreak) && strikesOfItsOwn(b))
        b.hp = raisedBy(b.hp, int64_t{b.actor.getSpecialInt(Traits::HitStreak)} * b.actor.hitStreak++);
}

void addShareOfTargetsHp(Blow& b) {
    if (b.woundsPlainly())
        b.hp = boundedSum(b.hp, -shareOf(totalHp(b.target), b.actor.getSpecialInt(Traits::TargetHpAsDamage)));
}

void breakOnBulwark(Blow& b) {
    const float percent =
        b.target.getFiveAbilityBuffEffect(b.target.buffFlags[States::Bulwark], States::Bulwark);
    if (b.hurts()) b.hp = raisedByFloat(b.hp, -std::min(percent, 100.0f));
}

void rollForHit(Blow& b) {
    b.entry.hitRate = b.entry.sureHit || cannotDodge(b.target) || Dice::chance(b.entry.hitRate) ? 100 : 0;
}

constexpr BlowStep kHitRoll[] = {focusOnFewTargets,   splitStrike,    growWithStreak,
                                 addShareOfTargetsHp, breakOnBulwark, rollForHit};

}  // namespace

void applyHitRoll(Blow& blow) {
    for (const BlowStep step : kHitRoll) step(blow);
}

}  // namespace outcome
