// What a player has claimed of the activities, and what is on offer to that player alone.
#pragma once
#include <set>

#include "standin/world/Clock.h"
#include "standin/world/Records.h"
#include "standin/world/Tables.h"

struct ActivityClaims : Record {
    std::map<int, std::map<int, int>> times;  // activity id → row id → claims or exchanges
    std::map<int, int> rankingsClaimed;       // activity id → first rank of the best band paid
    std::set<std::string> codesUsed;
};

/// What pops up when the player enters the city.
struct Invitations : Record {
    enum WarType { ActivityWar = 1, ScoreRace };

    std::set<int> offers;  // of "server_offer"; a purchase takes its offer out
    std::map<int, WarType> wars;
};

struct SevenDayClaims : Record {
    std::set<std::pair<int, int>> taken;  // activity id and task id; of a paid pack once it is bought
};

/// The rows of "server_limited_pack" that were pushed to the player.
struct LimitedPacks : Record {
    struct Offer {
        int64_t ends = 0;
        int bought = 0;
    };

    /// Starts the pack's time, and tells of it in a result.
    void push(int packId, const Tables& tables, const Clock& clock, Json::Value& result);
    /// Those that are neither over nor sold out, the first to end first.
    Json::Value running(const Tables& tables, const Clock& clock) const;

    std::map<int, Offer> offers;  // by pack id
};
