// Chooses what a hero wears in one equipment slot.
#pragma once
#include <array>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class BoxSprite;
class GoodsInfoLayer;
class HistoryActor;
class Pager;

/// The owner hears updateShow(0) after a change, and RemoveAllParentLayer() before the smithy opens.
class NetEquipLayer : public VxLayer {
public:
    /// `slotKind` is a GoodsType. Null when the slot is empty and nothing in the bag fits.
    static NetEquipLayer* create(HistoryActor* hero, EventDelegate* owner, int slotKind);
    bool init(HistoryActor* hero, EventDelegate* owner, int slotKind);

    /// A box was touched.
    void updateShow(int index, int kind) override;
    // From the item's details
    void UpdateEquipment(int action) override;
    void RunFunction(int code) override;

private:
    static constexpr int kColumns = 4, kBoxes = 16;

    using VxLayer::init;
    void findCandidates();
    void initControl();
    void chooseUnworn();
    void upDateAllBox();
    void UpdateRightLayer();
    void showChange(const HistoryGoods& item, bool putOn);
    bool isWorn(int index) const { return wearsOne_ && index == 0; }
    const HistoryGoods& selectedItem() const { return items_[static_cast<size_t>(selected_)]; }

    HistoryActor* hero_ = nullptr;
    DelegateRef owner_;
    int slotKind_ = 0;
    std::vector<HistoryGoods> items_;  // the worn one first
    bool wearsOne_ = false;
    int selected_ = 0;
    std::array<BoxSprite*, kBoxes> boxes_{};
    Pager* pager_ = nullptr;
    GoodsInfoLayer* detail_ = nullptr;
};
