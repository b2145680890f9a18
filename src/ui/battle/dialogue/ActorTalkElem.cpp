/*
 * Shows one side of a dialogue: a still portrait or an animated figure, and a text box with the
 * speaker's name. After build has made the nodes, showSpeaker sets who stands there, and then say
 * or listen sets the tint, the box and the figure's movement. The name and the text are children
 * of the box, so they hide with it.
 */
#include "ui/battle/dialogue/ActorTalkElem.h"

#include <algorithm>

#include "app/Pictures.h"
#include "base/Format.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/pages/PagedText.h"

using namespace engine;

static Skeleton* talkingFigureOf(const HistoryActor& hero) {
    return screenEffect(hero.fashionSlots[kFashionGender] == 1 ? "r_male" : "r_female", "");
}

void ActorTalkElem::build(Node* layer, bool onLeft) {
    constexpr float kTextWidth = 372;
    const float middle = std::floor(screenMiddle().x);
    onLeft_ = onLeft;
    portrait_ = addTo(layer, sharedPicture("new_ui/hyaline/440.png", {middle, 0},
                                           onLeft ? Anchors::BottomRight : Anchors::BottomLeft));
    box_ = addTo(layer, sharedPicture("new_ui/battle/dialog_bg.png", {middle, 8}, Anchors::Bottom), 1);
    for (Sprite* const picture : {portrait_, box_}) {
        picture->setFlippedX(!onLeft);
        picture->setVisible(false);
    }
    name_ = addTo(box_, textAt({onLeft ? 161.f : 435.f, 101}, "", {.color = Colors::Black}));
    const float left = std::floor(middleOf(*box_).x - kTextWidth / 2);
    text_ = addTo(box_, PagedText::create({left, 5, kTextWidth, 72}, 24));
}

// An unknown hero changes nothing, not even speaker_. The same speaker again returns early too,
// which keeps the running figure. As speaker_ starts at -1, hero 0 counts as new the first time.
void ActorTalkElem::showSpeaker(int heroIndex) {
    const HistoryActor* const hero = history->heroes.find(heroIndex);
    if (!hero || std::exchange(speaker_, heroIndex) == heroIndex) return;
    name_->setText(shownNameOf(heroIndex));
    if (figure_) std::exchange(figure_, nullptr)->removeFromParent();

    // Only hero 0 with fashion switched on is animated. The portrait is hidden but stays, as the
    // figure takes its parent and position from it.
    const bool isAnimated = heroIndex == 0 && hero->fashionSlots[kFashionOn] >= 1;
    portrait_->setVisible(!isAnimated);
    if (!isAnimated) return portrait_->setTexture(textureAt(hero->getBigFacePath()));
    figure_ = addTo(portrait_->parent(), talkingFigureOf(*hero));
    figure_->setAnchor(Anchors::Bottom);
    // With the screen's middle at 480 the figure stands 270 aside, with it at 300 only 215.
    const float aside = std::min(270.f, screenMiddle().x - 85);  // the face stays on a narrow screen
    figure_->setPosition(portrait_->position() + Vec2{onLeft_ ? -aside : aside, 0});
    figure_->setTurn(onLeft_ ? 0 : 180);
}

void ActorTalkElem::say(const std::string& text) {
    text_->setText(text);
    setTalking(true);
}

void ActorTalkElem::listen() {
    setTalking(false);
}

bool ActorTalkElem::turnPage() {
    return text_->turnPage();
}

// The figure's movement ends in 2 for talking and 1 for listening: gender 1 with face 3 talks as
// "R1_3_2".
void ActorTalkElem::setTalking(bool talking) {
    const Color tint = talking ? Colors::White : Colors::Grey;
    box_->setVisible(talking);
    portrait_->setColor(tint);
    if (!figure_) return;
    figure_->setColor(tint);
    const HistoryActor& hero = history->heroes[speaker_];
    const std::string movement =
        formatText("R%d_%d_%d", hero.fashionSlots[kFashionGender], hero.getFashionFaceId(), talking ? 2 : 1);
    // Playing only on a change keeps a running movement from starting over.
    if (figure_->movement() != movement) figure_->play(movement);
}
