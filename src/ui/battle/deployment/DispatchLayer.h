// The choice of heroes before a battle.
#pragma once
#include "app/VxLayer.h"

class DispatchLayer : public VxLayer {
public:
    static DispatchLayer* create(EventDelegate* owner);
};
