// The bag: everything that the player holds.
#pragma once
#include <array>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class GoodsFace;
using BPGoodsSprite = GoodsFace;
class Pager;
class Tabs;
namespace engine {
class Label;
}

class BackpackLayer : public VxLayer {
public:
    static BackpackLayer* create();
    bool init() override;
    /// Shows it above all screens.
    static void open();

    /// The holdings have changed.
    void updateShow(int) override;
    /// Opens the pop-up of the item under the finger.
    bool onTouchBegan(engine::Touch& touch) override;

private:
    struct PackGoods {
        engine::Node* frame = nullptr;
        BPGoodsSprite* tile = nullptr;
    };

    void initControl();
    void updateGoodsMap();
    void updateGoodsView();
    /// Null for an empty slot.
    const HistoryGoods* itemIn(size_t slot) const;
    void openItem(const HistoryGoods& item);
    void callBackClose();

    std::vector<HistoryGoods> goods_;  // of the current tab
    std::array<PackGoods, 32> slots_;
    Tabs* tabs_ = nullptr;
    Pager* pager_ = nullptr;
    engine::Label* gold_ = nullptr;
};
