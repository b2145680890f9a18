/*
 * Shows a card with the details of an item over a shade, and for a choice box also a page with the
 * rewards to choose from. The forms that take an id turn it into an item first, so init is the one
 * place that refuses unknown goods, and open then shows nothing. The card is built before the
 * rewards, because they hang from the end of its description.
 */
#include "ui/items/GoodsLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/items/GoodsCard.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

GoodsLayer* GoodsLayer::create(int goodsId) {
    return create(HistoryGoods(goodsId));
}

GoodsLayer* GoodsLayer::create(const HistoryGoods& item) {
    return makeInit<GoodsLayer>(item);
}

void GoodsLayer::open(int goodsId) {
    open(HistoryGoods(goodsId));
}

void GoodsLayer::open(const HistoryGoods& item) {
    if (GoodsLayer* const details = create(item)) SceneHandler::getInstance()->addFuncLayer(details);
}

bool GoodsLayer::init(const HistoryGoods& item) {
    if (!item.isGoods() || !VxLayer::init()) return false;
    addShade(this);
    card_ = addTo(this, GoodsCard::create(item, GoodsCard::Kind::Details));
    // These cards hold something to press or drag, so a touch on them must not close the layer.
    cardTakesTouches_ = item.isSuit() || item.isSpecialBox();
    if (const SpecialBox* const box = qmData->net_select_chest.row(item.getGoodsId());
        box && item.isSpecialBox())
        addBoxContents(*box);
    return true;
}

void GoodsLayer::addBoxContents(const SpecialBox& box) {
    constexpr int kAcross = 4, kStep = 61;
    // The heading takes 27 of the 210 that the card keeps free, which leaves 183 for the page.
    constexpr float kHeading = 27, kHeight = GoodsCard::kContentsHeight - kHeading;
    const float top = card_->textBottom();
    card_->addChild(textAt({-123, top - 15}, LL("kycyxxzyz"),
                           {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));
    TextPage* const page = addTo(
        card_, TextPage::create({-116, top - kHeading - kHeight, 260, kHeight}, TextPage::Drag::Clamped));
    Node* row = nullptr;
    for (const auto& [index, reward] : box.rewards) {
        // The index gives the place: 5 stands in the second row at x = 61. A new row begins at
        // multiples of 4, so the first index has to be one, as row is null until then.
        if (index % kAcross == 0) row = page->addRow(kStep);
        GoodsSprite* const tile =
            addTo(row, GoodsSprite::create(valueAt(reward, 0), valueAt(reward, 1), 0.8f));
        tile->setAnchor(Anchors::TopLeft);
        tile->setPosition(static_cast<float>(kStep * (index % kAcross)), kStep);
        tile->setSupDrag(true);
    }
    page->placeBar(-13);
}

void GoodsLayer::onTouchEnded(Touch& touch) {
    // The place of the release counts here, not the place where the touch began.
    if (cardTakesTouches_ && card_->isUnder(touch)) return;
    playSound(Button::kClick);
    removeFromParent();
}
