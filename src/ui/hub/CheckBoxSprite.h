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
    /// With pictures of the caller's.
    static CheckBoxSprite* create(engine::Sprite* empty, engine::Sprite* ticked, engine::Label* label,
                                  Callback toggled);
    bool init(engine::Sprite* empty, engine::Sprite* ticked, engine::Label* label, Callback toggled);

    void setChecked(bool checked);
    bool getChecked() const { return checked_; }
    /// Shows the picture of its state.
    void updateCheck();
    void setTextColor(engine::Color color);

private:
    void tapped() override;

    engine::Sprite* tick_ = nullptr;
    engine::Label* label_ = nullptr;
    Callback toggled_;
    bool checked_ = false;
};
