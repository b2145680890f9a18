/*
 * Shows a long label through a clipping window by raising it three lines a page. The window should
 * be three line heights tall, or lines of a neighbouring page show too.
 */
#include "ui/kit/pages/PagedText.h"

#include "ui/kit/DialogParts.h"

using namespace engine;

static constexpr int kLinesAPage = 3;

PagedText* PagedText::create(const Rect& window, float lineHeight) {
    return makeInit<PagedText>(window, lineHeight);
}

bool PagedText::init(const Rect& window, float lineHeight) {
    setClips(true);
    setContentSize(window.size());
    setPosition(window.origin());
    label_ = addTo(this, textAt({}, "", {.anchor = Anchors::TopLeft, .box = {window.width, 0}}));
    label_->setLineHeight(lineHeight);
    return true;
}

void PagedText::setText(const std::string& text) {
    // A line break at the end could make an empty page.
    label_->setText(text.substr(0, text.find_last_not_of('\n') + 1));
    showPage(0);
}

// Seven lines make three pages: from page 1, 6 is below 7 and it turns; from page 2, 9 isn't.
bool PagedText::turnPage() {
    if ((page_ + 1) * kLinesAPage >= label_->lineCount()) return false;
    showPage(page_ + 1);
    return true;
}

void PagedText::showPage(int page) {
    page_ = page;
    label_->setPositionY(contentSize().height +
                         static_cast<float>(page * kLinesAPage) * label_->lineHeight());
}
