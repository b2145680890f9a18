// Who holds the strongholds of the country map, and what a player has to do with them.
#pragma once
#include "standin/world/World.h"

struct Stronghold {
    enum State { Open = 1, UnderAttack, BeingGuarded, Allied = 7 };
    static constexpr int kCentre = 4;
    static constexpr int kLeadingTwin = 27;  // stands for the next hero too

    State state(const Clock& clock) const { return clock.now() < deadline ? passing : Open; }
    /// The heroes in the centres of its posts.
    std::vector<int> generals() const;

    int holder = 0, attacker = 0;  // mark codes
    State passing = Open;          // until the deadline
    int64_t deadline = 0, taxDue = 0;
    Json::Value formation = Json::objectValue;  // "sid" → nine cells
};

struct Strongholds : Record {
    /// At first the cast holds all but the first of each city, and the third is being fought for.
    static std::map<int, Stronghold>& of(World& world);

    std::map<int, Stronghold> all;  // by war id
};

/// Posts the heroes on the free points of a war's map, as far as both reach.
Json::Value guardOf(const Tables& tables, int warId, const std::vector<int>& heroIds, int soldierJob = 0);

struct Campaigner : Record {
    static constexpr int kAttacks = 5, kFirstSoldiers = 12;
    struct LogEntry {
        int warId, type;
        std::string other;
        bool isPaid = false;
    };

    int& stockOf(int job) { return stock.try_emplace(job, kFirstSoldiers).first->second; }

    int city = 1;
    Daily<int> attacks;
    Daily<std::set<int>> gifts;  // cities
    std::map<int, int> stock;    // job → soldiers who don't guard
    std::vector<LogEntry> log;
};
