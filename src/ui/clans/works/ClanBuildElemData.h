// Today's donations to the clan, and the chests that they open.
#pragma once
#include <json/json.h>

#include <map>

struct BuildRewardBox {
    enum Status { Closed, Ready, Opened };

    void loadJson(const Json::Value& box);

    int BuildRate = 0;          // the points that open it
    std::map<int, int> reward;  // goods id → count
};

struct ClanBuildElemData {
    /// What is missing keeps its value; chests without a status are closed.
    void LoadJson(const Json::Value& record);
    BuildRewardBox::Status statusOf(int chestId) const;

    int EDrate = 0;  // the clan's points
    bool IsHasBuild = false;
    int ECType = 0;  // the kind that the player gave
    int DonationNum = 0, MaxNum = 0;
    std::map<int, BuildRewardBox> chests;  // by id
    std::map<int, int> chestStatus;
};
