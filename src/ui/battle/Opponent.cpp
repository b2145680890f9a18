/*
 * Finds the other side's data by battle mode, both for the name to show and for turning an enemy's
 * actorId into a hero index.
 */
#include "ui/battle/Opponent.h"

#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "net/screens/PVPData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

std::string opponentName() {
    if (history->BattleMode == BattleModes::CityWarStronghold) {
        const std::string& holder = CityData::getInstance()->CurWarData.PlayerName;
        return holder.empty() ? currentWar().name : holder;
    }
    // Whatever is neither stronghold nor arena gets the city arena's name, without a check of the
    // mode.
    if (history->BattleMode != BattleModes::Arena) return CityPVPData::getInstance()->getPlayerName();
    const PVPData& arena = *PVPData::getInstance();
    const auto opponent = valueAt(arena.opponents, arena.SelectRank);
    return opponent ? opponent->Name : "";
}

// Enemies who belong to a player are translated by the store that holds that player; in other
// battles the actorId already is the index.
int opponentHeroIndex(const HistoryActor& enemy) {
    if (history->BattleMode == BattleModes::Arena)
        return PVPData::getInstance()->getActorRealId(enemy.actorId);
    if (const CityData& cities = *CityData::getInstance(); cities.isCityPlayer())
        return cities.CurWarData.getActorRealId(enemy.actorId);
    if (history->BattleMode == BattleModes::CityConquest && isCityArenaWar())
        return CityPVPData::getInstance()->player.getActorRealId(enemy.actorId);
    return enemy.actorId;
}
