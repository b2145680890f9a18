/*
 * Shows a paged text in a band at the bottom of the screen. A touch turns the page, and once no
 * page is left, lifting the finger closes the layer.
 */
#include "ui/battle/dialogue/ShowInfoLayer.h"

#include <algorithm>

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/pages/PagedText.h"

using namespace engine;

ShowInfoLayer* ShowInfoLayer::create(const std::string& text, EventDelegate* opener) {
    return makeInit<ShowInfoLayer>(text, opener);
}

bool ShowInfoLayer::init(const std::string& text, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    opener_ = opener;
    const Vec2 bottom{std::floor(screenMiddle().x), 0};
    Sprite* const band = addTo(this, sharedPicture("new_ui/img_global/r_bg2.png", bottom, Anchors::Bottom));
    const float width = std::min(630.f, fullSize().width - 40);
    text_ = addTo(band, PagedText::create({middleOf(*band).x - width / 2, 5, width, 73}, 26));
    text_->setText(text);
    return true;
}

bool ShowInfoLayer::onTouchBegan(Touch&) {
    playSound(Button::kClick);
    // Decided anew at each touch, so the touch that brings the last page doesn't close it.
    closes_ = !text_->turnPage();
    return true;
}

void ShowInfoLayer::onTouchEnded(Touch&) {
    if (!closes_) return;
    // Told before the removal, which may end this layer.
    if (opener_) opener_->ChildCloseLayer(0);
    removeFromParent();
}
