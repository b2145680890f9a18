// The base of tiles: pictures that follow touches.
#pragma once
#include "engine/draw/Sprite.h"
#include "engine/input/Event.h"

/// Gets every touch in the scene, wherever it begins, and hides none unless told to, so that a list below
/// still scrolls.
class VxSprite : public engine::Sprite {
public:
    VxSprite();
    void setSwallow(bool swallow) { touches_->setSwallow(swallow); }

    virtual bool onTouchBegan(engine::Touch&) { return true; }
    virtual void onTouchMoved(engine::Touch&) {}
    virtual void onTouchEnded(engine::Touch&) {}
    /// The touch was taken away: forget the press, report nothing.
    virtual void onTouchCancelled(engine::Touch&) {}

private:
    engine::Ref<engine::TouchListener> touches_;
};
