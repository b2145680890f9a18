#include "model/wars/CurrentWar.h"

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/StandDetailsTool.h"

const NetWarInfo& currentWar() {
    static const NetWarInfo none;
    const NetWarInfo* const war = qmData->warMap.row(history->battleWarId);
    return war ? *war : none;
}

ActSceneInfo* currentScoreRace() {
    constexpr int kScoreRaceType = 2;
    ActSceneInfo* const scene = qmData->actSceneMap.row(history->battleWarId);
    return history->BattleMode == BattleModes::Activity && scene && scene->type == kScoreRaceType ? scene
                                                                                                  : nullptr;
}

int currentHeroLimit() {
    if (history->BattleMode != BattleModes::Season) return currentWar().numberLimit;
    const SeasonWarInfo* const fought = qmData->net_seasonnew_random_war.row(
        StandDetailsTool::getInstance()->getNewWarId(history->battleWarId));
    return fought ? fought->numberLimit : 0;
}
