/*
 * Lays one long text into a scrolling page of fixed size, once at creation and again whenever the
 * text is replaced.
 */
#include "net/StrInfoTableView.h"

#include "ui/kit/pages/TextPage.h"

using namespace engine;

StrInfoTableView* StrInfoTableView::create(const std::string& text, Size size) {
    return makeInit<StrInfoTableView>(text, size);
}

bool StrInfoTableView::init(const std::string& text, Size size) {
    // Comes first, since the lines take their width from it: a frame 300 wide leaves 290 between
    // the two margins.
    setContentSize(size);
    page_ = addTo(this, TextPage::create(content()));
    updateStrInfoTableView(text);
    return true;
}

void StrInfoTableView::updateStrInfoTableView(const std::string& text) {
    constexpr float kMargin = 5;
    const TextLook look{.size = 16,
                        .box = {contentSize().width - 2 * kMargin, 0},
                        .outline = {157, 117, 68},
                        .lineHeight = 24};
    page_->clear();
    page_->addGap(kMargin);
    page_->addText(text, look, kMargin, 1);  // room for the outline
}
