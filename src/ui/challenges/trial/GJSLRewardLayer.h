// The rules of the trial, and the rewards of one country.
#pragma once
#include "app/nodes/VxLayer.h"

class GJSLRewardLayer : public VxLayer {
public:
    static GJSLRewardLayer* create(int countryId);
    bool init(int countryId);

private:
    using VxLayer::init;
};
