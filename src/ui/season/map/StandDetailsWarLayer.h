// A city of the season's map: what it pays, or what opens it; and the way into its battle.
#pragma once
#include "app/nodes/VxLayer.h"

class StandDetailsWarLayer : public VxLayer {
public:
    static void open(int warId, bool isOpen);
    bool init(int warId, bool isOpen);

private:
    using VxLayer::init;
};
