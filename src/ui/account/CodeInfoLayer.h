// The code with which the player can log in elsewhere for a few minutes.
#pragma once
#include "app/nodes/VxLayer.h"

class CodeInfoLayer : public VxLayer {
public:
    /// From what the server answered.
    static CodeInfoLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
};
