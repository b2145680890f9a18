// What a trait of a city's defenders does. A touch beside it closes it.
#pragma once
#include "app/nodes/VxLayer.h"

struct Seid;

class StandNewsSeidLayer : public VxLayer {
public:
    static void open(const Seid& trait);
    bool init(const Seid* trait);

    bool onTouchBegan(engine::Touch& touch) override;

private:
    using VxLayer::init;

    engine::Node* panel_ = nullptr;
};
