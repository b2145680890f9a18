// The rules of a clan's drill ground.
#pragma once
#include "app/nodes/VxLayer.h"

class MilitaryRuleLayer : public VxLayer {
public:
    static void open();
};
