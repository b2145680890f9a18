// The arena's rules, and what each rank earns.
#pragma once
#include "app/nodes/VxLayer.h"

class PVPRewardLayer : public VxLayer {
public:
    static PVPRewardLayer* create();
    bool init() override;
};
