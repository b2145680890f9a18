// What the server knows of a player. Goods that are bought are paid for.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "standin/world/Tables.h"

class Player {
public:
    struct Hero {
        int level = 1, exp = 0, quality = 1, grade = 1;
    };
    struct Holding {
        int netId = 0, count = 0;
    };
    struct Item {
        int netId = 0, goodsId = 0, star = 0, heroId = 0;
    };
    struct War {
        int mapId = 0, star = 0, score = 0, attacks = 0, refreshes = 0;
    };

    explicit Player(const Tables& tables) : tables_(&tables) {}
    /// Begins a new role.
    void create(const std::string& roleName, int roleGender);

    void addHero(int heroId, int level = 1);
    /// The hero's record as every reply carries it.
    Json::Value heroRecord(int heroId) const;
    void gainExp(int heroId, int exp);

    /// Takes currencies, counted goods or items in, and tells of goods in the reply's "goods".
    void gain(int goodsId, int count, Json::Value& reply);
    /// Goods id → count, whole or not at all.
    bool pay(const std::map<int, int>& price);
    void spend(int goodsId, int count) { holdings[goodsId].count -= count; }
    int count(int goodsId) const;
    /// The totals of all currencies.
    void tellCurrencies(Json::Value& reply) const;

    /// Everything, as the login asks for it.
    Json::Value info() const;

    std::string name;
    int gender = 0;
    int paid = 0;                     // real money
    std::map<int, Hero> heroes;       // by hero id; empty without a role
    std::map<int, int> currencies;    // by goods id
    std::map<int, Holding> holdings;  // counted goods
    std::vector<Item> items;
    std::map<int, War> wars;             // by war id
    std::map<int, std::set<int>> codes;  // war id → story codes reached
    std::map<int, std::set<int>> plots;  // scenario → wars opened

private:
    int category(int goodsId) const;

    const Tables* tables_;
    int lastNetId_ = 0;
};
