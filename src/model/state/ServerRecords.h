// Heroes, items and holdings as the game server sends them, in every reply alike.
#pragma once
#include <json/json.h>

#include <map>

struct HeroElem {
    int HeroID = 0;
    int LV = 0;
    int EXP = 0;
    int JobID = 0;
    int Fashion1 = 0;
    int Fashion2 = 0;
    int Gender = 0;  // the reply's value plus 1
    int Quality = 0;
    int Grade = 0;
    int eIndex = 0;  // place in a line-up
    int eSoulBox = 0;
    int HeroCP = 0;  // combat power
    int EnchantLv = 0;
    std::map<int, int> skillMap;         // skill id → level
    std::map<int, double> practiceMap;   // ability → growth per level
    std::map<int, int> goodsAddAttrMap;  // goods id → times used

    void loadJson(const Json::Value& record);
};

/// One owned item.
struct GoodsElem {
    int NetID = 0;
    int GoodID = 0;
    int StarLV = 0;
    int HeroID = 0;  // who wears it, 0 nobody
    int StoneID = 0;
    std::map<int, int> propertyMap;  // position → strengthening property

    void loadJson(const Json::Value& record);
};

/// A counted holding.
struct ConsumeElem {
    int NetID = 0;
    int GoodID = 0;
    int Count = 0;

    void loadJson(const Json::Value& record);
};
