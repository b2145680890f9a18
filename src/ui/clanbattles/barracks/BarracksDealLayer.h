// How many soldiers of a kind to buy.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/clanbattles/barracks/BarracksGoods.h"

class BarracksShopLayer;

class BarracksDealLayer : public VxLayer {
public:
    static BarracksDealLayer* create(const BarracksGoods& goods, BarracksShopLayer* shop);

private:
    void SendUpdateBarracks(const BarracksGoods& goods, int count, BarracksShopLayer* shop);
};
