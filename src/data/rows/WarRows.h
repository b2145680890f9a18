// Wars: the one row that every war table shares, and what belongs to the campaign's wars and maps.
#pragma once
#include "data/rows/RowTables.h"

/// One war of any mode, found by its war id in ChessData::warMap.
struct NetWarInfo {
    int id = 0;
    int warId = 0;
    int stageKind = 0;  // 2 for an elite stage
    int worldId = 0;
    int battleMode = 0;  // a BattleMode
    int img = 0;
    int numberBattle = 0;  // entries allowed
    int enemyLevel = 0;
    int mapNumber = 0;    // battle map
    int numberLimit = 0;  // most heroes that may be deployed
    int gold = 0;
    int jade = 0;
    int progressMapId = 0;
    int exp = 0;
    int x = 0, y = 0;  // on the stage map
    int levels = 0;
    int round = 0;  // round limit
    int mapId = 0;  // chapter, or the constant of the mode
    int subMapId = 0;
    int gkLevel = 0;  // level rule of the war's units
    int stage = 0;
    int difficulty = 0;
    int active = 0;
    int bossHp = 0;
    int pawnHp = 0;
    IntMap guarding;
    IntMap dropSorted;  // index → goods id, as written
    IntMap dropGoods;   // goods id → count
    IntMap boss;
    IntMap starLimit;
    IntGroups enemies;
    std::string name;
    std::string describe;
    std::string levelText;
    TextMap scenes;
    IntMap reach;
    int model = 0;  // not 0: also fought in the city arena
    int season = 0;
    int dispatch = 0;
    int type = 0;
    int maxLevel = 0;
    IntMap warInfo;
    IntGroups firstReward;
    IntMap attributes;
};

/// Under which a stage of a war, counted from 1, has its rewards, attempts and results.
constexpr int stageWarId(int warId, int stage) {
    return warId * 100 + stage;
}

/// A campaign map.
struct NetMapName {
    int position = 0;  // in the file, from 1
    int mapId = 0;
    std::string name;
    int map = 0;
    int star = 0;
    int model = 0;
    void setPosition(int inFile) { position = inFile + 1; }
    static Columns<NetMapName> columns();
};

/// A win or star condition.
struct NetWarCondition {
    int warId = 0;
    int type = 0;
    std::vector<int> values;
    std::string describe;
    static Columns<NetWarCondition> columns();
};

/// A star chest of a campaign map.
struct NetMapChest {
    int mapId = 0;
    int star = 0;
    int gold = 0;
    int jade = 0;
    int improvedStone = 0;
    int img = 0;
    IntMap items;  // goods id → count
    static Columns<NetMapChest> columns();
};

/// A picture painted over the battle map of a cleared war.
struct NetMapClear {
    int warId = 0;
    IntMap positions;
    std::string clearImg;
    static Columns<NetMapClear> columns();
};

/// The city arena's side of a city-conquest war.
struct NetCityPVPWar {
    int warId = 0;
    std::string name;
    int imgId = 0;
    std::string cityName;
    int number = 0;
    int mapNumber = 0;
    IntMap plusHeroes;  // hero id → position from 1
    IntMap attribute;
    static Columns<NetCityPVPWar> columns();
};

/// An activity war. The server's activity reply and the score race fill the second half.
struct ActSceneInfo {
    int warId = 0;
    int heroesCtrl = 0;  // 1: fought with `heroes`
    int armyLevel = 0;
    IntMap heroes;  // hero id → number
    IntMap items;   // goods id → count left

    int type = 0;  // 2: score race
    bool open = false;
    std::string startDate;
    std::string endDate;
    IntMap heroUnits;  // hero id → battle unit
    static Columns<ActSceneInfo> columns();
};

/// Which heroes may fight a war. Sets map a hero id to its position from 1.
struct NetWarHero {
    int warId = 0;
    IntMap fixHid, avoidHid, allowHid;
    int number = 0;
    int allowLevel = 0;
    static Columns<NetWarHero> columns();
};

/// Goods that a campaign war may drop.
struct YLTXReward {
    int warId = 0;
    int hid = 0;
    int goodId = 0;
    int num = 0;
    int star = 0;
    int variable = 0;
    static Columns<YLTXReward> columns();
};
