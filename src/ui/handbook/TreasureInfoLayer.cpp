/*
 * Puts together the panel of one treasure from two sources: HistoryGoods supplies name, attributes
 * and effect, dic_good_info the ways to obtain it. init checks both before it builds anything,
 * then three helpers fill the panel from top to bottom. The traits are placed one by one under
 * each other, while head and sources start at fixed heights.
 */
#include "ui/handbook/TreasureInfoLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/items/ItemFacts.h"

using namespace engine;

namespace {

// Shared by traits and sources so that their left edges and line widths agree: from -123 to 117
// around the panel's middle.
constexpr float kTreasureLeft = -123, kTreasureWidth = 240;

void addTreasureHead(Node* middle, const HistoryGoods& item, bool collected) {
    // The box comes first, so that the picture of the goods lies on top of it at the same place.
    for (Sprite* const picture : {sharedPicture("new_ui/img_global/item_box_bg2.png"),
                                  dataPicture(history->GetGoodsImagePath(item.getGoodsId()))})
        addTo(middle, picture)->setPosition(-90, 132);
    middle->addChild(textRun(
        {-50, 154}, {{item.GetGoodsName(0), {255, 255, 153}}, {formatText("(%s)", item.GetAttributeInfo())}},
        {.anchor = Anchors::Left}));
    middle->addChild(textAt({-50, 130}, LL(collected ? "yihuodeigaibaowu" : "weihuodeigaibaowu"),
                            {.size = 16, .color = Colors::DarkRed, .anchor = Anchors::Left}));
}

/// One below the other, since the effect may take several lines.
void addTreasureTraits(Node* middle, const HistoryGoods& item) {
    // Not tested for null here; init lets an item through only after isGoods().
    const GoodsItem& row = *item.getGoodAttr();
    const std::string effect = formatText("%s(%s)", row.GetSpecialEffectName(), row.GetSpecialEffectInfo());
    // last is the lowest element so far. Its bounding box tells where the next one starts, since
    // the height of the effect isn't known beforehand.
    const Node* last =
        addTo(middle, KeyValueRow::create({kTreasureLeft, 95}, formatText("%s:", LL("texing")), effect,
                                          {.key = Colors::DarkRed,
                                           .value = Colors::Yellow,
                                           .gap = 2,
                                           .width = kTreasureWidth,
                                           .anchor = Anchors::TopLeft}));
    // Without an ability text this row is dropped, and the description moves up to directly below
    // the effect.
    if (const std::string ability = item.getAttributeText(); !ability.empty()) {
        // Only weapons and armour show their power as a number; other goods get kNoEffect in its
        // place.
        const bool hasPower = row.goodsType == kGoodsWeapon || row.goodsType == kGoodsArmour;
        last = addTo(middle, itemRow({kTreasureLeft, last->boundingBox().y}, ability,
                                     hasPower ? std::to_string(item.GetGoodsPower()) : kNoEffect,
                                     Colors::White, Anchors::TopLeft));
    }
    middle->addChild(textAt({kTreasureLeft, last->boundingBox().y - 10}, row.info,
                            {.size = 16, .anchor = Anchors::TopLeft, .box = {kTreasureWidth, 90}}));
}

void addTreasureSources(Node* middle, const TreasureInfo& treasure) {
    Node* const column = addTo(middle, Node::create());
    column->setPosition(kTreasureLeft, -80);
    // depth is handed from call to call: addBelow answers where the next text begins, so a source
    // that wraps pushes the later ones down.
    float depth = addBelow(column, 0, LL("huodelaiyuan"), {.size = 16, .color = Colors::DarkRed}, 2);
    for (const std::string& source : {treasure.obtainMethod1, treasure.obtainMethod2, treasure.obtainMethod3})
        depth = addBelow(column, depth, source, {.size = 16, .box = {kTreasureWidth, 0}}, 0);
}

}  // namespace

TreasureInfoLayer* TreasureInfoLayer::create(int goodsId, bool collected) {
    return makeInit<TreasureInfoLayer>(goodsId, collected);
}

bool TreasureInfoLayer::init(int goodsId, bool collected) {
    const HistoryGoods item(goodsId);
    const TreasureInfo* const treasure = qmData->dic_good_info.row(goodsId);
    // The data is tested before the layer is set up. The helpers rely on this, as they take the
    // item and the treasure by reference and test nothing.
    if (!treasure || !item.isGoods() || !VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/info_bg1.png");
    // The middle node belongs to the panel, not to the screen, so all that hangs on it moves with
    // the panel in popIn.
    Node* const middle = addMiddle(panel);
    addTreasureHead(middle, item, collected);
    addTreasureTraits(middle, item);
    addTreasureSources(middle, *treasure);
    popIn(panel);
    return true;
}

void TreasureInfoLayer::onTouchEnded(Touch&) {
    playSound(Button::kClick);
    removeFromParent();
}
