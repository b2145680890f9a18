// The chances that belong to an action as a whole, and the follow-ups that they call for.
#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/outcome/Resolution.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/MoveList.h"

namespace {

/// The chance in percent that a unit's lead in an ability gives it: 2 when equal, 20 at twice, 100 at thrice.
float chanceByLead(int ability, HistoryActor& attacker, HistoryActor& defender) {
    const int own = attacker.getRealAbility(ability, true, -1, -1, true);
    const int other = defender.getRealAbility(ability, true, -1, -1, true);
    // Guards the division below. Against an ability of 0, anything above 0 gives certainty and 0
    // gives the minimum of 1.
    if (other == 0) return own > 0 ? 100 : 1;
    const float ratio = static_cast<float>(own) / static_cast<float>(other);
    if (ratio >= 3) return 100;
    // The pieces join without a jump: both lines give 20 at a ratio of 2, and this one reaches 100
    // at 3. Abilities of 250 against 100 give 80 * 2.5 - 140 = 60; 150 against 100 give 18 * 1.5 -
    // 16 = 11. Whoever is behind keeps 1.
    if (ratio >= 2) return 80 * ratio - 140;
    return ratio >= 1 ? 18 * ratio - 16 : 1;
}

// --- Plain attacks

void rollDoubleAttack(BattleAI& ai, HistoryActor& target) {
    // A sure double attack is tested first and uses no roll. A failed roll leaves the flag alone,
    // so it has to be reset elsewhere.
    if (ai.actor->twiceAttackSure == 100 || Dice::chance(ai.GetAttackTwiceProbably(&target)))
        ai.attackTwice = 1;
}

void rollFlurry(BattleAI& ai, HistoryActor&) {
    if (!ai.actor->isHadSpecial(Traits::Flurry)) return;
    const TraitParams& flurry = ai.actor->getSpecialMap(Traits::Flurry);
    // The chance is kept even when the roll fails; the value is set only on success.
    ai.chance428 = flurry[0];
    if (Dice::chance(flurry[0])) ai.value428 = flurry[1];
}

// A target that can't counter ends the test before the dice are used.
void rollRiposte(BattleAI& ai, HistoryActor&) {
    if (ai.mostGain->canCounter && Dice::chance(ai.actor->getSpecialInt(Traits::Riposte))) ai.extraAttack = 1;
}

void expectSkillStrikeBack(BattleAI& ai, HistoryActor& target) {
    if (target.type308Seid != 0) ai.targetType308 = 1;
}

void markTarget(BattleAI& ai, HistoryActor& target) {
    if (ai.actor->markTargetFlag == 0) return;
    // The id is stored plus one, so unit 0 is kept as 1. Whoever reads it has to take the one off
    // again.
    ai.markedTargetId = target.actorId + 1;
    ai.markedTargetStep = 0;
}

void requestAssault(BattleAI& ai, const HistoryActor& target) {
    ai.assaultRequest = {AssaultRequest::kPending, ai.actor->actorId, target.actorId};
}

void expectAssault(BattleAI& ai, HistoryActor& target) {
    // Reading the front entry is fine here because the rolls run only when the action has a first
    // unit.
    if (ai.mostGain->targets.front().assaultFlag == 1) requestAssault(ai, target);
}

/// A series of strikes never begins inside another.
bool beginsSeries(const BattleAI& ai, int traitType) {
    return ai.followUpLock == 0 && !ai.actor->inFollowUpAttack && ai.actor->isHadSpecial(traitType);
}

// The list of units is emptied so that a new series doesn't start with those of the last one.
void beginChainStrikes(BattleAI& ai, HistoryActor&) {
    if (!beginsSeries(ai, Traits::ChainStrikes)) return;
    ai.value892 = ai.actor->getSpecialInt(Traits::ChainStrikes);
    ai.units892.clear();
}

void beginSweep(BattleAI& ai, HistoryActor& target) {
    if (!beginsSeries(ai, Traits::Sweep)) return;
    // Emptied before the count of opponents, so a sweep that can't begin leaves no old targets
    // behind. It takes at least two opponents in reach, and the first target counts as struck from
    // the start.
    ai.sweepTargets.clear();
    if (opponentsInReach(*ai.actor).size() < 2) return;
    ai.sweepHit = 1;
    ai.sweepTargets.insert(target.actorId);
}

void beginFormationBreak(BattleAI& ai, HistoryActor& target) {
    if (beginsSeries(ai, Traits::FormationBreak))
        ai.record795 = FormationBreak{.unitId = ai.actor->actorId, .firstTargetId = target.actorId};
}

// Run in this order for each plain attack. Several steps draw from the dice, so moving them
// changes which draw each one gets.
constexpr void (*kAttackRolls[])(BattleAI&, HistoryActor& target) = {
    rollDoubleAttack, rollFlurry,        rollRiposte, expectSkillStrikeBack, markTarget,
    expectAssault,    beginChainStrikes, beginSweep,  beginFormationBreak};

// --- Critical hits

bool standsInNoCriticalZone(const HistoryActor& unit) {
    // Only units of ownList spread such a zone. It is measured from the owner's cell to the unit
    // passed in, which IsDeadlyAttack makes the attacker: what counts is where the blow comes
    // from.
    return std::ranges::any_of(history->ownList, [&unit](const HistoryActor* owner) {
        const int row = rangeRow(Traits::NoCriticalZone, owner->getSpecialInt(Traits::NoCriticalZone));
        return owner->isHadSpecial(Traits::NoCriticalZone) &&
               qmData->canRangeEffect(row, owner->cell_x, owner->cell_y, unit.cell_x, unit.cell_y);
    });
}

// Each sure critical has its own answer: evadeAttack stops the first and evadeSkill the second.
// One that is left unanswered is enough.
bool hasSureCritical(const NextHit& attacker, const NextHit& target) {
    return (attacker.sureCritical >= 1 && target.evadeAttack == 0) ||
           (attacker.sureCritical2 >= 1 && target.evadeSkill == 0);
}

int criticalChanceOfTraits(const HistoryActor& unit) {
    const TraitParams& focus = unit.getSpecialMap(Traits::CorneredFocus);
    // A unit exactly at the limit is cornered: with 200 full HP and 30 percent, the bonus applies
    // at 60 HP and below.
    const bool cornered = currentHp(unit) <= shareOf(totalHp(unit), focus[0]);
    return unit.getSpecialInt(Traits::CriticalChance) + unit.criticalBonus +
           unit.getSpecialInt(Traits::ExtraCriticalChance) + unit.getSpecialMap(Traits::Berserk)[2] +
           unit.getSpecialMap(Traits::CombatSense)[4] + (cornered ? focus[2] : 0);
}

// --- Skills

bool movesItsTargets(const SkillAttr& skill) {
    constexpr int kMoving[] = {SkillKinds::Push,     SkillKinds::PushAndFollow, SkillKinds::Ram,
                               SkillKinds::Drag,     SkillKinds::Control,       SkillKinds::HeavyPush,
                               SkillKinds::HeavyDrag};
    return std::ranges::count(kMoving, skill.seid) > 0;
}

/// The moves that only a first target makes. True when no other unit is pushed after it.
bool expectFirstTargetsMove(BattleAI& ai, const ActionSingleGain& entry) {
    // At most one field is set, by the first flag that matches. A drag or a recruitment returns
    // false, so the caller goes on to the later entries and may still find an assault.
    if (entry.assaultFlag2 == 1)
        ai.firstAssault2 = 1;
    else if (entry.assaultFlag3 == 1)
        ai.firstAssault3 = 1;
    else if (entry.dragFlag)
        ai.firstDrag = 1;
    else if (entry.recruitFlag)
        ai.recruitTargetId = entry.actor->actorId + 1;
    return entry.assaultFlag2 == 1 || entry.assaultFlag3 == 1;
}

}  // namespace

float BattleAI::GetAttackTwiceProbably(HistoryActor* target) const {
    // The bonus for moving counts only once the unit has gone beyond the start of a path that
    // exists.
    const bool moved = MoveList::move_index > 0 && !MoveList::moveList.empty();
    const int bonus = actor->criticalBonus + actor->getSpecialInt(Traits::DoubleAttackChance) +
                      (moved ? actor->moveDoubleBonus : 0);
    const float vigilance = actor->buffFlags[States::Vigilant] ? buffValue(*actor, States::Vigilant) : 0;
    // The sum is not capped: a lead worth 100 and a bonus of 15 give 115.
    return chanceByLead(Ability::Explosion, *actor, *target) + static_cast<float>(bonus) + vigilance;
}

void BattleAI::GenerateAttackType() {
    if (HistoryActor* target = mostGain ? mostGain->firstUnit() : nullptr)
        for (const auto roll : kAttackRolls) roll(*this, *target);
}

bool BattleAI::IsDeadlyAttack() const {
    HistoryActor* target = mostGain && mostGain->isPlain() ? mostGain->firstUnit() : nullptr;
    if (!target || history->guideRunning) return false;
    // These bars come before the sure criticals, so not even a sure one gets through. An attacker
    // that has the trait itself is barred wherever it stands.
    if (actor->isHadSpecial(Traits::NoCriticalZone) || standsInNoCriticalZone(*actor)) return false;
    // The dice are used only when no critical is sure. The lead in Fortune and the bonuses from
    // traits are added in percent.
    return hasSureCritical(actor->nextHit, target->nextHit) ||
           Dice::chance(chanceByLead(Ability::Fortune, *actor, *target) +
                        static_cast<float>(criticalChanceOfTraits(*actor)));
}

int BattleAI::GenerateSkillType(SkillAttr* skill) {
    constexpr int kBounces = 2;
    // Second and repeated casts are rolled only for skills with power. Both rolls are independent
    // and can succeed together.
    if (skill->power != 0) {
        if (actor->castPercent != 0 && Dice::chance(actor->getSpecialMap(Traits::SecondCast)[1])) proc784 = 1;
        if (const TraitParams& repeats = actor->getSpecialMap(Traits::RepeatedCast);
            Dice::chance(repeats[2])) {
            proc815 = 1;
            proc815Value = repeats[0];
        }
    }
    // Without a number in propNum the skill is treated like any other and no repeats are set up.
    if (skill->seid == SkillKinds::RandomTarget && skill->propNum != 0) {
        randomTargetSkill = randomTargetFirst = 1;
        randomTargetRepeats = skill->propNum;
        randomTargetParam = skill->times;
    }
    skillPercentOnce = actor->skillDamagePercent != 0;
    const int area = skill->getSkillEffectId(actor);
    if (area == kBouncingArea) effectSeventeen = kBounces;
    return area;
}

void BattleAI::GenerateSkillType(ActionGain* action) {
    if (!action->skill || !movesItsTargets(*action->skill) || action->targets.empty()) return;
    // Cleared before the search, so a request from an earlier action can't survive when no entry
    // asks for one.
    assaultRequest.kind = AssaultRequest::kCleared;
    for (const ActionSingleGain& entry : action->targets) {
        // Entries without a unit or with a hit rate of 0 can't ask for a move. The first entry
        // that asks for an assault ends the search, so one action makes one request at most.
        if (!entry.actor || entry.hitRate == 0) continue;
        if (entry.assaultFlag == 1) return requestAssault(*this, *entry.actor);
        if (&entry == &action->targets.front() && expectFirstTargetsMove(*this, entry)) return;
    }
}
