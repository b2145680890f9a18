// The arena's ranking, and each player's defence and fights.
#pragma once
#include "standin/world/World.h"

struct ArenaStanding : Record {
    static constexpr int kEntries = 5;
    struct Day {
        int used = 0, refills = 0;
    };
    struct Fight {
        std::string mark;
        int opponent = 0;  // a mark code
    };

    int entriesLeft(const Clock& clock) const { return kEntries - day.today(clock).used; }
    int refillPrice(const Clock& clock) const { return 50 * (day.today(clock).refills + 1); }

    Json::Value defence;  // null until one is saved
    int wins = 0, losses = 0;
    Daily<Day> day;
    Fight fight;  // begun and not yet reported
};

class Arena : public Record {
public:
    /// The cast is in it from the start, the strongest first.
    static Arena& of(World& world);

    /// Mark codes, from rank 1 on.
    const std::vector<int>& ranking() const { return ranking_; }
    /// 0 for a player who has saved no defence.
    int rankOf(const Account& account) const;
    /// Three ranks: far above, half-way and just above; near the top they are filled up from below.
    std::vector<int> offeredTo(const Account& account) const;

    /// Refuses all but six of the player's heroes in a known formation. A newcomer gets the last rank.
    void saveDefence(const Tables& tables, Account& account, const Json::Value& lineUp);
    /// Uses up an entry, and answers the mark that the result must carry.
    std::string beginFight(const Clock& clock, Account& account, int rank);
    /// A win takes the opponent's rank. False when the mark isn't that of the player's open fight.
    bool endFight(Account& account, const std::string& mark, bool won);

private:
    std::vector<int> ranking_;
    int fights_ = 0;
};

/// Adds what a fight against the player needs to a reply: the name, the line-up, its heroes and their items.
void tellDefence(Json::Value& reply, const Player& player, const Json::Value& lineUp);
