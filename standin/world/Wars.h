// The wars of all modes, and what a player has won of them.
#pragma once
#include <optional>
#include <set>

#include "data/BattleMode.h"
#include "standin/world/Clock.h"
#include "standin/world/Records.h"
#include "standin/world/Tables.h"

struct War {
    int id;    // as results name it: of a war in stages, its id × 100 + the stage
    int mode;  // a BattleMode
    int mapId;
    const Json::Value& row;

    /// What every win brings: currencies and goods.
    Goods spoils() const;
    int exp() const { return row.get("hExp", row["exp"]).asInt(); }
};

std::optional<War> findWar(const Tables& tables, int id);

struct WarProgress : Record {
    /// With it the guide of a new player ends.
    static constexpr int kWarOfGuide = 502;

    struct Standing {
        int mapId = 0, star = 0, score = 0;
        Daily<int> wins = {};
        int refreshes = 0;
        bool isTold = true;  // false in modes whose progress the client doesn't keep by war
    };

    /// Counts a win of today; the best stars and score stay.
    void addWin(const War& war, int star, int score, const Clock& clock);
    /// A win of some earlier day.
    Standing& addPastWin(const War& war, int star, int score);
    int winsToday(int warId, const Clock& clock) const;
    /// What "number_battle" leaves of today's tries, over all stages; a war without one has no end of them.
    int triesLeft(const War& war, const Clock& clock) const;
    void tell(Json::Value& snapshot, const Clock& clock) const override;

    std::map<int, Standing> won;         // by War::id
    std::map<int, std::set<int>> codes;  // war id → script codes reached
    std::map<int, std::set<int>> plots;  // scenario → wars opened
};

struct OpenedChests : Record {
    void tell(Json::Value& snapshot, const Clock&) const override;

    std::set<std::pair<int, int>> chests;  // map id and stars
};
