#pragma once
#include "data/ChessData.h"
#include "model/state/History.h"

/// The stock that items are used from in this battle, goods id → count: a score race hands out its own.
inline IntMap& battleGoods() {
    constexpr int kScoreRace = 2;
    ActSceneInfo* const war = history->BattleMode == BattleModes::Activity
                                  ? qmData->actSceneMap.row(history->battleWarId)
                                  : nullptr;
    return war && war->type == kScoreRace ? war->items : history->consumables;
}
