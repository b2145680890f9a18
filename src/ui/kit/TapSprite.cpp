#include "ui/kit/TapSprite.h"

#include <cmath>

using namespace engine;

bool TapSprite::onTouchBegan(Touch& touch) {
    pressed_ = isVisible() && touch.isOn(*picture_);
    return true;
}

void TapSprite::onTouchMoved(Touch& touch) {
    pressed_ = pressed_ && touch.isOn(*picture_) && std::abs(touch.inView.y - touch.startInView.y) <= reach_;
}

void TapSprite::onTouchEnded(Touch&) {
    if (!pressed_) return;
    pressed_ = false;
    tapped();
}
