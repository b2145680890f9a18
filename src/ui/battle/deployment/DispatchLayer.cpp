/*
 * Lets the player put together the line-up for the chosen war. A LineUp holds the choice and its
 * rules, while this layer draws it and turns taps into changes. After a change showLineUp brings
 * the list, the count, the start button and the bonus into step. The start button leads on to the
 * entry into the battle, and closing leaves without one.
 */
#include "ui/battle/deployment/DispatchLayer.h"

#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "app/canvas/Screen.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/deployment/DisPatchWaitInfo.h"
#include "ui/battle/deployment/RatioActorElem.h"
#include "ui/hub/GuideLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

DispatchLayer* DispatchLayer::create(EventDelegate* owner) {
    return makeInit<DispatchLayer>(owner);
}

bool DispatchLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    panel_ = addPanel(this, "new_ui/battle/battle_bg1.png");
    addHeading();
    addHeroList();
    addSortButton();
    addSweepButton();
    dispatch_ = addTo(panel_, pictureButton("new_ui/battle/battle_zd.png", {539, 65},
                                            [this] { clickDispatchMenu(); }, {.grey = true}));
    ratio_ = addTo(panel_, RatioActorElem::create({226, 62}));
    panel_->addChild(closeButton({587, 372}, [this] { clickCloseLayer(); }));
    // Needs the list, the count, the start button and the bonus display, so it comes after all of
    // them are made. useKeptLineUp stands last because it may block touches and schedule the
    // start.
    showLineUp();
    updateGuide();
    useKeptLineUp();
    return true;
}

void DispatchLayer::addHeading() {
    Sprite* const plate =
        addTo(panel_, sharedPicture("new_ui/battle/battle_bg5.png", {59, 375}, Anchors::TopLeft));
    const auto [width, height] = plate->contentSize();
    const Label* const caption =
        addTo(plate, textAt({19, height / 2}, LL("chuzhanrenshu"), {.size = 16, .anchor = Anchors::Left}));
    count_ = addTo(plate, textAt({19 + caption->contentSize().width, height / 2}, "",
                                 {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));
    // The race's heroesCtrl picks the text: 2 would look up "scoreracenotice2".
    if (const ActSceneInfo* race = currentScoreRace())
        panel_->addChild(textAt(
            {width + 109, 375 - height / 2}, LL(formatText("scoreracenotice%d", race->heroesCtrl).c_str()),
            {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = {67, 60, 48}}));
}

void DispatchLayer::addHeroList() {
    // The number of tiles is fixed here. Sorting and choosing only reorder the shown heroes, so a
    // refresh is enough afterwards.
    heroList_ =
        addTo(panel_, ListView::create(
                          {.view = {50, 118, 530, 212}, .tile = {106, 106}, .across = 5},
                          static_cast<int>(lineUp_.shown().size()),
                          [this] {
                              return DisPatchWaitInfo::create({53, 53}, [this](int hero) { tapHero(hero); });
                          },
                          [this](DisPatchWaitInfo& tile, int position) {
                              // Looked up by position on each fill, while taps report the hero's
                              // index; a new order therefore can't make a tap hit the wrong hero.
                              const int hero = lineUp_.shown()[static_cast<size_t>(position)];
                              tile.show(history->heroes[hero], lineUp_.standing(hero));
                          }));
    const auto addEdge = [this](float y) {
        const Vec2 edge{middleOf(*panel_).x, y};
        panel_->addChild(sharedPicture("new_ui/battle/battle_line1.png", edge));
        return addTo(panel_, sharedPicture("new_ui/battle/battle_arrow1.png", edge));
    };
    Sprite* const below = addEdge(110);
    below->setFlippedY(true);
    heroList_->setArrows(addEdge(338), below);
}

void DispatchLayer::addSortButton() {
    const auto face = [this] {
        return sharedPicture(formatText("new_ui/battle/battle_ban%d.png", lineUp_.order()));
    };
    // Made without a callback, since the callback needs the finished button in order to change its
    // pictures.
    Button* const sort = addTo(panel_, Button::create(face(), face(), nullptr, {}, {}));
    // It stays the same one, so that quick taps go through the orders.
    sort->setPressed([this, sort, face] {
        lineUp_.nextOrder();
        heroList_->refresh();
        sort->item().setNormal(face());
        sort->item().setPressed(face());
    });
    const Size size = sort->item().contentSize();
    // Computes the centre from the left edge 51 and the upper edge 91: a picture of 80 by 40 goes
    // to (91, 71).
    sort->setPosition(51 + size.width / 2, 91 - size.height / 2);
}

// Only a free or a chosen hero changes sides. The other two cases return with a message and leave
// the line-up and the display as they are.
void DispatchLayer::tapHero(int hero) {
    switch (lineUp_.standing(hero)) {
        case LineUp::Standing::Excluded:
            playSound(Button::kClick);
            return tellNews(LL("nowar"));
        case LineUp::Standing::Forced:
            playSound(Button::kClick);
            return refuseWith(LL("yeswar"));
        case LineUp::Standing::Chosen:
            lineUp_.release(hero);
            playSound(kTakeOffSound);
            break;
        case LineUp::Standing::Free:
            // A full line-up refuses the hero and stays unchanged, so nothing has to be redrawn.
            if (!lineUp_.choose(hero)) return refuseWith(LL("czrsym"));
            playSound(kPutOnSound);
    }
    showLineUp();
}

void DispatchLayer::showLineUp() {
    heroList_->refresh();
    count_->setText(formatText("%d/%d", lineUp_.chosen().size(), lineUp_.maximum()));
    // One hero is enough to enable the button; the war's minimum is checked when it is pressed,
    // with a message that names the number.
    dispatch_->setEnabled(!lineUp_.chosen().empty());
    ratio_->show(lineUp_.ratioBonus(), lineUp_.ratioScore());
}

int DispatchLayer::GetElemInt(int place) {
    const std::vector<int>& chosen = lineUp_.chosen();
    return place >= 0 && place < std::ssize(chosen) ? chosen[static_cast<size_t>(place)] : -1;
}

// The owner isn't told by ChildCloseLayer, because that call means that the battle is to be
// entered.
void DispatchLayer::clickCloseLayer() {
    if (Screen* const story = Chess::getInstance()->getScreenByID(ScreenIds::Story))
        story->setLayerVisible(true);
    removeFromParent();
}
