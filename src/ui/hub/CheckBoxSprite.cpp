#include "ui/hub/CheckBoxSprite.h"

#include "engine/draw/Label.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

CheckBoxSprite* CheckBoxSprite::create(Label* label, Callback toggled) {
    return makeInit<CheckBoxSprite>(label, std::move(toggled));
}

bool CheckBoxSprite::init(Label* label, Callback toggled) {
    if (!VxSprite::init()) return false;
    toggled_ = std::move(toggled);
    addChild(picture_ = sharedPicture("new_ui/battle/box_no.png"));
    addChild(tick_ = sharedPicture("new_ui/battle/box_ok.png"));
    if (label) {
        label->setAnchor({0, 0.5f});
        label->setPosition(28, 0);
        label->setColor({102, 0, 0});
        addChild(label);
    }
    setChecked(false);
    return true;
}

void CheckBoxSprite::setChecked(bool checked) {
    checked_ = checked;
    picture_->setVisible(!checked);
    tick_->setVisible(checked);
}

void CheckBoxSprite::tapped() {
    setChecked(!checked_);
    if (toggled_) toggled_(this);
}
