// What every feature needs of a player: heroes and goods. All else stands in the features' records.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "standin/world/Records.h"
#include "standin/world/Refusal.h"
#include "standin/world/Tables.h"

class Player : public Records {
public:
    struct Hero {
        int level = 1;
        int exp = 0;  // within the level
        int quality = 1, grade = 1;
        int enchant = 0;
        std::map<int, int> skillRaises = {};       // by skill id
        std::map<std::string, int> practice = {};  // tenths, by the ability's name in replies
        Goods abilityGoods = {};                   // used so far

        int levelCap() const { return quality * 20; }
    };
    struct Holding {
        int netId = 0, count = 0;
    };
    struct Item {
        int netId = 0, goodsId = 0, star = 0, heroId = 0;
        int gem = 0;                       // a goods id
        std::vector<int> properties = {};  // from strengthening

        /// As every reply carries it.
        Json::Value json() const;
    };
    enum class Slot { Weapon = 1, Armour = 2 };

    explicit Player(const Tables& tables) : tables_(&tables) {}
    /// Begins a new role.
    void create(const std::string& roleName, int roleGender, int level = 1);

    /// False for a hero who is there already or has no row. The quality is at least what the level needs.
    bool addHero(int heroId, int level = 1);
    /// What a promised hero brings who is there already.
    Goods soulsOf(int heroId) const;
    /// The hero's record as every reply carries it.
    Json::Value heroRecord(int heroId) const;
    /// Skill id → hero level that teaches it.
    std::map<int, int> skillsOf(int heroId) const;
    /// Levels rise up to the hero's cap, where the bar stays full.
    void gainExp(int heroId, int exp);
    /// Of the goods that a hero's job wears in a slot, the weakest (rank 0) or a better one; 0 without any.
    int fittingItem(int heroId, Slot slot, int rank) const;
    /// Gives a hero a new item to wear.
    const Item& wear(int heroId, int goodsId);

    /// Takes currencies and counted goods, all or none: throws the Refusal that names what is short.
    void pay(const Goods& price);
    /// Takes currencies, counted goods and items in, and answers the "goods" list that tells of the latter
    /// two.
    Json::Value grant(const Goods& goods);
    /// The same, told in a reply: appended to its "goods", with the totals of the currencies.
    void grant(const Goods& goods, Json::Value& reply);
    /// The same, and lists the currencies too among the "goods", which the client presents.
    void grantForShow(const Goods& goods, Json::Value& reply);
    /// Of a currency or of counted goods.
    int count(int goodsId) const;
    /// The total of counted goods as replies carry it.
    Json::Value holdingRecord(int goodsId) const;
    bool isConsumable(int goodsId) const;
    void tellCurrencies(Json::Value& reply) const;

    /// Follows from what the player paid.
    int vipLevel() const;

    /// Everything, as the login asks for it.
    Json::Value info(const Clock& clock) const;

    std::string name;
    int gender = 0;
    int paid = 0;  // real money
    int jadeSpent = 0;
    int firstDay = 0;                 // by Clock::day()
    int pastDays = 0;                 // that a known account had played when it was made
    std::map<int, Hero> heroes;       // by hero id; empty without a role
    std::map<int, int> currencies;    // by goods id
    std::map<int, Holding> holdings;  // counted goods
    std::vector<Item> items;
    std::set<int> everHeld;  // goods ids of items

private:
    int category(int goodsId) const;

    const Tables* tables_;
    int lastNetId_ = 0;
};
