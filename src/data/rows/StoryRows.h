// Story scenarios.
#pragma once
#include "data/rows/RowTables.h"

struct NetStory {
    int mapId = 0;
    std::string name;
    int storyType = 0;
    int jade = 0;
    int vipLevel = 0;
    IntMap heroes;
    IntMap goods;
    std::string describe;
    int author = 0;
    IntGroups letterColours;  // letter of `describe` → {0: red, 1: green, 2: blue}
    int mapImg = 0;
    IntMap condition;
    static Columns<NetStory> columns();
};

/// A condition of a story war or a season war.
struct NetStoryCondition {
    int warId = 0;
    int type = 0;
    int variable = 0;
    int gk = 0;
    std::string describe;
    static Columns<NetStoryCondition> columns();
};
using SeasonCondition = NetStoryCondition;

struct NetStoryGoods {
    int warId = 0;
    int variable = 0;
    IntMap heroIds;
    IntMap goods;  // goods id → count
    static Columns<NetStoryGoods> columns();
};
