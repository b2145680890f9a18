// Shields and barriers grow with the damage that a unit deals and take the damage dealt to it.
#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"
#include "model/unit/Camps.h"
#include "model/unit/TraitGroups.h"

namespace outcome {
namespace {

// Only the first entry feeds the shield, so a blow at several targets counts once, and the side
// check keeps counters from feeding it. As the first step it measures the damage before the
// target's shield takes its part.
void feedShield(Blow& b) {
    if (b.index == 0 && b.woundsPlainly() && b.actor.side == history->actionSide)
        b.actor.shieldPoints = boundedSum(b.actor.shieldPoints, shareOf(-b.hp, b.actor.damageToShield));
}

void absorbByShield(Blow& b) {
    if (!b.hurts() || !b.lands() || isOnActingSide(b.target)) return;
    // A shield of 30 against -50 is used up and leaves -20; one of 80 keeps 30 and leaves 0.
    const int absorbed = std::min(b.target.shieldPoints, -b.hp);
    b.target.shieldPoints -= absorbed;
    b.hp = boundedSum(b.hp, absorbed);
}

void feedBarrier(Blow& b) {
    enum { kByAttacks = 1, kBySkills, kByBoth = 99 };
    HistoryActor& unit = b.actor;
    if (!b.wounds() || !unit.isHadSpecial(Traits::Barrier)) {
        unit.barrierChanged = 0;
        return;
    }
    unit.barrierAbsorbed = 0;
    const int most = totalHp(unit), by = b.action.skill ? kBySkills : kByAttacks;
    for (const TraitGroup group : TraitGroups(unit, Traits::Barrier)) {
        // Fitting groups add up, but the barrier stops at the unit's total HP: at 95 of 100, a
        // share of 10 adds only 5.
        if ((group[0] != by && group[0] != kByBoth) || unit.barrierPoints >= most) continue;
        unit.barrierChanged = 1;
        unit.barrierPoints = std::min(most, boundedSum(unit.barrierPoints, shareOf(-b.hp, group[1])));
    }
}

/// A small heal goes into the barrier too, and a greater one takes it along.
void absorbByBarrier(Blow& b) {
    HistoryActor& unit = b.target;
    unit.barrierChanged = unit.barrierPoints != 0;
    if (unit.barrierPoints == 0) return;
    // The amount is negative for a small heal. With a barrier of 50, -30 leaves a barrier of 20
    // and no damage, +20 raises the barrier to 70 and heals nothing, and +80 empties it and heals
    // 130.
    unit.barrierAbsorbed = unit.barrierPoints >= std::abs(b.hp) ? -b.hp : unit.barrierPoints;
    unit.barrierPoints = boundedSum(unit.barrierPoints, -unit.barrierAbsorbed);
    b.hp = boundedSum(b.hp, unit.barrierAbsorbed);
}

// Runs last because kills() has to judge the damage that shield and barrier let through.
void makeLastStand(Blow& b) {
    HistoryActor& unit = b.taker();
    if (!unit.isHadSpecial(Traits::LastStand) || !b.lands() || !b.kills()) return;
    const TraitParams& stand = unit.getSpecialMap(Traits::LastStand);
    unit.lastStandMax = stand[0];
    // The dice are thrown only while uses remain, and a failed throw doesn't cost one.
    if (unit.lastStandUsed >= unit.lastStandMax || !Dice::chance(stand[1])) return;
    // One HP is left over: a unit with 40 HP gets -39.
    b.hp = 1 - currentHp(unit);
    ++unit.lastStandUsed;
}

constexpr BlowStep kShields[] = {feedShield, absorbByShield, feedBarrier, absorbByBarrier, makeLastStand};

}  // namespace

void applyShields(Blow& blow) {
    for (const BlowStep step : kShields) step(blow);
}

}  // namespace outcome
