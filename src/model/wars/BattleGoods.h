#pragma once
#include "data/rows/WarRows.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"

/// The stock that items are used from in this battle, goods id → count: a score race hands out its own.
inline IntMap& battleGoods() {
    ActSceneInfo* const race = currentScoreRace();
    return race ? race->items : history->consumables;
}
