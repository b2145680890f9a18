// What happened in an arena, one line an event.
#pragma once
#include "app/nodes/VxLayer.h"

class CityPVPNewsLayer : public VxLayer {
public:
    static CityPVPNewsLayer* create(const Json::Value& log);
    using VxLayer::init;
    bool init(const Json::Value& log);
};
