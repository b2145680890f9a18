/*
 * Draws a tick box as two pictures in the same place, of which one is visible at a time. The state
 * lives in checked_, and updateCheck brings the pictures in line with it. A tap flips it and
 * reports; setChecked alone reports nothing.
 */
#include "ui/hub/CheckBoxSprite.h"

#include "engine/draw/Label.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

CheckBoxSprite* CheckBoxSprite::create(Label* label, Callback toggled) {
    return create(sharedPicture("new_ui/battle/box_no.png"), sharedPicture("new_ui/battle/box_ok.png"), label,
                  std::move(toggled));
}

CheckBoxSprite* CheckBoxSprite::create(Sprite* empty, Sprite* ticked, Label* label, Callback toggled) {
    return makeInit<CheckBoxSprite>(empty, ticked, label, std::move(toggled));
}

bool CheckBoxSprite::init(Sprite* empty, Sprite* ticked, Label* label, Callback toggled) {
    if (!VxSprite::init()) return false;
    toggled_ = std::move(toggled);
    addChild(picture_ = empty);
    addChild(tick_ = ticked);
    if (label) {
        // Anchored at its left edge, so a text of any length starts 28 to the right of the box's
        // middle.
        label->setAnchor({0, 0.5f});
        label->setPosition(28, 0);
        label->setColor({102, 0, 0});
        addChild(label_ = label);
    }
    // Needs both pictures to be set, and hides one of them.
    setChecked(false);
    return true;
}

void CheckBoxSprite::setChecked(bool checked) {
    checked_ = checked;
    updateCheck();
}

void CheckBoxSprite::updateCheck() {
    picture_->setVisible(!checked_);
    tick_->setVisible(checked_);
}

void CheckBoxSprite::setTextColor(Color color) {
    if (label_) label_->setColor(color);
}

void CheckBoxSprite::tapped() {
    // Flipped before the call, so `toggled_` reads the new state from getChecked.
    setChecked(!checked_);
    if (toggled_) toggled_(this);
}
