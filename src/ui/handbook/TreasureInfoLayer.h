// One treasure of the handbook, and where it is found. Any tap closes it.
#pragma once
#include "app/nodes/VxLayer.h"

class TreasureInfoLayer : public VxLayer {
public:
    /// Null for goods that are no treasure or have no row.
    static TreasureInfoLayer* create(int goodsId, bool collected);
    bool init(int goodsId, bool collected);

    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
};
