// The seats in the cities' arenas, and each player's attacks on them.
#pragma once
#include "standin/world/World.h"

struct CityArenaStanding : Record {
    static constexpr int kAttacks = 5;
    struct Place {
        int warId = 0, location = 0;
    };

    Daily<std::map<int, int>> attacks;  // made, by war id
    Place fought;                       // begun and not yet reported
    Place won;                          // it waits for its defence
    int64_t deadline = 0;
};

class CityArenas : public Record {
public:
    static constexpr int kSeats = 8, kSecondsToDefend = 180;
    struct Seat {
        int warId = 0, location = 0;  // from 1, the best first
        int holder = 0;               // a mark code
        Json::Value lineUp;

        /// Of the city, in percent.
        double share() const { return 100.0 * (kSeats + 1 - location) / (kSeats * (kSeats + 1) / 2); }
    };

    /// The cast holds all seats at first.
    static CityArenas& of(World& world);

    const std::vector<Seat>& seats() const { return seats_; }
    /// Null when there is none.
    Seat* seat(int warId, int location);
    /// The latest first.
    const Json::Value& logOf(int warId) { return logs_[warId]; }

    /// Spends an attack on the last seat that another clan holds.
    const Seat& beginFight(World& world, Account& account, int warId);
    /// A win takes the seat, which the attackers guard until a defence is saved.
    void endFight(World& world, Account& account, bool won, const Json::Value& lineUp);
    /// Refuses heroes that the player lacks or that guard another seat.
    void saveDefence(Account& account, int warId, int location, const Json::Value& lineUp);
    /// Gives the player's seats in all other arenas back to the cast.
    void keepOnly(int warId, const Account& account);

private:
    void addNews(World& world, const Seat& seat, const char* content, int markCode);

    std::vector<Seat> seats_, firstSeats_;
    std::map<int, Json::Value> logs_;  // by war id
};

/// The seat that waits for the player's defence, as replies carry it; its "location" is 0 without one.
Json::Value incompleteCityWar(World& world, Account& account);
