// A clan, as the list and the home page know it.
#pragma once
#include <json/json.h>

#include <string>

#include "ui/clans/ClanRights.h"

struct ClanListElem {
    static constexpr int kTopLevel = 10;

    /// What is missing or of another type keeps its value.
    void LoadJson(const Json::Value& clan);

    int ClanId = 0;  // the public number
    std::string ClanName, ElderName;
    std::string ZongZhi;  // the notice
    int ClanLv = 1;
    int HeroNum = 0, HeroMaxNum = 0;
    int EActive = 0, EMaxActive = 1;
    int EMilitary = 0;
    int EExp = 0, EMaxExp = 0;
    bool IsApply = false;  // the player has applied to it

    // Of the player's own clan
    int MselfID = 0;  // the player's job
    ClanRights rights;
};
