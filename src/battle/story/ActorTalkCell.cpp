/*
 * Shows one speaker's words in a box at the top or bottom of the screen. init builds the empty
 * parts once; updateSprite then fills them for each label, and turnPage goes on through the text
 * that it set.
 */
#include "battle/story/ActorTalkCell.h"

#include "app/ChessViewTool.h"
#include "app/Pictures.h"
#include "battle/screen/MapView.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/PagedText.h"

using namespace engine;

ActorTalkCell* ActorTalkCell::create() {
    return makeInit<ActorTalkCell>();
}

bool ActorTalkCell::init() {
    if (!Sprite::init()) return false;
    background_ = addTo(this, sharedPicture("new_ui/battle/dialog_bg.png"));
    title_ = addTo(background_, textAt({}, "", {.color = Colors::Black}));
    portrait_ = addTo(background_, Sprite::create());
    portrait_->setScale(0.64f);
    content_ = addTo(background_, PagedText::create({0, 0, 327, 70}, 24));
    return true;
}

void ActorTalkCell::updateSprite(const TalkLabel& label) {
    // An actor who isn't among the heroes gets the lower box without a face, and the map stays
    // where it is.
    const HistoryActor* const speaker = history->heroes.find(label.actorId);
    layOut(speaker && (speaker->direction == 2 || speaker->direction == 3));
    title_->setText(shownNameOf(label.actorId));
    portrait_->setTexture(speaker ? textureAt(speaker->getFacePath()) : nullptr);
    content_->setText(label.content);
    if (speaker) CenterActor(speaker);
}

bool ActorTalkCell::turnPage() {
    return content_->turnPage();
}

void ActorTalkCell::layOut(bool atTop) {
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    const float half = std::floor(background_->contentSize().height / 2);
    // The position is that of the box's middle: a box 120 high lies at 70 at the bottom, leaving
    // 10 pixels free, and leaves 50 free at the top. Rounding down avoids half pixels for odd
    // heights.
    background_->setPosition(width / 2, std::floor(atTop ? height - 50 - half : half + 10));
    background_->setFlippedX(!atTop);
    title_->setPosition(atTop ? 161 : 435, 101);
    // Face and name swap sides with the box: the face is on the right at the top and on the left
    // at the bottom.
    portrait_->setPosition(atTop ? 506 : 60, 77);
    portrait_->setFlippedX(atTop);
    content_->setPosition(atTop ? 95 : 135, 7);
}
