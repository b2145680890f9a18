/*
 * Shows an arena opponent with his victories, defeats and heroes, and leads to the attack line-up.
 * The opponent's data is shared and stays alive as long as the layer does. The fight button checks
 * the attempts and the ranks, stores the chosen rank in the arena's data and replaces this layer
 * with the line-up editor.
 */
#include "ui/arena/PVPActorLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/HeroTypes.h"
#include "net/screens/PVPData.h"
#include "ui/arena/HeroOnDais.h"
#include "ui/arena/PVPActorSprite.h"
#include "ui/arena/PVPArrayLayer.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Toast.h"

using namespace engine;

PVPActorLayer* PVPActorLayer::create(std::shared_ptr<const PVPActorData> opponent) {
    return makeInit<PVPActorLayer>(std::move(opponent));
}

bool PVPActorLayer::init(std::shared_ptr<const PVPActorData> opponent) {
    if (!VxLayer::init()) return false;
    opponent_ = std::move(opponent);
    const Vec2 middle = screenMiddle();
    addPanel(this, "new_ui/pvp/pvp_bg3.png");
    addChild(PVPActorSprite::create(middle + Vec2{-118, 60}, opponent_, false));
    // The count starts 5 after the caption's measured width, so captions of any length fit.
    const auto addCount = [&](float y, const char* key, int count) {
        const TextLook look{.size = 16, .anchor = Anchors::Left, .outline = RulesPage::kOutline};
        const Label* const caption = addTo(this, textAt(middle + Vec2{-180, y}, LL(key), look));
        addChild(textAt(caption->position() + Vec2{caption->contentSize().width + 5, 0},
                        std::to_string(count), look));
    };
    addCount(-80, "pvpvictorytimes", opponent_->WinNum);
    addCount(-115, "pvpdefeattimes", opponent_->LoseNum);
    addHeroes();
    addChild(
        pictureButton("new_ui/zmzy/zmzy_ban1.png", middle + Vec2{100, -102}, [this] { callBackFight(); }));
    addChild(closeButton(middle + Vec2{218, 146}, this));
    atDayEnd(this);
    return true;
}

void PVPActorLayer::addHeroes() {
    constexpr int kAcross = 3;
    int slot = 0;
    for (const auto& [heroId, hero] : opponent_->opponentHeroes) {
        // The figure is drawn from the player's own data for that hero, so ids without it are
        // skipped, as are mirror heroes.
        const HistoryActor* const own = heroWithId(heroId);
        if (!own || own->heroType == HeroTypes::Mirror) continue;
        // Three to a row: slot 4 is column 1 of row 1 and lies at 100, -17 from the screen's
        // middle.
        const Vec2 at = screenMiddle() + Vec2{static_cast<float>(25 + 75 * (slot % kAcross)),
                                              static_cast<float>(64 - 81 * (slot / kAcross))};
        // Only shown heroes advance the slot, so skipped ones leave no gap.
        ++slot;
        addChild(heroOnDais(at, *own, {hero.Gender, hero.Fashion1, hero.Fashion2}));
        addChild(textAt(at + Vec2{12, 35}, std::to_string(hero.LV),
                        {.size = 14, .anchor = Anchors::Left, .outline = Colors::Black}));
        // Grades below 1 take the colour of grade 1.
        const Color color = heroGradeColor(std::max(hero.Quality, 1));
        addChild(textAt(at + Vec2{0, -10}, heroId == kLordId ? opponent_->Name : shownNameOf(heroId - 1),
                        {.size = 16, .color = color, .outline = Colors::Black}));
    }
}

void PVPActorLayer::callBackFight() {
    PVPData& arena = *PVPData::getInstance();
    // Missing attempts are reported first. RandID must be above the opponent's RankID: 10 against
    // 9 may fight, 10 against 10 or 12 is refused.
    const char* const obstacle = arena.EntryTimes <= 0               ? "pvptimesnotenough"
                                 : arena.RandID <= opponent_->RankID ? "noselectyourself"
                                                                     : nullptr;
    if (obstacle) {
        refuseWith(LL(obstacle));
        return;
    }
    arena.SelectRank = opponent_->RankID;
    // The parent is needed for the new layer, so this one removes itself last.
    parent()->addChild(PVPArrayLayer::create(PVPData::kAttack, true));
    removeFromParent();
}
