/*
 * Follows a touch from its start to its end and calls tapped if pressed_ has lasted. Leaving the
 * picture or the reach clears it for good, even if the finger comes back. onTap gives the same to
 * other nodes through a child that watches its parent.
 */
#include "ui/kit/TapSprite.h"

#include <cmath>

#include "ui/kit/lists/ListView.h"

using namespace engine;

bool TapSprite::isWithinReach(const Touch& touch) const {
    // The axes are checked apart: with a reach of 10, a way of (9, 9) passes and (11, 0) doesn't.
    const Vec2 way = touch.inView - touch.startInView;
    return std::abs(way.x) <= reach_.x && std::abs(way.y) <= reach_.y;
}

bool TapSprite::onTouchBegan(Touch& touch) {
    static WeakRef<TapSprite> front;  // only one finger counts
    const bool isTaken = front && front->pressed_;
    pressed_ = !isTaken && isVisible() && touch.isOn(*picture_);
    if (pressed_) front = this;
    return pressed_;
}

void TapSprite::onTouchMoved(Touch& touch) {
    pressed_ = pressed_ && touch.isOn(*picture_) && isWithinReach(touch);
}

void TapSprite::onTouchEnded(Touch& touch) {
    // The sprite may have been hidden since the touch began, hence the look at isShown.
    if (!std::exchange(pressed_, false) || !isWithinReach(touch) || !isShown()) return;
    ListView::takeTap(*this);
    tapped();
}

namespace {

class TapOnParent : public TapSprite {
public:
    TapOnParent(Node* node, std::function<void()> call) : call_(std::move(call)) { picture_ = node; }

private:
    void tapped() override { call_(); }

    std::function<void()> call_;
};

}  // namespace

void onTap(Node* node, std::function<void()> tapped, Vec2 reach) {
    TapOnParent* const area = make<TapOnParent>(node, std::move(tapped));
    area->setReach(reach);
    node->addChild(area);
}
