// The sheet of the city war's rules and rewards.
#pragma once
#include "app/nodes/VxLayer.h"

class RewardAndRuleLayer : public VxLayer {
public:
    static void open();
    bool init() override;
};
