// Shows the mark of a duel, and keeps all touches from the battle below.
#pragma once
#include "app/nodes/VxLayer.h"

class PKLayer : public VxLayer {
public:
    static PKLayer* create();
    /// The mark zooms in and shakes.
    bool init() override;
};
