// Crafting: a category's products on the left, the recipe of one of them on the right.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/items/crafting/CraftOrder.h"
#include "ui/items/crafting/MergeTypeLayer.h"

class GoodsFace;
class MaterialSprite;
class Pager;
namespace engine {
class Label;
}

class MergeLayer : public VxLayer {
public:
    /// `preselect` begins with the recommended category instead of asking for one.
    static MergeLayer* create(CraftKind kind, bool preselect);
    bool init(CraftKind kind, bool preselect);
    /// Shows it above all screens.
    static void open(CraftKind kind, bool preselect = false);

    /// Switches to a category.
    void updateShow(int category) override;
    /// A piece was picked for a slot.
    void updateShow(int slot, int netId) override;
    /// Redraws the recipe.
    void updateState() override;

private:
    using VxLayer::init;

    // --- MergeLayerLayout.cpp
    void initControl();
    void addProductGrid(engine::Node* middle);
    void addRecipePanel(engine::Node* middle);
    void showProductAndPrice();

    // --- MergeLayer.cpp
    void showFirstCategory(bool preselect);
    void initGoodsMap(int category);
    void updateItemBox();
    /// 0 for an empty cell.
    int productIn(size_t cell) const;
    void selectCell(size_t cell);
    void updateMaterial(int goodsId);
    void callBackMaterial(int slot);
    void callBackType();
    void callBackGoods();
    void callBackClose();

    // --- MergeLayerRequest.cpp
    void callBackMerge();
    void onHttpRequest();

    CraftKind kind_ = CraftKind::Ordinary;
    std::vector<int> products_;        // of the category
    std::optional<CraftOrder> order_;  // none while there is no product

    engine::Label* categoryName_ = nullptr;
    std::array<GoodsFace*, 16> cells_{};
    engine::Node* selection_ = nullptr;
    Pager* pager_ = nullptr;
    std::array<MaterialSprite*, CraftOrder::kSlots> slots_{};
    GoodsFace* product_ = nullptr;
    engine::Node* recipeTexts_ = nullptr;  // its origin is the middle of the product
    float recipeBottom_ = 0;               // of the panel, from there
};
