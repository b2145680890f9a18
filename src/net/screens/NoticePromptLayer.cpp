/*
 * Shows a text over a panel picture: one that fits the panel's width stays on one line in the
 * middle, a longer one is wrapped and hung from the panel's top left.
 */
#include "net/screens/NoticePromptLayer.h"

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"

using namespace engine;

NoticePromptLayer* NoticePromptLayer::create(const std::string& text) {
    return makeInit<NoticePromptLayer>(text);
}

bool NoticePromptLayer::init(const std::string& text) {
    if (!VxLayer::init()) return false;
    box_ = addPanel(this, "new_ui/img_global/global_hot_bg1.png");
    const Vec2 centre = box_->position();
    const Size box = box_->contentSize();

    box_->addChild(screenEffect("icon_eff", "war_tx1", middleOf(*box_)));

    Label* const label = textAt(centre, text, {.color = kDarkRed});
    addChild(label);
    const float room = box.width - 18, length = label->contentSize().width;
    if (length <= box.width) return true;

    // The quotient is cut to a whole number. In a box 318 wide and 100 high, a text 1000 long
    // gives 1000 / 300 = 3, so the height becomes 100 * 3 / 2 + 20 = 170, a scale of 1.7.
    if (const int lines = static_cast<int>(length / room); lines >= 3)
        box_->setScaleY((box.height * static_cast<float>(lines) / 2 + 20) / box.height);
    label->setBox({room, 0});
    label->setAnchor({0, 1});
    // Needs the final scale, as box.height is the height before scaling.
    label->setPosition(centre.x - box.width / 2 + 10, centre.y + box.height * box_->scaleY() / 2 - 20);
    return true;
}

void NoticePromptLayer::onTouchEnded(Touch& touch) {
    if (box_->boundingBox().contains(touch.locationIn(*this))) return;
    playSound(Button::kClick);
    removeFromParent();
}
