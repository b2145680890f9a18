/*
 * Builds a tile out of a frame and the parts on it, then fills it from a goods id, a count and a
 * star level. create places the parts once, as the GoodsLook says, and ends with an empty show;
 * later calls of show only change pictures, texts and visibility.
 */
#include "ui/kit/GoodsFace.h"

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/ChineseNumbers.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/FitText.h"

using namespace engine;

static constexpr float kPictureWidth = 48;

GoodsFace* GoodsFace::create(Vec2 position, const GoodsLook& look) {
    GoodsFace* const face = make<GoodsFace>();
    face->look_ = look;
    face->frame_ = look.frame ? sharedPicture(look.frame) : Sprite::create();
    // Must come before the first place, which measures the corners by this size.
    face->setContentSize(face->frame_->contentSize());
    face->setAnchor(Anchors::Middle);
    face->setPosition(position);
    face->setCascades(true);

    constexpr GoodsLook::Spot kMiddle{Anchors::Middle, {}, Anchors::Middle};
    face->place(face->frame_, kMiddle, -1);
    face->place(face->picture_ = Sprite::create(), kMiddle, 0);
    face->place(face->mark_ = Sprite::create(), look.mark, 0);
    face->place(face->count_ = textAt({}, "", {.size = look.countSize, .outline = Colors::Black}), look.count,
                look.countOnTop ? 1 : 0);
    face->place(face->quality_ = Sprite::create(), kMiddle, 0);
    face->place(face->star_ = Sprite::create(), {Anchors::Middle, look.starAt, Anchors::Middle}, 0);
    for (Sprite* const part : {face->picture_, face->mark_}) part->setScale(look.scale);
    return face->show(kNothing);
}

// Turns the corner, a share of the tile's size, into a point: on a tile of 60 by 60, a corner of
// {1, 0} with a shift of {-2, 0} gives (58, 0).
void GoodsFace::place(Node* part, const GoodsLook::Spot& spot, int z) {
    const auto [width, height] = contentSize();
    part->setAnchor(spot.anchor);
    part->setPosition(Vec2{width * spot.corner.x, height * spot.corner.y} + spot.shift);
    addChild(part, z);
}

GoodsFace* GoodsFace::show(int goodsId, int count, int starLevel) {
    const HistoryGoods goods(goodsId);
    const bool known = goods.isGoods();
    goodsId_ = known ? goodsId : kNothing;
    picture_->setVisible(known);
    if (known) picture_->setTexture(getGoodsTexture(goodsId));
    showPicture(mark_, goods.isSoul()    ? look_.soulMark
                       : goods.isPiece() ? "new_ui/img_global/icon_sp.png"
                                         : "");

    count_->setVisible(known && count > 1);
    count_->setText(count_->isVisible() ? countText(count) : "");
    count_->setFontSize(look_.countSize);
    // The room is at least 48 - 4 = 44 wide, so that a tile without a frame still has space for
    // its count.
    fitText(count_, {std::max(contentSize().width, kPictureWidth) - 4, 0});

    // Rows count from 0 and stars from 1, so star level 3 reads row 2.
    const StrengthenConsume* const level =
        known && starLevel > 0 ? qmData->dic_strengthen_consume.row(starLevel - 1) : nullptr;
    showPicture(quality_, level ? formatText(look_.quality, level->quality) : "");
    showPicture(star_, level ? formatText(look_.star, starLevel) : "");
    return this;
}

GoodsFace* GoodsFace::show(const HistoryGoods& item, int count) {
    return show(item.getGoodsId(), count, item.starLevel());
}

std::string GoodsFace::countText(int count) const {
    if (look_.countStyle == GoodsLook::Count::Short) return IntToStringEx(count);
    // The division drops the rest: 125,000 and 129,999 both show 12, while 99,999 keeps all its
    // digits.
    if (look_.countStyle == GoodsLook::Count::TenThousands && count >= 100'000)
        return formatText(LL("wan"), count / 10'000);
    return std::to_string(count);
}
