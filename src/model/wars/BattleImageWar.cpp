/*
 * Groups the mirror wars of the war table by difficulty and tells which one a stage offers next
 * and what running number it has. The constructor sets the stages, while a reply replaces the
 * passed wars and the chests that the queries read.
 */
#include "model/wars/BattleImageWar.h"

#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "model/state/ReplyLists.h"

namespace {

int warsBelow(const IntGroups& stages, int stage) {
    int count = 0;
    // The stages are sorted, so counting ends at the first one that isn't lower: with 5 and 4 wars
    // in stages 1 and 2, stage 3 gives 9.
    for (auto it = stages.begin(); it != stages.end() && it->first < stage; ++it)
        count += static_cast<int>(it->second.size());
    return count;
}

}  // namespace

BattleImageWar::BattleImageWar() {
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == BattleModes::Mirror) stages[war->difficulty][warId] = 1;
}

void BattleImageWar::LoadJsonValue(const Json::Value& result) {
    treasures = numbersById(memberOf(result, "map9100"));
    passedWars = warsIn(memberOf(result, "xinmo"));
}

int BattleImageWar::GetBattleState(int warId) const {
    return valueAt(passedWars, warId);
}

int BattleImageWar::GetCurBattleWar(int stage) const {
    for (const auto& [warId, one] : valueAt(stages, stage))
        if (!passedWars.contains(warId)) return warId;
    return 0;
}

int BattleImageWar::GetBattleStar(int, int stage) const {
    return stages.contains(stage) ? warsBelow(stages, stage) + 1 : 1;
}

int BattleImageWar::GetXMTWarStar(int warId, int stage) const {
    const auto found = stages.find(stage);
    // Counts on a stage's ids running without gaps: if it starts at 700 and 5 wars lie below, war
    // 702 gives 702 - 700 + 1 + 5 = 8.
    return found == stages.end() ? 0 : warId - found->second.begin()->first + 1 + warsBelow(stages, stage);
}

int BattleImageWar::GetEnemyImageId(int unitId) const {
    return valueAt(enemyImages, unitId);
}
