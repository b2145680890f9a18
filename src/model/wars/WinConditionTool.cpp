/*
 * Follows the conditions of one battle from its start to its result. InitBattleCondition picks the
 * table rows of the war and builds one condition object per family; the battle's events are then
 * passed on to all of these objects, and ReachConditionResult asks them row by row. Beside that it
 * collects what the battle used up and who joined or was killed. InitBattleCondition must run
 * first, as it resets all of this.
 */
#include "model/wars/WinConditionTool.h"

#include <numeric>

#include "battle/rules/ActionGain.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/BattleGoods.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditions.h"

namespace {

// A unit of the player under foreign control; its death is booked as that of an enemy.
bool isTakenOver(const HistoryActor& unit) {
    return unit.side == Sides::Own && unit.controlRounds != 0;
}

bool isRobot(const HistoryActor& unit) {
    const JobAttr* job = unit.jobRow();
    return job && job->isRobot == 1;
}

/// Deaths in the actor's own camp are only kills when a blow was turned back or passed on.
bool isKill(const HistoryActor& actor, const HistoryActor& fallen, const ActionSingleGain& result) {
    // Own and friendly units form one camp here, so only the line between enemies and all others
    // matters.
    const bool opposed = (actor.side == Sides::Enemy) != (fallen.side == Sides::Enemy);
    return opposed || result.isExtraEntry;
}

// When an enemy acts, only a taken-over unit of the player can count. The health must still be
// that from before the blow: with 120 of 120, a change of -130 counts, but with 119 of 120 it
// doesn't.
bool fallsInOneBlow(const HistoryActor& actor, const HistoryActor& fallen, const ActionSingleGain& result) {
    const bool isEnemy = actor.side == Sides::Enemy ? isTakenOver(fallen) : fallen.side == Sides::Enemy;
    const int fullHp =
        fallen.getActorIdAttributeValue("BASE_HP") + fallen.getActorIdAttributeValue("GOODS_ADD_HP");
    return isEnemy && currentHp(fallen) == fullHp && -result.hpChange >= fullHp;
}

// In a season battleWarId is the season war, while the condition table is searched by the war that
// is fought for it.
int warReallyFought() {
    return history->BattleMode == BattleModes::Season
               ? StandDetailsTool::getInstance()->getNewWarId(history->battleWarId)
               : history->battleWarId;
}

}  // namespace

WinConditionTool* WinConditionTool::getInstance() {
    static WinConditionTool instance;
    return &instance;
}

void WinConditionTool::findConditions(int warId) {
    std::map<int, int>& rows = history->winConditions;
    rows.clear();
    // Places count up from 0 because the size is taken before the new entry is added; the value is
    // the row's index in the table.
    for (int row = 0; row < qmData->net_war_conditions.size(); ++row)
        if (qmData->net_war_conditions.row(row)->warId == warId) rows[static_cast<int>(rows.size())] = row;
}

void WinConditionTool::InitBattleCondition() {
    *this = {};
    findConditions(warReallyFought());
    for (const auto& [place, index] : history->winConditions) {
        const NetWarCondition& row = *qmData->net_war_conditions.row(index);
        auto& condition = conditions_[WinCondition::family(row.type)];
        // Rows of one family share an object, and each adds its values to it. A type without a
        // class leaves a null entry.
        if (!condition) condition = WinCondition::create(row.type);
        if (condition) condition->add(row);
    }
    // Drops those null entries, so the event methods can call every condition without a check.
    std::erase_if(conditions_, [](const auto& entry) { return !entry.second; });
}

void WinConditionTool::StartBattleSetCondition() {
    for (const auto& [type, condition] : conditions_) condition->battleStarts();
}

void WinConditionTool::BattleSetCondition(const ActionGain* action, const HistoryActor* actor) {
    // Conditions use hero ids from 1, while actorId counts from 0.
    const int actorId = actor->actorId + 1;
    int kills = 0;
    for (const ActionSingleGain& result : action->targets) {
        if (!result.actor || !action->fells(result) || isRobot(*result.taker())) continue;
        const HistoryActor& dead = *result.taker();
        if (history->BattleMode == BattleModes::WolfCity && fallsInOneBlow(*actor, dead, result))
            oneBlowKills_[dead.actorId + 1] = 1;
        if (!isKill(*actor, dead, result)) continue;
        ++kills;
        const Kill kill{.heroId = dead.actorId + 1,
                        .side = isTakenOver(dead) ? int{Sides::Enemy} : dead.side,
                        .killerId = actorId};
        for (const auto& [type, condition] : conditions_) condition->killed(kill);
    }
    // Comes after the loop, once per action and also with no kills, because a round without a kill
    // still takes a place in a kill series.
    for (const auto& [type, condition] : conditions_)
        condition->acted(actorId, kills, action->goods != nullptr);
}

void WinConditionTool::ActorRetreatCondition(int heroIndex) {
    const HistoryActor* const unit = history->heroes.find(heroIndex);
    if (!unit || unit->side != Sides::Enemy) return;
    for (const auto& [type, condition] : conditions_) condition->retreated(heroIndex + 1);
}

void WinConditionTool::BattleRoundEndSetCon() {
    for (const auto& [type, condition] : conditions_) condition->ownTurnEnds();
}

void WinConditionTool::BattleEndSetCondition() {
    // The winning turn counts as ended too, so cells on which units stand at that moment are still
    // noticed before the conditions learn of the victory.
    BattleRoundEndSetCon();
    for (const auto& [type, condition] : conditions_) condition->won();
}

std::map<int, int> WinConditionTool::ReachConditionResult(bool victory) const {
    std::map<int, int> result;
    for (const auto& [place, index] : history->winConditions) {
        const NetWarCondition* const row = qmData->net_war_conditions.row(index);
        const auto condition = row ? conditions_.find(WinCondition::family(row->type)) : conditions_.end();
        if (condition == conditions_.end()) continue;
        // A condition that needs victory reports 0 after a defeat, whatever its object says.
        result[index] =
            (victory || !WinCondition::needsVictory(row->type)) && condition->second->isReached(*row);
    }
    return result;
}

void WinConditionTool::BattleFailedSetDate() {
    // Sets the flag and reads its old value in one step, so a second call gives nothing back
    // twice. InitBattleCondition clears it for the next battle.
    if (std::exchange(failureBooked_, true)) return;
    for (const auto& [goodsId, count] : consumes_) battleGoods()[goodsId] += count;
    for (const auto& [heroId, place] : scriptActors_) history->ArmyLeave(heroId - 1, 0);
}

int WinConditionTool::getTotalOwnHurt() const {
    return std::accumulate(ownHurt_.begin(), ownHurt_.end(), 0,
                           [](int sum, const auto& entry) { return sum + entry.second; });
}
