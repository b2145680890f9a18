// The elite army, whose wounds stay from battle to battle.
#pragma once
#include <json/json.h>

#include <map>
#include <string>

struct EliteArmyInfo {
    enum Status { Attackable = 1, InBattle = 2 };

    int ArmyStatus = 0, WarId = 0;
    int CurHp = 0, TotalHp = 0;
    int HurtHp = 0;  // by the player
    std::string ArmyName;
    int UsedmNum = 0, MaxmNum = 0;  // attempts of today
    std::map<int, int> heroHp;      // by hero id

    void loadJson(const Json::Value& record);
};

struct EliteArmyData {
    static EliteArmyData* getInstance();
    /// Asks for the army and shows it, if there is one.
    void startPVP();
    void loadJson(const Json::Value& result);

    // The general who may join in the middle of the coming fight
    bool HasRefresh = false;
    int Hid = 0;
    std::map<int, int> refreshGoods;  // what beating that general brings: goods id → count

    EliteArmyInfo mEliteArmyData;
};
