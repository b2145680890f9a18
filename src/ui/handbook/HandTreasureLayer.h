// The handbook's treasures, a page for each type.
#pragma once
#include "ui/handbook/HandbookPages.h"

class HandTreasureLayer : public HandbookPages {
public:
    static HandTreasureLayer* create(std::set<int> collectedGoodsIds);
    bool init(std::set<int> collectedGoodsIds);

    /// The goods ids of a type. 99 stands for all, from the highest type down, if a treasure has that type.
    static std::vector<int> treasuresOf(int type);

private:
    using VxLayer::init;
    engine::Node* makeTile(int goodsId, bool collected) override;
    engine::Layer* makeDetails(int goodsId, bool collected) override;
};
