// How much of its base damage a plain attack deals: jobs against jobs, and what traits add or take off.
#include "battle/rules/Aims.h"
#include "battle/rules/effects/AttackPrediction.h"
#include "battle/rules/effects/Predictions.h"
#include "data/rows/JobRows.h"
#include "model/unit/TraitGroups.h"

namespace effects {
namespace {

int classAgainstClass(const AttackPrediction& p) {
    return GetJobPKHartnum(p.actorClass, p.targetClass, false);
}

int coverFromShooters(const AttackPrediction& p) {
    return p.actorJobType == JobTypes::Shooter ? -p.target.classPercentCut : 0;
}

// Class ids count from 0 in the prediction, so the 8 to 10 tested here are the stored ids 7 to 9.
int classSlayerBonus(const AttackPrediction& p) {
    const int classId = p.targetClass + 1;
    return classId >= 8 && classId <= 10 ? p.actor.getSpecialInt(Traits::ClassSlayer) : 0;
}

int jobBonus(const AttackPrediction& p) {
    int bonus = sumOfGroupsAbout(p.actor, Traits::JobBonus, p.targetJobType);
    // The first value is the bonus and the rest are jobs, which is why the loop starts at 1. Every
    // matching entry adds the bonus again.
    const TraitParams& named = p.actor.getSpecialMap(Traits::NamedJobBonus);
    for (int i = 1; i < named.size(); ++i)
        if (isAbout(Traits::NamedJobBonus, named[i], p.target.getActorIdAttributeValue("ACTOR_JOBID") + 1))
            bonus = boundedSum(bonus, named[0]);
    // The target's piercing shrinks the summed bonus, not each part: 40 with 25 percent pierced
    // leaves 30.
    return bonus != 0 ? shareOf(bonus, 100LL - piercePercent(p.target, Pierced::JobBonus)) : 0;
}

int jobTypeBonus(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::JobTypeBonus);
    return trait[0] == p.targetJobType ? trait[1] : 0;
}

int jobResistance(const AttackPrediction& p) {
    return -jobGuardPercent(p.target, p.actor);
}

// Each group holds a job type, a percentage and a state. The percentages of all groups that fit
// both the attacker's job type and a state of the target add up.
int buffedResistance(const AttackPrediction& p) {
    if (!p.target.markedByBuff) return 0;
    int cut = 0;
    for (const TraitGroup group : TraitGroups(p.target, Traits::BuffedResistance))
        if (isAbout(Traits::BuffedResistance, group[0], p.actorJobType) &&
            hasNameableState(p.target, group[2]))
            cut = boundedSum(cut, group[1]);
    return -cut;
}

int exploitedStateBonus(const AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::ExploitsState);
    return hasNameableState(p.target, trait[1]) ? trait[0] : 0;
}

// The first parameter is the bonus and the others are job ids, so an empty list has to be ruled
// out before it is split. A job listed twice still counts once, unlike in jobBonus.
int firstJobBonus(const AttackPrediction& p) {
    const Seid* trait = p.actor.jobBonusSeid != 0 ? qmData->dic_seid.row(p.actor.jobBonusSeid) : nullptr;
    if (!trait || trait->params.empty()) return 0;
    const auto jobs = std::span(trait->params).subspan(1);
    return std::ranges::count(jobs, p.target.initialJobId) > 0 ? trait->params.front() : 0;
}

int distanceBonus(const AttackPrediction& p) {
    return bounded(int64_t{p.actor.distanceDamagePercent} *
                   stepsBetween(standingCell(p.actor), standingCell(p.target)));
}

// The full guard works from two cells away and half of it next to the target: 25 takes off 25 at
// range and 12 when adjacent, since the half is truncated.
int distanceGuard(const AttackPrediction& p) {
    const int guard = p.target.adjacentGuardPercent;
    return guard == 0 || p.actor.getDistance(&p.target) > 1 ? -guard : -(guard / 2);
}

int armourBonus(const AttackPrediction& p) {
    const HistoryGoods& armour = p.target.equipSlots[1];
    const bool counts = p.actor.isHadSpecial(Traits::ArmourBonus) && armour.isGoods();
    return counts ? sumOfGroupsAbout(p.actor, Traits::ArmourBonus, armour.getItId()) : 0;
}

int potencyBonus(const AttackPrediction& p) {
    return p.actor.getSpecialInt(Traits::Potency);
}

int backAttackBonus(const AttackPrediction& p) {
    const int bonus = p.actor.getSpecialInt(Traits::Backstab);
    return bonus != 0 && p.actor.isBackAttack(&p.target) ? bonus : 0;
}

// --- Percentages with a price

void fuelWithMp(AttackPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::MpFuelledAttack);
    if (trait.size() == 0) return;
    const int cost = shareOf(totalMp(p.actor), trait[0]);
    // A cost equal to the current MP is still paid. An attacker who can't afford it attacks
    // without the bonus and pays nothing.
    if (currentMp(p.actor) < cost) return;
    p.action.actorMpCost = cost;
    p.percent = boundedSum(p.percent, trait[1]);
}

// The charge is only noted as spent. carryOutNotes resets it later, so predicting an attack leaves
// the attacker's charge as it was.
void spendCharge(AttackPrediction& p) {
    if (!p.charged) return;
    p.entry.notes.spendsCharge = true;
    p.percent = boundedSum(p.percent, p.actor.getSpecialMap(Traits::StreakCharge)[2]);
}

// The target gives up part of the damage for the assault flag. An attacker with an assault or
// PushBack of its own rules this out before pushes() is asked.
void rollWithBlow(AttackPrediction& p) {
    if (!p.target.isHadSpecial(Traits::RollsWithBlow) || p.actor.assaultSeid != 0 ||
        p.actor.isHadSpecial(Traits::PushBack) || !p.pushes())
        return;
    p.entry.assaultFlag = 1;
    p.percent = boundedSum(p.percent, -p.target.getSpecialInt(Traits::RollsWithBlow));
}

}  // namespace

// Everything here is in percentage points that add up, so a class value of 100 with 20 and -15
// gives 105. The sum is assigned first because the three steps after it change p.percent directly,
// and findAttackDamage needs the finished value.
void findDamagePercent(AttackPrediction& p) {
    p.percent = sumOf<classAgainstClass, coverFromShooters, classSlayerBonus, jobBonus, jobTypeBonus,
                      jobResistance, buffedResistance, exploitedStateBonus, firstJobBonus, distanceBonus,
                      distanceGuard, armourBonus, potencyBonus, backAttackBonus>(p);
    fuelWithMp(p);
    spendCharge(p);
    rollWithBlow(p);
}

}  // namespace effects
