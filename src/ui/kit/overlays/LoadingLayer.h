// The picture that covers the game while it prepares something large: a scene, a walking figure and its
// advice.
#pragma once
#include "app/nodes/VxLayer.h"

class LoadingLayer : public VxLayer {
public:
    static LoadingLayer* create() { return engine::makeInit<LoadingLayer>(); }
    bool init() override;
};
