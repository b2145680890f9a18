// The wardrobe: a hero's fashions and weapon skins.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class HistoryActor;
class Pager;

struct FashionElemData {
    HistoryGoods item;
    bool locked = false;  // made for the hero, but not owned
};

/// The owner hears updateShow(0) when a fashion made the hero put its weapon away, and updateParentShow() on
/// closing after a change.
class EquipFashionLayer : public VxLayer {
public:
    /// Null when there is no fashion for the hero at all.
    static EquipFashionLayer* create(HistoryActor* hero, EventDelegate* owner);
    bool init(HistoryActor* hero, EventDelegate* owner);

    bool onTouchBegan(engine::Touch& touch) override;

private:
    static constexpr int kRows = 4;

    using VxLayer::init;
    void GetDataElem();
    void initControl();
    void UpdataLeftShow();
    void UpdataElemShow();
    engine::Node* rowOf(const FashionElemData& entry) const;
    bool isWorn(const FashionElemData& entry) const;
    void EquipFashion(size_t index);
    void takeWeaponOffFor(size_t index);
    void ClickCloseMenu();

    HistoryActor* hero_ = nullptr;
    DelegateRef owner_;
    std::vector<FashionElemData> entries_;
    bool changed_ = false;
    engine::Node *look_ = nullptr, *list_ = nullptr;
    Pager* pager_ = nullptr;
};
