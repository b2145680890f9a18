// A button that lets touches pass, for lists and maps that scroll under it.
#pragma once
#include <functional>

#include "app/nodes/VxSprite.h"

/// The picture is scaled while pressed. The press ends without a click when the finger leaves the picture or
/// the allowed distance.
class VxMenuSprite : public VxSprite {
public:
    using Callback = std::function<void(engine::Object*)>;

    static VxMenuSprite* create(engine::Sprite* picture, Callback callback, float pressScale);
    bool init(engine::Sprite* picture, Callback callback, float pressScale);

    /// Gets the button. Without a picture the button itself is what is pressed.
    void setCallback(Callback callback);
    /// How far the finger may travel from where the touch began.
    void setMaxOffsetX(float distance) { maxOffset_.x = distance; }
    void setMaxOffsetY(float distance) { maxOffset_.y = distance; }
    using Sprite::setScale;
    /// Sets the scale of the pressed picture; the button stays as it is.
    void setScale(float scale) override { pressScale_ = scale; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { letGo(); }
    void onExit() override;

private:
    bool isOnPicture(const engine::Touch& touch) const;
    void letGo();

    engine::WeakRef<engine::Sprite> picture_;
    bool pressed_ = false;
    engine::Vec2 maxOffset_{1000, 1000};
    float pressScale_ = 1;
    Callback callback_;
};
