// The floors of the battle tower, and the tokens that they cost.
#pragma once
#include <json/json.h>

#include <vector>

struct NetWarInfo;

struct TowerFloors {
    enum State { Locked, Current, Cleared };
    struct Floor {
        const NetWarInfo* war;
        State state;
    };

    /// From what the player has won. No floor above a lost one counts.
    static TowerFloors reached();

    std::vector<Floor> all;  // from the ground
    int current = 0;         // the top one when all are cleared
    int highestCleared = -1;
};

struct TowerTokens {
    int left = 0, most = 0;
    int purchasesLeft = 0, price = 0;

    void parseJson(const Json::Value& result);
};
