/*
 * Joins an edit box and a clearing button in one node, and keeps the button visible just while the
 * box holds text. updateBtnClean decides that from the text after init, setText and the end of
 * editing.
 */
#include "ui/account/InputField.h"

#include "base/ChessFile.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

InputField* InputField::create(const Look& look, const char* hint) {
    return makeInit<InputField>(look, hint);
}

bool InputField::init(const Look& look, const char* hint) {
    box_ = EditBox::create(sharedPicture(look.box)->contentSize(), getRespath(look.box, 0, 1));
    box_->setPlaceholderColor(look.hint);
    box_->onEnded = [this](EditBox*) { updateBtnClean(); };
    addChild(box_);
    clear_ = pictureButton(look.clear, {look.clearX, 0}, [this] { setText(""); });
    addChild(clear_);
    setHint(hint);
    updateBtnClean();
    return true;
}

// Code that changes the text has to come through here and not through box(), because this is where
// the button follows.
void InputField::setText(const std::string& text) {
    box_->setText(text);
    updateBtnClean();
}

void InputField::setHint(const char* hint) {
    box_->setPlaceholder(LL(hint));
}

void InputField::updateBtnClean() {
    clear_->setVisible(!text().empty());
}
