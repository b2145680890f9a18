// Selling some pieces of an item for gold.
#pragma once
#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

/// It copies the item. The opener hears updateShow(0) after a sale.
class SellPopupLayer : public VxLayer {
public:
    static SellPopupLayer* create(const HistoryGoods& item, EventDelegate* opener);

private:
    void initControl();
    void callBackSell(int amount);

    HistoryGoods item_;
    DelegateRef opener_;
};
