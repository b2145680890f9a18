/*
 * Shows a hero's skill or trait on the sheet and lets an own hero's unlocked skill be raised. init
 * decides whether the upgrade part exists, and showLevel then fills in both the sheet and that
 * part. A tap on the button either leads to the gold exchange or sends a request, whose answer
 * updates the hero and the gold before showLevel runs again. The hero is kept as a pointer and
 * must outlive the layer.
 */
#include "ui/heroes/SkillInfoLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "net/BlankResult.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/payments/GoldExchangeLayer.h"

using namespace engine;

SkillInfoLayer* SkillInfoLayer::create(const SkillInfo& entry, HistoryActor* hero, HeroPageMode mode,
                                       EventDelegate* owner) {
    return makeInit<SkillInfoLayer>(entry, hero, mode, owner);
}

bool SkillInfoLayer::init(const SkillInfo& entry, HistoryActor* hero, HeroPageMode mode,
                          EventDelegate* owner) {
    if (!initSheet(entry, *hero, 180)) return false;
    hero_ = hero;
    owner_ = owner;
    if (mode != HeroPageMode::Own)
        onTap(this, [this] { removeFromParent(); }, {TapSprite::kAnyReach, TapSprite::kAnyReach});
    // A trait is finished here; what follows reads the skill.
    if (!entry.skill) return true;
    if (mode == HeroPageMode::Own && !entry.isLockedFor(*hero) && entry.skill->upgradable == 1)
        addUpgradePart();
    // Comes after the upgrade part, whose price and button state it fills in.
    showLevel();
    return true;
}

// A locked skill is described at level 1, without asking the hero for a level.
int SkillInfoLayer::level() const {
    return entry_.isLockedFor(*hero_) ? 1 : hero_->GetCurSkillLevel(entry_.id());
}

int SkillInfoLayer::price() const {
    return valueAt(qmData->net_skill_gold, level());
}

void SkillInfoLayer::addUpgradePart() {
    const float x = middleOf(*panel_).x;
    Sprite* const plate = addTo(panel_, sharedPicture("new_ui/img_global/hero_bg4.png", {x, 76}));
    plate->addChild(sharedPicture("new_ui/img_global/icon_gb.png", {10, middleOf(*plate).y}, Anchors::Left));
    costLabel_ = addTo(plate, textAt(middleOf(*plate), "", {.size = 16, .color = Colors::Yellow}));
    upgradeButton_ = addTo(panel_, plateButton(1, {x, 36}, [this] { ClickLevelUpMenu(); },
                                               {.caption = "new_ui/img_text/imgtxt5_3.png",
                                                .heldCaption = "new_ui/img_text/imgtxt5_4.png",
                                                .grey = true}));
}

void SkillInfoLayer::showLevel() {
    const auto value = [this](int kind) { return entry_.skill->getTotalSkillHurt(hero_, kind); };
    showSkill(level(), {value(1), value(2), value(3)});
    if (!upgradeButton_) return;
    const NetSkillUpgrade* const upgrade = qmData->net_skill_upgrade.row(entry_.id());
    costLabel_->setText(std::to_string(price()));
    // The skill's level has to stay upLimit below the hero's. With a hero of level 30 and a limit
    // of 10, the button works up to skill level 20, so 21 can be reached. Without an upgrade row
    // it stays disabled.
    upgradeButton_->setEnabled(upgrade && level() <= levelOf(*hero_) - upgrade->upLimit);
}

static void takeSkillLevel(HistoryActor& hero, const SkillInfo& entry, const Json::Value& result) {
    const int id = entry.id();
    ChessPlayNetSound(kRaisedSound);
    tellNews(formatText(LL("sdjsjcg"), entry.skill->name));
    takeMember(history->gold, result, "gold");
    hero.SetCurSkillLevel(id, -1, 1);
    // A hero without an own level for the skill counts as level 1, so the first upgrade stores 2.
    hero.SetSelfSkillLevel(id, hero.SelfSkillLevelIsNull(id) ? 2 : hero.GetSelfSkillLevel(id) + 1, 0);
}

void SkillInfoLayer::ClickLevelUpMenu() {
    if (history->gold < price()) {
        GoldExchangeLayer::open(owner_);
        // Comes last, since the layer may be gone once it has left its parent.
        return removeFromParent();
    }
    Ask(this, "upSkill",
        SignedRequest()
            .add("id", entry_.id())
            .add("slv", levelThatTeaches(*hero_, *entry_.skill))
            .add("hid", hero_->actorId + 1)
            .addToken())
        .spends()
        .then(unlessBlank([this](const Json::Value& result) {
            takeSkillLevel(*hero_, entry_, result);
            owner_->updateMoneyShow();
            // Reads the new level and gold, so it must follow takeSkillLevel. The price and the
            // button then fit the next upgrade.
            showLevel();
        }));
}
