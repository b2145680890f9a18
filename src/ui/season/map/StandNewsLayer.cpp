/*
 * Fills a scrolling page with what is known about one city. A boss city tells how its boss is
 * strengthened at the present step: the cities that count, the heroes used there, the boosts in
 * percent, and icons for traits and skills. Other cities show figures of the heroes recorded for
 * them. Icons and figures are laid out through NewsGrid, which asks the page for a new row
 * whenever the last one is full.
 */
#include "ui/season/map/StandNewsLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/ActorName.h"
#include "model/wars/StandDetailsTool.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/pages/TextPage.h"
#include "ui/season/map/SeasonCities.h"
#include "ui/season/map/StandNewsSeidLayer.h"

using namespace engine;

namespace {

/// Hands out the places of a grid that grows below what a page holds.
class NewsGrid {
public:
    // Keeps a reference to the page, so a grid must not outlive it; here each one lasts only while
    // its section is built.
    NewsGrid(TextPage& page, Size cell, int across) : page_(page), cell_(cell), across_(across) {}

    /// `at` counts from the lower left corner of its cell.
    void add(Node* node, Vec2 at) {
        // With eight across, the ninth node has placed_ at 8, giving column 0 and a fresh row.
        // Rows are made only on demand, so a grid that gets nothing takes no space.
        const int column = placed_++ % across_;
        if (column == 0) line_ = page_.addRow(cell_.height);
        addTo(line_, node)->setPosition(at + Vec2{cell_.width * static_cast<float>(column), 0});
    }

private:
    TextPage& page_;
    Size cell_;
    int across_, placed_ = 0;
    Node* line_ = nullptr;
};

void addTraitIcon(NewsGrid& grid, int traitId, const std::string& caption) {
    // An id of 0 marks an empty slot; such ids and unknown ones take no place in the grid.
    const Seid* const trait = traitId != 0 ? qmData->dic_seid.row(traitId) : nullptr;
    if (!trait) return;
    Sprite* const icon = dataPicture(formatText("img/Seid/%d.png", trait->img));
    icon->addChild(textAt({middleOf(*icon).x, 10}, caption,
                          {.size = 16, .color = {255, 254, 249}, .outline = {47, 22, 3}}));
    onTap(icon, [trait] {
        playSound(Button::kClick);
        StandNewsSeidLayer::open(*trait);
    });
    grid.add(icon, {31, 35});
}

std::string boostLine(const IntMap& percents) {
    constexpr const char* kNames[] = {"shengming",  "fali",    "gongjili", "fangyuli",
                                      "jingshenli", "baofali", "shiqi",    "yidongli"};
    std::string line;
    for (const auto& [position, percent] : percents)
        if (position < std::ssize(kNames))
            line += formatText("%s%s:%d%%", line.empty() ? "" : ",", LL(kNames[position]), percent);
    return line;
}

std::string countedCityNames(const SeasonWarUp& first) {
    std::string names;
    for (const auto& [warId, position] : first.warCondition)
        if (const NetWarInfo* const war = qmData->warMap.row(warId))
            names += (names.empty() ? "" : "/") + war->name;
    return names;
}

void addBossNews(TextPage& page, const NetWarInfo& city) {
    const auto* const steps = qmData->net_seasonnew_war_up.row(city.warId);
    // A boss city without steps gets an empty page below its title.
    if (!steps || steps->empty()) return;
    const StandDetailsTool& season = *StandDetailsTool::getInstance();
    static const SeasonWarUp kNoBoost;
    const SeasonWarUp* const found = steps->row(season.getBossAddAffectOrder(city.warId));
    const SeasonWarUp& boost = found ? *found : kNoBoost;
    const auto addHeading = [&](const char* key) {
        addBoardText(page, formatText(LL(key), city.name), 18, Colors::DarkRed);
    };

    addHeading("seasonqingbaoInfo2");
    // The cities and the count of heroes are taken from the first step, whichever step the boost
    // itself comes from.
    const SeasonWarUp& first = steps->begin()->second;
    addBoardText(
        page, formatText(LL("seasonqingbaoInfo21"), countedCityNames(first), season.countHeroesUsed(first)),
        16);
    addHeading("seasonqingbaoInfo3");
    if (found) addBoardText(page, boostLine(boost.property), 16);

    addHeading("seasonqingbaoInfo4");
    // One grid serves all three groups, so they follow each other without a break and only the
    // caption on an icon tells whose trait it is.
    NewsGrid traits(page, {66, 66}, 8);
    for (const auto& [ids, caption] : {std::pair{&boost.seidSoldier, "seasonqingbaoInfo41"},
                                       {&boost.seidElite, "seasonqingbaoInfo42"},
                                       {&boost.seidBoss, "seasonqingbaoInfo43"}})
        for (const auto& [position, traitId] : *ids) addTraitIcon(traits, traitId, LL(caption));

    addHeading("seasonqingbaoInfo5");
    NewsGrid skills(page, {66, 66}, 8);
    for (const auto& [index, group] : boost.bossSkill)
        for (const auto& [position, traitId] : group)
            if (position > 0) addTraitIcon(skills, traitId, "");  // the first names the boss
}

void addUsedHeroes(TextPage& page, int warId) {
    const std::set<int> heroIds = StandDetailsTool::getInstance()->getMapBossActor(warId);
    // Counts every recorded id, including those that the loop below passes over because the hero
    // or its row is not found.
    addBoardText(page, formatText(LL("seasonqingbaoInfo1"), heroIds.size()), 18, Colors::DarkRed);
    NewsGrid grid(page, {108, 100}, 5);
    for (const int heroId : heroIds) {
        const HistoryActor* const hero = heroWithId(heroId);
        // Hero ids start at 1 and rows at 0, so hero 7 is read from row 6.
        ActorAttr* const row = hero ? qmData->dic_hero.row(heroId - 1) : nullptr;
        if (!row) continue;
        Sprite* const dais = sharedPicture("new_ui/battle/battle_bg2.png");
        const Vec2 middle = middleOf(*dais);
        dais->addChild(Figure::create(middle + Vec2{0, 24})->show(*hero));
        // Hero 1 carries the player's own name instead of one from the table.
        const std::string name = heroId == 1 ? history->playerInfo->Name : getActorName(*row);
        dais->addChild(
            textAt({middle.x, 0}, name, {.size = 16, .anchor = Anchors::Top, .outline = Colors::Black}));
        grid.add(dais, {48, 38});
    }
}

}  // namespace

void StandNewsLayer::open(int warId) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandNewsLayer>(warId));
}

bool StandNewsLayer::init(int warId) {
    constexpr int kUsedHeroes = 1;
    const NetWarInfo* const city = qmData->warMap.row(warId);
    if (!city || !VxLayer::init()) return false;
    addBoard(kPageBoard, city->name + LL("seasonqingbao"));
    TextPage& page = *addPage();
    // A boss city takes this branch whatever else its warInfo lists, so its used heroes appear
    // only as a count. For other cities each entry is looked at, and kinds other than kUsedHeroes
    // add nothing.
    if (isBossCity(*city))
        addBossNews(page, *city);
    else
        for (const auto& [position, kind] : city->warInfo)
            if (kind == kUsedHeroes) addUsedHeroes(page, warId);
    return true;
}
