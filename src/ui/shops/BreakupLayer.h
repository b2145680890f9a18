// Turning a strengthened item back into gold and stones.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryGoods;

/// The opener hears updateShow(0) when the item is gone.
class BreakupLayer : public VxLayer {
public:
    static BreakupLayer* create(const HistoryGoods& item, EventDelegate* opener);

private:
    void initControl(const HistoryGoods& item);
    void callBackBreak();

    int goodsId_ = 0, netId_ = 0;
    DelegateRef opener_;
};
