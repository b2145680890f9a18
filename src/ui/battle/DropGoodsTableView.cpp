/*
 * Shows the drops it is given as a sideways strip of goods faces. The layer owns the drops, and
 * the list's callbacks look them up by index both to fill a face and to open the tapped goods.
 */
#include "ui/battle/DropGoodsTableView.h"

#include "app/Sound.h"
#include "ui/items/GoodsLayer.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

static constexpr GoodsLook kDropLook{.frame = kLargeGoods.frame,
                                     .scale = 1,
                                     .soulMark = "new_ui/hero/icon_soul.png",
                                     .mark = {Anchors::BottomLeft, {12, 50}, Anchors::Middle},
                                     .countSize = 16};

DropGoodsTableView* DropGoodsTableView::create(std::vector<DropData> drops) {
    return makeInit<DropGoodsTableView>(std::move(drops));
}

bool DropGoodsTableView::init(std::vector<DropData> drops) {
    if (!VxLayer::init()) return false;
    // Has to come before the list is made, which takes its length from drops_ and reads it when
    // filling.
    drops_ = std::move(drops);
    const auto makeFace = [] {
        GoodsFace* const face = GoodsFace::create({6, 12}, kDropLook);
        face->setAnchor(Anchors::BottomLeft);
        return face;
    };
    const auto refill = [this](GoodsFace& face, int index) {
        const DropData& drop = drops_[static_cast<size_t>(index)];
        face.show(drop.goodsId, drop.count);
    };
    // At 71 a tile, the width of 530 holds seven faces and part of an eighth, which hints that
    // there is more.
    ListView* const strip = addTo(
        this, ListView::create(
                  {.view = {0, 0, kSize.width, kSize.height}, .tile = {71, kSize.height}, .sideways = true},
                  static_cast<int>(drops_.size()), makeFace, refill));
    strip->onTap = [this](int index) {
        playSound(Button::kClick);
        GoodsLayer::open(drops_[static_cast<size_t>(index)].goodsId);
    };
    // Both arrows lie just outside the strip, at -8 and 538, and share one picture; the right one
    // is mirrored.
    Sprite* const left = addTo(this, sharedPicture("new_ui/img_global/turn_page.png", {-8, 48}));
    Sprite* const right = addTo(this, sharedPicture("new_ui/img_global/turn_page.png", {538, 48}));
    right->setFlippedX(true);
    strip->setArrows(left, right);
    return true;
}
