// The battle's title bar: the war's name, the round and the time that is left.
#pragma once
#include "app/VxLayer.h"

class SceneTitleLayer : public VxLayer {
public:
    static SceneTitleLayer* create();
    void UpdateRound();
};
