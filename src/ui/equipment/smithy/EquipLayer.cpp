/*
 * Builds the fixed pictures of a smithy panel once and redraws what stands on them as often as
 * needed. A new item resets the choice and then takes the same path as a plain redraw: empty the
 * three holder nodes, add the holdings, then the header and the subclass's details if there is an
 * item. A subclass must call initControl before the first updateLayer, as the holder nodes are
 * null until then.
 */
#include "ui/equipment/smithy/EquipLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/ChineseNumbers.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/equipment/smithy/SmithyOrder.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"

using namespace engine;

void EquipLayer::initControl(const char* infoPicture) {
    Sprite* const frame = addTo(this, sharedPicture("new_ui/img_global/global_bg.png", screenMiddle()));
    // The frame's picture stays invisible; it gives the parts their common coordinates.
    frame->setOpacity(0);
    Sprite* const bar =
        addTo(frame, sharedPicture("new_ui/img_global/smithing_bg1.png", {22, 330}, Anchors::Left));
    onBar_ = addTo(bar, Node::create());
    onBar_->setPosition(0, middleOf(*bar).y);
    info_ = addTo(frame, sharedPicture(infoPicture, {439, 182}));
    onInfo_ = addTo(info_, Node::create());
    onFrame_ = addTo(frame, Node::create());
}

void EquipLayer::updateLayer(std::shared_ptr<HistoryGoods> item) {
    item_ = std::move(item);
    // The choice is reset before the redraw, because addDetails already reads it.
    resetChoice();
    updateLayer();
}

void EquipLayer::updateLayer() {
    // Only the holder nodes are emptied. The pictures below them stay, and with them the node that
    // getInfoBG hands out.
    for (Node* const part : {onBar_, onInfo_, onFrame_}) part->removeAllChildren();
    addHoldings();
    if (!item_) return;
    addHeader(*item_);
    addDetails(*item_);
}

void EquipLayer::addHoldings() {
    addHolding(0, kSmithyStones, std::to_string(history->improvedStone));
    addHolding(1, kSmithyGold, IntToStringEx(history->gold));
}

// Each place is 78 wide and the amount is fitted into what the icon leaves. At place 0 with an
// icon 20 wide, the text starts at 10 + 20 + 2 = 32 and has 88 - 32 = 56 left.
void EquipLayer::addHolding(int place, const SmithyMoney& money, const std::string& amount) {
    constexpr float kStep = 78;
    const float left = 10 + kStep * static_cast<float>(place);
    const Sprite* const icon = addTo(onBar_, sharedPicture(money.icon, {left, 0}, Anchors::Left));
    const float start = icon->boundingBox().right() + 2;
    addTo(onBar_, fitText(textAt({start, 0}, amount, kLine), {left + kStep - start, 0}))
        ->setColor(money.color);
}

void EquipLayer::addPrice(Vec2 position, const SmithyMoney& money, int amount) {
    const Sprite* const icon = addTo(onFrame_, sharedPicture(money.icon, position));
    addTo(onFrame_, textAt({icon->boundingBox().right(), position.y}, std::to_string(amount), kLine))
        ->setColor(money.color);
}

void EquipLayer::addHeader(const HistoryGoods& item) {
    // The quality belongs to the star level, not to the item. The name takes its colour from the
    // first star, but the glow gets it from the second on and 0 before.
    const int star = item.starLevel(), quality = starLevelRow(star).quality;
    onInfo_->addChild(sharedPicture(kLargeGoods.frame, {76, 205}));
    onInfo_->addChild(dataPicture(history->GetGoodsImagePath(item.getGoodsId()), {76, 205}));
    onInfo_->addChild(qualityGlow({75, 204}, star >= 2 ? quality : 0));

    const auto addRow = [this](float y, const std::string& key, Color color, const std::string& value) {
        onFrame_->addChild(KeyValueRow::create({410, y}, key, value, {.key = color, .gap = 8}));
    };
    addRow(282, item.GetGoodsName(0), star >= 1 ? itemGradeColor(quality) : Colors::White,
           formatText("(%s)", item.GetAttributeInfo()));
    addRow(261, item.getAttributeText(), kYellow,
           showsPowerOf(item) ? std::to_string(item.GetGoodsPower() + item.getStarAddVal(-1)) : "");
    addRow(240, LL("texing"), kYellow, item.getSpecialEffectName());
}

// `first` is a copy that serves as the cursor: from 141 with a step of 38, the lines stand at 141,
// 103 and 65.
void EquipLayer::addEffectLines(const HistoryGoods& item, Vec2 first, float step) {
    for (const auto& [text, color] : strengtheningLines(item, std::min(item.getSpeAttrNum(), kEffectLines))) {
        addTo(onInfo_, textAt(first, text, kLine))->setColor(color);
        first.y -= step;
    }
}

void EquipLayer::addStarBadge(const HistoryGoods& item) {
    onInfo_->addChild(largeStar({76, 185}, item.starLevel()));
}
