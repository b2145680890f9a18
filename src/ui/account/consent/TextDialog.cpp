#include "ui/account/consent/TextDialog.h"

#include <ranges>

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

bool TextDialog::init() {
    if (!VxLayer::init()) return false;
    panel_ = addPanel(this, "new_ui/img_global/mail_bg4.png", 153);
    page_ = addTo(addMiddle(panel_), TextPage::create({-175, -125, 350, 250}));
    page_->placeBar(0);
    page_->addGap(1);
    return true;
}

void TextDialog::addTitle(const std::string& title) {
    addMiddle(panel_)->addChild(titlePlate({0, 145}, title));
}

void TextDialog::addParagraphs(const std::string& text, float gap) {
    for (const auto paragraph : std::views::split(text, '&'))
        page_->addText(std::string(paragraph.begin(), paragraph.end()), {.size = 16, .box = {340, 0}}, gap,
                       5);
}

void TextDialog::endText() {
    if (page_->depth() > page_->contentSize().height) page_->addGap(15);
}

void TextDialog::onTouchEnded(Touch& touch) {
    if (touch.isOn(*panel_)) return;
    playSound(Button::kClick);
    removeFromParent();
}
