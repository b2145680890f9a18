// The trial tower.
#pragma once
#include "data/rows/RowTables.h"

/// One tower.
struct GJSLMap {
    int id = 0;
    int img = 0;
    int type = 0;
    int floor = 0;
    int starNum = 0;
    std::string name;
    IntMap openHero;
    static Columns<GJSLMap> columns();
};

/// One floor. Hero sets map a hero id to its position from 1.
struct GJSLFloor {
    int id = 0;
    int provingId = 0;  // its tower
    int img = 0;
    int firstKill = 0;
    int numberLimit = 0;
    IntMap includeWar;
    IntMap reward;  // goods id → count
    IntMap fixHid, avoidHid, allowHid;
    static Columns<GJSLFloor> columns();
};

struct GJSLWarInfo {
    int warId = 0;
    int listId = 0;  // its floor
    int floor = 0;
    int refWarId = 0;
    IntMap enemy;
    IntMap add;
    static Columns<GJSLWarInfo> columns();
};

struct GJSLReward {
    int id = 0;
    int provingId = 0;
    std::string name;
    IntGroups rewards;
    static Columns<GJSLReward> columns();
};
