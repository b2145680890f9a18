// A box that the player ticks, with a text beside it.
#pragma once
#include <functional>

#include "ui/kit/TapSprite.h"

namespace engine {
class Label;
}

/// The position is the middle of the box. A tap on the text does nothing.
class CheckBoxSprite : public TapSprite {
public:
    using Callback = std::function<void(CheckBoxSprite*)>;

    /// `toggled` runs after every tap of the player. The text may be null.
    static CheckBoxSprite* create(engine::Label* label, Callback toggled);
    bool init(engine::Label* label, Callback toggled);

    void setChecked(bool checked);
    bool getChecked() const { return checked_; }

private:
    void tapped() override;

    engine::Sprite* tick_ = nullptr;
    Callback toggled_;
    bool checked_ = false;
};
