#include "net/StrInfoTableView.h"

#include <cmath>

#include "engine/draw/Label.h"

using namespace engine;

static constexpr float kMargin = 5;

StrInfoTableView* StrInfoTableView::create(const std::string& text, Size size) {
    return makeInit<StrInfoTableView>(text, size);
}

bool StrInfoTableView::init(const std::string& text, Size size) {
    if (!ScrollView::init(size, nullptr)) return false;
    setDirection(ScrollDirection::Vertical);
    label_ = Label::create("", 16, {size.width - 2 * kMargin, 0});
    label_->setAnchor({0, 1});
    label_->setOutline({157, 117, 68}, 1);
    label_->setLineHeight(24);
    addChild(label_);
    updateStrInfoTableView(text);
    return true;
}

void StrInfoTableView::updateStrInfoTableView(const std::string& text) {
    label_->setText(text);
    const float height = std::floor(label_->contentSize().height + 2 * kMargin);
    label_->setPosition(1, height - kMargin);  // room for the outline
    setContainerSize({contentSize().width, height});
    setOffset({0, leastOffset().y});
    setScrolls(height > contentSize().height);
}
