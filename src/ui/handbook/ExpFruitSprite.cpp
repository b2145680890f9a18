/*
 * Shows one hero's tile with a preview of level and experience, and turns touches into feeding. A
 * short tap feeds once on release, a held finger feeds repeatedly until the callback returns false
 * or the finger leaves. The callback decides whether a fruit can be given and calls
 * updateLvState() to redraw the tile. isTap_ tells the two gestures apart.
 */
#include "ui/handbook/ExpFruitSprite.h"

#include <cmath>

#include "app/Sound.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/kit/HeldRepeat.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/ScreenEffect.h"

using namespace engine;

ExpFruitSprite* ExpFruitSprite::create(Vec2 position, const HistoryActor& hero, Feed feed) {
    ExpFruitSprite* const sprite = make<ExpFruitSprite>();
    sprite->feed_ = std::move(feed);
    HeroTile* const tile = sprite->tile_ = addTo(sprite, HeroTile::create(position)->show(hero));
    sprite->capMarker_ =
        addTo(tile, sharedPicture("new_ui/hero/hero_exp_txt3.png", {middleOf(*tile).x, 45}), 3);
    return sprite;
}

void ExpFruitSprite::updateLvState(const LevelPreview& preview) {
    // The bar is built anew for each preview, so the old one has to go first; on the first call
    // there is none.
    if (bar_) bar_->removeFromParent();
    bar_ = addTo(tile_,
                 filledBar({middleOf(*tile_).x, 33}, "new_ui/hero/herobox_jiangh1.png",
                           "new_ui/hero/herobox_jiangh3.png",
                           barShare(preview.experience, experienceNeeded(preview.level)), 6),
                 1);
    tile_->levelLabel()->setText(std::to_string(preview.level));
    capMarker_->setVisible(preview.atCap);
}

void ExpFruitSprite::playLevelUp() {
    addTo(tile_, screenEffect("icon_eff", "war_tx2", middleOf(*tile_)), 4)->onMovement =
        [](Skeleton* effect, MovementEvent event, const std::string&) {
            // Each effect removes itself at its end, so quick level-ups may overlap without piling
            // up on the tile.
            if (event == MovementEvent::Complete) effect->removeFromParent();
        };
}

bool ExpFruitSprite::onTouchBegan(Touch& touch) {
    if (!touch.isOn(*tile_)) return false;
    isTap_ = true;
    repeatWhileHeld(*this, "updateExpBar", [this](float) {
        // From the first repeat on this is a hold, so lifting the finger must not feed once more.
        isTap_ = false;
        if (!feed_(*this)) letGo();
    });
    return true;
}

void ExpFruitSprite::onTouchMoved(Touch& touch) {
    // A vertical move of more than 10 counts as scrolling the list: from 100 to 111 ends the
    // touch, to 110 does not.
    if (!touch.isOn(*tile_) || std::abs(touch.inView.y - touch.startInView.y) > 10) letGo();
}

void ExpFruitSprite::onTouchEnded(Touch&) {
    if (isTap_) {
        playSound(0);
        feed_(*this);
    }
    letGo();
}

// Clears the tap as well as the repeat, so a finger that slid away feeds nothing when it is
// lifted, even back on the tile.
void ExpFruitSprite::letGo() {
    isTap_ = false;
    unschedule("updateExpBar");
}
