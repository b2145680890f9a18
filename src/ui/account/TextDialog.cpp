/*
 * Builds a panel with text that scrolls. A subclass calls init(), then adds its paragraphs, which
 * stack up in text_ while depth_ grows, and last calls addTextView(), which sizes the scrolling
 * area from that depth.
 */
#include "ui/account/TextDialog.h"

#include <ranges>

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScrollBarSprite.h"

using namespace engine;

static constexpr Size kView{350, 250};

bool TextDialog::init() {
    if (!VxLayer::init()) return false;
    panel_ = addPanel(this, "new_ui/img_global/mail_bg4.png", 153);
    // The member's reference holds the node until addTextView() gives it a parent.
    text_ = Node::create();
    return true;
}

void TextDialog::addTitle(const std::string& title) {
    Node* const middle = addMiddle(panel_);
    middle->addChild(sharedPicture("new_ui/img_global/mail_bg5.png", {0, 145}));
    middle->addChild(textAt({0, 145}, title, {.color = kYellow}));
}

void TextDialog::addParagraphs(const std::string& text, float gap) {
    for (const auto paragraph : std::views::split(text, '&'))
        depth_ = addBelow(text_, depth_, std::string(paragraph.begin(), paragraph.end()),
                          {.size = 16, .box = {340, 0}}, gap);
}

void TextDialog::addTextView(bool hasBar) {
    const float height = depth_ + 15;
    Node* const middle = addMiddle(panel_);
    ScrollView* const view = ScrollView::create(kView);
    view->setPosition(-kView.width / 2, -kView.height / 2);
    view->setDirection(ScrollDirection::Vertical);
    view->setContainerSize({kView.width, height});
    // The least offset shows the head of the text. With a depth of 385 the container is 400 high
    // in a view of 250 and scrolls; up to a depth of 235 it stays still.
    view->setOffset({0, view->leastOffset().y});
    view->setScrolls(height > kView.height);
    view->addChild(text_);
    text_->setPosition(5, height);
    middle->addChild(view);
    if (!hasBar) return;
    bar_ = ScrollBarSprite::create(kView.height, height);
    bar_->setPosition(kView.width / 2, 0);
    middle->addChild(bar_);
    // Set only once bar_ exists, because scrollViewDidScroll() uses it unchecked.
    view->setDelegate(this);
}

void TextDialog::scrollViewDidScroll(ScrollView* view) {
    bar_->updateScroll(view->offset().y - view->leastOffset().y);
}

void TextDialog::onTouchEnded(Touch& touch) {
    if (touch.isOn(*panel_)) return;
    playSound(0);
    removeFromParent();
}
