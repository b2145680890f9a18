// The random wars that the server has dealt for today.
#pragma once
#include <json/json.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/Object.h"

struct RandomWarId {
    enum Status { Open = 1, Done = 2 };

    int mWarId = 0, mStatus = 0;
    int mSweep = 0;  // not 0: it may be swept
    int mLevel = 0;
    std::string strGroup, strName;

    void loadJson(const Json::Value& record);
};

class RandomData : public engine::Object {
public:
    static RandomData* getInstance();

    /// Asks for today's wars and shows them, if there are any.
    void init();
    /// Replaces the counters and the list.
    void loadJson(const Json::Value& result);
    /// Marks the first war of that id as done.
    void updateRandomData(int warId);
    int entriesLeft() const { return std::max(std::max(MaxmNum, 0) - std::max(UsedmNum, 0), 0); }

    std::vector<RandomWarId> randomWars;
    int UsedmNum = 0, MaxmNum = 0;  // entries of today
    int RefJade = 0;                // price of a new list
};
