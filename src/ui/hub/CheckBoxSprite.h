// A box that the player ticks, with a text beside it.
#pragma once
#include <functional>

#include "app/VxSprite.h"

namespace engine {
class Label;
}

/// The position is the middle of the box. The text isn't part of what the finger can hit.
class CheckBoxSprite : public VxSprite {
public:
    using Callback = std::function<void(CheckBoxSprite*)>;

    /// `toggled` runs after every tap of the player. The text may be null.
    static CheckBoxSprite* create(engine::Label* label, Callback toggled);
    bool init(engine::Label* label, Callback toggled);

    void setChecked(bool checked);
    bool getChecked() const { return checked_; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { pressed_ = false; }

private:
    bool isOnBox(const engine::Touch& touch) const;

    engine::Sprite *empty_ = nullptr, *ticked_ = nullptr;
    Callback toggled_;
    bool pressed_ = false, checked_ = false;
};
