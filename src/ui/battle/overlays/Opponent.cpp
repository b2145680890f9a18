/*
 * Answers who the player is fighting, from the data holder that fits the battle mode; a mode that
 * is neither stronghold nor arena takes the city arena's name.
 */
#include "ui/battle/overlays/Opponent.h"

#include "data/rows/WarRows.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "net/screens/PVPData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"

bool isCityArenaWar() {
    return currentWar().model == 1;
}

std::string opponentName() {
    if (history->BattleMode == BattleModes::CityWarStronghold)
        return CityData::getInstance()->CurWarData.PlayerName;
    if (history->BattleMode != BattleModes::Arena) return CityPVPData::getInstance()->getPlayerName();
    const PVPData& arena = *PVPData::getInstance();
    // Without an entry for the selected rank the name is empty.
    const auto opponent = valueAt(arena.opponents, arena.SelectRank);
    return opponent ? opponent->Name : "";
}
