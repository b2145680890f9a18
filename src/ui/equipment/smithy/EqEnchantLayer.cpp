/*
 * Draws the enchanting panel around one stone slot, which shows the picked stone or else the one
 * in the item. Touching the slot opens the stone's details, or the picker when there is no stone.
 * The picker reports to updateShow, which stores the choice in picked_ and redraws.
 */
#include "ui/equipment/smithy/EqEnchantLayer.h"

#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/equipment/smithy/SmithyOrder.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/crafting/MergeSelectLayer.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/Toast.h"

using namespace engine;

EqEnchantLayer* EqEnchantLayer::create() {
    EqEnchantLayer* const panel = makeInit<EqEnchantLayer>();
    panel->initControl("new_ui/img_global/smithing_bg3.png");
    return panel;
}

// Redraws through the overload without an item, because the other one would reset the choice just
// made.
void EqEnchantLayer::updateShow(int stone) {
    picked_ = stone;
    updateLayer();
}

// For assist items the header leaves the power value blank.
bool EqEnchantLayer::showsPowerOf(const HistoryGoods& item) const {
    return !item.isAssist();
}

void EqEnchantLayer::addDetails(const HistoryGoods& item) {
    constexpr Vec2 kSlot{147, 122};
    if (item.starLevel() >= 1) addStarBadge(item);
    // A pick takes precedence over the item's own stone. Only when both are 0 does the slot show
    // the plus sign.
    const int stone = picked_ != 0 ? picked_ : item.getStoneID();
    onInfo_->addChild(pictureButton(kLargeGoods.frame, kSlot, [this, stone] { callBackStone(stone); },
                                    {.held = kLargeGoods.frame}));
    if (stone != 0)
        addStone(kSlot, stone);
    else
        onInfo_->addChild(sharedPicture("new_ui/hero/hero_add.png", kSlot));
    onInfo_->addChild(textAt({147, 72}, LL("enchantnotice"), {.size = 16, .outline = {102, 50, 0}}));
    addPrice({423, 79}, kSmithyStones, kEnchantStones);
}

void EqEnchantLayer::addStone(Vec2 place, int stone) {
    onInfo_->addChild(dataPicture(history->GetGoodsImagePath(stone), place));
    onInfo_->addChild(
        pictureButton("new_ui/img_global/icon_fm1.png", place + Vec2{80, 0}, [this] { callBackSelect(); }));
    // The number held is shown for a picked stone only, in red when there is none left.
    if (picked_ == 0) return;
    const int held = HistoryGoods(stone).getStoreNum();
    onInfo_->addChild(textAt(place + Vec2{31, -33}, std::to_string(held),
                             {.size = 16,
                              .color = held != 0 ? Colors::Green : Colors::LightRed,
                              .anchor = Anchors::BottomRight,
                              .outline = Colors::Black}));
}

void EqEnchantLayer::callBackStone(int stone) {
    if (stone == 0) return callBackSelect();
    GoodsLayer::open(stone);
}

void EqEnchantLayer::callBackSelect() {
    // item_ is set here, since the buttons that lead here are drawn only with an item. An item
    // with no stones to offer is refused before the picker is made.
    if (item_->getFmGoodsMap().empty()) return refuseWith(LL("noselectstone"));
    SceneHandler::getInstance()->addFuncLayer(MergeSelectLayer::create(item_->getGoodsId(), this));
}
