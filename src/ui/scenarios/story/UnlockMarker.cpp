/*
 * Draws onto a bar what unlocking a scenario takes: a jade price, a VIP emblem with its price, or
 * the heroes it asks for. The scenario's storyType picks one helper, which adds its labels and
 * pictures as children of the bar and keeps nothing. Places are worked out from the bar's size at
 * the time of the call, so the bar needs its final size first. A second call draws over the first,
 * since nothing is removed here, and a storyType outside UnlockKinds draws nothing.
 */
#include "ui/scenarios/story/UnlockMarker.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitText.h"
#include "ui/scenarios/story/ScenarioRules.h"

using namespace engine;

namespace {

constexpr const char* kMarkerJade = "new_ui/img_global/icon_gy.png";

Label* markerText(Vec2 position, const std::string& text, Vec2 anchor, Color color = Colors::White) {
    return textAt(position, text, {.size = 16, .color = color, .anchor = anchor, .outline = Colors::Black});
}

Label* markerPrice(Vec2 position, int jade) {
    return markerText(position, std::to_string(jade), Anchors::Right, Colors::Green);
}

// Icon and number both hang by their right edge, so each is shifted by its own width. With an icon
// 20 wide and a number 30 wide, the icon covers -30 to -10 from the middle and the number 0 to 30,
// which leaves a gap of half an icon.
void markPrice(Node* bar, int jade) {
    const Vec2 middle = middleOf(*bar);
    Sprite* const icon = addTo(bar, sharedPicture(kMarkerJade, middle, Anchors::Right));
    icon->setPositionX(middle.x - icon->contentSize().width / 2);
    Label* const price = addTo(bar, markerPrice(middle, jade));
    price->setPositionX(middle.x + price->contentSize().width);
}

void markVip(Node* bar, const std::string& emblem, int jade) {
    const float right = bar->contentSize().width, y = middleOf(*bar).y;
    const Sprite* const badge = addTo(bar, sharedPicture(emblem, {5, y}, Anchors::Left));
    // A price of 0 shows the text for free unlocking instead of a number with an icon. The text is
    // fitted to what the badge leaves: on a bar 120 wide with a badge of 40, that is 120 - 16 - 40
    // = 64.
    if (jade == 0)
        return bar->addChild(fitText(markerText({right - 8, y}, LL("mianfeikaiqi"), Anchors::Right),
                                     {right - 16 - badge->contentSize().width, 0}));
    const Label* const price = addTo(bar, markerPrice({right - 5, y}, jade));
    // Placed after the price is made, because the icon stands to the left of a number whose width
    // varies.
    bar->addChild(sharedPicture(kMarkerJade, {right - 8 - price->contentSize().width, y}, Anchors::Right));
}

void markHeroes(Node* bar, const IntMap& heroIds) {
    constexpr float kTextLeft = 45;
    const int first = valueAt(heroIds, 0);
    // Rows of dic_hero lie one below the hero's id, so hero 1 is row 0, while net_hero_no_dress
    // below is asked with the id itself.
    ActorAttr* const row = qmData->dic_hero.row(first - 1);
    const HistoryActor* const hero = heroWithId(first);
    // Without both the table row and the hero's state the bar stays bare, as the name comes from
    // one and the figure from the other.
    if (!row || !hero) return;

    const float y = middleOf(*bar).y;
    Figure* const figure = addTo(bar, Figure::create({20, y + 12}, {.action = "spc", .frame = 4}));
    // A row here overrides the look that the hero's own state would give.
    const NetHeroNoDress* const outfit = qmData->net_hero_no_dress.row(first);
    outfit ? figure->show(Outfit{outfit->gender, outfit->fashion1, outfit->fashion2}) : figure->show(*hero);

    std::string names = getActorName(*row);
    // A second hero only adds a name, joined without a separator; the figure remains the first
    // one's.
    if (ActorAttr* const second = qmData->dic_hero.row(valueAt(heroIds, 1) - 1))
        names += getActorName(*second);
    const Size room{bar->contentSize().width - kTextLeft - 4, bar->contentSize().height - 6};
    const auto fitted = [&](const char* format) {
        return fitText(markerText({kTextLeft, y}, formatText(format, names, LL("kekaiqi")), Anchors::Left),
                       room);
    };
    // A low bar has larger letters for one line, a narrow one for two.
    Label *const line = fitted("%s %s"), *const lines = fitted("%s\n%s");
    // The same words were fitted on one line and on two, and the larger letters win. At equal size
    // the single line is taken; the other label never joins the bar.
    bar->addChild(line->fontSize() >= lines->fontSize() ? line : lines);
}

}  // namespace

void addUnlockMarker(Node* bar, const NetStory& scenario) {
    switch (scenario.storyType) {
        case UnlockKinds::Free:
            return bar->addChild(markerText(middleOf(*bar), LL("mianfeikaiqi"), Anchors::Middle));
        case UnlockKinds::Jade:
            return markPrice(bar, scenario.jade);
        case UnlockKinds::Vip:
            return markVip(bar, "new_ui/main/vip1.png", scenario.jade);
        case UnlockKinds::Heroes:
            return markHeroes(bar, scenario.condition);
        case UnlockKinds::VipLevel:
            return markVip(bar, formatText("new_ui/main/vip1_%d.png", scenario.vipLevel), scenario.jade);
    }
}
