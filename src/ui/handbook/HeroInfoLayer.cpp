/*
 * Builds a small panel about one hero: header, level, skill icons and description. The icons go in
 * before the description, because the number of full rows that addSkillElem answers decides how
 * far down the text begins.
 */
#include "ui/handbook/HeroInfoLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/heroes/SkillSheet.h"
#include "ui/kit/Figure.h"

using namespace engine;

// The level after the slash. A single entry of heroSeids with the value 9999 is enough to lift it
// to kHighestHeroLevel; otherwise it grows with quality, so quality 3 promises three times
// kLevelsPerQuality.
static int promisedLevelOf(const HistoryActor& hero) {
    constexpr int kNoLevelCap = 9999;  // a trait
    const bool uncapped =
        std::ranges::any_of(hero.heroSeids, [](const auto& entry) { return entry.second == kNoLevelCap; });
    return uncapped ? kHighestHeroLevel : hero.heroRow()->quality * kLevelsPerQuality;
}

HeroInfoLayer* HeroInfoLayer::create(int heroId, int level) {
    return makeInit<HeroInfoLayer>(heroId, level);
}

bool HeroInfoLayer::init(int heroId, int level) {
    const HistoryActor* const hero = heroWithId(heroId);
    if (!hero || !hero->heroRow() || !VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/info_bg1.png");
    Figure* const figure = addHeroHeader(panel, *hero);
    // A row here replaces the outfit the header gave the figure; without one the figure stays as
    // it was.
    if (const NetHeroNoDress* const plain = qmData->net_hero_no_dress.row(heroId))
        figure->show(Outfit{plain->gender, plain->fashion1, plain->fashion2});
    panel->addChild(textAt({122, 310}, formatText("%s %d/%d", LL("dengji"), level, promisedLevelOf(*hero)),
                           {.size = 16, .anchor = Anchors::TopLeft}));
    panel->addChild(sharedPicture("new_ui/img_global/global_txt_img.png", {middleOf(*panel).x, 265}));
    const int rows = addSkillElem(panel, *hero);
    panel->addChild(textAt({25, 190 - 50 * static_cast<float>(rows)}, hero->heroRow()->info,
                           {.size = 16, .anchor = Anchors::TopLeft, .box = {250, 0}}));
    return true;
}

int HeroInfoLayer::addSkillElem(Node* panel, const HistoryActor& hero) {
    constexpr int kAcross = 5;
    int count = 0;
    for (const SkillInfo& entry : skillsThenTraits(hero, hero.heroSeids, 2 * kAcross)) {
        // The sixth icon (count 5) opens the second row at x 50, y 175.
        const Vec2 place{static_cast<float>(50 + 50 * (count % kAcross)),
                         static_cast<float>(225 - 50 * (count / kAcross))};
        panel->addChild(skillIcon(entry, place, 0.81f, {12, -12}));
        ++count;
    }
    // A part-filled last row isn't counted, as the text's start at 190 already leaves room for
    // one. Seven icons answer 1: their second row is at 175 and the text begins at 140.
    return count / kAcross;
}
