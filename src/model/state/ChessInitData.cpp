/*
 * Loads the tables first, because the recruitable heroes are counted from them before the game
 * state is set up; the answer is true throughout.
 */
#include "model/state/ChessInitData.h"

#include "data/ChessData.h"
#include "data/ModConst.h"
#include "model/state/History.h"

bool ChessInitData() {
    qmData->reloadData();
    modConst->loadConfig();
    qmData->ParseData();
    const auto recruitable =
        std::ranges::count_if(qmData->dic_hero, [](const ActorAttr& hero) { return hero.recruit != 0; });
    history->setRecruitTotle(static_cast<int>(recruitable));
    history->loadInitialData();
    return true;
}
