/*
 * Answers questions about a unit, or about a pair of units, from its traits, buffs, HP and place
 * on the field. Percentages from several trait groups are added up through boundedSum. The
 * narrower rules build on the wider ones: jobGuardPercent asks piercePercent about the attacker,
 * and fallsBy asks diesOf. linkedUnitsOf and opponentsInReach also read the shared history, so the
 * battle must be set up there first. An empty optional means that the rule doesn't apply, which
 * differs from a damage of 0.
 */
#include "battle/rules/SharedRules.h"

#include "model/state/History.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

// Position 0 of a group names its subject, so the value to add sits at 1 or later. Matching groups
// add up: 10 and 15 give 25.
int sumOfGroupsAbout(const HistoryActor& unit, int traitType, int subject, int position) {
    int sum = 0;
    for (const TraitGroup group : TraitGroups(unit, traitType))
        if (isAbout(traitType, group[0], subject)) sum = boundedSum(sum, group[position]);
    return sum;
}

int sumOfGroupHeads(const HistoryActor& unit, int traitType) {
    int sum = 0;
    for (const TraitGroup group : TraitGroups(unit, traitType)) sum = boundedSum(sum, group[0]);
    return sum;
}

int piercePercent(const HistoryActor& unit, Pierced what) {
    int sum = 0;
    for (const TraitGroup group : TraitGroups(unit, Traits::PiercesJobs))
        if (group[0] == static_cast<int>(what)) sum = boundedSum(sum, group[1]);
    return sum;
}

// Piercing scales each guard instead of being subtracted from it: a guard of 30 against a pierce
// of 40 leaves 60 percent of 30, which is 18. 100LL keeps the subtraction in 64 bits, whatever the
// pierce sum is.
int jobGuardPercent(const HistoryActor& defender, const HistoryActor& attacker) {
    int sum = 0;
    for (const TraitGroup group : TraitGroups(defender, Traits::JobResistance))
        if (isAbout(Traits::JobResistance, group[0], attacker.getActorJobType()))
            sum = boundedSum(sum, shareOf(group[1], 100LL - piercePercent(attacker, Pierced::JobGuard)));
    return sum;
}

std::optional<int> fixedWeaponDamage(const HistoryActor& attacker) {
    // The bonus alone never makes fixed damage: the base must differ from 0 and slot 0 must hold
    // goods.
    if (attacker.fixedAttackDamage == 0 || !attacker.equipSlots[0].isGoods()) return {};
    return boundedSum(attacker.fixedAttackDamage, attacker.fixedAttackBonus);
}

std::optional<int> fixedSkillDamage(const SkillAttr& skill, const HistoryActor& caster) {
    if (skill.seid == SkillKinds::FixedDamage) return bounded(skill.power);
    if (skill.seid != SkillKinds::LevelDamage) return {};
    // Widened before the multiplication, so that a large power can't overflow int before bounded
    // brings it back. Power 3 at level 20 gives 60.
    return bounded(int64_t{skill.power} * levelOf(caster));
}

bool isImmuneToState(const HistoryActor& unit, int stateId) {
    constexpr int kByCode[] = {States::Confused, States::Stunned,  States::Poisoned,
                               States::Rooted,   States::Silenced, States::Asleep};
    // The code runs in step with the array, so the order of kByCode is part of the rule: Poisoned,
    // at index 2, is tested as FirstState + 2. A state that isn't listed, such as Frozen, falls
    // through to false.
    for (int code = TraitTarget::FirstState; const int state : kByCode) {
        if (state == stateId) return namesState(unit.stateImmunity, code);
        ++code;
    }
    return false;
}

bool cannotDodge(const HistoryActor& unit) {
    const BuffFlags& has = unit.buffFlags;
    return has[States::Stunned] || has[States::Asleep] || has[States::Petrified] || has[States::Frozen];
}

bool diesOf(const HistoryActor& unit, int hpChange) {
    // With 10 HP a change of -10 leaves 0 and kills, while -9 leaves 1 and doesn't.
    return boundedSum(currentHp(unit), hpChange) < 1;
}

bool fallsBy(const HistoryActor& unit, int hpChange) {
    return currentHp(unit) > 0 && diesOf(unit, hpChange);
}

bool isCommonUnit(const HistoryActor& unit) {
    // A unit without a hero row doesn't count as common.
    const ActorAttr* hero = unit.heroRow();
    return hero && hero->heroGrade <= 1;
}

std::vector<HistoryActor*> linkedUnitsOf(const HistoryActor& unit) {
    std::vector<HistoryActor*> linked;
    for (HistoryActor* const other : history->ownList)
        if (other != &unit && other->hidden == 0 && currentHp(*other) > 0 &&
            unit.summonedIds.contains(other->actorId))
            linked.push_back(other);
    return linked;
}

bool isPackMember(const HistoryActor& unit) {
    constexpr int kJob = 43, kFirst = 804, kLast = 809;
    return unit.hidden == 0 && unit.actorId >= kFirst && unit.actorId <= kLast &&
           unit.GetActorInitialJob() == kJob;
}

bool fightsWithMind(const HistoryActor& unit) {
    return unit.getOccuPowerType() == 2;
}

std::vector<const HistoryActor*> opponentsInReach(HistoryActor& unit) {
    // Only the centre moves to the unit whose turn it is. The offsets and the camp still come from
    // the unit that was passed in, which is also the centre when nobody has the turn.
    const HistoryActor& centre = history->curActor ? *history->curActor : unit;
    std::vector<const HistoryActor*> found;
    for (const auto& [x, y] : unit.getAttackAreaPoint(0)) {
        const HistoryActor* other =
            history->FindOppoActorPosition(&unit, centre.cell_x + x, centre.cell_y + y);
        if (other && other->hidden == 0 && currentHp(*other) > 0) found.push_back(other);
    }
    return found;
}

float buffValue(const HistoryActor& unit, int buffId) {
    const auto found = unit.buffs.find(buffId);
    return found == unit.buffs.end() ? 0 : found->second.value1;
}
