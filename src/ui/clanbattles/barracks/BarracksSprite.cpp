/*
 * Draws a kind of soldiers as a shop tile, with its stock, price icon and price around a framed
 * portrait. create() puts the tile together around portrait(), which also serves alone where only
 * the soldier is wanted. Places are reckoned from the size of the background or the frame, so
 * those pictures come before their children.
 */
#include "ui/clanbattles/barracks/BarracksSprite.h"

#include "app/nodes/GreyNode.h"
#include "ui/clanbattles/barracks/BarracksGoods.h"
#include "ui/kit/Figure.h"
#include "ui/kit/HeroTile.h"

using namespace engine;

BarracksSprite* BarracksSprite::create(const BarracksGoods& goods) {
    BarracksSprite* const tile = make<BarracksSprite>();
    showPicture(tile, "new_ui/shop/shop_bg11.png");
    tile->setAnchor(Anchors::Middle);
    Sprite* const frame = addTo(tile, portrait(goods, middleOf(*tile) + Vec2{0, 15}));
    const auto [width, height] = frame->contentSize();
    frame->addChild(
        textAt({width - 15, height - 20}, std::to_string(goods.mbuyTimes),
               {.size = 16, .color = Colors::Green, .anchor = Anchors::Right, .outline = Colors::Black}));
    tile->addChild(sharedPicture(goods.priceIcon(), {23, 23}));
    tile->addChild(textAt({78, 23}, std::to_string(goods.Count), {.size = 16, .color = Colors::Yellow}));
    return tile;
}

Sprite* BarracksSprite::portrait(const BarracksGoods& goods, Vec2 position) {
    Sprite* const frame = sharedPicture("new_ui/hero/herobox_bg1.png", position);
    const auto [width, height] = frame->contentSize();
    frame->addChild(sharedPicture("new_ui/hero/herobox_q1.png", middleOf(*frame)));
    // Soldiers that can't be bought are still listed, with figure and frame in grey. The refusal
    // itself comes with the tap, in BarracksShopLayer::showGoodsDeal().
    addTo(frame, Figure::create({width / 2, 54}))->showUnit(goods.mJob, 3)->setGrey(goods.IsCanBuy == 0);
    addTo(frame, sharedPicture(jobPicture(goods.mImgId), {4, height - 5}, Anchors::TopLeft))->setScale(0.65f);
    if (goods.IsCanBuy == 0) addSpriteGray(frame);
    frame->addChild(textAt({width / 2, 20}, goods.mStrName, {.outline = Colors::Black}));
    return frame;
}
