// What heroes and computer-controlled units wear.
#pragma once
#include <array>
#include "data/rows/RowTables.h"

struct NetSuitData {
    int id = 0;
    std::string name;
    IntMap itemIds;  // goods id → position from 1
    IntMap seid1;    // trait ids of the whole suit
    IntMap heroSet;  // heroes who get `seid2` too
    IntMap seid2;
    std::string info;
    static Columns<NetSuitData> columns();
};

/// A fashion; the maps give the weapon layer's z-order by animation frame.
struct NetHeroDress {
    int id = 0;
    int type = 0;
    int dress = 0;
    IntMap atk, mov, spc;
    static Columns<NetHeroDress> columns();
};

struct NetHeroNoDress {
    int hid = 0;
    int gender = 0;
    int fashion1 = 0;
    int fashion2 = 0;
    static Columns<NetHeroNoDress> columns();
};

/// The equipment of a computer-controlled unit.
struct NetExternalEquip {
    /// Goods id, quality and three strengthening effects.
    using Slot = std::array<int, 5>;

    int equipId = 0;
    Slot weapon{}, armour{}, assist{};
    int weaponStone = 0, armourStone = 0, assistStone = 0;
    int skillLevel = 0;
    int quality = 0;
    int jobId = 0;
    IntMap boss;
    IntMap levelArea;
    IntMap seid;     // only of the line-ups of season wars
    IntMap shuxing;  // ability bonuses, only of these too
    static Columns<NetExternalEquip> columns();
    static Columns<NetExternalEquip> automaticColumns();
    static Columns<NetExternalEquip> eliteColumns();
    static Columns<NetExternalEquip> lineupColumns();  // season wars; the equipment id is a hero id
};
