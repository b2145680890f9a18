// Carrying out the chosen action.
#include <algorithm>

#include "base/Dice.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Pushes.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "model/unit/Camps.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/Traits.h"

namespace {

constexpr int kMostHelpers = 8;

/// The target may be quicker: then its blow is the action, and the attacker's becomes the counter.
void rollFirstStrike(BattleAI& ai) {
    // The dice come last in this chain, so they are rolled only when all other conditions hold.
    HistoryActor* const target = ai.mostGain->firstUnit();
    ai.seid903Strike = target && target != ai.actor && ai.mostGain->canCounter &&
                       !ai.actor->isHadSpecial(Traits::NeverPreempted) && Dice::chance(target->preemptChance);
    if (!ai.seid903Strike) return;
    const HistoryActor& attacker = *history->curActor;
    ai.followUpLock = 1;
    // From here on ai.actor is the quicker target, while history->curActor remains the unit whose
    // turn it is. Later steps must choose between the two with care.
    ai.actor = target;
    // The blow is worked out anew with the cells swapped, from the target to the attacker.
    // Allowing the counter is what gives the attacker its own blow.
    ai.mostGain = ai.GetAttackGain(target->cell_x, target->cell_y, attacker.cell_x, attacker.cell_y);
    ai.mostGain->canCounter = true;
}

void rollSkill(BattleAI& ai, SkillAttr& skill, const HistoryActor* target) {
    HistoryActor& caster = *ai.actor;
    // A caster who aims at itself gets no second cast; an action without a first unit does.
    if (caster.isHadSpecial(Traits::SecondCast) && &caster != target)
        caster.castPercent = caster.getSpecialInt(Traits::SecondCast);
    ai.GenerateSkillType(&skill);
    ai.GenerateSkillType(&*ai.mostGain);
    if (caster.getIsCopySkill()) ai.copiedSkillId = skill.skillIndex;
    if (skill.seid == SkillKinds::AttacksAgain) ai.actAgainCount = 3;
    if (skill.seid == SkillKinds::ChainAround && target)
        ai.chainSkill = ChainCast{.skippedId = target->actorId, .skillIndex = skill.skillIndex};
}

/// Notes the one pass or push that a plain attack brings. Answers where an assault will leave the target.
std::optional<DPoint> planPush(BattleAI& ai, const HistoryActor& target) {
    // Only the first trait that fits is used: a unit with Breakthrough won't push or assault, even
    // when there is no cell behind the target.
    const HistoryActor& attacker = *ai.actor;
    if (attacker.isHadSpecial(Traits::Breakthrough)) {
        if (!cellBehind(target, attacker)) return {};
        // Stored one higher, so that unit 0 is noted as 1 and can't be taken for none.
        ai.crossStep = target.actorId + 1;
        ai.crossedUnits[target.actorId] = attacker.actorId;
        ai.mostGain->canCounter = false;
    } else if (attacker.assaultSeid != 0) {
        // The only branch that can answer a cell; the others leave their plan in `ai`.
        return needAssault(attacker, target, ai.assaultRequest);
    } else if (attacker.firstHitBonusSeid != 0) {
        // The first two arguments are swapped against the call further down, so the attacker takes
        // the target's part. 1 notes that it worked and -1 that it didn't; for units that aren't
        // adjacent the value stays untouched.
        if (areAdjacent(attacker, target))
            ai.stepBackState = ActorAssault(target, attacker, 1, false) ? 1 : -1;
    } else if (pushesBack(attacker, target)) {
        ai.assaultCount = cellsPushedBack(attacker, target);
    } else if (attacker.firstHitBonus != 0 && areAdjacent(attacker, target) &&
               ActorAssault(attacker, target, 1, false)) {
        ai.firstAssault3 = 1;
    }
    return {};
}

void countAttack(HistoryActor& unit) {
    constexpr int kMostCounted = 10;
    if (!unit.isHadSpecial(Traits::PowerPerAttack)) return;
    int& attacks = unit.seidCounters[Traits::PowerPerAttack];
    // A unit at 9 goes to 10 and stays there.
    if (attacks < kMostCounted) ++attacks;
}

void listHelper(std::array<int, 10>& helpers, int& count, const HistoryActor& unit) {
    // Slot 0 holds the target's id, so the first helper goes into slot 1 and the eighth into slot
    // 8. Further ones are dropped, which keeps the index inside the array.
    if (count < kMostHelpers) helpers[static_cast<size_t>(++count)] = unit.actorId;
}

void listGuards(BattleAI& ai, const HistoryActor& target, DPoint cell) {
    ai.guardStrikers[0] = target.actorId;
    for (const auto& units : campOf(*ai.actor, true))
        for (HistoryActor* const unit : units) {
            if (unit == ai.actor || !unit->isHadSpecial(Traits::GuardStrike) || isDisabled(*unit)) continue;
            // Attack areas are offsets from the unit: one at (3, 4) reaches the cell (4, 4) only
            // if its area has (1, 0).
            const DPoint offset{cell.x - unit->cell_x, cell.y - unit->cell_y};
            if (unit->guardStrikes < unit->getSpecialMap(Traits::GuardStrike)[1] &&
                std::ranges::count(unit->getAttackAreaPoint(0), offset) > 0)
                listHelper(ai.guardStrikers, ai.guardStrikeCount, *unit);
        }
}

/// The skill with which a unit would follow a comrade's attack or skill; null when it wouldn't.
const SkillAttr* supportFor(const HistoryActor& unit, const SkillAttr* played) {
    if (!unit.isHadSpecial(Traits::SupportCast)) {
        // Without SupportCast a unit follows plain attacks only, for which `played` is null.
        if (unit.kind8Seid == 0 || played) return nullptr;
        return unit.side == Sides::Enemy ? supportSkillOf(unit) : skillOfTrait(unit.kind8Seid);
    }
    const bool hasCastsLeft = unit.supportCasts < unit.getSpecialMap(Traits::SupportCast)[2];
    // With SupportCast it follows skills too, up to the type Magic, as long as it has casts left.
    return hasCastsLeft && (!played || played->type <= SkillTypes::Magic) ? supportSkillOf(unit) : nullptr;
}

void listSupporters(BattleAI& ai, const HistoryActor& target, DPoint cell) {
    const HistoryActor& attacker = *ai.actor;
    ai.supportCasters[0] = target.actorId;
    if (attacker.side == Sides::Friendly) return;
    // Such a unit follows its own action and is the only candidate: when the roll fails, no
    // comrade is asked instead.
    if (attacker.side == Sides::Own && attacker.isHadSpecial(Traits::FollowingCast)) {
        if (Dice::chance(attacker.getSpecialInt(Traits::FollowingCast)))
            listHelper(ai.supportCasters, ai.supportCastCount, attacker);
        return;
    }
    for (const HistoryActor* const unit :
         attacker.side == Sides::Own ? history->ownList : history->enemyList) {
        const SkillAttr* const skill = supportFor(*unit, ai.mostGain->skill);
        if (!skill || unit == &attacker || unit->hidden == 1 || isDisabled(*unit)) continue;
        // A skill that works anywhere only has to be castable; any other must reach the cell on
        // which the target will stand.
        if (rangeCountOf(*skill, *unit) == RangeCodes::Anywhere ? canCast(unit)
                                                                : skillReaches(*skill, *unit, cell))
            listHelper(ai.supportCasters, ai.supportCastCount, *unit);
    }
}

/// Who joins in once the action has played, and whether the target answers with a skill.
void listReactions(BattleAI& ai, const HistoryActor* target, std::optional<DPoint> pushedTo) {
    const ActionGain& action = *ai.mostGain;
    const auto survives = [&action](const ActionSingleGain& entry) {
        return entry.actor && !action.fatalEntryOf(*entry.actor);
    };
    // The planned cell counts only for an assault by trait. Otherwise the helpers aim at where the
    // target stands now.
    if (ai.assaultRequest.kind != AssaultRequest::kByTrait) pushedTo.reset();
    if (!action.targets.empty() && survives(action.targets.front()) && !ai.seid903Strike) {
        if (action.isPlain() && ai.guardStrikeCount == 0)
            listGuards(ai, *target, pushedTo.value_or(standingCell(*target)));
        if (!action.goods && ai.supportCastCount == 0) {
            // Nobody supports an action against the acting unit itself, so the next surviving
            // target takes its place. If there is none, the strike back below is left out too.
            if (target == history->curActor) {
                const auto other = std::find_if(action.targets.begin() + 1, action.targets.end(), survives);
                if (other == action.targets.end()) return;
                target = other->actor;
            }
            listSupporters(ai, *target, pushedTo.value_or(standingCell(*target)));
        }
    }
    // The trait is rolled first, but its answer is noted only if the action did at least 1 damage.
    if (rollsTrait(*target, Traits::SkillStrikeBack) && action.mainHurt >= 1) ai.targetType308 = 1;
}

}  // namespace

// The order matters. A first strike may replace both actor and action, so target and kind are read
// after it. Pushes are planned before the real results are worked out, and the playback is built
// from those results. The reactions come last, as they ask who survives; ai.mostGain must
// therefore still be valid after ClearGainList.
void BattleControler::ActorDoAction() {
    if (!ai.mostGain || !ai.actor || !history->curActor) return endWithoutAction();
    state = ControlerState::PlayAction;
    ai.seid108Count = ai.sweepCount = 0;

    rollFirstStrike(ai);
    const HistoryActor* const target = ai.mostGain->firstUnit();
    const bool isPlain = ai.mostGain->isPlain();
    if (ai.mostGain->skill) rollSkill(ai, *ai.mostGain->skill, target);
    if (isPlain) ai.GenerateAttackType();
    const std::optional<DPoint> pushedTo = isPlain && target ? planPush(ai, *target) : std::nullopt;

    ai.GenerateRealGain();
    scripts.GenerateScriptListFromAI(ai, true);
    ai.ClearGainList();
    ClearGain();
    // Goes to the unit whose turn it is, even if the target struck first. Counting after the
    // results means that this attack doesn't raise its own count beforehand.
    if (isPlain) countAttack(*history->curActor);
    if (target) listReactions(ai, target, pushedTo);
}
