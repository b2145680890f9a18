/*
 * Shows a paged grid of equipment or gems and reports the one picked to the owner. Both `create`
 * functions fill `goods_`, but only the one for a recipe sets `slot_`, which then decides what a
 * tile shows, how the pop-up opens and which calls the owner gets. A tap remembers the index and
 * opens the pop-up, whose confirmation comes back through `updateState`. `goods_` stays as it was
 * at creation, so that index keeps its meaning.
 */
#include "ui/items/crafting/MergeSelectLayer.h"

#include "app/Pictures.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/items/GoodsSprite.h"
#include "ui/items/crafting/CraftOrder.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/pages/Pager.h"
#include "ui/shops/GoodsDealLayer.h"

using namespace engine;

namespace {

constexpr int kPickerCells = 12;

Vec2 pickerCell(size_t cell) {
    // Four cells to a row, 76 apart. Cell 5 is column 1 of row 1, which gives x = 76 - 114 = -38
    // and y = 70 - 76 = -6.
    return {static_cast<float>(cell % 4) * 76 - 114, 70 - static_cast<float>(cell / 4) * 76};
}

}  // namespace

MergeSelectLayer* MergeSelectLayer::create(int goodsId, EventDelegate* owner) {
    MergeSelectLayer* const picker = makeInit<MergeSelectLayer>();
    // Only the gem ids matter here, not the positions they are listed under. The list must be full
    // before `initControl`, which tells the pager its size.
    for (const auto& [position, gemId] : HistoryGoods(goodsId).getFmGoodsMap())
        picker->goods_.emplace_back(gemId);
    picker->initControl(LL("selectmaterial"), owner);
    return picker;
}

MergeSelectLayer* MergeSelectLayer::create(const CraftOrder& order, const CraftMaterial& material,
                                           EventDelegate* owner) {
    MergeSelectLayer* const picker = makeInit<MergeSelectLayer>();
    picker->slot_ = material.slot;
    picker->goods_ = order.freePieces(material.goodsId);
    picker->initControl(formatText("%s%s", LL("select"), HistoryGoods(material.goodsId).GetGoodsName(0)),
                        owner);
    return picker;
}

void MergeSelectLayer::initControl(const std::string& title, EventDelegate* owner) {
    owner_ = owner;
    addPanel(this, "new_ui/img_global/make_bg4.png");
    Node* const middle = addMiddle(this);
    middle->addChild(textAt({0, 127}, title, {.size = 20, .outline = {102, 50, 0}}));
    // The frames are drawn once and kept out of `tiles_`, so they survive a change of page and
    // also mark the empty cells.
    for (size_t cell = 0; cell < kPickerCells; ++cell)
        middle->addChild(sharedPicture(kLargeGoods.frame, pickerCell(cell)));
    tiles_ = addTo(middle, Node::create());
    middle->addChild(closeButton({185, 130}, this));
    pager_ =
        addTo(middle, Pager::create({0, -6}, [this](int) { showPage(static_cast<size_t>(pager_->first())); },
                                    {.arrows = 172, .mark = PagerLook::Dots, .markAt = {0, -124}}));
    // Comes last, because the page callback reads `pager_` and fills `tiles_`.
    pager_->setEntries(goods_.size(), kPickerCells);
}

void MergeSelectLayer::showPage(size_t first) {
    tiles_->removeAllChildren();
    // The last page may be short: with 14 goods and `first` at 12, only cells 0 and 1 get a tile.
    for (size_t cell = 0; cell < kPickerCells && first + cell < goods_.size(); ++cell)
        addTo(tiles_, tileOf(first + cell))->setPosition(pickerCell(cell));
}

Node* MergeSelectLayer::tileOf(size_t index) {
    const HistoryGoods& item = goods_[index];
    GoodsSprite* const tile = GoodsSprite::create(item, 1);
    tile->setCallback([this, index](GoodsSprite*) { callBackSelect(index); });
    // Gems show how many are held. Equipment shows the gem set in it, if it has one and there is a
    // picture of it.
    if (!slot_) {
        tile->addChild(textAt({tile->contentSize().width - 2, 0}, std::to_string(item.getStoreNum()),
                              {.size = 16, .anchor = Anchors::BottomRight, .outline = Colors::Black}));
    } else if (Sprite* const gem = item.getStoneID() > 0 ? getGoodsSprite(item.getStoneID()) : nullptr) {
        gem->setScale(0.3f);
        gem->setAnchor(Anchors::Left);
        addTo(tile, gem)->setPosition(2, middleOf(*tile).y);
    }
    return tile;
}

void MergeSelectLayer::callBackSelect(size_t index) {
    playSound(Button::kClick);
    // Kept here because the pop-up confirms with `updateState`, which carries no argument.
    selected_ = index;
    SceneHandler::getInstance()->addFuncLayer(
        GoodsDealLayer::create(goods_[index], this, slot_ ? DealMode::Material : DealMode::Stone));
}

void MergeSelectLayer::updateState() {
    // Keeps the picker alive to the end of the function, whatever the owner does in its calls,
    // since its members are used after them.
    const Ref<MergeSelectLayer> self = this;
    if (slot_) {
        // The choice has to be stored before the redraw below, or the owner would draw the old
        // one.
        owner_->updateShow(*slot_, goods_[selected_].getNetID());
        owner_->updateState();
    } else {
        owner_->updateShow(goods_[selected_].getGoodsId());
    }
    removeFromParent();
}
