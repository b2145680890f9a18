/*
 * Walks units to a cell, or brings them back onto the field. ScriptWalk holds the shared course:
 * walker() finds the unit, goal() of the derived command names the cell, and the battle figure or
 * the story screen plays the walk. In a battle the first step starts the walk and notes its length
 * in frames, and later steps only wait. Goals are worked out when the command runs, so one counted
 * from another unit goes by where that unit stands then.
 */
#include "script/story/MoveCommands.h"

#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/LateUnits.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/story/RedeScreen.h"
#include "model/state/History.h"
#include "script/ScriptUnits.h"

void ScriptWalk::readWalker(ParamReader& in) {
    selectMode = in.value();
    actorId = in.value();
    ownListIndex = in.wide();
}

HistoryActor* ScriptWalk::walker(bool byOwnPlace) {
    // The resolved id is written back to actorId, so later lookups start from it.
    return byOwnPlace ? ownUnitAt(ownListIndex)
                      : history->heroes.find(actorId = resolveUnitIfSwitched(actorId));
}

int ScriptWalk::walkInStory(RedeScreen& screen, bool byOwnPlace) {
    HistoryActor* const unit = walker(byOwnPlace);
    const std::optional<DPoint> cell = goal(false);
    if (!unit || !cell) return kDone;
    return onceThenDone([&] { screen.startWalk(*unit, *cell, arrivalFacing); });
}

int ScriptWalk::HandleScript() {
    // Starting has lasting effects on the figure and on led_, so it must not be repeated while the
    // walk plays.
    if (isFirstStep()) waitUntil = startWalkInBattle();
    return framesLeft();
}

/// Answers the frames that it takes.
int ScriptWalk::startWalkInBattle() {
    const HistoryActor* const unit = walker(selectMode > 0);
    BattleActor* const figure = unit ? BattleControler::getBattleActor(unit->actorId) : nullptr;
    const std::optional<DPoint> cell = goal(true);
    // figure is null for an unknown unit, so this check has to come before unit is used.
    if (!figure || !cell || isOffField(*unit)) return 0;
    const DPoint standing = standingCell(*unit);
    if (*cell == standing) return 0;

    auto x = static_cast<uint16_t>(cell->x), y = static_cast<uint16_t>(cell->y);
    history->FindNearestBlackPos(unit, x, y);
    // Whom it has led beside a taken goal it leads only nearer, or event checks would move him for ever.
    const auto away = [&](DPoint from) {
        return std::max(std::abs(from.x - cell->x), std::abs(from.y - cell->y));
    };
    // The distance is the larger of the two axis differences. With the goal at 10,10, a unit led
    // last time that stands at 10,11 and is offered 11,10 is 1 away either way and stays; offered
    // 10,10 it walks.
    if (std::exchange(led_, unit) == unit && away(standing) <= away({x, y})) return 0;
    // Always its own way: a list that is left over may be that of another unit.
    figure->GenerateDefaultMove(x, y);
    if (BattleActor::moveList.empty()) return 0;
    // Shared by all figures, like moveList, so it is set only once this walk is sure to start.
    BattleActor::move_end_direction = arrivalFacing;
    return figure->setState(Pose::Walking, 0);
}

void ScriptActorMove::initPara(ParamReader& in) {
    readWalker(in);
    // Braces fix the order of the two reads, x before y; the arguments of a function call could be
    // read the other way round.
    cell = {in.cell(), in.cell()};
    arrivalFacing = in.value();
}

void ScriptRelaReviveOrMove::initPara(ParamReader& in) {
    readWalker(in);
    referenceId_ = in.value();
    offset_ = {in.cell(), in.cell()};
    arrivalFacing = in.value();
    revives_ = in.value() != 0;
}

std::optional<DPoint> ScriptRelaReviveOrMove::goal(bool inBattle) {
    const HistoryActor* const other =
        history->heroes.find(referenceId_ = resolveUnitIfSwitched(referenceId_));
    if (!other) return {};
    // Battle files count to the left and upward from 40 on.
    const auto cells = [inBattle](int offset) { return inBattle && offset >= 40 ? 40 - offset : offset; };
    // In a battle an offset of 43 counts as -3, so from column 10 it leads to column 7; in a story
    // it stays 43.
    return DPoint{other->cell_x + cells(offset_.x), other->cell_y + cells(offset_.y)};
}

int ScriptRelaReviveOrMove::HandleScript() {
    if (!revives_) return ScriptWalk::HandleScript();
    revive();
    return kDone;
}

void ScriptRelaReviveOrMove::revive() {
    HistoryActor* const unit = walker(selectMode > 0);
    const std::optional<DPoint> cell = goal(true);
    // Only a unit that is off the field is brought back; one that stands there is left alone.
    if (!unit || !cell || !isOffField(*unit)) return;
    unit->direction = arrivalFacing;
    // The inner max keeps the upper bound from falling below 0 on a map without width, which
    // std::clamp doesn't allow.
    unit->cell_x = static_cast<uint16_t>(std::clamp(cell->x, 0, std::max(history->mapWidth - 1, 0)));
    unit->cell_y = static_cast<uint16_t>(std::clamp(cell->y, 0, std::max(history->mapHeight - 1, 0)));
    unit->hidden = 1;  // or it would take the cell from itself
    bringOntoField(*unit);
    unit->UpdataGoodEffect();
    unit->InitAbilityForRevive();
}
