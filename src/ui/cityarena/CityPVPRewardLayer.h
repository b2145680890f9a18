// The rules of a city's arena, and what its seats earn.
#pragma once
#include "app/nodes/VxLayer.h"

class CityPVPRewardLayer : public VxLayer {
public:
    static CityPVPRewardLayer* create(int warId);
    using VxLayer::init;
    bool init(int warId);
};
