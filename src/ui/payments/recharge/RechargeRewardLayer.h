// The rules of the recharge ranking, and what its places win.
#pragma once
#include "app/nodes/VxLayer.h"

class RechargeRewardLayer : public VxLayer {
public:
    /// From the result of "getTempNumRank".
    static void open(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};
