// Everything that a unit could do from one cell.
#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/PredictedActions.h"
#include "battle/rules/choice/Ranking.h"
#include "battle/rules/choice/Search.h"
#include "model/unit/Camps.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

bool mayCastAtAll(const HistoryActor& unit) {
    return !unit.buffFlags[States::Silenced] && !unit.buffFlags[States::Provoked] && !isOutOfAction(unit) &&
           !unit.isHadSpecial(Traits::NoSkills);
}

// Levels and copied skills are looked up by skillIndex + 1, not by the index itself.
bool knowsAndAffords(HistoryActor& unit, const SkillAttr& skill) {
    return !unit.CurSkillLevelIsNull(skill.skillIndex + 1) && skill.BeingAbleToCastSpells(&unit);
}

/// Skills that the computer leaves alone, always or in this turn.
bool isLeftAlone(const HistoryActor& unit, const SkillAttr& skill) {
    const auto copy = unit.copiedSkills.find(skill.skillIndex + 1);
    // A unit in frenzy mustn't be offered Frenzy again: the ranking puts that skill first as a
    // free boost and could choose it over and over.
    return skill.seid == SkillKinds::HpIntoMp || (unit.side == Sides::Enemy && skill.bossLimit != 0) ||
           (skill.seid == SkillKinds::Frenzy && unit.buffFlags[States::Frenzy]) ||
           (skill.seid == SkillKinds::Provoke && !unit.controlledUnits.empty()) ||
           (copy != unit.copiedSkills.end() && copy->second.used);
}

/// Where a badly hurt unit recovers.
int shelterScore(DPoint cell) {
    constexpr int kFirstShelter = 18, kScores[] = {20, 20, 25, 16, 20};
    // Terrain 20 gives index 2 and a score of 25; terrain below 18 or above 22 scores 0.
    const int shelter = history->terrainAt(cell.x, cell.y) - kFirstShelter;
    return shelter >= 0 && shelter < std::ssize(kScores) ? kScores[shelter] : 0;
}

}  // namespace

void BattleAI::Search::begin() {
    unit().getAttackAreaPoint(0, reachStanding_);
    unit().getAttackAreaPoint(1, reachMoved_);
    // Clearing comes before the early return, so a unit that may not cast is left with an empty
    // list. The entries point into qmData->dic_skill and are good only while that container stays
    // as it is.
    castable_.clear();
    if (!mayCastAtAll(unit())) return;
    for (SkillAttr& skill : qmData->dic_skill)
        if (!isLeftAlone(unit(), skill) && knowsAndAffords(unit(), skill)) castable_.push_back(&skill);
}

bool BattleAI::Search::canStopAt(int moveIndex) const {
    const MovePath* path = MoveList::movePath(moveIndex);
    const HistoryActor* standing = path ? facts::unitAt(path->end()) : nullptr;
    // The unit's own cell counts as free, or it couldn't act without moving.
    return path && (!standing || standing == &unit());
}

void BattleAI::Search::weigh(ActionGain& best, ActionGain& candidate, int moveIndex) {
    if (ranksHigher(candidate, best, ai_, counter_)) {
        // The swap hands the old best to the candidate, and the clearing below drops the entries
        // of whichever lost. The candidate must be predicted anew before it is weighed again.
        std::swap(best, candidate);
        best.moveIndex = moveIndex;
    }
    candidate.targets.clear();
}

void BattleAI::Search::startCell() {
    cellBest_.reset();
    cellBest_.moveIndex = ActionGain::kNone;
    weighedCast_ = false;
}

void BattleAI::Search::weighCast(int moveIndex) {
    weighedCast_ = true;
    weigh(cellBest_, candidate_, moveIndex);
}

ActionGain& BattleAI::Search::bestFrom(int moveIndex) {
    startCell();
    if (!canStopAt(moveIndex)) return cellBest_;
    // Skills come before plain attacks, and the ranking keeps the earlier of two equals, so a
    // skill stays ahead of an attack that does just as much.
    for (SkillAttr* skill : castable_) weighSkill(*skill, moveIndex);
    // weighedCast_ is set by any cast that was weighed, even one that lost. So a confused unit
    // strikes only from cells where it had nothing to cast.
    if (!isOutOfAction(unit()) && !(unit().buffFlags[States::Confused] && weighedCast_))
        weighAttacks(cellBest_, moveIndex);
    // Without an action the cell itself becomes the result. Its terrain score lets a badly hurt
    // unit prefer a mere move into shelter.
    if (cellBest_.moveIndex == ActionGain::kNone) {
        const DPoint cell = MoveList::movePath(moveIndex)->end();
        cellBest_.fromX = cell.x;
        cellBest_.fromY = cell.y;
        cellBest_.terrainScore = shelterScore(cell);
    }
    return cellBest_;
}

void BattleAI::Search::weighSkill(SkillAttr& skill, int moveIndex) {
    const DPoint from = MoveList::movePath(moveIndex)->end();
    const RangeRow* range = rangeOf(skill, unit());
    if (!range) return;
    // A count of 0 or more means a list of offsets; negative counts are codes. Anywhere leads to
    // one cast on the unit's own cell or one for each unit of the camp. The other codes ask
    // predictCampSkill once, and nothing is weighed if it returns false.
    if (range->count >= 0) {
        weighSkillInRange(skill, *range, moveIndex);
    } else if (range->count != RangeCodes::Anywhere) {
        if (predictCampSkill(candidate_, unit(), skill, from)) weighCast(moveIndex);
    } else if (skill.object == SkillTargets::EmptyCell) {
        predictSkill(candidate_, unit(), skill, from, from);
        weighCast(moveIndex);
    } else {
        for (const auto& units : campOf(unit(), reachesOwnCamp(skill)))
            for (HistoryActor* target : units) {
                if (target->hidden == 1) continue;
                predictSkillOn(candidate_, unit(), skill, from, *target);
                weighCast(moveIndex);
            }
    }
}

void BattleAI::Search::weighSkillInRange(SkillAttr& skill, const RangeRow& range, int moveIndex) {
    const DPoint from = MoveList::movePath(moveIndex)->end();
    const bool hostile = skill.object == SkillTargets::Opponents;
    const bool needsNoUnit = skill.object == SkillTargets::AnyCell && skill.seid == SkillKinds::LowerAtRandom;
    // While the move is only considered, a lookup still finds the unit on its old cell, so a cast
    // on the cell it would stand on has to be tried separately.
    if (!hostile) {
        predictSkill(candidate_, unit(), skill, from, from);
        weighCast(moveIndex);
    }
    for (const auto& [dx, dy] : range.offsets) {
        const DPoint cell{from.x + dx, from.y + dy};
        if (HistoryActor* target = hostile ? visibleOpponentAt(unit(), cell) : facts::allyAt(unit(), cell))
            predictSkillOn(candidate_, unit(), skill, from, *target);
        else if (needsNoUnit)
            predictSkill(candidate_, unit(), skill, from, cell);
        else
            continue;
        weighCast(moveIndex);
    }
}

void BattleAI::Search::weighAttacks(ActionGain& best, int moveIndex, const std::set<int>* excluded) {
    const DPoint from = MoveList::movePath(moveIndex)->end();
    // Entry 0 means staying put, which has its own reach; all other entries use the reach after a
    // move.
    for (const auto& [dx, dy] : moveIndex == 0 ? reachStanding_ : reachMoved_) {
        HistoryActor* target = visibleOpponentAt(unit(), {from.x + dx, from.y + dy});
        if (!target) continue;
        if (excluded && (excluded->contains(target->actorId) || currentHp(*target) <= 0)) continue;
        predictAttackOn(candidate_, ai_, *target, moveIndex);
        weigh(best, candidate_, moveIndex);
    }
}

ActionGain& BattleAI::Search::bestSelfHealFrom(int moveIndex) {
    startCell();
    if (!canStopAt(moveIndex) || unit().buffFlags[States::Silenced]) return cellBest_;
    const DPoint from = MoveList::movePath(moveIndex)->end();
    // Goes through the full skill list, not castable_, so the skills that isLeftAlone filters out
    // are admitted here.
    for (SkillAttr& skill : qmData->dic_skill) {
        if (skill.object == SkillTargets::Opponents || !knowsAndAffords(unit(), skill) ||
            currentMp(unit()) < skill.GetMpConsume(&unit(), 0))
            continue;
        const RangeRow* range = rangeOf(skill, unit());
        if (!range || range->count < 0) continue;
        predictSkill(candidate_, unit(), skill, from, from);
        weighCast(moveIndex);
        // It is still found on the cell that it will have left.
        for (const auto& [dx, dy] : range->offsets) {
            const DPoint cell{from.x + dx, from.y + dy};
            if (facts::allyAt(unit(), cell) != &unit()) continue;
            // The cast is predicted on the old cell, where the lookup finds the unit, and then its
            // aim is set to the new one. From {5, 4}, with the unit still on {4, 4}, offset {-1,
            // 0} gets here and the aim becomes {5, 4}.
            predictSkill(candidate_, unit(), skill, from, cell);
            candidate_.targetX = from.x;
            candidate_.targetY = from.y;
            weighCast(moveIndex);
        }
    }
    return cellBest_;
}
