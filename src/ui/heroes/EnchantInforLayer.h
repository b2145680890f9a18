// What a hero's stones and exclusive gem give. Any tap closes it.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;

class EnchantInforLayer : public VxLayer {
public:
    static EnchantInforLayer* create(const HistoryActor& hero);
    bool init(const HistoryActor& hero);

    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
};
