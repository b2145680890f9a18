// What the player and the computer choose: the walk, the action and its target.
#include <algorithm>

#include "app/SceneHandler.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/panels/SelectActionLayer.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/unit/Camps.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "ui/battle/overlays/BSelectGoodsOrSkillLayer.h"

namespace {

// Carries a unit from the choice of its walk to the end of its action. ShowMoveRegion lists the
// paths and what can be hit from them, the MoveActor methods start the walk, SelectAction and the
// methods after it narrow the choice, and showGains puts previews on the figures. They share
// MoveList, where move_index is the path taken, and ai, where gainList holds the open options and
// mostGain the chosen one. The remembered place lets CancelMoveActor undo a walk, and endAction
// closes the action.
bool mayIntercept(const HistoryActor& unit) {
    if (unit.hidden != 0 || !unit.isHadSpecial(Traits::Intercept)) return false;
    const float extra = unit.buffFlags[States::Vigilant] ? valueAt(unit.buffs, States::Vigilant).value2 : 0;
    // special159Active lifts the limit. Otherwise a trait value of 1 and a buff of 1.5 give 2.5,
    // cut to 2, so the unit may intercept while its count is 0 or 1.
    return unit.special159Active ||
           unit.interceptCount < truncated(unit.getSpecialInt(Traits::Intercept) + double{extra});
}

bool aimsAt(const ActionGain& action, int x, int y) {
    return action.targetX == x && action.targetY == y;
}

// An action without a path counts as 0 steps.
size_t stepsOf(const ActionGain& action) {
    const MovePath* const path = MoveList::movePath(action.moveIndex);
    return path ? path->points.size() : 0;
}

}  // namespace

// --- The walk

void BattleControler::ShowMoveRegion() {
    // leadUnit has already built the move list and chosen from it, so the computer's way just
    // waits out a pause.
    if (auto_run) return enter(ControlerState::AutoDestination, kPause);
    state = ControlerState::ChooseDestination;
    HistoryActor& unit = *history->curActor;
    ai.GenerateMoveList(&unit);
    ClearGain();
    if (unit.side != Sides::Own) return;
    ai.ClearGainList();
    if (mayAct(unit)) getMoveListAtkGain();
}

void BattleControler::CancelMoveRegion() {
    state = ControlerState::ChooseUnit;
    MoveList::clearMoveList();
}

/// From every cell that it can stop on.
void BattleControler::getMoveListAtkGain() {
    ai.ClearGainList();
    // Path 0 is staying put, so it needs no free cell to end on.
    for (int index = 0; const MovePath* const path = MoveList::movePath(index); ++index)
        if (index == 0 || isFreeCell(path->end())) ai.GenerateAttackGainList(index, false);
    showGains();
}

void BattleControler::setActorLastXAndY(int x, int y) {
    lastX = x;
    lastY = y;
    if (history->curActor) lastDirection = history->curActor->direction;
}

void BattleControler::rememberPlaceOf(const HistoryActor& unit) {
    lastX = unit.cell_x;
    lastY = unit.cell_y;
    lastDirection = unit.direction;
}

// The interception is worked out first because it may shorten the path that startWalk then plays.
void BattleControler::MoveActor(int path) {
    generatePreventAttack(path);
    startWalk(path, ControlerState::Walking);
}

void BattleControler::MoveActorAddAtack(int path) {
    generatePreventAttack(path);
    // With an interceptor the walk has to end in finishWalk, which plays the interception;
    // actAfterWalk would go straight on to the chosen action.
    startWalk(path, interceptorIndex >= 0 ? ControlerState::Walking : ControlerState::WalkThenAct);
}

void BattleControler::DispatchActorMove(int path) {
    startWalk(path, ControlerState::DispatchWalking);
}

void BattleControler::startWalk(int path, ControlerState walking) {
    MoveList::move_index = path;
    // CancelMoveActor puts the unit back on this place, so it is noted before the figure sets off.
    rememberPlaceOf(*history->curActor);
    BattleActor* const figure = getBattleActor(history->curActor->actorId);
    enter(walking, figure ? figure->setState(Pose::Walking, 0) : 0);
}

/// The walk ends on the first free cell that an interceptor reaches.
void BattleControler::generatePreventAttack(int path) {
    if (path == 0 || !MoveList::movePath(path)) return;
    HistoryActor& walker = *history->curActor;
    walker.interceptChecked = true;
    // A reference into the move list, so that cutting the points shortens the walk itself: if an
    // interceptor first reaches step 2 of 5 points, 3 points remain.
    std::vector<DPoint>& points = MoveList::moveList[static_cast<size_t>(path)].points;
    for (size_t step = 0; step < points.size(); ++step) {
        if (!isFreeCell(points[step])) continue;
        for (const auto& units : campOf(walker, false))
            for (HistoryActor* const unit : units)
                if (mayIntercept(*unit) && unit->isAttackArea(points[step].x, points[step].y, false)) {
                    interceptorIndex = unit->actorId;
                    return points.resize(step + 1);
                }
    }
}

void BattleControler::playInterception() {
    // Needs an index of 0 or more, which finishWalk checks. It goes back to -1, or the same
    // interception would be played again after the next walk.
    HistoryActor& unit = history->heroes[std::exchange(interceptorIndex, -1)];
    unit.hitStreak = 0;
    ai.GenerateGain_AttackType(&unit, history->curActor->cell_x, history->curActor->cell_y,
                               AttackKinds::Plain);
    ai.ClearGainList();
    scripts.GenerateScriptListFromAI(ai, true);
    ++unit.interceptCount;
    state = ControlerState::PlayAction;
}

void BattleControler::CancelMoveActor() {
    HistoryActor& unit = *history->curActor;
    putOnCell(unit, {lastX, lastY});
    unit.direction = static_cast<int16_t>(lastDirection);
    unit.interceptChecked = false;
    ClearGain();
    if (auto_run) return enter(ControlerState::AutoDestination, kPause);
    state = ControlerState::ChooseDestination;
    // Back on its first cell the unit counts as not having moved; SetActionfinish takes an index
    // of 1 or more for a walk.
    MoveList::move_index = 0;
    if (mayAct(unit)) getMoveListAtkGain();
}

// --- The action

void BattleControler::endSurrounding() {
    ai.surroundCount = 0;
    if (ai.actor) ai.actor->surroundChosen = false;
}

void BattleControler::SelectAction(ActionChoice choice) {
    using enum ActionChoice;
    if (!history->curActor) return;
    // This is the one difference between SkillKeepingMarks and Skill.
    if (choice != SkillKeepingMarks) endSurrounding();
    switch (choice) {
        case Attack:
            state = ControlerState::ChooseTarget;
            screen->actionMenu->setVisible(true);
            return listAttacks();
        case Skill:
        case SkillKeepingMarks:
        case Item: {
            engine::Layer* const chooser = BSelectGoodsOrSkillLayer::create(this, choice != Item);
            SceneHandler::getInstance()->addFuncLayer(chooser);
            screen->modalLayer = chooser;
            return;
        }
        case Stand:
            return endWithoutAction();
        case Cancel:
            return CancelMoveActor();
    }
}

void BattleControler::SelectSkill(SkillAttr* skill) {
    ActionGain::msSwapActorId.clear();
    selectedSkill = skill;
    if (!skill) return screen->actionMenu->setVisible(true);
    // Set aside in case a skill for the whole camp finds nobody: the attacks then go back into the
    // list. Another skill with an empty list still goes on to ChooseTarget.
    std::vector<ActionGain> blows = std::move(ai.gainList);
    ai.GenerateSkillGainList(skill, MoveList::move_index);
    const bool castsAtOnce = rangeCountOf(*skill, *ai.actor) == RangeCodes::WholeCamp;
    if (castsAtOnce && ai.gainList.empty()) {
        ai.gainList = std::move(blows);  // which the units still show
        selectedSkill = nullptr;
        screen->actionMenu->setVisible(true);
        return screen->updateNotice(LL("cidiwufashiyong"));
    }
    showGains();
    if (!castsAtOnce) {
        state = ControlerState::ChooseTarget;
        return;
    }
    // A skill for the whole camp needs no target cell, so its first gain is taken at once. There
    // is one, because an empty list has returned above.
    ai.mostGain = std::move(ai.gainList.front());
    ActorDoAction();
}

void BattleControler::SelectGood(const GoodsItem* goods) {
    selectedGoods = goods;
    if (!goods) return screen->actionMenu->setVisible(true);
    state = ControlerState::ChooseTarget;
    ai.GenerateGoodGainList(goods, MoveList::move_index);
    showGains();
}

void BattleControler::listAttacks() {
    ai.GenerateAttackGainList(MoveList::move_index, true);
    showGains();
}

// --- The target

void BattleControler::showGains() {
    ClearGain();
    const auto show = [](const ActionSingleGain& entry) {
        BattleActor* const figure = entry.actor ? getBattleActor(entry.actor->actorId) : nullptr;
        if (figure)
            std::tie(figure->preview_hp, figure->preview_mp, figure->preview_rate) =
                std::tie(entry.preview.hp, entry.preview.mp, entry.preview.rate);
    };
    // Backwards, so that for a unit hit by several actions the earliest in the list writes last
    // and stays shown.
    for (const ActionGain& action : std::views::reverse(ai.gainList))
        std::ranges::for_each(action.targets, show);
    // A unit on the target cell itself then gets the preview of the action that getActionGain
    // picks for that cell. If actions 0 and 2 both aim there and 2 is picked, the figure shows 2.
    for (const ActionGain& action : ai.gainList)
        if (getActionGain(action.targetX, action.targetY) == &action)
            for (const ActionSingleGain& entry : action.targets)
                if (entry.actor && aimsAt(action, entry.actor->cell_x, entry.actor->cell_y)) show(entry);
}

// With take, the gain moves out of the list into ai.mostGain and the result points there;
// otherwise it points into gainList and lasts until that list changes. Null means that no action
// aims at the cell, or that the first one found has no targets; in the second case take has moved
// it all the same.
ActionSingleGain* BattleControler::getSingleGain(int x, int y, bool take) {
    const auto found =
        std::ranges::find_if(ai.gainList, [=](const ActionGain& action) { return aimsAt(action, x, y); });
    if (found == ai.gainList.end()) return nullptr;
    ActionGain& action = take ? ai.mostGain.emplace(std::move(*found)) : *found;
    if (take) ai.gainList.erase(found);
    return action.targets.empty() ? nullptr : &action.targets.front();
}

ActionGain* BattleControler::getActionGain(int x, int y) {
    ActionGain* best = nullptr;
    for (ActionGain& action : ai.gainList)
        if (aimsAt(action, x, y) &&
            (!best || (stepsOf(action) < stepsOf(*best) && best->totalHurt >= action.totalHurt)))
            best = &action;
    return best;
}

// --- After it

void BattleControler::clearChoice() {
    ClearGain();
    selectedSkill = nullptr;
    selectedGoods = nullptr;
    MoveList::clearMoveList();
}

void BattleControler::endAction() {
    // SetActionfinish reads the chosen action and the path, so clearChoice has to wait for it.
    // changeActionSide in turn reads the ACTION_FINISHED that it may have set.
    SetActionfinish();
    clearChoice();
    changeActionSide();
    checkEvents();
}

/// An earlier action mustn't earn it another one.
void BattleControler::endWithoutAction() {
    ai.ClearGain();
    endAction();
}
