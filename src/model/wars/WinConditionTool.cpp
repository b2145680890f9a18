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

bool isTakenOver(const HistoryActor& unit) {
    return unit.side == Sides::Own && unit.controlRounds != 0;
}

bool isRobot(const HistoryActor& unit) {
    const JobAttr* job = unit.jobRow();
    return job && job->isRobot == 1;
}

/// Whether a change, which isn't applied yet, takes a unit's last HP.
bool fallsBy(const HistoryActor& unit, int hpChange) {
    return int64_t{currentHp(unit)} + hpChange <= 0;
}

/// The unit that a result kills, or null. A protector dies in the place of the one it protects.
const HistoryActor* killedBy(const HistoryActor& actor, const ActionSingleGain& result) {
    const HistoryActor& target = *result.actor;
    const bool opposed = (actor.side == Sides::Enemy) != (target.side == Sides::Enemy);
    if (!fallsBy(target, result.hpChange) || (!opposed && !result.isExtraEntry) || isRobot(target))
        return nullptr;
    if (!result.guardUnit) return &target;
    return fallsBy(*result.guardUnit, result.hpChange) ? result.guardUnit : nullptr;
}

bool fallsInOneBlow(const HistoryActor& actor, const ActionSingleGain& result) {
    const HistoryActor& target = *result.actor;
    const bool isEnemy = actor.side == Sides::Enemy ? isTakenOver(target) : target.side == Sides::Enemy;
    const int fullHp =
        target.getActorIdAttributeValue("BASE_HP") + target.getActorIdAttributeValue("GOODS_ADD_HP");
    return isEnemy && currentHp(target) == fullHp && fallsBy(target, result.hpChange) && !isRobot(target);
}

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
    for (int row = 0; row < qmData->net_war_conditions.size(); ++row)
        if (qmData->net_war_conditions.row(row)->warId == warId) rows[static_cast<int>(rows.size())] = row;
}

void WinConditionTool::InitBattleCondition() {
    *this = {};
    findConditions(warReallyFought());
    for (const auto& [place, index] : history->winConditions) {
        const NetWarCondition& row = *qmData->net_war_conditions.row(index);
        auto& condition = conditions_[WinCondition::family(row.type)];
        if (!condition) condition = WinCondition::create(row.type);
        if (condition) condition->add(row);
    }
    std::erase_if(conditions_, [](const auto& entry) { return !entry.second; });
}

void WinConditionTool::StartBattleSetCondition() {
    for (const auto& [type, condition] : conditions_) condition->battleStarts();
}

void WinConditionTool::BattleSetCondition(const ActionGain* action, const HistoryActor* actor) {
    const int actorId = actor->actorId + 1;
    int kills = 0;
    for (const ActionSingleGain& result : action->targets) {
        if (!result.actor) continue;
        if (history->BattleMode == BattleModes::WolfCity && fallsInOneBlow(*actor, result))
            oneBlowKills_[result.actor->actorId + 1] = 1;
        const HistoryActor* const dead = killedBy(*actor, result);
        if (!dead) continue;
        ++kills;
        const Kill kill{.heroId = dead->actorId + 1,
                        .side = isTakenOver(*dead) ? int{Sides::Enemy} : dead->side,
                        .killerId = actorId};
        for (const auto& [type, condition] : conditions_) condition->killed(kill);
    }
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
    BattleRoundEndSetCon();
    for (const auto& [type, condition] : conditions_) condition->won();
}

std::map<int, int> WinConditionTool::ReachConditionResult(bool victory) const {
    std::map<int, int> result;
    for (const auto& [place, index] : history->winConditions) {
        const NetWarCondition* const row = qmData->net_war_conditions.row(index);
        const auto condition = row ? conditions_.find(WinCondition::family(row->type)) : conditions_.end();
        if (condition == conditions_.end()) continue;
        result[index] =
            (victory || !WinCondition::needsVictory(row->type)) && condition->second->isReached(*row);
    }
    return result;
}

void WinConditionTool::BattleFailedSetDate() {
    if (std::exchange(failureBooked_, true)) return;
    for (const auto& [goodsId, count] : consumes_) battleGoods()[goodsId] += count;
    for (const auto& [heroId, place] : scriptActors_) history->ArmyLeave(heroId - 1, 0);
}

int WinConditionTool::getTotalOwnHurt() const {
    return std::accumulate(ownHurt_.begin(), ownHurt_.end(), 0,
                           [](int sum, const auto& entry) { return sum + entry.second; });
}
