// One season of the list, and the player's part in the seasons.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

struct SeasonData {
    int seasonId = 0;   // what requests name
    int sSeasonId = 0;  // the template of its cities, rules and rewards
    int imageId = 0, joinNum = 0, status = 0;
    std::string strName, startTime, endTime, receiveStartTime, receiveTime;
    bool bIsTiShi = false;  // the last card, which only says that more will come

    void loadJson(const Json::Value& json);
    bool paysRewards() const { return status == 9; }
};

struct SeasonList {
    /// With the tip card behind the seasons, unless there are none.
    explicit SeasonList(const Json::Value& result = {});

    bool hasJoinedAny() const { return curSeasonId != 0; }
    bool hasJoined(const SeasonData& season) const {
        return hasJoinedAny() && curSeasonId == season.seasonId;
    }

    std::vector<SeasonData> cards;
    int curSeasonId = 0;
    int maxRegetNum = 0, curRegetNum = 0;  // restarts allowed and used
};
