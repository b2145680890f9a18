/*
 * Shows the given text under a title plate, in a page that grows with the text, and closes at the
 * corner button or when a touch ends outside the panel.
 */
#include "ui/draws/LuckyInfoLayer.h"

#include "app/Sound.h"
#include "data/TextLookup.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

LuckyInfoLayer* LuckyInfoLayer::create(const std::string& odds) {
    LuckyInfoLayer* const dialog = makeInit<LuckyInfoLayer>();
    dialog->panel_ = addPanel(dialog, "new_ui/img_global/mail_bg4.png", 153);
    Node* const middle = addMiddle(dialog->panel_);
    middle->addChild(titlePlate({0, 140}, LL("zhuanpangailvinfo")));
    TextPage* const page = addTo(middle, TextPage::create({-175, -120, 350, 240}));
    page->addGap(10);
    Label* const text = addTo(
        page->column(), textAt({5, -10}, odds, {.size = 16, .anchor = Anchors::TopLeft, .box = {330, 0}}));
    // The line height is set first, since the height of the wrapped text, which the next gap is
    // made from, depends on it.
    text->setLineHeight(24);
    page->addGap(text->contentSize().height + 5);
    Button* const close = addCornerClose(dialog->panel_, dialog);
    close->setPosition(close->position() - Vec2{16, 0});
    return dialog;
}

void LuckyInfoLayer::onTouchEnded(Touch& touch) {
    if (touch.isOn(*panel_)) return;
    playSound(Button::kClick);
    removeFromParent();
}
