/*
 * Finds the hero behind a borrowed record by asking the line-up data of the battle being fought.
 * The first test that matches decides, so the battle mode is checked before the city data.
 */
#include "model/wars/OpponentHero.h"

#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "net/screens/PVPData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

int opponentHeroIndex(const HistoryActor& enemy) {
    if (history->BattleMode == BattleModes::Arena)
        return PVPData::getInstance()->getActorRealId(enemy.actorId);
    if (const CityData& cities = *CityData::getInstance(); cities.isCityPlayer())
        return cities.CurWarData.getActorRealId(enemy.actorId);
    // Other models of this mode keep the plain id.
    if (history->BattleMode == BattleModes::CityConquest && currentWar().model == 1)
        return CityPVPData::getInstance()->player.getActorRealId(enemy.actorId);
    return enemy.actorId;
}
