// Things to tap that stand in a list or on a panel.
#pragma once
#include <limits>

#include "app/VxSprite.h"

/// A tap counts when the finger stays on the picture all the time. Whatever lies behind gets the touch too,
/// so that a list still scrolls.
class TapSprite : public VxSprite {
public:
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { pressed_ = false; }

protected:
    /// `reach`: how far up or down the finger may stray.
    explicit TapSprite(float reach = std::numeric_limits<float>::max()) : reach_(reach) {}
    virtual void tapped() = 0;

    engine::Sprite* picture_ = nullptr;  // a child

private:
    float reach_;
    bool pressed_ = false;
};
