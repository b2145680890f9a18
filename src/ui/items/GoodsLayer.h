// The details of an item, only to read.
#pragma once
#include "app/nodes/VxLayer.h"

class GoodsCard;
class HistoryGoods;
struct SpecialBox;

/// Any touch closes it, except one on the card of a suit piece or a choice box.
class GoodsLayer : public VxLayer {
public:
    /// Null for unknown goods. An item shows with its stars, gem and properties.
    static GoodsLayer* create(int goodsId);
    static GoodsLayer* create(const HistoryGoods& item);
    bool init(const HistoryGoods& item);

    /// Shows it above all screens; nothing for unknown goods.
    static void open(int goodsId);
    static void open(const HistoryGoods& item);

    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;
    void addBoxContents(const SpecialBox& box);

    GoodsCard* card_ = nullptr;
    bool cardTakesTouches_ = false;
};
