// What each mode asks of a player who wants to fight or to sweep one of its wars.
#pragma once
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

struct TowerVisits : Record {
    static constexpr int kTokens = 3, kPurchases = 2, kPrice = 50;
    Daily<int> used, bought;
};

struct RandomDeal : Record {
    static constexpr int kWars = 3, kEntries = 5, kPrice = 20;
    struct Today {
        std::map<int, bool> wars;  // id → done
        int entries = 0;
    };
    Daily<Today> deal;
};
/// A day begins with the first wars of the table.
RandomDeal::Today& randomWarsOf(const Call& call);

struct WarLimits {
    int mode;
    bool (*isUnlocked)(const Call&, const War&);
    int (*triesLeft)(const Call&, const War&);
    /// What a mode counts besides the wins: on the way into a battle, and at its result. A pass of a sweep is
    /// both.
    void (*entered)(const Call&) = [](const Call&) {};
    void (*fought)(const Call&, const War&, bool won) = [](const Call&, const War&, bool) {};
    bool sweepCostsTicket = true;
    /// The column with the goods of a sweep, unless they are those of a win.
    const char* sweepGoods = nullptr;
    /// What a pass of a sweep costs besides.
    int (*sweepJade)(const Tables&, int warId) = [](const Tables&, int) { return 0; };

    static const WarLimits& of(const War& war);
};

/// Of all wars of a map or a chapter's stage.
int starsOnMap(const Call& call, int mapId);
