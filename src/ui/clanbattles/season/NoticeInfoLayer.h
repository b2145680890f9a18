// Shows what a clan's season has paid.
#pragma once
#include "app/nodes/VxLayer.h"

class NoticeInfoLayer : public VxLayer {
public:
    static NoticeInfoLayer* create(const Json::Value& result);
};
