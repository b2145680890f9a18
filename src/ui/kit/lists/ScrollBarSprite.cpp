/*
 * Draws a track with a thumb made of two caps and a stretched body. The body and the lower cap are
 * children of the upper cap, so moving that one moves the whole thumb. `follow` derives the height
 * and the distance from a scroll view, and sets the height first because the distance is scaled by
 * it.
 */
#include "ui/kit/lists/ScrollBarSprite.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/ScrollView.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

static void stretch(Sprite& picture, float height) {
    if (picture.contentSize().height > 0) picture.setScaleY(height / picture.contentSize().height);
}

ScrollBarSprite* ScrollBarSprite::create(float viewHeight, float contentHeight) {
    return makeInit<ScrollBarSprite>(viewHeight, contentHeight);
}

bool ScrollBarSprite::init(float viewHeight, float contentHeight) {
    if (!Sprite::init()) return false;
    viewHeight_ = viewHeight;
    Sprite* const track = sharedPicture("new_ui/img_global/gdt_bg1.png");
    stretch(*track, viewHeight);
    addChild(track);

    addChild(top_ = sharedPicture("new_ui/img_global/gdt_bg3.png"));
    const float middle = top_->contentSize().width / 2;
    top_->addChild(body_ = sharedPicture("new_ui/img_global/gdt_bg2.png", {middle, 0}));
    top_->addChild(bottom_ = sharedPicture("new_ui/img_global/gdt_bg3.png", {middle, 0}));
    // Anchored at the top middle, each piece hangs down from its position, so the body starts at
    // the lower edge of the upper cap.
    for (Sprite* const piece : {top_, body_, bottom_}) piece->setAnchor({0.5f, 1});
    bottom_->setFlippedY(true);

    updateTotalH(contentHeight);
    updateScroll(0);
    return true;
}

void ScrollBarSprite::updateTotalH(float contentHeight) {
    contentHeight_ = std::max(viewHeight_, contentHeight);
    setVisible(contentHeight > viewHeight_);
    if (!isVisible()) return;
    // The thumb is to the track as the view is to the content: 200 of 800 gives 200 * 200 / 800 =
    // 50. With caps 6 high the body gets 38, and never less than 1.
    const float thumb = viewHeight_ * viewHeight_ / contentHeight_;
    const float length = std::max(1.f, thumb - 2 * top_->contentSize().height);
    stretch(*body_, length);
    bottom_->setPositionY(-length);
}

void ScrollBarSprite::updateScroll(float distance) {
    // Measured from the middle of the track: in that example a distance of 600 puts the thumb's
    // top at 100 - 150 = -50, so it ends at the track's foot, -100.
    top_->setPosition(0, viewHeight_ / 2 - std::abs(distance) * viewHeight_ / contentHeight_);
}

void ScrollBarSprite::follow(const ScrollView& view) {
    const float range = std::max(-view.leastOffset().y, 0.f);
    // A range of up to kEmptyEnd counts as none, which hides the bar.
    updateTotalH(viewHeight_ + (range > kEmptyEnd ? range : 0));
    updateScroll(std::clamp(view.offset().y + range, 0.f, range));
}

ScrollBarSprite* addScrollBarBeside(Node* list) {
    constexpr float kGap = 3;  // to the middle of the bar
    const auto [width, height] = list->contentSize();
    ScrollBarSprite* const bar = addTo(list, ScrollBarSprite::create(height, height));
    bar->setPosition(width + kGap, height / 2);
    return bar;
}
