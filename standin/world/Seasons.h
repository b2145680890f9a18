// A player's part in the season war.
#pragma once
#include <optional>
#include <set>

#include "standin/world/Player.h"

struct SeasonPart : Record {
    /// Hands out the army of the joined season anew. The best scores stay.
    void begin(const Player& owner, const Tables& tables);

    int seasonId = 0;  // of "server_season"; 0 until one is joined
    int restarts = 0;
    bool inside = false;  // the client holds the season's army
    std::optional<Player> army;
    std::map<int, int> bestScores;            // by city
    std::map<int, std::set<int>> heroesUsed;  // by city that is cleared: those of the last win

    std::set<int> rewardsClaimed;               // season ids
    std::map<int, int> exchanges;               // row id → uses
    std::set<int> cardsBought;                  // of the fund
    std::set<std::pair<int, int>> fundClaimed;  // card and level
};
