// Shows what a clan's season has paid.
#pragma once
#include "app/VxLayer.h"

class NoticeInfoLayer : public VxLayer {
public:
    static NoticeInfoLayer* create(const Json::Value& result);
};
