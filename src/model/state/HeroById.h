// Heroes as tables and replies name them: by an id from 1.
#pragma once
#include "model/state/History.h"

/// Null for an id without a record.
inline HistoryActor* heroWithId(int heroId) {
    return heroId > 0 ? history->heroes.find(heroId - 1) : nullptr;
}
