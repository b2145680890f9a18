// The ranking of a score race, and what its places pay.
#pragma once
#include <json/json.h>

#include "app/nodes/VxLayer.h"

class ScoreRaceRankLayer : public VxLayer {
public:
    /// From the result of "getActivityRank".
    static ScoreRaceRankLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};

class ScoreRaceRewardLayer : public VxLayer {
public:
    static ScoreRaceRewardLayer* create(int warId);
    bool init(int warId);

private:
    using VxLayer::init;
};
