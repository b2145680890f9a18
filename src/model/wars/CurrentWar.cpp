/*
 * Looks up the chosen war in the tables anew on each call, from the war id and the mode in the
 * shared history, so the answers change with those two. Scenes and hero limit come from the
 * season's war if there is one, else from the war table.
 */
#include "model/wars/CurrentWar.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/StandDetailsTool.h"

const NetWarInfo& currentWar() {
    // Shared by all calls that find no row, so callers can read the reference without a check.
    static const NetWarInfo none;
    const NetWarInfo* const war = qmData->warMap.row(history->battleWarId);
    return war ? *war : none;
}

int goldOfWin(const NetWarInfo& war, int growth) {
    // A row with gold wins over the growth; without it, a growth of -50 counts as 0.
    return war.gold != 0 ? war.gold : std::max(growth, 0);
}

bool isCityArenaWar() {
    return currentWar().model == 1;
}

ActSceneInfo* currentScoreRace() {
    constexpr int kScoreRaceType = 2;
    ActSceneInfo* const scene = qmData->actSceneMap.row(history->battleWarId);
    return history->BattleMode == BattleModes::Activity && scene && scene->type == kScoreRaceType ? scene
                                                                                                  : nullptr;
}

const SeasonWarInfo* currentSeasonWar() {
    if (history->BattleMode != BattleModes::Season) return nullptr;
    return qmData->net_seasonnew_random_war.row(
        StandDetailsTool::getInstance()->getNewWarId(history->battleWarId));
}

const TextMap& currentScenes() {
    const SeasonWarInfo* const fought = currentSeasonWar();
    return fought ? fought->scenes : currentWar().scenes;
}

int currentHeroLimit() {
    const SeasonWarInfo* const fought = currentSeasonWar();
    return fought ? fought->numberLimit : currentWar().numberLimit;
}
