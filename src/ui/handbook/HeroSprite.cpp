/*
 * Stacks a hero's tile from box, face and quality frame, and answers a tap with the callback or,
 * without one, with the hero's details at level 1. The id is stored before the hero list is
 * consulted, so even a bare box knows its hero.
 */
#include "ui/handbook/HeroSprite.h"

#include "app/Pictures.h"
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "ui/handbook/HeroInfoLayer.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

HeroSprite* HeroSprite::create(int heroId, int quality, float scale) {
    return makeInit<HeroSprite>(heroId, quality, scale);
}

bool HeroSprite::init(int heroId, int quality, float scale) {
    if (!Sprite::init()) return false;
    heroId_ = heroId;
    const bool large = scale == 1;
    picture_ = addTo(this, sharedPicture(large ? "new_ui/img_global/item_box_bg2.png"
                                               : "new_ui/img_global/item_box_bg.png"));
    // Has to precede middleOf(*this), which is worked out from this size.
    setContentSize(picture_->contentSize());
    const Vec2 middle = middleOf(*this);
    picture_->setPosition(middle);

    const NetHeroList* const listed = qmData->net_hero_list.row(heroId);
    if (!listed) return true;
    Sprite* const face = addTo(picture_, Sprite::create(getGoodsTexture(listed->goodsId)));
    face->setScale(scale);
    face->setPosition(middle);

    // Frame numbers lie one below the table's quality: 4 takes frame 3, and 1 becomes 0, which
    // adds no frame.
    if (const ActorAttr* const hero = qmData->dic_hero.row(heroId - 1); hero && quality == 0)
        quality = hero->quality - 1;
    if (quality > 0)
        picture_->addChild(sharedPicture(
            formatText(large ? "new_ui/img_global/q%d_1.png" : "new_ui/img_global/q%d.png", quality),
            middle));
    return true;
}

void HeroSprite::tapped() {
    // Calls a copy, which stays alive even if the callback replaces itself or removes this tile.
    if (const auto callback = callback_) return callback(this);
    playSound(Button::kClick);
    SceneHandler::getInstance()->addFuncLayer(HeroInfoLayer::create(heroId_, 1));
}
