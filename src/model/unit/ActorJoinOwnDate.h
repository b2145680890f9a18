// What is known of a hero who joins the player.
#pragma once
#include <json/json.h>

#include <map>

/// Ids count from 1, 0 means unknown.
struct ActorJoinOwnDate {
    int ActorId = 0;
    int Lv = 0;
    int Exp = 0;
    int Fashion1 = 0;
    int Fashion2 = 0;
    int Gender = 0;
    int JobID = 0;
    int Quality = 0;
    int Grade = 0;
    Json::Value GoodsValue;  // array of item records
    int SoulBox = 0;
    int EnchantLv = 0;
    std::map<int, int> skills;           // skill id → level
    std::map<int, int> addAbilityGoods;  // goods id → times used
    std::map<int, double> practice;      // ability → growth per level

    /// What every reply tells of a new hero.
    static ActorJoinOwnDate of(const Json::Value& hero);
};
