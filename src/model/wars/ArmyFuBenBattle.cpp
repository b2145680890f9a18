/*
 * Keeps the HP lost by each enemy hero; SetEndBossGainHp rebuilds the record from the enemy list,
 * and the getters read it.
 */
#include "model/wars/ArmyFuBenBattle.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"

int ArmyFuBenBattle::GetBossGainHp(int heroId) const {
    return valueAt(bossHpLost, heroId);
}

int ArmyFuBenBattle::GetAllEnemyGainHp() const {
    int64_t total = 0;
    for (const auto& [heroId, lost] : bossHpLost) total += lost;
    return saturated(total);
}

void ArmyFuBenBattle::SetEndBossGainHp(int warId) {
    // Cleared before the look-up, so an unknown war leaves an empty record.
    bossHpLost.clear();
    const NetWarInfo* war = qmData->warMap.row(warId);
    if (!war) return;
    for (const HistoryActor* enemy : history->enemyList) {
        const int heroId = enemy->actorId + 1;
        const bool boss = std::ranges::any_of(war->boss, [&](auto& entry) { return entry.second == heroId; });
        if (!boss && war->pawnHp == 0) continue;
        const int64_t lost = int64_t{enemy->getActorIdAttributeValue("BASE_HP")} +
                             enemy->getActorIdAttributeValue("GOODS_ADD_HP") - currentHp(*enemy);
        // Bosses count in full, others by pawnHp percent: 250 lost at 40 gives 100. HP above the
        // maximum counts as 0.
        SetBossGainHp(heroId, saturated(std::max<int64_t>(boss ? lost : lost * war->pawnHp / 100, 0)));
    }
}
