// Single predicted actions, and the lists of them from which the player chooses.
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/FactCache.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/PredictedActions.h"
#include "battle/rules/actions/Totals.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/Camps.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/wars/BattleGoods.h"

namespace {

/// The aims that the player has with a skill from one cell.
struct SkillAims {
    // Entries are appended as soon as an aim is found, so the order of the calls below is the
    // order of the player's list.
    std::vector<ActionGain>& list;
    HistoryActor& caster;
    SkillAttr& skill;
    DPoint from;

    // The entry is created first and then filled in place. Nothing takes it out again here, unlike
    // in atWholeCamp.
    void atCell(DPoint cell) const { predictSkill(list.emplace_back(), caster, skill, from, cell); }
    void atUnit(HistoryActor& unit) const { predictSkillOn(list.emplace_back(), caster, skill, from, unit); }

    // Offsets count from the caster's cell: from {5, 3}, an offset of {-1, 0} aims at {4, 3}.
    void inRange(const RangeRow& range) const {
        for (const auto& [dx, dy] : range.offsets) onCellInRange({from.x + dx, from.y + dy});
        // The caster's own cell comes last and goes straight to atCell, without the tests of
        // onCellInRange.
        if (skill.object != SkillTargets::Opponents) atCell(from);
    }

    // Aims at cells need only a cell on the map. Aims at units need somebody to stand there, so an
    // empty cell adds nothing.
    void onCellInRange(DPoint cell) const {
        switch (skill.object) {
            case SkillTargets::EmptyCell:
            case SkillTargets::Destination:
            case SkillTargets::AnyCell:
            case SkillTargets::SummonCell:
                if (isOnMap(cell)) atCell(cell);
                break;
            case SkillTargets::Opponents:
                if (HistoryActor* unit = visibleOpponentAt(caster, cell)) atUnit(*unit);
                break;
            case SkillTargets::Anybody:
                if (HistoryActor* unit = facts::unitAt(cell); unit && canBeAimedAt(*unit)) atUnit(*unit);
                break;
            // Every kind of object not named above is looked up in the caster's own camp.
            default:
                if (HistoryActor* unit = facts::allyAt(caster, cell)) atUnit(*unit);
        }
    }

    void anywhere() const {
        // One entry on the caster's cell stands for the whole map here, whereas Destination lists
        // each cell: a map of 20 by 15 gives 300 entries.
        if (skill.object == SkillTargets::EmptyCell) return atCell(from);
        if (skill.object == SkillTargets::Destination) {
            for (int x = 0; x < history->mapWidth; ++x)
                for (int y = 0; y < history->mapHeight; ++y) atCell({x, y});
            return;
        }
        // Units whose hidden is 1 must not show up in the list, since an entry would give them
        // away.
        for (const auto& units : campOf(caster, reachesOwnCamp(skill)))
            for (HistoryActor* unit : units)
                if (unit->hidden != 1) atUnit(*unit);
    }

    void atWholeCamp() const {
        if (skill.object == SkillTargets::SummonCell) {
            atCell(from);
            // The prediction has to be made before it can be judged. An entry whose single target
            // is blocked is dropped; one with no target or with several stays.
            const auto& entries = list.back().targets;
            if (entries.size() == 1 && entries[0].blocked) list.pop_back();
        } else if (skill.seid == SkillKinds::Rally && reachesOwnCamp(skill) && caster.side != Sides::Enemy) {
            atCell(from);
        } else if (!predictCampSkill(list.emplace_back(), caster, skill, from)) {
            // The prediction needs an entry to write into, so a failed one is removed afterwards
            // and the list is as long as before.
            list.pop_back();
        }
    }
};

}  // namespace

// --- One action

ActionGain BattleAI::GetAttackGain(int fromX, int fromY, int targetX, int targetY, HistoryActor* attacker,
                                   int moveIndex) const {
    ActionGain action;
    // Without an attacker the current actor strikes.
    predictAttack(action, *this,
                  {attacker ? *attacker : *actor, {fromX, fromY}, {targetX, targetY}, moveIndex});
    return action;
}

// The skill must not be null, as it is dereferenced at once. The caster is the current actor.
ActionGain BattleAI::GetSkillGain(SkillAttr* skill, int fromX, int fromY, int targetX, int targetY) const {
    ActionGain action;
    predictSkill(action, *actor, *skill, {fromX, fromY}, {targetX, targetY});
    return action;
}

ActionGain BattleAI::GetGoodsGain(const GoodsItem* item, int fromX, int fromY, int targetX,
                                  int targetY) const {
    ActionGain action;
    startAction(action, {fromX, fromY}, {targetX, targetY});
    action.goods = item;
    // The stock limits the targets, one item for each: with 2 in stock and 5 allies in the area,
    // the first 2 in the order of the effect points are served. A stock of 0 leaves the action
    // without targets.
    const int stock = valueAt(battleGoods(), item->goodId);
    for (const auto& [dx, dy] : actor->getGoodsEffectPoint()) {
        if (std::ssize(action.targets) >= stock) break;
        // Cells without an ally use up none of the stock.
        if (HistoryActor* unit = facts::allyAt(*actor, {targetX + dx, targetY + dy}))
            action.targets.push_back(CalcGoodSingleGain(actor, unit, item));
    }
    return action;
}

// --- The player's choices

void BattleAI::GenerateAttackGainList(int moveIndex, bool clear) {
    // Without clearing, the attacks of this move are added to those already listed.
    if (clear) ClearGainList();
    const MovePath* path = MoveList::movePath(moveIndex);
    if (!path) return;
    for (const auto& [dx, dy] : actor->getAttackAreaPoint(moveIndex))
        if (HistoryActor* target = visibleOpponentAt(*actor, {path->x + dx, path->y + dy}))
            predictAttackOn(gainList.emplace_back(), *this, *target, moveIndex);
}

void BattleAI::GenerateSkillGainList(SkillAttr* skill, int moveIndex) {
    // Clearing comes before the checks, so a bad move index or a missing skill leaves an empty
    // list and not the previous one.
    ClearGainList();
    const MovePath* path = MoveList::movePath(moveIndex);
    const RangeRow* range = skill ? rangeOf(*skill, *actor) : nullptr;
    if (!path || !range) return;
    // Has to be opened before the aims are predicted and lasts until the return, so all
    // predictions of the list share their answers.
    const FactCache::Scope remembered(factCache(), *actor);
    const SkillAims aims{gainList, *actor, *skill, path->end()};
    // A negative count never walks the offsets; if it is neither of the two codes below, the list
    // stays empty.
    if (range->count >= 0) aims.inRange(*range);
    if (range->count == RangeCodes::Anywhere) aims.anywhere();
    if (range->count == RangeCodes::WholeCamp) aims.atWholeCamp();
}

void BattleAI::GenerateGoodGainList(const GoodsItem* item, int moveIndex) {
    ClearGainList();
    const MovePath* path = MoveList::movePath(moveIndex);
    if (!path || !item) return;
    // Two areas are at work: this one gives the cells to aim at, and GetGoodsGain then gathers the
    // targets around each. A cell without an ally is no aim, even if allies stand next to it.
    for (const auto& [dx, dy] : actor->getGoodsUsedPoint())
        if (const DPoint cell{path->x + dx, path->y + dy}; facts::allyAt(*actor, cell))
            gainList.push_back(GetGoodsGain(item, path->x, path->y, cell.x, cell.y));
}

// --- Actions that nobody chooses

void BattleAI::GenerateGain_AttackType(HistoryActor* unit, int targetX, int targetY, int kind) {
    actor = unit;
    actionKind = kind;
    // Read before mostGain is overwritten below. A follow-up can be countered only if the action
    // before it could, and a counter never can.
    const bool stillCountered = kind != AttackKinds::Counter && mostGain && mostGain->canCounter;
    mostGain = GetAttackGain(unit->cell_x, unit->cell_y, targetX, targetY);
    mostGain->canCounter = stillCountered;
    if (const HistoryActor* target = mostGain->firstUnit(); target && mostGain->targets[0].assaultFlag == 1)
        assaultRequest = {AssaultRequest::kPending, unit->actorId, target->actorId};
    // Takes no arguments, so the actor, the kind and the predicted action must be stored by now.
    GenerateRealGain();
}

void BattleAI::GenerateGain_SkillType(SkillAttr* skill, HistoryActor* unit, int targetX, int targetY,
                                      int kind) {
    actor = unit;
    skillKind = kind;
    // A null skill still replaces the last choice, by an empty action, so nothing of the old one
    // is carried out. The actor must be set before, because GetSkillGain casts for it.
    mostGain = skill ? GetSkillGain(skill, unit->cell_x, unit->cell_y, targetX, targetY) : ActionGain{};
    GenerateRealGain();
}
