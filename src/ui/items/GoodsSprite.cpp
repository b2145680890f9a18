/*
 * Draws goods on a tile and decides what a tap on it does. The face made in init() holds the id
 * and the picture, and the tile keeps no copy, so getGoodsId() and a tap ask the face what it
 * shows at that moment. For that reason init() must have run before the other methods are used.
 */
#include "ui/items/GoodsSprite.h"

#include "app/Sound.h"
#include "model/goods/HistoryGoods.h"
#include "ui/items/GoodsLayer.h"
#include "ui/kit/GoodsFace.h"

using namespace engine;

GoodsSprite* GoodsSprite::create(int goodsId, int count, float scale) {
    return makeInit<GoodsSprite>(goodsId, count, scale);
}

GoodsSprite* GoodsSprite::create(const HistoryGoods& item, float scale) {
    GoodsSprite* const tile = create(item.getGoodsId(), 1, scale);
    // The first create() drew the bare id; this draws the item over it.
    tile->updateSprite(item);
    return tile;
}

bool GoodsSprite::init(int goodsId, int count, float scale) {
    if (!Sprite::init()) return false;
    // The comparison is exact: 0.99 takes the small look, then replaces its scale.
    GoodsLook look = scale == 1 ? kLargeGoods : kSmallGoods;
    look.scale = scale;
    picture_ = face_ = addTo(this, GoodsFace::create({}, look));
    setContentSize(face_->contentSize());
    face_->setPosition(middleOf(*this));
    updateSprite(goodsId, count);
    return true;
}

void GoodsSprite::updateSprite(int goodsId, int count) {
    face_->show(goodsId, count);
}

void GoodsSprite::updateSprite(const HistoryGoods& item) {
    face_->show(item);
}

int GoodsSprite::getGoodsId() const {
    return face_->goodsId();
}

Sprite* GoodsSprite::getBackSprite() const {
    return face_->frame();
}

void GoodsSprite::AddGoodsLayer() {
    GoodsLayer::open(getGoodsId());
}

void GoodsSprite::tapped() {
    if (owner_) {
        HistoryGoods goods(getGoodsId());
        owner_->updateDisplay(&goods, kTapCode);
    } else if (const auto callback = callback_) {
        // Runs on a copy, so the function stays alive even if the call replaces callback_ or
        // removes the tile.
        callback(this);
    } else {
        playSound(Button::kClick);
        AddGoodsLayer();
    }
}
