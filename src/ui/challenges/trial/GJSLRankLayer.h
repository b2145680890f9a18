// Who has climbed highest in one trial country.
#pragma once
#include "app/nodes/VxLayer.h"

class GJSLRankLayer : public VxLayer {
public:
    static GJSLRankLayer* create(int countryId, const Json::Value& result);
    bool init(int countryId, const Json::Value& result);

private:
    using VxLayer::init;
};
