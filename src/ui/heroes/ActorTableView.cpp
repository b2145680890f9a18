/*
 * Builds one tall card for a hero: base talents on top, then combat values with their change in
 * battle, then the hero's description and, where there are stone suits, a button to their effects.
 * The figures are read once when the tab is created, so later changes to the hero need a new tab.
 */
#include "ui/heroes/ActorTableView.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/HeroRows.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/AbilityNames.h"
#include "ui/heroes/CombatValues.h"
#include "ui/heroes/EnchantInforLayer.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

ActorTableView* ActorTableView::create(HistoryActor& hero) {
    ActorTableView* const tab = make<ActorTableView>();
    TextPage* const page = addTo(tab, TextPage::create({14, 7, 230, 230}));
    page->placeBar(-1);
    Node* const card = page->addRow(358);
    const auto write = [card](Vec2 topLeft, const std::string& text, Color color = {}) {
        card->addChild(textAt(topLeft, text, {.size = 16, .color = color, .anchor = Anchors::TopLeft}));
    };

    for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability) {
        const float y = 356 - 20 * static_cast<float>(ability);
        // Half of the figure shown is stored: 45 reads as 90. The 64 bits keep the doubling from
        // overflowing.
        const int64_t stored = hero.getActorIdAttributeValue(kAbilityKeys[static_cast<size_t>(ability)].base);
        write({7, y}, LL(kTalentNames[ability]));
        write({45, y}, std::to_string(2 * stored));
    }
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability) {
        const float y = 249 - 20 * static_cast<float>(ability);
        // The value excludes the change, which stands beside it with its sign and is left out when
        // 0.
        const auto [value, change] = combatValueOf(hero, ability);
        write({7, y}, LL(kCombatValueNames[ability]));
        write({45, y}, std::to_string(value));
        if (change != 0)
            write({86, y}, formatText("%+d", change), change > 0 ? Colors::Cyan : Colors::Magenta);
        if (ability != Ability::Speed)
            write({181, y}, formatText("(%.1f)", hero.getGrownValue(ability, true)), Colors::Yellow);
    }
    for (const float y : {254.f, 127.f})
        card->addChild(sharedPicture("new_ui/img_global/line_1.png", {115, y}));
    if (const ActorAttr* const row = hero.heroRow())
        card->addChild(
            textAt({5, 122}, row->info, {.size = 16, .anchor = Anchors::TopLeft, .box = {220, 122}}));

    // The button keeps a reference, so the hero must outlive the tab.
    if (!hero.stoneSuitSeids.empty())
        card->addChild(pictureButton("new_ui/img_global/icon_fm3.png", {196, 313}, [&hero] {
            SceneHandler::getInstance()->addFuncLayer(EnchantInforLayer::create(hero));
        }));
    return tab;
}
