// Clans, their military, levy boxes and the heroes that battle maps summon.
#pragma once
#include <json/json.h>
#include "data/rows/RowTables.h"

struct NetGensUp {
    int id = 0;
    int level = 0;
    int member = 0;
    int active = 0;
    int build = 0;
    static Columns<NetGensUp> columns();
};

struct NetGensBuild {
    int id = 0;
    int img = 0;
    int active = 0;
    int build = 0;
    int rate = 0;
    int costType = 0;
    int cost = 0;
    std::string info;
    static Columns<NetGensBuild> columns();
};

struct NetActiveTask {
    int id = 0;
    int activeType = 0;
    int condition = 0;
    int warId = 0;
    int active = 0;
    IntMap rewardGoods;  // goods id → count
    int img = 0;
    std::string explain;
    std::string name;
    static Columns<NetActiveTask> columns();
};

/// A unit type of the clan's military.
struct NetArmyType {
    int id = 0;
    IntMap img;
    IntMap lien;
    std::string name;
    static Columns<NetArmyType> columns();
};

struct NetArmyList {
    int id = 0;
    int armyId = 0;
    int x = 0, y = 0;
    int job = 0;
    int seid = 0;
    int plan = 0;
    int lvMax = 0;
    std::string info;
    IntMap lock;
    IntMap cost;  // goods id → count
    std::vector<int16_t> effeUp;
    static Columns<NetArmyList> columns();
};

/// The levy box of a campaign war.
struct LevyChest {
    int id = 0;
    int warId = 0;
    int levy = 0;
    std::string describe;
    IntMap rewardGoods;  // goods id → count
    static Columns<LevyChest> columns();
};

/// The heroes that a battle map summons: an array of {"hero", "Count"}.
struct HeroCallData {
    int mapId = 0;
    Json::Value heroList;
    static Columns<HeroCallData> columns();
};
