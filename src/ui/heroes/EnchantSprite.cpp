/*
 * Draws one step of an enchant chain: its link to the next step, its box, its caption and a light
 * whose animation tells the state. After creation the play methods change the light alone; the
 * caption's colour and the link stay as they were made.
 */
#include "ui/heroes/EnchantSprite.h"

#include <cmath>

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/equipment/EnchantTableView.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

namespace {

constexpr Vec2 kEnchantPlaces[EnchantSprite::kSteps] = {
    {77, 300}, {176, 292}, {218, 235}, {133, 217}, {55, 197}, {57, 132}, {118, 87}, {161, 146}, {240, 98}};

/// The trait that a level grants, else its first bonus.
std::string getSeidName(const NetHeroEnchant& row) {
    // A trait at index 1 takes precedence over the bonuses, even when its record is missing and
    // the name comes out empty.
    if (const int traitId = valueAt(row.seidUp, 1)) {
        const Seid* const trait = qmData->dic_seid.row(traitId);
        return trait ? trait->name : "";
    }
    // The counter moves with the names, so their order must match abilityUp; bonuses of 0, 0, 5
    // give the third name with +5.
    for (int ability = 0; const char* const key : kEnchantBonusNames)
        if (const int bonus = valueAt(row.abilityUp, ability++)) return formatText("%s+%d", LL(key), bonus);
    return "";
}

Sprite* enchantLink(Vec2 way, bool reached) {
    Sprite* const link = sharedPicture(reached ? "new_ui/hero/plus_lien2.png" : "new_ui/hero/plus_lien1.png",
                                       {}, Anchors::Left);
    stretchAlong(link, way);
    return link;
}

}  // namespace

EnchantSprite* EnchantSprite::create(const NetHeroEnchant& row, State state) {
    // Both tables are indexed by State and must keep its order.
    static constexpr Color kNameColors[] = {Colors::White, Colors::Yellow, Colors::Green};
    static constexpr const char* kLights[] = {"", "ui_plus2_2", "ui_plus1_2"};
    const int step = row.level;
    if (step < 1 || step > kSteps) return nullptr;
    EnchantSprite* const node = make<EnchantSprite>();
    node->setPosition(kEnchantPlaces[step - 1]);
    // Step 1 at {77, 300} links to step 2 at {176, 292} by {99, -8}; the last step has no link.
    if (step < kSteps) node->addChild(enchantLink(kEnchantPlaces[step] - node->position(), state == Reached));
    const Sprite* const box = addTo(
        node, sharedPicture(step == kSteps ? "new_ui/hero/plus_box2.png" : "new_ui/hero/plus_box1.png"));
    node->addChild(
        textAt({0, -middleOf(*box).y}, getSeidName(row),
               {.size = 14, .color = kNameColors[state], .anchor = Anchors::Top, .outline = Colors::Black}));
    node->light_ = addTo(node, screenEffect("special_eff", kLights[state]));
    return node;
}

void EnchantSprite::playReached(std::function<void()> ended) {
    constexpr int kReachedSound = 205;
    ChessPlayNetSound(kReachedSound);
    blockTouches(this);
    light_->play("ui_plus1_1", Skeleton::Loop::Once);
    light_->onMovement = [this, ended = std::move(ended)](Skeleton*, MovementEvent event,
                                                          const std::string&) {
        if (event != MovementEvent::Complete) return;
        unblockTouches(this);
        // Runs ended from the scheduler and not inside the light's own callback, so the handler
        // has returned before ended acts on this node.
        scheduleOnce(
            "reached", [ended](float) { ended(); }, 0);
    };
}

void EnchantSprite::playBecomesNext() {
    light_->play("ui_plus2_1");
}
