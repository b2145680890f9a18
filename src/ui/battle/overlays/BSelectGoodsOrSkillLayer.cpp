/*
 * Lets the player pick a skill of the current unit, or an item, from a scrolling grid. The entries
 * are gathered once in init, the list builds its tiles from them, and a tap, the close button or a
 * touch outside the panel leads to choose. That removes the layer and passes the table row, or
 * null, to the controller. The tap handlers point into entries_, so it must not change while the
 * layer is shown.
 */
#include "ui/battle/overlays/BSelectGoodsOrSkillLayer.h"

#include <cmath>

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "battle/flow/BattleControler.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

constexpr Color kChooserInk{153, 51, 0};
constexpr float kHeadingY = 355;

/// The icon and the bar of one of a unit's pools.
struct PoolLook {
    const char *icon, *bar;
};
constexpr PoolLook kHpLook{"new_ui/battle/use_hp.png", "new_ui/battle/use_box_hp.png"},
    kMpLook{"new_ui/battle/use_mp.png", "new_ui/battle/use_box_mp.png"},
    kEnergyLook{"new_ui/battle/use_sp.png", "new_ui/battle/use_box_sp.png"};

// The bar is anchored at its left end and scaled by its share: 30 of 120 gives 0.25. A pool with a
// maximum of 0 shows an empty bar instead of dividing by it.
void addPool(Node* panel, float x, const PoolLook& look, int value, int most) {
    const Sprite* const icon = addTo(panel, sharedPicture(look.icon, {x, kHeadingY}));
    Sprite* const box =
        addTo(panel, sharedPicture("new_ui/battle/use_box.png",
                                   {std::floor(x + middleOf(*icon).x + 3), kHeadingY}, Anchors::Left));
    addTo(box, sharedPicture(look.bar, {4, middleOf(*box).y}, Anchors::Left))
        ->setScaleX(most == 0 ? 0 : static_cast<float>(value) / static_cast<float>(most));
    box->addChild(textAt(middleOf(*box), formatText("%d/%d", value, most), {.size = 16}));
}

// The order matters: a skill with times of 1 or more shows that icon, whatever else it costs.
// After that frenzy shows health, interception shows energy, and the rest show magic.
const char* costIconOf(const SkillAttr& skill) {
    if (skill.times >= 1) return "new_ui/battle/use_sycs.png";
    if (skill.seid == SkillKinds::Frenzy) return kHpLook.icon;
    return skill.seid == SkillKinds::Intercept ? kEnergyLook.icon : kMpLook.icon;
}

void addSlotFace(Node* slot, const std::string& name, const std::string& icon, const std::string& effect) {
    const auto [x, y] = middleOf(*slot);
    const Size room{slot->contentSize().width - 12, 0};
    slot->addChild(fitText(textAt({x, slot->contentSize().height - 18}, name, {.color = kChooserInk}), room));
    addTo(slot, dataPicture(icon, {x, y - 5}))->setScale(0.9f);
    slot->addChild(fitText(textAt({x, 17}, effect, {.size = 14, .color = {255, 153, 0}}), room));
}

void addSlotNumber(Node* slot, int number) {
    Sprite* const digits = numberSprite(number, true, 1);
    // The number is anchored at its right end, so shorter ones get a wider margin: 7 gets 11, 42
    // gets 8 and 150 gets 5.
    const float margin = number >= 100 ? 5.f : number >= 10 ? 8.f : 11.f;
    digits->setAnchor(Anchors::Right);
    digits->setPosition({slot->contentSize().width - margin, 36});
    slot->addChild(digits);
}

}  // namespace

BSelectGoodsOrSkillLayer* BSelectGoodsOrSkillLayer::create(BattleControler* controler, int tab) {
    return makeInit<BSelectGoodsOrSkillLayer>(controler, tab);
}

bool BSelectGoodsOrSkillLayer::init(BattleControler* controler, int tab) {
    if (!VxLayer::init()) return false;
    controler_ = controler;
    unit_ = history->curActor;
    // Any tab other than the goods tab counts as skills.
    showsSkills_ = tab != kGoodsTab;
    // Clears the mark that an earlier choice left before the unit's skills are listed; choose sets
    // it again.
    if (showsSkills_) unit_->setIsCopySkill(false);
    entries_ = showsSkills_ ? GetSkillDateList(*unit_) : GetGoodsDateList();

    panel_ = addPanel(this, "new_ui/battle/use_bg1.png");
    addHeading();
    const auto [width, height] = panel_->contentSize();
    panel_->addChild(closeButton({width - 20, height - 20}, [this] { choose(nullptr); }));
    panel_->addChild(ListView::create(
        {.view = {15, 25, 590, 300}, .tile = {148, 116}, .across = 4}, static_cast<int>(entries_.size()),
        [this](Node& tile, int index) { fillSlot(tile, entries_[static_cast<size_t>(index)]); }));
    return true;
}

void BSelectGoodsOrSkillLayer::addHeading() {
    const Sprite* const title = addTo(
        panel_, sharedPicture(showsSkills_ ? "new_ui/battle/use_skill.png" : "new_ui/battle/use_item.png",
                              {0, kHeadingY}, Anchors::Left));
    constexpr float kPools = 220;
    if (ActorAttr* const hero = qmData->dic_hero.row(unit_->actorId)) {
        // The name gets what is left between the title and the pools: a title 120 wide starts it
        // at 130 and leaves 74. A unit without a hero row has no name here, but still shows its
        // pools.
        const float start = title->contentSize().width + 10;
        panel_->addChild(fitText(
            textAt({start, kHeadingY}, getActorName(*hero), {.color = kChooserInk, .anchor = Anchors::Left}),
            {kPools - 16 - start, 0}));
    }

    addPool(panel_, kPools, kHpLook, currentHp(*unit_), totalHp(*unit_));
    // Units with energy or a raised shield show energy in place of magic, measured against their
    // total of BaseMp.
    if (unit_->getHadEnergy() || unit_->getRaiseShield())
        addPool(panel_, 412, kEnergyLook, unit_->getActorIdAttributeValue("ACTOR_CUR_ENERGY"),
                unit_->getTotalAbility(Ability::BaseMp));
    else
        addPool(panel_, 412, kMpLook, currentMp(*unit_), totalMp(*unit_));
}

// Both lookups are dereferenced unchecked, so an entry must name an existing row. Skill ids count
// from 1 and need the -1, while item ids are used as they are.
void BSelectGoodsOrSkillLayer::fillSlot(Node& tile, const GoodsOrSkillDate& entry) {
    Sprite* const slot = addTo(&tile, sharedPicture("new_ui/battle/use_bg2.png", {73, 58}));
    if (showsSkills_) {
        const SkillAttr& skill = *qmData->dic_skill.row(entry.id - 1);
        addSlotFace(slot, skill.name, formatText("img/Skill/%d.png", skill.imageIndex + 1), skill.effTxt);
        // For a unit already in frenzy the skill switches it off, so neither number nor cost is
        // shown.
        const bool endsFrenzy = skill.seid == SkillKinds::Frenzy && unit_->buffFlags[States::Frenzy];
        if (!endsFrenzy) {
            addSlotNumber(slot, entry.number);
            slot->addChild(
                sharedPicture(costIconOf(skill), {slot->contentSize().width - 5, 58}, Anchors::Right));
        }
    } else {
        const GoodsItem& goods = *qmData->dic_item.row(entry.id);
        addSlotFace(slot, goods.name, history->GetGoodsImagePath(entry.id), goods.ueidTxt);
        addSlotNumber(slot, entry.number);
    }

    if (entry.isCopy)
        slot->addChild(sharedPicture("new_ui/battle/use_skxs.png", {14, middleOf(*slot).y - 5}));
    // A disabled entry gets no tap handler, only a cover drawn above the rest of the slot.
    if (entry.enabled)
        onTap(slot, [this, &entry] { choose(&entry); }, {TapSprite::kAnyReach, 4});
    else
        slot->addChild(sharedPicture("new_ui/battle/use_bg2_1.png", middleOf(*slot)), 1);
}

void BSelectGoodsOrSkillLayer::choose(const GoodsOrSkillDate* entry) {
    // One touch can reach this twice, say through a button and through onTouchEnded. After the
    // first time the layer has no parent, so the controller hears a single choice.
    if (!parent()) return;
    removeFromParent();
    if (!showsSkills_) return controler_->SelectGood(entry ? qmData->dic_item.row(entry->id) : nullptr);
    // Set before SelectSkill, so that the controller finds the mark up to date. Choosing nothing
    // clears it.
    unit_->setIsCopySkill(entry && entry->isCopy);
    controler_->SelectSkill(entry ? qmData->dic_skill.row(entry->id - 1) : nullptr);
}

bool BSelectGoodsOrSkillLayer::onTouchBegan(Touch& touch) {
    playSound(Button::kClick);
    // Only where the touch begins counts: a finger that slides off the panel doesn't close it.
    touchedOutside_ = !panel_->content().contains(touch.locationIn(*panel_));
    return true;
}

void BSelectGoodsOrSkillLayer::onTouchEnded(Touch&) {
    if (touchedOutside_) choose(nullptr);
}
