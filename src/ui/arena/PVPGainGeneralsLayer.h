// What this week's arena adds to the values of which heroes.
#pragma once
#include "app/nodes/VxLayer.h"

class PVPGainGeneralsLayer : public VxLayer {
public:
    static PVPGainGeneralsLayer* create();
    bool init() override;
};
