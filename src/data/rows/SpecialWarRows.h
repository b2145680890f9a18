// Random wars, the great battle, the expedition's rewards and the elite army.
#pragma once
#include "data/rows/RowTables.h"

struct NetRandomWar {
    int world = 0;
    int warId = 0;
    std::string name;
    int imgId = 0;
    int hid = 0;
    IntMap heroIds;
    int meat = 0;
    int numberLimit = 0;
    int gkLevel = 0;
    int enemyLevel = 0;
    TextMap scenes;
    int mapNumber = 0;
    IntMap dropGoods;  // goods id → count
    std::string provocation;
    std::string describe;
    IntGroups suits;
    static Columns<NetRandomWar> columns();
};

/// A map of the great battle.
struct NetZmzyMap {
    int id = 0;
    std::string name;
    int bgImg = 0;
    int numberBattle = 0;
    IntMap warIds;
    IntMap itemList;
    std::string explain;
    static Columns<NetZmzyMap> columns();
};

struct NetStalkerReward {
    int id = 0;
    std::string name;
    IntGroups rewardPairs;  // index → {0: goods id, 1: count}
    static Columns<NetStalkerReward> columns();
};

/// A war against the elite army. The server may change its map and scenes before the battle.
struct NetEliteWar {
    int world = 0;
    int warId = 0;
    std::string name;
    int numberLimit = 0;
    int gkLevel = 0;
    int enemyLevel = 0;
    int hid = 0;
    int meat = 0;
    int imgId = 0;
    std::string provocation;
    std::string describe;
    IntMap dropGoods;  // goods id → count
    IntMap heroIds;
    TextMap scenes;
    IntGroups suits;
    static Columns<NetEliteWar> columns();
};

/// In the report of an elite war: stands for all generals together.
inline constexpr int kAllGenerals = 99999;

/// A reinforcement rule of an elite war.
struct NetEliteSoldiers {
    int warId = 0;
    int hid = 0;
    int range = 0;
    int heroType = 0;
    IntMap heroIds;
    int number = 0;
    int renovateType = 0;
    int round = 0;
    int hp = 0;
    int choose = 0;
    IntMap abilityAdd;
    static Columns<NetEliteSoldiers> columns();
};

struct NetEliteHero {
    int warId = 0;
    int hid = 0;
    int round = 0;
    IntGroups positions;
    IntMap abilityAdd;
    static Columns<NetEliteHero> columns();
};
