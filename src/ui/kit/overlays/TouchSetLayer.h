// Holds every touch back and shows nothing.
#pragma once
#include "app/nodes/VxLayer.h"

class TouchSetLayer : public VxLayer {
public:
    TouchSetLayer() { setCover(engine::TouchListener::Cover::Veil); }
    static TouchSetLayer* create() { return engine::makeInit<TouchSetLayer>(); }
};
