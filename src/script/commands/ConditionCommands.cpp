/*
 * Each command here answers one yes-or-no question about the running battle from the state in
 * history. Where a command takes parameters, initPara stores them first, and HandleScript later
 * compares them with the units, counts or round of that moment. Numbers can name a single actor or
 * a whole group, which the helpers at the top sort out for the position, area and border tests.
 * Results go through finishTest, except in the round and side tests, which answer kDone or kSkip
 * themselves.
 */
#include "script/commands/ConditionCommands.h"

#include <algorithm>

#include "app/StatConfig.h"
#include "app/canvas/Chess.h"
#include "base/Format.h"
#include "battle/screen/Pose.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "script/ScriptAttributes.h"
#include "script/ScriptUnits.h"

namespace {

bool isOnField(const HistoryActor* unit) {
    // Only 1 takes a unit off the field here; any other hidden value still counts as present.
    return unit->hidden != 1;
}

/// For the tests of cells, where the selected unit stands for any own one.
bool isNamedBy(const HistoryActor& unit, int number) {
    // Every side but the enemy's counts as allied, so an own unit matches Allies as well as
    // Selected.
    return unit.actorId == number || (number == UnitGroups::Allies && unit.side != Sides::Enemy) ||
           (number == UnitGroups::Enemies && unit.side == Sides::Enemy) ||
           (number == UnitGroups::Selected && unit.side == Sides::Own);
}

// Group numbers start at UnitGroups::Any, and anything below is an actor id. An id with no unit in
// the battle gives an empty list, so loops over it do nothing.
History::Units unitsNamedBy(int number) {
    if (number >= UnitGroups::Any) return unitsOfGroup(number);
    if (HistoryActor* const unit = history->FindBattleActor(number)) return {unit};
    return {};
}

}  // namespace

void ScriptTestActorPos::initPara(ParamReader& in) {
    unit_ = in.value();
    x_ = in.cell();
    y_ = in.cell();
}

int ScriptTestActorPos::HandleScript() {
    const HistoryActor* const unit = history->FindActorPosition(x_, y_);
    return finishTest(unit && isNamedBy(*unit, unit_));
}

void ScriptTestActorArea::initPara(ParamReader& in) {
    unit_ = in.value();
    area_ = readRect(in);
}

int ScriptTestActorArea::HandleScript() {
    return finishTest(std::ranges::any_of(unitsOfSide(kAllSides), [this](const HistoryActor* unit) {
        // A unit counts only when the position lookup gives that same unit back for its cell, so
        // leftover coordinates aren't enough. Any is tested here because isNamedBy has no case for
        // it.
        return area_.contains(unit->cell_x, unit->cell_y) &&
               history->FindActorPosition(unit->cell_x, unit->cell_y) == unit &&
               (unit_ == UnitGroups::Any || isNamedBy(*unit, unit_));
    }));
}

void ScriptTestActorBorder::initPara(ParamReader& in) {
    first_ = in.value();
    second_ = in.value();
    needsReach_ = in.value() == 0;
}

bool ScriptTestActorBorder::meet(HistoryActor& a, HistoryActor& b) const {
    const auto lives = [](const HistoryActor& unit) { return isOnField(&unit) && currentHp(unit) > 0; };
    // Two groups can share a unit, and it mustn't count as its own neighbour.
    if (&a == &b || !lives(a) || !lives(b)) return false;
    // Diagonal neighbours count: (4,4) and (5,5) differ by 1 on both axes and pass, while (4,4)
    // and (6,4) fail.
    if (std::abs(a.cell_x - b.cell_x) > 1 || std::abs(a.cell_y - b.cell_y) > 1) return false;
    // It is enough that one of the two reaches the other.
    return !needsReach_ || a.inAttackArea_PK(b.cell_x, b.cell_y) || b.inAttackArea_PK(a.cell_x, a.cell_y);
}

int ScriptTestActorBorder::HandleScript() {
    const History::Units others = unitsNamedBy(second_);
    for (HistoryActor* const a : unitsNamedBy(first_))
        for (HistoryActor* const b : others)
            if (meet(*a, *b)) return finishTest(true);
    return finishTest(false);
}

void ScriptTestActorState::initPara(ParamReader& in) {
    selector_ = in.value();
    kind_ = in.value();
    // The cast makes the threshold unsigned, so a stored -1 is compared as 65535.
    value_ = static_cast<uint16_t>(in.low());
    comparison_ = in.value();
}

bool ScriptTestActorState::holdsFor(const HistoryActor* unit) const {
    if (!unit) return false;
    // A kind outside the known range counts as fulfilled and never gets to index the table.
    if (kind_ < 0 || kind_ > ScriptedAttribute::Face) return true;
    const int quantity = kind_ == ScriptedAttribute::Face
                             ? unit->faceId
                             : unit->getActorIdAttributeValue(kScriptedAttributes[kind_]);
    return comparisonHolds(quantity, comparison_, value_);
}

bool ScriptTestActorState::holds() const {
    // A selector of -1 passes without looking at any unit, while an id that finds no hero fails in
    // holdsFor.
    if (selector_ == -1) return true;
    if (selector_ == UnitGroups::Selected) return holdsFor(history->curActor);
    if (selector_ < UnitGroups::Any || selector_ > UnitGroups::Selected)
        return holdsFor(history->heroes.find(selector_));
    // A group whose first list is empty isn't asked at all.
    return (selector_ == UnitGroups::Enemies ? history->enemyList : history->ownList).empty() ||
           std::ranges::any_of(unitsOfGroup(selector_),
                               [this](const HistoryActor* unit) { return holdsFor(unit); });
}

int ScriptTestActorState::HandleScript() {
    selector_ = resolveUnit(selector_);
    return finishTest(holds());
}

void ScriptTestActorNum::initPara(ParamReader& in) {
    group_ = in.value();
    count_ = in.low();
    comparison_ = in.value();
    inArea_ = in.value() != 0;
    area_ = readRect(in);
}

int ScriptTestActorNum::HandleScript() {
    static constexpr decltype(&History::getBattleOwnNum) kCounts[] = {
        &History::getBattleOwnNum, &History::getBattleFriendNum, &History::getBattleEnemyNum,
        &History::getBattleAssistNum};
    // Each bit switches on the counter at the same index of kCounts: group 4, 0b0011, adds the own
    // and friend counts, and group 5, 0b1100, the enemy and assist ones. Another group number
    // leaves the sum at 0, which is still compared.
    static constexpr unsigned kCountsOfGroup[] = {0b0001, 0b0010, 0b0100, 0b1000, 0b0011, 0b1100, 0b1111};
    const unsigned counts = group_ >= 0 && group_ < std::ssize(kCountsOfGroup) ? kCountsOfGroup[group_] : 0;
    int units = 0;
    for (size_t i = 0; i < std::size(kCounts); ++i)
        if (counts >> i & 1) units += (history->*kCounts[i])(inArea_, area_.x1, area_.y1, area_.x2, area_.y2);
    return finishTest(comparisonHolds(units, comparison_, count_));
}

int ScriptTestVictory::HandleScript() {
    const HistoryActor* const leader = history->FindBattleActor(history->victoryUnitId);
    // Either is enough: the leader is in a leaving pose, or no enemy is on the field, which also
    // holds for an empty enemy list.
    const bool beaten = (leader && Pose::isLeaving(leader->anim_state)) ||
                        std::ranges::none_of(history->enemyList, isOnField);
    const auto isTakenOver = [](const HistoryActor* unit) {
        return isOnField(unit) && unit->controlRounds != 0;
    };
    // An own unit on the field with controlRounds left holds the victory back, even when the enemy
    // is beaten.
    return finishTest(beaten && std::ranges::none_of(history->ownList, isTakenOver));
}

int ScriptTestFail::HandleScript() {
    // With a maximum of 20, round 20 still fails only when no own unit is on the field. From round
    // 21 on the test is true whoever stands there, and each such call reports the failed mission.
    if (history->GetMaxRound() >= history->GetCurRound())
        return finishTest(std::ranges::none_of(history->ownList, isOnField));
    const std::string mission = formatText("S_%02d.eex_new", history->battleSceneNo);
    Chess::getInstance()->getStatConfig()->onFailedMission(mission.c_str(), "maxround");
    return finishTest(true);
}

void ScriptTestRound::initPara(ParamReader& in) {
    round_ = in.low();
    comparison_ = in.value();
}

int ScriptTestRound::HandleScript() {
    return comparisonHolds(history->GetCurRound(), comparison_, round_) ? kDone : kSkip;
}

int ScriptTestActionSide::HandleScript() {
    return history->actionSide == side_ ? kDone : kSkip;
}
