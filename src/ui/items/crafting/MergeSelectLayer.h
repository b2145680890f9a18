// Picks a piece of equipment for a recipe, or a gem for an item.
#pragma once
#include <optional>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class Pager;
struct CraftMaterial;
struct CraftOrder;

/// A tap opens the item's pop-up, which confirms the choice. The picker reports it and closes.
class MergeSelectLayer : public VxLayer {
public:
    /// The gems that fit the goods. The owner hears updateShow(the gem's goods id).
    static MergeSelectLayer* create(int goodsId, EventDelegate* owner);
    /// The pieces that are free for a slot. The owner hears updateShow(slot, net id), then updateState().
    static MergeSelectLayer* create(const CraftOrder& order, const CraftMaterial& material,
                                    EventDelegate* owner);

    /// The pop-up has confirmed.
    void updateState() override;

private:
    void initControl(const std::string& title, EventDelegate* owner);
    void showPage(size_t first);
    engine::Node* tileOf(size_t index);
    void callBackSelect(size_t index);

    DelegateRef owner_;
    std::optional<int> slot_;  // none for gems
    std::vector<HistoryGoods> goods_;
    size_t selected_ = 0;
    engine::Node* tiles_ = nullptr;
    Pager* pager_ = nullptr;
};
