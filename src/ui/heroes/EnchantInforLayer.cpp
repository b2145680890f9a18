/*
 * Collects the effects of a hero's stones and exclusive gem as lines of text and stacks them on a
 * panel: suit traits first, then the traits that the gem upgrades, then the gem's exclusive ones.
 */
#include "ui/heroes/EnchantInforLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/HeroParts.h"
#include "ui/items/ItemFacts.h"

using namespace engine;

static std::vector<std::string> stoneEffectLines(const HistoryActor& hero) {
    std::vector<std::string> lines;
    const IntMap& suits = hero.stoneSuitSeids;
    // A lone entry with trait 0 stands for no suit and gives no line.
    if (suits.size() != 1 || suits.begin()->second != 0)
        for (const auto& [position, traitId] : suits) lines.push_back(traitInfo(traitId));

    const auto& gem = hero.getExclusiveGemEffect();
    IntMap ownBySlot;
    // One map leads from trait to slot and the other from slot to stronger trait, so the first is
    // turned round to pair them: trait 501 in slot 2 meets the replacement stored under 2.
    for (const auto& [traitId, slot] : valueAt(gem, GemEffect::Replaced)) ownBySlot[slot] = traitId;
    for (const auto& [slot, strongerId] : valueAt(gem, GemEffect::Replacements)) {
        if (!ownBySlot.contains(slot)) continue;
        const Seid *const own = qmData->dic_seid.row(ownBySlot[slot]), *const stronger =
                                                                           qmData->dic_seid.row(strongerId);
        // A missing record leaves an empty line, which still takes up its 27 points on the panel.
        lines.push_back(own && stronger ? formatText("%s %s %s", own->name, LL("jinjie"), stronger->name)
                                        : "");
    }
    for (const auto& [position, traitId] : valueAt(gem, GemEffect::Exclusive))
        lines.push_back(traitInfo(traitId));
    return lines;
}

EnchantInforLayer* EnchantInforLayer::create(const HistoryActor& hero) {
    return makeInit<EnchantInforLayer>(hero);
}

bool EnchantInforLayer::init(const HistoryActor& hero) {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/icon_fm2.png");
    // The first line stands 66 above the middle, the third 12 above it.
    Vec2 place = middleOf(*panel) + Vec2{0, 66};
    for (const std::string& line : stoneEffectLines(hero)) {
        panel->addChild(textAt(place, line, {.size = 16, .outline = kBronzeOutline}));
        place.y -= 27;
    }
    return true;
}

void EnchantInforLayer::onTouchEnded(Touch&) {
    playSound(Button::kClick);
    removeFromParent();
}
