// The constants of the data set, from "json/const.json" and "json/gameconfig.json".
#pragma once
#include <json/json.h>

class ModConst {
public:
    int gameId = 1000;  // which the game server knows the data set by
    bool guideSwitch = true;
    Json::Value gameConfig;  // holds payment keys: never log it
    bool touristOpen = false;

    /// What the files lack keeps its value.
    void loadConfig();
};

/// Created with the first use of Chess.
extern ModConst* modConst;
