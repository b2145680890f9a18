/*
 * Puts a GoodsFace into a menu button, so that a tap on the tile reaches tapped(). The create()
 * overloads turn their input into a HistoryGoods for init(), and the updateSprite() overloads end
 * in updateDisplay(), which redraws from item_ and count_. The count must therefore be stored
 * before the item is passed on.
 */
#include "ui/items/NGoodsSprite.h"

#include "app/Sound.h"
#include "app/nodes/VxMenuSprite.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/GoodsSprite.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

NGoodsSprite* NGoodsSprite::create(int goodsId, int count, Style style) {
    return makeInit<NGoodsSprite>(HistoryGoods(goodsId), count, style);
}

NGoodsSprite* NGoodsSprite::create(const HistoryGoods& item, Style style) {
    // The count is 0 until an updateSprite() brings one; equipment is drawn with 1 regardless.
    return makeInit<NGoodsSprite>(item, 0, style);
}

NGoodsSprite* NGoodsSprite::create(int count, const GoodsElem& record, Style style) {
    return makeInit<NGoodsSprite>(HistoryGoods(record), count, style);
}

bool NGoodsSprite::init(const HistoryGoods& item, int count, Style style) {
    if (!Sprite::init()) return false;
    GoodsLook look = TileLooks::Reward;
    if (style == Large) {
        look.frame = TileLooks::kLargeFrame;
        look.scale = 1;
    }
    Sprite* const pressed = Sprite::create();
    face_ = addTo(pressed, GoodsFace::create({}, look));
    // The sprite has no picture to give it a size, so it takes that of the face. The tile gets the
    // same size, which is why the tile's middle also serves for the face inside the button.
    pressed->setContentSize(face_->contentSize());
    setContentSize(face_->contentSize());
    face_->setPosition(middleOf(*this));
    button_ = addTo(this, VxMenuSprite::create(
                              pressed, [this](Object*) { tapped(); }, 1));
    button_->setPosition(middleOf(*this));
    count_ = count;
    updateSprite(item);
    return true;
}

void NGoodsSprite::updateSprite(int goodsId, int count) {
    count_ = count;
    updateSprite(HistoryGoods(goodsId));
}

void NGoodsSprite::updateSprite(const GoodsElem& record, int count) {
    count_ = count;
    updateSprite(HistoryGoods(record));
}

void NGoodsSprite::updateSprite(const HistoryGoods& item) {
    item_.setGoods(item);
    updateDisplay();
}

void NGoodsSprite::updateDisplay() {
    setVisible(item_.isGoods());
    // count_ itself is kept and counts again once the tile gets goods other than equipment.
    face_->show(item_, item_.isEquip() ? 1 : count_);
}

void NGoodsSprite::setMaxOffsetX(float distance) {
    button_->setMaxOffsetX(distance);
}

void NGoodsSprite::setMaxOffsetY(float distance) {
    button_->setMaxOffsetY(distance);
}

void NGoodsSprite::showBackSprite(bool shown) {
    face_->frame()->setOpacity(shown ? 255 : 0);
}

void NGoodsSprite::showChip(bool shown) {
    // Judged by the item held now; a later updateSprite() doesn't repeat the call.
    face_->mark()->setVisible(shown && (item_.isSoul() || item_.isPiece()));
}

Sprite* NGoodsSprite::getBackSprite() const {
    return face_->frame();
}

void NGoodsSprite::tapped() {
    // A disabled tile leaves before the list, the owner or the sound is involved.
    if (!clickEnabled_) return;
    ListView::takeTap(*this);
    // The owner gets the tile's own item, whose contents change with the next updateSprite(). No
    // click is played here in that case.
    if (owner_) return owner_->updateDisplay(&item_, GoodsSprite::kTapCode);
    playSound(Button::kClick);
    GoodsLayer::open(item_);
}
