/*
 * Assembles the card of a hero from portrait, name plate, bars and equipment slots. The page mode
 * decides what is added: Own makes the slots changeable, while Battle shows the side and the
 * running states and looks for an uncapped level. Taps go back to the caller through the function
 * it passes, with the slot's index.
 */
#include "ui/heroes/HeroCard.h"

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/Sides.h"
#include "model/unit/Vitals.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

// Chooses both the card's background and its second bar, so the two must ask the same question.
static bool showsEnergy(const HistoryActor& hero) {
    return hero.getHadEnergy() || hero.getRaiseShield();
}

HeroCard* HeroCard::create(const HistoryActor& hero, HeroPageMode mode, const SlotTapped& tapped) {
    HeroCard* const card = make<HeroCard>();
    card->addChild(sharedPicture(
        showsEnergy(hero) ? "new_ui/img_global/hero_bg5.png" : "new_ui/img_global/hero_bg3.png", {439, 178}));
    Sprite* const portrait = addTo(card, dataPicture(hero.getFacePath(), {352, 258}));
    portrait->setFlippedX(true);
    portrait->setScale(0.55f);
    card->addChild(heroNamePlate({488, 310}, hero.quality,
                                 formatText("%s %d", shownNameOf(hero.actorId), levelOf(hero))));
    addTo(card, sharedPicture(jobPicture(hero.GetActorJobImgId()), {316, 304}))->setScale(0.8f);
    card->addBars(hero, mode);
    for (size_t slot = 0; slot < HistoryActor::kEquipmentSlots; ++slot)
        card->addSlot(hero, slot, mode == HeroPageMode::Own, tapped);
    if (mode == HeroPageMode::Battle) card->addBattleState(hero);
    return card;
}

void HeroCard::addBars(const HistoryActor& hero, HeroPageMode mode) {
    addBar(274, "shengming", "new_ui/hero/strip_hp.png", currentHp(hero), totalHp(hero));
    if (showsEnergy(hero))
        addBar(249, "nengliang", "new_ui/hero/strip_sp.png",
               hero.getActorIdAttributeValue("ACTOR_CUR_ENERGY"), hero.getTotalAbility(Ability::BaseMp));
    else
        addBar(249, "fali", "new_ui/hero/strip_mp.png", currentMp(hero), totalMp(hero));

    // A war may cap the level; the experience is still that of the real one.
    const int uncapped = mode == HeroPageMode::Battle ? hero.getActorIdAttributeValue("ACTOR_OLDLEVEL") : 0;
    // Outside a battle, or with no old level recorded, levelOf serves. A hero of level 60 capped
    // to 40 still measures its experience against 60.
    addBar(224, "jingyan", "new_ui/hero/strip_exp.png", hero.experience,
           experienceNeeded(uncapped > 0 ? uncapped : levelOf(hero)));
}

// The fill shows the share and the text the plain figures, so 30 of 120 fills a quarter and reads
// 30/120.
void HeroCard::addBar(float y, const char* caption, const char* fill, int value, int most) {
    addChild(textAt({404, y}, LL(caption), {.size = 16, .anchor = Anchors::Left}));
    Sprite* const bar =
        addTo(this, filledBar({506, y}, "new_ui/hero/strip_bg.png", fill, barShare(value, most)));
    bar->addChild(
        textAt(middleOf(*bar), formatText("%d/%d", value, most), {.size = 14, .outline = Colors::Black}));
}

void HeroCard::addSlot(const HistoryActor& hero, size_t slot, bool changeable, const SlotTapped& tapped) {
    // The guide points at these places.
    Sprite* const box = addTo(this, sharedPicture("new_ui/img_global/item_box_bg2.png",
                                                  {348 + 91 * static_cast<float>(slot), 159}));
    const Vec2 middle = middleOf(*box);
    const HistoryGoods& item = hero.equipSlots[slot];
    // An empty slot answers taps just where it can be changed. The function is copied, since the
    // caller's reference may be gone when a tap comes.
    if (changeable || item.isGoods())
        onTap(box, [tapped, slot] { tapped(slot); }, {TapSprite::kAnyReach, TapSprite::kAnyReach});
    if (!item.isGoods()) {
        // Slots count from 0 and their pictures from 1: slot 0 shows a1.png.
        box->addChild(dataPicture(formatText("img/Items/a%d.png", slot + 1), middle));
        if (changeable) box->addChild(sharedPicture("new_ui/hero/hero_add.png", middle));
        return;
    }

    box->addChild(dataPicture(formatText("img/Items/%d.png", item.getImageId()), middle));
    box->addChild(textAt({middle.x, -2}, item.getGoodAttr()->GetSpecialEffectName(),
                         {.size = 16, .color = Colors::DarkRed, .anchor = Anchors::Top}));
    // Stars are shown for weapons and armour alone. One star passes quality 0 to the glow without
    // reading a star row; from two on the row decides.
    if (const int star = item.starLevel(); star >= 1 && isWeaponOrArmour(item)) {
        box->addChild(qualityGlow(middle, star >= 2 ? starLevelRow(star).quality : 0));
        box->addChild(largeStar({middle.x, 10}, star));
    }
    if (item.getStoneID() == 0) return;
    Sprite* const stone = addTo(box, Sprite::create(getGoodsTexture(item.getStoneID())));
    // Twice the middle is the box's height, so the stone sits 12 from the left and 12 from the
    // top: in a box 80 high, at y 68.
    stone->setPosition(12, 2 * middle.y - 12);
    stone->setScale(0.3f);
}

void HeroCard::addBattleState(const HistoryActor& unit) {
    // Any side but Own and Enemy counts as a friend.
    addChild(sharedPicture(unit.side == Sides::Own     ? "new_ui/hero/icon_we.png"
                           : unit.side == Sides::Enemy ? "new_ui/hero/icon_enemy.png"
                                                       : "new_ui/hero/icon_friend.png",
                           {56, 360}));
    std::string states;
    // Buffs with no rounds left are passed over, so a hero with spent ones alone reads the same as
    // one with none.
    for (const auto& [buffId, buff] : unit.buffs)
        if (buff.roundsLeft > 0) states += qmData->buff(buffId).name + ' ';
    addChild(textAt({312, 88}, states.empty() ? LL("zhengchang") : states,
                    {.size = 16, .anchor = Anchors::TopLeft, .box = {260, 60}}));
}
