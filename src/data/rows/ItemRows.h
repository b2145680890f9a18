// Items: categories, strengthening, crafting, chests and the handbook. The items themselves are GoodsItem
// rows.
#pragma once
#include "data/rows/RowTables.h"

struct ItemType {
    uint16_t itid = 0;
    int16_t typeId = 0;
    int16_t itfun = 0;  // ability bits
    int16_t itpos = 0;  // decides the equipment slot
    std::string itname;
    static Columns<ItemType> columns();
};

/// What strengthening to a star level costs and gives.
struct StrengthenConsume {
    int level = 0;
    int money = 0;
    int specialGoods = 0;
    int quality = 0;
    int gemNum = 0;
    int successRate = 0;
    int atkNum = 0;
    int defNum = 0;
    int moneySum = 0;
    int gemSum = 0;
    static Columns<StrengthenConsume> columns();
};

struct ItemClass {
    int id = 0;
    std::string name;
    static Columns<ItemClass> columns();
};
using ItemTypeName = ItemClass;

struct TreasureInfo {
    int goodId = 0;
    int artifact = 0;
    int typeId = 0;
    std::string goodName;
    std::string obtainMethod1, obtainMethod2, obtainMethod3;
    static Columns<TreasureInfo> columns();
};

/// A crafting category.
struct NetMergeType {
    int id = 0;
    int img = 0;
    int type = 0;
    std::string name;
    static Columns<NetMergeType> columns();
};

/// A crafting recipe for `goodId`.
struct NetMergeData {
    int goodId = 0;
    int type = 0;
    int num = 0;
    int gold = 0;
    int barrage = 0;
    IntMap materials;         // goods id → count
    IntMap materialOrder;     // index → goods id, as written
    IntGroups materialPairs;  // index → {0: goods id, 1: count}
    std::string describe;
    static Columns<NetMergeData> columns();
};

/// A set of gem stones that gives traits.
struct FmStoneSuit {
    int id = 0;
    IntMap itemNeed, seid, hid, seidDelete, seidAdd, seidExclusive;
    static Columns<FmStoneSuit> columns();
};

/// A chest whose content the player chooses.
struct SpecialBox {
    int goodId = 0;
    int type = 0;
    std::string name;
    IntGroups rewards;
    static Columns<SpecialBox> columns();
};

/// A category of the handbook.
struct HandBookType {
    int key = 0;
    int id = 0;
    int aux = 0;  // the power that heroes belong to, or the picture of a treasure category
    std::string name;
    void setPosition(int inFile) { key = inFile; }
    static Columns<HandBookType> forcesColumns();
    static Columns<HandBookType> imgbookColumns();
};
