/*
 * Stacks nodes downwards in a column whose top is pinned to the top of a scroll container.
 * Whatever is added passes through setDepth(), which resizes the container, keeps the distance
 * scrolled from the top and updates the bar.
 */
#include "ui/kit/pages/TextPage.h"

#include <algorithm>

#include "ui/kit/FitText.h"
#include "ui/kit/lists/ScrollBarSprite.h"

using namespace engine;

namespace {

/// Follows the finger from its first move on, and stops with it.
class DraggedView : public ScrollView {
public:
    bool dropsOvershoot = false;

    bool onTouchBegan(Touch& touch) override {
        return dragging_ = scrolls() && isShown() && touch.isOn(*this);
    }
    void onTouchMoved(Touch& touch) override {
        // Once the finger leaves the view the drag is over, even if it comes back; a new touch is
        // needed.
        dragging_ = dragging_ && touch.isOn(*this);
        if (!dragging_) return;
        const Vec2 wanted = offset() + Vec2{0, touch.locationIn(*this).y - worldToNode(touch.previous()).y};
        // With 5 left to the end and a move of 8, Clamped goes the 5 and Dropped stays where it
        // is.
        if (!dropsOvershoot || restingOffset(wanted) == wanted) setOffset(restingOffset(wanted));
    }
    void onTouchEnded(Touch&) override {}
    void onTouchCancelled(Touch&) override {}

private:
    bool dragging_ = false;
};

ScrollView* pageView(Size size, TextPage::Drag drag) {
    if (drag == TextPage::Drag::Gliding) return ScrollView::create(size);
    DraggedView* const view = makeInit<DraggedView>(size, nullptr);
    view->dropsOvershoot = drag == TextPage::Drag::Dropped;
    return view;
}

}  // namespace

Sprite* titlePlate(Vec2 position, const std::string& title, Color color) {
    constexpr float kEnds = 36;
    Sprite* const plate = sharedPicture("new_ui/img_global/mail_bg5.png", position);
    plate->addChild(
        fitText(textAt(middleOf(*plate), title, {.color = color}), {plate->contentSize().width - kEnds, 0}));
    return plate;
}

TextPage* TextPage::create(const Rect& view, Drag drag) {
    TextPage* const page = make<TextPage>();
    page->setPosition(view.origin());
    page->setContentSize(view.size());
    page->view_ = addTo(page, pageView(view.size(), drag));
    page->view_->setDirection(ScrollDirection::Vertical);
    page->view_->setDelegate(page);
    page->column_ = addTo(page->view_, Node::create());
    page->bar_ = addScrollBarBeside(page);
    // Comes last because it needs the view, the column and the bar.
    page->clear();
    return page;
}

Label* TextPage::addText(const std::string& text, TextLook look, float gap, float indent) {
    // With a view 300 wide and an indent of 20, the text wraps at 280.
    if (look.box.width == 0) look.box.width = contentSize().width - indent;
    look.anchor = Anchors::TopLeft;
    Label* const label = addTo(column_, textAt({indent, -depth_}, text, look));
    addGap(label->contentSize().height + gap);
    return label;
}

Node* TextPage::addRow(float height) {
    // Grows the page first, so that -depth_ is the row's lower edge: at depth 100, a row of 40
    // lies at -140.
    addGap(height);
    Node* const row = addTo(column_, Node::create());
    row->setContentSize({contentSize().width, height});
    row->setPosition(0, -depth_);
    return row;
}

void TextPage::clear() {
    column_->removeAllChildren();
    setDepth(0);
}

void TextPage::setDepth(float depth) {
    const auto [width, height] = contentSize();
    // `kept` is read before the container changes, as it depends on the least offset. For a depth
    // of 500 in a view of 300, the range is 200, the column hangs from 500, and the offset runs
    // from -200 at the top to 0 at the end. A page that fits has range 0 and can't scroll.
    const float range = std::max(depth - height, 0.f), kept = std::clamp(scrolled(), 0.f, range);
    depth_ = depth;
    view_->setContainerSize({width, height + range});
    view_->setScrolls(range > 0);
    column_->setPosition(0, height + range);
    view_->setOffset({0, kept - range});
    scrollViewDidScroll(view_);
}

float TextPage::scrolled() const {
    return view_->offset().y - view_->leastOffset().y;
}

void TextPage::placeBar(float gap) {
    bar_->setPositionX(contentSize().width + gap);
}

void TextPage::scrollViewDidScroll(ScrollView*) {
    bar_->follow(*view_);
}
