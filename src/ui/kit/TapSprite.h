// Things to tap that stand in a list or on a panel.
#pragma once
#include <functional>
#include <limits>

#include "app/nodes/VxSprite.h"

/// A tap counts when the finger stays on the picture and within its reach all the time. Of those that overlap
/// only the front one is tapped; whatever else lies behind gets the touch too, so that a list still scrolls.
class TapSprite : public VxSprite {
public:
    static constexpr float kAnyReach = std::numeric_limits<float>::max();

    /// How far the finger may stray along each axis.
    void setReach(engine::Vec2 reach) { reach_ = reach; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { pressed_ = false; }

protected:
    explicit TapSprite(float upOrDown = kAnyReach, float sideways = kAnyReach) : reach_{sideways, upOrDown} {}
    virtual void tapped() = 0;

    engine::Node* picture_ = nullptr;  // what is tapped; mostly a child

private:
    bool isWithinReach(const engine::Touch& touch) const;

    engine::Vec2 reach_;
    bool pressed_ = false;
};

/// Lets any node with a size take taps, without a sound. With the usual reach a touch that scrolls a list is
/// none.
void onTap(engine::Node* node, std::function<void()> tapped, engine::Vec2 reach = {10, 10});
