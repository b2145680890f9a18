/*
 * Builds the picture of one offer from its data in a single pass; a tile isn't updated later, but
 * built anew. The discount shapes the layout: it brings a badge in the corner, which pushes the
 * name aside, and a second price, which moves the listed one to the left.
 */
#include "ui/shops/ShopGoodsSprite.h"

#include <algorithm>
#include <climits>

#include "app/Pictures.h"
#include "base/Format.h"
#include "model/goods/HistoryGoods.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/FitText.h"
#include "ui/shops/ShopLayer.h"

using namespace engine;

static constexpr float kOfferMiddle = 78, kUnderTheName = 92, kPriceLine = 23;
static constexpr float kOldPrice = 60, kNewPrice = 115;  // side by side

ShopGoodsSprite* ShopGoodsSprite::create(const SellGoods& offer) {
    ShopGoodsSprite* const tile = make<ShopGoodsSprite>();
    showPicture(tile, "new_ui/shop/shop_bg11.png");
    tile->setAnchor(Anchors::Middle);
    const float left = offer.discount != 0 ? 42 : 5;  // past the badge
    Label* const name = addTo(tile, textAt({kOfferMiddle, 115}, HistoryGoods(offer.goodsId).GetGoodsName(0),
                                           {.color = ShopLayer::kInk}));
    // The name is fitted first, because its final width decides where it goes. It stays centred at
    // 78 unless its left half would reach the badge: beside a badge ending at 42, a width of 60
    // stays at 78, but 90 moves the centre to 87.
    fitText(name, {tile->contentSize().width - left - 5, 0});
    name->setPositionX(std::max(kOfferMiddle, left + name->contentSize().width / 2));
    tile->addChild(GoodsFace::create({kOfferMiddle, 70}, TileLooks::Card)->show(offer.goodsId, offer.count));
    if (!offer.iconPath.empty()) tile->addChild(sharedPicture(offer.iconPath, {23, 23}));
    // A discounted offer still shows the listed price here, struck through by addDiscount().
    tile->addChild(textAt({offer.discount != 0 ? kOldPrice : kOfferMiddle, kPriceLine},
                          std::to_string(offer.price), {.size = 16, .color = kYellow}));
    if (offer.discount != 0) tile->addDiscount(offer);
    if (offer.vipLv > 0)
        tile->addChild(
            sharedPicture(formatText("new_ui/main/vip1_%d.png", offer.vipLv), {kOfferMiddle, kUnderTheName}));
    if (offer.isSell) tile->addChild(sharedPicture("new_ui/shop/shop_bg12.png", {kOfferMiddle, 66}));
    return tile;
}

void ShopGoodsSprite::addDiscount(const SellGoods& offer) {
    addChild(sharedPicture(formatText("new_ui/shop/dz_%d.png", offer.discount), {23, 114}));
    addChild(sharedPicture("new_ui/shop/dz_line1.png", {kOldPrice, kPriceLine}));

    // The price paid is a 64-bit number and is held within an int for the sprite. It is cut down
    // to whole units: 15 at 7 tenths gives 10.
    const int paid = static_cast<int>(std::clamp<int64_t>(offer.pricePaid(), 0, INT_MAX));
    Sprite* const digits = addTo(this, numberSprite(paid, false, 5));
    // The content size is taken as that of one digit, hence the factor. Three digits of width 10
    // make 30, so they start at 100 and end at 130, centred on 115.
    const float width = digits->contentSize().width * static_cast<float>(std::to_string(paid).size());
    digits->setAnchor(Anchors::Left);
    digits->setPosition(kNewPrice - width / 2, kPriceLine);
}
