/*
 * Turns a touch into a single tap: the press must begin on the visible picture and stay on it,
 * within reach_ of its starting height, until the finger lifts.
 */
#include "ui/TapSprite.h"

#include <cmath>

using namespace engine;

bool TapSprite::isOnPicture(const Touch& touch) const {
    return picture_->boundingBox().contains(touch.locationIn(*this));
}

bool TapSprite::onTouchBegan(Touch& touch) {
    pressed_ = isVisible() && isOnPicture(touch);
    return true;
}

void TapSprite::onTouchMoved(Touch& touch) {
    pressed_ = pressed_ && isOnPicture(touch) && std::abs(touch.inView.y - touch.startInView.y) <= reach_;
}

void TapSprite::onTouchEnded(Touch&) {
    if (!pressed_) return;
    pressed_ = false;
    tapped();
}
