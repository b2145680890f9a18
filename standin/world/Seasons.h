// The seasons of the season war, and a player's part in them.
#pragma once
#include <optional>
#include <set>

#include "standin/world/Clock.h"
#include "standin/world/Player.h"

/// One round of a row of "server_season". As soon as it has ended the next one begins.
class Season {
public:
    static Season running(const Json::Value& row, const Clock& clock);
    /// Throws a Refusal when there is none with the id.
    static Season withId(const Tables& tables, int id);
    Season before() const { return {row, first_ - length()}; }

    int id() const { return first_ * kRows + row["id"].asInt(); }
    /// What a column names for this round, when its rounds take turns.
    std::string inTurn(const char* column) const;

    // By Clock::day(): the first day of each time.
    int begins() const { return Clock::firstDayOf(first_); }
    int ends() const { return Clock::firstDayOf(first_ + length()); }
    int paysUntil() const { return Clock::firstDayOf(first_ + length() + row["paid"].asInt()); }
    bool isRunning(const Clock& clock) const { return begins() <= clock.day() && clock.day() < ends(); }

    const Json::Value& row;

private:
    static constexpr int kRows = 100;

    Season(const Json::Value& season, int firstMonth) : row(season), first_(firstMonth) {}
    int length() const { return row["months"].asInt(); }

    int first_;  // by Clock::month()
};

struct SeasonPart : Record {
    struct Result {
        int score = 0, bossScore = 0;
        bool isPaid = false;
    };

    /// Hands out the army of the joined season anew. The best scores stay.
    void begin(const Player& owner, const Tables& tables);
    int score() const;
    Result resultIn(const Season& season) const;
    /// Whether an ended season still has to be paid.
    bool isOwed(const Season& season, const Clock& clock) const;
    /// Lets the player join another one. What was made of the season is forgotten unless it was paid.
    void release();

    int seasonId = 0;  // 0 until one is joined
    int restarts = 0;
    bool inside = false;  // the client holds the season's army
    std::optional<Player> army;
    std::map<int, int> bestScores;              // by city
    std::map<int, std::set<int>> heroesUsed;    // by city that is cleared: those of the last win
    std::set<int> cardsBought;                  // of the fund
    std::set<std::pair<int, int>> fundClaimed;  // card and level

    std::map<int, Result> results;                 // by season id, of those that are over for the player
    std::map<std::pair<int, int>, int> exchanges;  // season id and row id → uses
};
/// What a known veteran has made of the season before the server's first.
constexpr SeasonPart::Result kVeteransSeason{1280, 470};
