/*
 * Shows a tip in one of three looks, all built once in init. updateSprite makes one background and
 * its label visible, fits the ribbon to the text and sets the timer that hides the box.
 */
#include "battle/panels/LabelSprite.h"

#include "model/state/History.h"
#include "model/unit/AutoRun.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

LabelSprite* LabelSprite::create() {
    return makeInit<LabelSprite>();
}

bool LabelSprite::init() {
    if (!Sprite::init()) return false;
    setPosition(screenMiddle());
    // Both arrays are indexed by Style, so their order must follow that enum.
    backgrounds_ = {sharedPicture("new_ui/battle/battle_tsbox2.png"),
                    sharedPicture("new_ui/battle/battle_tsbox1_2.png"),
                    sharedPicture("new_ui/battle/battle_sbg2_1.png")};
    labels_ = {textAt({}, "", {.size = 16}), textAt({}, "", {.size = 16, .color = Colors::Brown}),
               textAt({}, "", {.size = 16, .color = Colors::Brown, .box = {320, 0}})};
    for (Sprite* background : backgrounds_) addChild(background);
    addChild(leftCap_ = sharedPicture("new_ui/battle/battle_tsbox1_1.png"));
    addChild(rightCap_ = sharedPicture("new_ui/battle/battle_tsbox1_3.png"));
    for (Label* label : labels_) addChild(label);
    return true;
}

void LabelSprite::updateSprite(const std::string& text, int style, float seconds, Clock clock) {
    constexpr float kNoDelay = 0.01f;
    // Any unknown style becomes the ribbon, which keeps the index within the arrays.
    style_ = static_cast<size_t>(style == kDarkBar || style == kParagraph ? style : kRibbon);
    for (size_t i = 0; i < labels_.size(); ++i) {
        backgrounds_[i]->setVisible(i == style_);
        labels_[i]->setVisible(i == style_);
    }
    labels_[style_]->setText(text);
    fitRibbon();
    clickHides_ = true;

    // Nobody taps while the battle plays itself.
    if (seconds < kNoDelay && (AutoRun::auto_run || history->autoBattle)) seconds = 1;
    // A timer left from the previous text would hide this one too early.
    unschedule("hideSprite");
    if (seconds > kNoDelay)
        scheduleOnce(
            "hideSprite", [this](float) { setVisible(false); }, seconds, clock);
    setVisible(true);
}

// Needs the new text already set, because it measures the label. A text 120 wide gives a scale of
// 60, and the caps join at −60 and 60. They are hidden for the other styles.
void LabelSprite::fitRibbon() {
    const float half = labels_[kRibbon]->contentSize().width / 2;
    backgrounds_[kRibbon]->setScaleX(half);  // its picture is two points wide
    leftCap_->setPositionX(-half - leftCap_->contentSize().width / 2);
    rightCap_->setPositionX(half + rightCap_->contentSize().width / 2);
    leftCap_->setVisible(style_ == kRibbon);
    rightCap_->setVisible(style_ == kRibbon);
}
