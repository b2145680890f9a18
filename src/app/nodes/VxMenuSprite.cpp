/*
 * A button around a picture: a touch that begins on the picture scales it, and releasing it calls
 * the callback. `pressed_` carries the press from one touch handler to the next. Moving too far,
 * slipping off the picture or leaving the scene ends it through `letGo`, without a call.
 */
#include "app/nodes/VxMenuSprite.h"

#include <cmath>

using namespace engine;

VxMenuSprite* VxMenuSprite::create(Sprite* picture, Callback callback, float pressScale) {
    return makeInit<VxMenuSprite>(picture, std::move(callback), pressScale);
}

bool VxMenuSprite::init(Sprite* picture, Callback callback, float pressScale) {
    if (!Sprite::init()) return false;
    picture_ = picture;
    callback_ = std::move(callback);
    pressScale_ = pressScale;
    addChild(picture);
    return true;
}

void VxMenuSprite::setCallback(Callback callback) {
    callback_ = std::move(callback);
    // A button made without a picture reacts on its own area from now on.
    if (!picture_) picture_ = this;
}

bool VxMenuSprite::isOnPicture(const Touch& touch) const {
    const Sprite* picture = picture_.get();
    if (!picture || !picture->isShown()) return false;
    // The touch is measured in this node's coordinates, which fit a child's bounding box but, for
    // the sprite itself, its content.
    const Rect box = picture == this ? content() : picture->boundingBox();
    return box.contains(touch.locationIn(*this));
}

bool VxMenuSprite::onTouchBegan(Touch& touch) {
    pressed_ = isOnPicture(touch);
    if (pressed_) picture_->setScale(pressScale_);
    // Claims the touch even if it missed the picture; moves and the release then do nothing.
    return true;
}

void VxMenuSprite::onTouchMoved(Touch& touch) {
    if (!pressed_) return;
    const Vec2 way = touch.location() - touch.start();
    // One axis over its limit is enough. Coming back onto the picture doesn't renew the press.
    if (std::abs(way.x) > maxOffset_.x || std::abs(way.y) > maxOffset_.y || !isOnPicture(touch)) letGo();
}

void VxMenuSprite::onTouchEnded(Touch&) {
    if (!pressed_) return;
    // The callback may replace itself or close the screen with the button.
    const Ref<VxMenuSprite> self = this;
    // The copy keeps the running function alive when `setCallback` overwrites the member.
    if (const Callback call = callback_) call(this);
    // Does nothing if the callback already took the button off the scene, since `onExit` let go
    // then.
    letGo();
}

void VxMenuSprite::onExit() {
    letGo();
    VxSprite::onExit();
}

void VxMenuSprite::letGo() {
    if (!pressed_) return;
    pressed_ = false;
    if (picture_) picture_->setScale(1);
}
