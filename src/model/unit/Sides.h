#pragma once

/// The sides of a battle: HistoryActor::side and History::actionSide. The player's and the friendly one are a
/// camp.
struct Sides {
    enum : int { None = -1, Own, Friendly, Enemy };
};
