// Holds the nodes of the story screen, and lets touches through to it.
#pragma once
#include "app/nodes/VxLayer.h"

class RedeLayer : public VxLayer {
public:
    RedeLayer() : VxLayer(false) {}
};
