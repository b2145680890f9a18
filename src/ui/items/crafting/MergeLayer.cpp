// Choosing category, product and materials.
#include "ui/items/crafting/MergeLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/crafting/MaterialSprite.h"
#include "ui/items/crafting/MergeSelectLayer.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

MergeLayer* MergeLayer::create(CraftKind kind, bool preselect) {
    return makeInit<MergeLayer>(kind, preselect);
}

void MergeLayer::open(CraftKind kind, bool preselect) {
    SceneHandler::getInstance()->addFuncLayer(create(kind, preselect));
}

bool MergeLayer::init(CraftKind kind, bool preselect) {
    if (!VxLayer::init()) return false;
    kind_ = kind;
    // Has to come first, because the next two calls use the cells, the selection and the pager
    // made here.
    initControl();
    updateItemBox();
    showFirstCategory(preselect);
    return true;
}

void MergeLayer::showFirstCategory(bool preselect) {
    const auto& categories = qmData->net_make_type;
    if (preselect && kind_ == CraftKind::Ordinary && categories.row(CraftCategories::Recommended))
        return updateShow(CraftCategories::Recommended);
    // The first tower category found opens directly. `updateShow` may still refuse HighTower, and
    // the chooser isn't offered in either case.
    if (!preselect && kind_ == CraftKind::Tower)
        for (const int category : {CraftCategories::Tower, CraftCategories::HighTower})
            if (categories.row(category)) return updateShow(category);
    // The first row of the table may belong to the other kind. Then `initGoodsMap` shows its name
    // over an empty grid, until the chooser below brings another category.
    if (!categories.empty()) updateShow(categories.begin()->first);
    if (!preselect) addChild(MergeTypeLayer::create(this, kind_));
}

void MergeLayer::updateShow(int category) {
    constexpr int kGoldWasBought = 9999999, kHighTowerWar = 90200;
    // This value arrives through the same call but is no category, so it must be dropped before
    // anything looks it up as one.
    if (category == kGoldWasBought) return;
    // `isOpenedBy` shows the toast itself. A refusal leaves the present category on screen.
    if (category != CraftCategories::HighTower || isOpenedBy(kHighTowerWar, "towerpopupnotice5"))
        initGoodsMap(category);
}

void MergeLayer::initGoodsMap(int category) {
    const NetMergeType* const row = qmData->net_make_type.row(category);
    categoryName_->setText(row ? row->name : "");
    products_.clear();
    if (row && row->type == static_cast<int>(kind_))
        for (const auto& [goodsId, recipe] : qmData->net_make_data)
            if (recipe.type == category) products_.push_back(goodsId);
    // The grid isn't redrawn from here but through the pager's callback, `updateItemBox`, which
    // needs `products_` and the number of entries to be set already.
    pager_->setEntries(products_.size(), static_cast<int>(cells_.size()));
    pager_->showPage(0);
}

int MergeLayer::productIn(size_t cell) const {
    // If the page starts at 16, cell 3 stands for product 19. With only 18 products that is past
    // the end and gives 0.
    const size_t index = static_cast<size_t>(pager_->first()) + cell;
    return index < products_.size() ? products_[index] : 0;
}

void MergeLayer::updateItemBox() {
    for (size_t cell = 0; cell < cells_.size(); ++cell) cells_[cell]->show(productIn(cell));
    selection_->setVisible(!products_.empty());
    // Runs for an empty category too: `productIn` then gives 0, which drops the recipe shown
    // before.
    selectCell(0);
}

void MergeLayer::selectCell(size_t cell) {
    selection_->setPosition(cells_[cell]->position());
    updateMaterial(productIn(cell));
}

void MergeLayer::updateMaterial(int goodsId) {
    // A new order has no chosen pieces, so the choices made for the old one are lost, even when
    // the product is the same.
    order_ = CraftOrder::of(goodsId);
    updateState();
}

void MergeLayer::updateShow(int slot, int netId) {
    // Only stores the choice. The recipe is redrawn by the `updateState` that the picker calls
    // next.
    if (order_) order_->choose(slot, netId);
}

void MergeLayer::updateState() {
    // All are hidden first, since this recipe may use fewer slots than the last one did.
    for (MaterialSprite* const slot : slots_) slot->setVisible(false);
    showProductAndPrice();
    if (!order_) return;
    for (const CraftMaterial& material : order_->materials) {
        // Goes by the recipe's slot number, not by the place in `materials`. `CraftOrder::of`
        // keeps it below `kSlots`.
        MaterialSprite* const slot = slots_[static_cast<size_t>(material.slot)];
        slot->setVisible(true);
        slot->updateSprite(material);
    }
}

void MergeLayer::callBackMaterial(int slot) {
    playSound(Button::kClick);
    // The search must succeed, which rests on `updateState` showing only slots that the order has
    // a material for.
    const CraftMaterial& material = *std::ranges::find(order_->materials, slot, &CraftMaterial::slot);
    if (!material.isEquipment())
        GoodsLayer::open(material.goodsId);
    else if (!order_->freePieces(material.goodsId).empty())
        SceneHandler::getInstance()->addFuncLayer(MergeSelectLayer::create(*order_, material, this));
    else
        refuseWith(formatText("%s %s", HistoryGoods(material.goodsId).GetGoodsName(0), LL("storeisnull")));
}

void MergeLayer::callBackType() {
    SceneHandler::getInstance()->addFuncLayer(MergeTypeLayer::create(this, kind_));
}

void MergeLayer::callBackGoods() {
    playSound(Button::kClick);
    if (order_) GoodsLayer::open(order_->goodsId);
}

void MergeLayer::callBackClose() {
    SevenDaysDaily::getInstance()->refreshAfterTask();
    removeFromParent();
}
