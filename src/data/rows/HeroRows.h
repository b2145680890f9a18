// Heroes: the hero table, what recruiting and levels cost, and how a hero is shown.
#pragma once
#include "data/rows/RowTables.h"

inline constexpr int kLordId = 1;  // the hero who is the player

/// One hero. Ids ending in "Id" that come from the hero table count from 0.
struct ActorAttr {
    int16_t heroId = 0;  // the row itself: hero id − 1
    int16_t faceId = 0;
    int16_t imageId = 0;  // from dic_turn
    int16_t jobId = 0;
    int16_t power = 0;
    int16_t defence = 0;
    int16_t intelligence = 0;
    int16_t explosion = 0;
    int16_t fortune = 0;
    int16_t level = 0;
    int16_t hp = 0;
    int16_t mp = 0;
    int16_t skill = 0;  // key of net_hero_skill
    int16_t qid = 1;    // hero id under which net_hero_grown lists the growth
    int16_t mp3 = 0;
    int16_t quality = 1;
    int16_t borderColor = 1;
    int16_t jobImg = 0;
    IntMap seid;  // position → trait id
    std::string name;
    std::string info;
    std::string kill;
    std::string retreat;
    int gender = 0;
    int heroGrade = 0;
    int recruit = 0;

    static Columns<ActorAttr> columns();
};

/// How many picture variants a hero's jobs have; −1 in both for a hero without any.
struct HeroTurn {
    int heroIndex = -1;
    int turn = -1;
};

/// What a hero may say when it defeats somebody.
struct KillText {
    std::string texts[3];
};

/// Where the bust picture of a face sits.
struct BustImage {
    int faceId = -1;
    int x = 0, y = 0;
    static Columns<BustImage> columns();
};

/// One enchant level of a hero.
struct NetHeroEnchant {
    int heroIndex = 0;
    int plusLevel = 0;
    int order = 0;
    int level = 0;
    IntMap abilityUp;  // 0 HP, 1 MP, 2 power, 3 intelligence, 4 defence, 5 explosion, 6 fortune
    IntMap seidUp;     // position → trait id
    IntMap plusUse;    // goods id → count
    static Columns<NetHeroEnchant> columns();
};

/// The skeletal animation of a hero; `heroId` counts from 1.
struct HeroAnimation {
    int heroId = 0;
    int gender = 0;
    std::string dbName;
    static Columns<HeroAnimation> columns();
};

/// Where a hero's souls come from; `hid` counts from 1.
struct NetHeroList {
    int hid = 0;
    int goodsId = 0;  // the hero's soul
    IntGroups obtainMethods;
    static Columns<NetHeroList> columns();
};

struct NetHeroQuality {
    int quality = 0;
    int callSoul = 0;  // souls to recruit
    int rankSoul = 0;  // souls to promote
    int gold = 0;      // gold to recruit
    static Columns<NetHeroQuality> columns();
};

/// A skill set that hero rows refer to.
struct NetHeroSkill {
    int skillId = 0;
    IntMap unlockLevels;  // skill id → hero level that teaches it
    std::string info;
    static Columns<NetHeroSkill> columns();
};

struct NetHeroLvUpExp {
    int exp = 0;       // from this level to the next
    int totalExp = 0;  // from the lowest level to this one
    int level = 0;
    static Columns<NetHeroLvUpExp> columns();
};

/// What each level adds to a hero of one quality.
struct GrownAbilityInfo {
    float atk = 0, def = 0, ints = 0, burst = 0, fortune = 0, hpUp = 0, mpUp = 0;
    int hid = 0;  // an ActorAttr::qid
    int quality = 0;
    static Columns<GrownAbilityInfo> columns();
};
