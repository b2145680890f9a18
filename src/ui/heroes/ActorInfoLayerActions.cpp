// What a hero's page leads to: equipment, enchanting, practice, the wardrobe and promotion.
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/equipment/EquipFashionLayer.h"
#include "ui/equipment/NetEquipLayer.h"
#include "ui/heroes/ActorEnchantLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ActorJoinOwnLayer.h"
#include "ui/heroes/ActorPracticeLayer.h"
#include "ui/heroes/ActorSourceLayer.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/heroes/SoulRequest.h"
#include "ui/items/GoodsInfoLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

// A null screen stands for both a layer that could not be created and a condition that the caller
// found unmet. The refusal text is an argument, so it is built even when the screen opens.
void showOrWarn(Layer* screen, const std::string& refusal) {
    screen ? SceneHandler::getInstance()->addFuncLayer(screen) : refuseWith(refusal);
}

/// The categories that the hero may wear in a slot.
std::string GetActorCanUseGoods(const HistoryActor& hero, int goodsType) {
    // Accessories get one fixed wording instead of a list of categories.
    if (goodsType == kGoodsAccessory) return LL("fuzhu");
    std::string names;
    // Categories without a row, for another slot or not open to this hero are passed over. The
    // separator goes before each name but the first, so an empty result means that nothing fits.
    for (const auto& [number, category] : qmData->equipTypeIndex)
        if (const ItemType* const row = qmData->dic_itemType.row(category);
            row && row->itpos == goodsType && hero.isEquipEnable(nullptr, category))
            names += (names.empty() ? "" : LL("dunhao")) + row->itname;
    return names;
}

void fillPromotionQuestion(Sprite* panel, int held, int needed) {
    const float x = middleOf(*panel).x;
    panel->addChild(textAt({x, 146}, LL("wjjjktsnl")));
    panel->addChild(sharedPicture("new_ui/hero/icon_soul.png", {x - 22, 110}, Anchors::Right));
    panel->addChild(textAt({x - 18, 110}, formatText("%d/%d", held, needed),
                           {.size = 16, .color = Colors::Cyan, .anchor = Anchors::Left}));
}

}  // namespace

void ActorInfoLayer::addActions() {
    constexpr int kPracticeSwitch = 3, kEnchantSwitch = 4;
    const struct {
        const char* picture;
        void (ActorInfoLayer::*click)();
        bool offered;
    } actions[] = {
        {"new_ui/hero/hero_icon4.png", &ActorInfoLayer::clickEnchantMenu,
         history->isSystemOpen(kEnchantSwitch)},
        {"new_ui/hero/hero_icon2.png", &ActorInfoLayer::clickCultivationMenu,
         history->isSystemOpen(kPracticeSwitch)},
        {"new_ui/hero/hero_icon3.png", &ActorInfoLayer::clickEquipmentMenu, true},
        {"new_ui/hero/hero_icon1.png", &ActorInfoLayer::clickPromoteMenu, true},
    };
    Vec2 place{337, 60};
    for (const auto& action : actions) {
        if (action.offered) {
            page_->addChild(sharedPicture("new_ui/hero/hero_icon_bg.png", place));
            page_->addChild(pictureButton(action.picture, place, [this, click = action.click] {
                // The guide is asked on each tap rather than when the buttons are built, so they
                // start to work as soon as it has ended.
                if (!inGuidedStart()) (this->*click)();
            }));
        }
        // The place moves on even when an action is not offered, so the others keep their
        // positions: equipment stands at 337 + 2 * 68 = 473 whether or not the first two are open.
        place.x += 68;
    }
}

// Only the player's own page leads to a change of equipment; the other modes just show what is
// worn. The slot indexes both equipSlots and slotKindMasks, so the two must keep the same order.
void ActorInfoLayer::AddGoodsInfoLayer(size_t slot) {
    playSound(Button::kClick);
    if (mode_ != HeroPageMode::Own)
        return addChild(GoodsInfoLayer::create(hero_->equipSlots[slot], *hero_, GoodsInfoLayer::Worn));
    const int type = HistoryActor::slotKindMasks[slot];
    showOrWarn(NetEquipLayer::create(hero_, this, type),
               formatText(LL("myshwjdzb"), GetActorCanUseGoods(*hero_, type)));
}

void ActorInfoLayer::clickEnchantMenu() {
    constexpr int kLeastQuality = 4;
    if (refusedInSeason()) return;
    // A hero below quality 4 takes the null branch and gets the refusal. The layer reports back to
    // this page, whose updateShow() redraws the hero after each level.
    showOrWarn(hero_->quality >= kLeastQuality ? ActorEnchantLayer::create(hero_, this) : nullptr,
               LL("enchantnotopen"));
}

void ActorInfoLayer::clickCultivationMenu() {
    if (refusedInSeason()) return;
    const auto& qualities = qmData->net_hero_quality;
    // The last key of the table counts as the highest quality: if it ended at 6, a hero of quality
    // 5 would be refused and one of 6 let in. The test for an empty table must come first, since
    // std::prev of its end would be undefined.
    const bool highest = qualities.empty() || hero_->quality >= std::prev(qualities.end())->first;
    showOrWarn(highest ? ActorPracticeLayer::create(hero_, this) : nullptr, LL("practiceopennotice"));
}

void ActorInfoLayer::clickEquipmentMenu() {
    showOrWarn(EquipFashionLayer::create(hero_, this), LL("wjwkfsz"));
}

void ActorInfoLayer::clickPromoteMenu() {
    if (refusedInSeason()) return;
    const NetHeroQuality* const row = qmData->net_hero_quality.row(hero_->quality);
    // The price of the step stands in the row of the present quality. The row above is looked up
    // only to learn whether there is a quality to rise to.
    if (!row || !qmData->net_hero_quality.row(hero_->quality + 1)) return refuseWith(LL("wjyddzgpz"));

    const int heroId = hero_->actorId + 1;
    const int held = history->chipSouls->GetActorChipNumByActorId(heroId), needed = row->rankSoul;
    // Exactly the needed number is enough. With 20 souls of 30 the tap opens the sources of this
    // hero's souls instead of the question.
    if (held < needed)
        return SceneHandler::getInstance()->addFuncLayer(
            ActorSourceLayer::create(heroId, held, needed, this));
    // Nothing is sent until the question is confirmed. heroId is captured by value, so the request
    // concerns the hero who was asked about, whatever hero_ points to by then.
    const auto promote = [this, heroId] {
        addOrUpHero(this, heroId, SoulUse::Promote, [this, heroId] { promoted(heroId); });
    };
    PopLayer::open(
        PopType::Promote, this,
        {.fill = [=](Sprite* panel) { fillPromotionQuestion(panel, held, needed); }, .confirmed = promote});
}

// The hero's new quality must already be booked when this runs, because ActorJoinOwnLayer reads it
// while it is being created. The redraw then reaches the page and its owner.
void ActorInfoLayer::promoted(int heroId) {
    SceneHandler::getInstance()->addFuncLayer(ActorJoinOwnLayer::create(heroId, ActorJoinOwnLayer::Promoted));
    updateParentShow();
    updateMoneyShow();
}
