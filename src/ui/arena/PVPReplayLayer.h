// The frame of the arena's replays, of which the server keeps none.
#pragma once
#include "app/nodes/VxLayer.h"

class PVPReplayLayer : public VxLayer {
public:
    static PVPReplayLayer* create();
    bool init() override;
};
