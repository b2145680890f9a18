// An account as the stand-in keeps it, which wins wars, buys gear and promotes heroes with what they pay.
#pragma once
#include "WholeBattle.h"
#include "standin/requests/Requests.h"

class NewAccount : public WholeBattle {
protected:
    struct Gear {
        int ranks[2] = {0, 0};  // of weapon and armour; 0 is what a hero brings
    };

    NewAccount();

    Player& player() { return account_.player; }
    Call callWith(const Json::Value& fields) { return {fields, "", world_, &account_}; }
    int lordLevel() { return player().heroes.at(1).level; }
    /// Army heroes of at least the level.
    int heroesFrom(int level);
    int piecesFrom(int rank);

    /// The reward of a victory, and what is bought with it.
    void win(int warId);
    /// What a sweep ticket brings: no experience.
    void sweep(int warId);
    /// As from the inn: with plain gear, until there are so many heroes.
    void hire(int heroes, int level);
    /// Everybody fights it with the heroes and gear that it lends.
    void joinSeason(int id);
    /// Heroes from that id on leave again.
    void dismissFrom(int heroId) {
        player().heroes.erase(player().heroes.lower_bound(heroId), player().heroes.end());
    }
    /// Of so many with what the account has.
    int fightsWon(int warId, int fights, Hand hand);

    std::set<int> absent;  // heroes who don't go to war

private:
    void promote();
    void buyGear();
    const GoodsItem* gearOf(int heroId, int kind, int rank);
    void raiseArmyFor(int warId);

    World world_;
    Account& account_;
    std::map<int, Gear> gear_;
};
