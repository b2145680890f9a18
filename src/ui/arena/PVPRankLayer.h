// The arena's leading players, and the player's own place.
#pragma once
#include "app/nodes/VxLayer.h"

class PVPRankLayer : public VxLayer {
public:
    /// From the result of "PVPRank".
    static PVPRankLayer* create(const Json::Value& result);
    using VxLayer::init;
    bool init(const Json::Value& result);
};
