// The season war. Its conditions are SeasonCondition rows (StoryRows.h).
#pragma once
#include "data/rows/RowTables.h"

struct SeasonWarInfo {
    int id = 0;
    int warId = 0;
    int mapNumber = 0;
    int numberLimit = 0;
    std::string name;
    TextMap scenes;
    static Columns<SeasonWarInfo> columns();
};

/// An upgrade of a season war.
struct SeasonWarUp {
    int id = 0;  // position in the whole file, from 1
    int warId = 0;
    int type = 0;
    IntMap condition;
    IntMap property;
    IntMap seidSoldier, seidElite, seidBoss;
    IntGroups bossSkill;
    IntMap warCondition;  // number → position from 1
    void setPosition(int inFile) { id = inFile + 1; }
    static Columns<SeasonWarUp> columns();
};

struct SeasonScoreRench {
    int id = 0;
    int season = 0;
    int score = 0;
    std::string name;
    IntGroups rewardPairs;  // index → {0: goods id, 1: count}
    static Columns<SeasonScoreRench> columns();
};
using SeasonScoreRank = SeasonScoreRench;

struct SeasonScoreTxt {
    int id = 0;
    int season = 0;
    int type = 0;
    std::string txt;
    static Columns<SeasonScoreTxt> columns();
};

/// A city picture of the season's map.
struct SeasonStandCity {
    int rowIndex = 0;
    int seasonId = 0;
    int mapImg = 0;
    int type = 0;
    int x = 0, y = 0, z = 0;
    int img = 0;
    void setPosition(int inFile) { rowIndex = inFile; }
    static Columns<SeasonStandCity> columns();
};
