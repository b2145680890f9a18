// The levels that the chosen war gives its units.
#pragma once
#include "model/wars/CurrentWar.h"

class HistoryActor;

class WarLevels {
public:
    static constexpr int kHighest = 100;

    /// From the war's row, its sub-stage and the own list as they are now.
    WarLevels();

    /// The middle of the sub-stage's share of all levels; the last share takes the rest. `stages` isn't 0.
    static int levelOfStage(int stages, int subStage);
    /// The level of a friend or enemy that would have `level` by the row alone.
    int adjusted(int level, int offset) const;
    /// Lowers a hero of the player to the war's level and quality, where the war says so, and remembers the
    /// real ones. Answers the level that its skills are held to, 0 for none.
    static int capOwn(HistoryActor& hero);

private:
    int stageLevel_ = 0;
    int followedLevel_ = -1;  // of the player's heroes; below 0 when the war doesn't follow them
};
