// Holds every touch back and shows nothing.
#pragma once
#include "app/nodes/VxLayer.h"

class TouchSetLayer : public VxLayer {
public:
    static TouchSetLayer* create() { return engine::makeInit<TouchSetLayer>(); }
};
