// The whole ranking by money paid.
#pragma once
#include "app/nodes/VxLayer.h"

class ActivityRankLayer : public VxLayer {
public:
    /// With the result of "getPayRank".
    static void open(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};
