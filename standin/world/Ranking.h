// Everybody's place by some score.
#pragma once
#include <functional>
#include <vector>

#include "standin/world/Wars.h"
#include "standin/world/World.h"

class Ranking {
public:
    struct Place {
        Account* account;
        int score;
    };
    using Earned = std::function<int(Player&)>;
    /// For one of the cast, from a strength of 1 to 100.
    using Invented = std::function<int(int strength)>;

    /// Nobody stands in it without a score above 0. Without `invented` the cast has what it has earned.
    Ranking(World& world, const Earned& earned, const Invented& invented = {});

    /// The best first.
    const std::vector<Place>& places() const { return places_; }
    /// From 1; 0 for who isn't in it.
    int rankOf(const Account& account) const;
    /// As the boards read them.
    Json::Value rows(const char* scoreKey = "score") const;

private:
    std::vector<Place> places_;
};

/// Adds up one figure of the wars that a player has won of a table.
Ranking::Earned sumOver(const Json::Value& wars, int WarProgress::Standing::*figure);
Ranking expeditionRanking(World& world);
Ranking eliteRanking(World& world, int warId);
Ranking raceRanking(World& world, int warId);
/// Of a country's trial tower.
int floorsCleared(const Tables& tables, const Json::Value& country, Player& player);
/// The same of all. The cast leaves the top floor to the player.
Ranking climbers(World& world, const Json::Value& country);

/// The dress that the lord wears, 0 for none.
int lordsDress(const Tables& tables, const Player& player);
/// Name, level, looks and VIP level, as others see a player.
Json::Value playerCard(const Player& player);
/// Of all the heroes.
int totalPower(const Player& player);
