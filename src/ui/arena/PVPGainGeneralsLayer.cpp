/*
 * Fills a rules page with the arena's weekly extras, taken from the net_attribute_addition row for
 * the current MapID. init() adds the headings and bonuses from top to bottom, and the two helpers
 * append rows of their own to the same page. Without a row for that map, only the fixed paragraphs
 * appear.
 */
#include "ui/arena/PVPGainGeneralsLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "net/screens/PVPData.h"
#include "ui/arena/HeroOnDais.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

/// Side by side, as many as fit a line.
void addWeeklyBonuses(TextPage& page, const IntMap& amounts) {
    // The position in this list is the key into `amounts`: the first text goes with 0, the last
    // with 6. Reordering the texts would put amounts under the wrong names.
    constexpr const char* kTexts[] = {"hpzengjiad",       "mpzengjiad",         "gongjilizengjiad",
                                      "fangyulizengjiad", "jingshenlizengjiad", "baofalizengjiad",
                                      "shiqizhizengjiad"};
    constexpr float kLeft = 5, kWidth = 570, kGap = 10;
    const TextLook look{.size = 16, .anchor = Anchors::TopLeft, .outline = RulesPage::kOutline};
    Node* line = nullptr;
    float x = kLeft;
    for (int index = 0; const char* const key : kTexts) {
        // The index moves on before the test, so a skipped bonus doesn't shift those after it.
        const int amount = valueAt(amounts, index++);
        if (amount < 1) continue;
        Label* const label = textAt({}, formatText(LL(key), amount), look);
        const auto [width, height] = label->contentSize();
        // Opens a row for the first label and whenever the next one would pass the right edge.
        // With labels 180 wide, x runs 5, 195, 385; the third ends at 565 and fits, but the fourth
        // would start at 575 and goes to a new row at 5.
        if (!line || x + width > kWidth) {
            line = page.addRow(height + 5);
            x = kLeft;
        }
        addTo(line, label)->setPosition(x, height + 5);
        x += width + kGap;
    }
}

void addFavouredHeroes(TextPage& page, const IntMap& heroes) {
    constexpr int kAcross = 7;
    Node* line = nullptr;
    for (int count = 0; const auto& [heroId, place] : heroes) {
        const HistoryActor* const hero = heroWithId(heroId);
        if (!hero) continue;
        // Counts only heroes that were found, so a skipped one leaves no gap. The eighth has count
        // 7, hence column 0, and opens the second row.
        const int column = count++ % kAcross;
        if (column == 0) line = page.addRow(100);
        const FashionSlots& worn = hero->ownFashionSlots;
        Sprite* const dais =
            addTo(line, heroOnDais({static_cast<float>(80 * column + 47), 50}, *hero,
                                   {worn[kFashionGender], worn[kFashionBody], worn[kFashionWeapon]}));
        dais->addChild(textAt({middleOf(*dais).x, 0}, shownNameOf(heroId - 1),
                              {.size = 16, .anchor = Anchors::Top, .outline = Colors::Black}));
    }
}

}  // namespace

PVPGainGeneralsLayer* PVPGainGeneralsLayer::create() {
    return makeInit<PVPGainGeneralsLayer>();
}

bool PVPGainGeneralsLayer::init() {
    if (!VxLayer::init()) return false;
    const PVPAbilityAdd* const week = qmData->net_attribute_addition.row(PVPData::getInstance()->MapID);
    RulesPage* const rules = RulesPage::addDialog(this, "new_ui/pvp/pvp_bg7.png");
    rules->addParagraph(LL("benzhouzczysx"));
    if (week) addWeeklyBonuses(rules->page(), week->attribute);
    rules->addParagraph(LL("pszywj"));
    rules->addParagraph(LL("bzzczywj"));
    if (week) addFavouredHeroes(rules->page(), week->hid);
    return true;
}
