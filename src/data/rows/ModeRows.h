// Daily dungeons, battle tower, chapter mode, arena formations and the reward lists of the modes.
#pragma once
#include "data/rows/RowTables.h"

/// A daily dungeon, or an entry of a selection screen.
struct DailyWar {
    int id = 0;
    int mapId = 0;
    int mapImg = 0;
    int numberBattle = 0;
    IntMap wars;  // position → war id, only of daily dungeons
    std::string name;
    std::string describe;
    static Columns<DailyWar> columns();
};

struct TowerWarInfo {
    int warId = 0;
    int floorId = 0;
    IntMap levyDrop;  // goods id → count
    static Columns<TowerWarInfo> columns();
};

/// A cell of the chapter mode's map.
struct BBWYMap {
    int mapId = 0;
    int mapXy = 0;
    int img = 0;
    int x = 0, y = 0;
    std::string name;
    static Columns<BBWYMap> columns();
};

struct PVPPoint {
    int id = 0;
    int x = 0, y = 0;
    static Columns<PVPPoint> columns();
};

/// An arena formation.
struct PVPArray {
    int id = 0;
    std::string name;
    std::string info;
    IntMap combine;  // position → PVPPoint id
    IntGroups seidGroups;
    static Columns<PVPArray> columns();
};

/// What some heroes gain on an arena map.
struct PVPAbilityAdd {
    int mapNumber = 0;
    IntMap hid;  // hero id → position from 1
    IntMap attribute;
    static Columns<PVPAbilityAdd> columns();
};

struct PVPReward {
    int id = 0;
    int warId = 0;
    std::string name;
    IntGroups rewards;
    static Columns<PVPReward> columns();
    /// The automatic arena's rewards belong to no war.
    static Columns<PVPReward> arenaColumns();
};
