// Special traits, skills' upgrades and ranges, hero combinations and buffs.
#pragma once
#include "data/rows/RowTables.h"

/// One special trait.
struct Seid {
    int id = 0;
    std::string name;
    int16_t type = 0;
    std::vector<int16_t> params;
    std::string info;
    int16_t img = 0;
    IntMap quality;
    static Columns<Seid> columns();
};

/// A property that strengthening an item can add; it also acts as trait 50000 + `id`.
struct StrengthenProperty {
    int id = 0;
    int seType = 0;
    int quality = 0;
    int odds = 0;
    int share = 0;
    int seid = 0;
    std::string name;
    static Columns<StrengthenProperty> columns();
};

/// How traits of one type are merged.
struct SeidType {
    int type = 0;
    int addType = 0;
    int addPos = 0;
    int seidClass = 0;
    int paramCount = 0;  // of the first trait of the type that has any; walks use groupLength()

    /// The length of one parameter group, at least 1.
    int groupLength() const { return paramCount > 0 ? paramCount : 1; }
    static Columns<SeidType> columns();
};

/// The cells that an attack or an effect covers, as offsets from the cell in the middle.
struct RangeRow {
    struct Offset {
        int x = 0, y = 0;
        bool operator==(const Offset&) const = default;
    };
    std::vector<Offset> offsets;
    int count = 0;  // a negative marker names a special area; its offset stays stored
    std::string cname;
    static Columns<RangeRow> columns();
};

/// Heroes who get a bonus when they are deployed together. Hero ids and `atkid` count from 1.
struct SkillFits {
    int id = -1;
    std::vector<int> heroes;
    int fits = 0;
    int atkid = 0;
    std::vector<int> sounds;
    std::string info;
    static Columns<SkillFits> columns();
};

/// What a skill level above 1 adds.
struct NetSkillUpgrade {
    int skid = 0;
    int upLimit = 0;
    int upMpConsume = 0;
    float upHurtNum = 0, upPropNum = 0, upPropPer = 0;
    static Columns<NetSkillUpgrade> columns();
};

struct BuffElem {
    int id = 0;
    int img = 0;
    int type = 0;
    int propPer = 0;
    int reset = 0;
    int effectType = 0;
    int round = 0;
    int isPlay = 0;
    int sound = 0;
    std::string name;
    std::string animation1;
    std::string animation2;
    static Columns<BuffElem> columns();
};

/// The traits that a hero with a score-race bonus of `ratio` percent gets.
struct NetRatioBuff {
    int ratio = 0;
    int level = 0;
    IntMap seid;
    static Columns<NetRatioBuff> columns();
};
