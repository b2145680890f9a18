/*
 * Shows one hero on a page with a card, three tabs and arrows to the neighbouring heroes. The page
 * draws from hero_, and after a change of the hero or of that pointer UpdateCurrentDate() rebuilds
 * the card and the panes. Changes made in child layers come back through updateShow() and
 * updateParentShow(), the latter passing them on to the owner. During the guided start the tabs do
 * not react, and closing the page leads to the second battle instead of back.
 */
#include "ui/heroes/ActorInfoLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/Sides.h"
#include "model/wars/GuideTool.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/heroes/ActorOccuInfoLayer.h"
#include "ui/heroes/ActorTableView.h"
#include "ui/heroes/HeroCard.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/heroes/SkillInfoLayer.h"
#include "ui/heroes/SkillTableView.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

enum HeroTab { kAttributeTab, kSkillTab, kJobTab, kHeroTabs };
// Draw order for what must stay above the card, whose holder is added at the default order.
constexpr int kOverHeroCard = 1;

// In battle the neighbours come from the unit's own side, so the arrows never cross from one side
// to another. A unit of any other side has no neighbour, and the arrows then do nothing.
HistoryActor* neighbourOnSide(const HistoryActor* unit, bool next) {
    switch (unit->side) {
        case Sides::Own:
            return next ? history->getNextOwn(unit) : history->getPreOwn(unit);
        case Sides::Friendly:
            return next ? history->getNextFriend(unit) : history->getPreFriend(unit);
        case Sides::Enemy:
            return next ? history->getNextEnemy(unit) : history->getPreEnemy(unit);
        default:
            return nullptr;
    }
}

}  // namespace

ActorInfoLayer* ActorInfoLayer::create(HistoryActor* hero, HeroPageMode mode, EventDelegate* owner) {
    return makeInit<ActorInfoLayer>(hero, mode, owner);
}

// Hero ids start at 1 and are one above actorId, so id 1 is the hero whose actorId is 0. The page
// gets no owner here.
void ActorInfoLayer::openLord() {
    SceneHandler::getInstance()->addFuncLayer(create(heroWithId(1), HeroPageMode::Own, nullptr));
}

bool ActorInfoLayer::init(HistoryActor* hero, HeroPageMode mode, EventDelegate* owner) {
    if (!hero || !VxLayer::init()) return false;
    hero_ = hero;
    mode_ = mode;
    owner_ = owner;
    if (mode == HeroPageMode::Battle)
        Director::instance().setTimeScale(1);  // a held finger hurries the battle
    // Outside this case the list stays empty, and the arrows have nowhere to go until
    // setActorList() fills it. In battle the list is not consulted.
    if (mode == HeroPageMode::Own && hero->side == Sides::Own) heroIds_ = GetOwnActorList();

    page_ = addPanel(this, "new_ui/img_global/global_bg.png");
    page_->addChild(sharedPicture("new_ui/img_text/bt1_2.png", {middleOf(*page_).x, 364}));
    page_->addChild(closeButton({600, 358}, [this] { clickCloseLayer(); }), kOverHeroCard);
    // An empty holder, so that the card can be replaced later without touching the rest of the
    // page.
    card_ = addTo(page_, Node::create());
    if (mode == HeroPageMode::Own) addActions();
    addTabs();
    addArrows();
    if (inGuidedStart() && mode != HeroPageMode::Battle) addGuideStrip();
    // Uses card_, panes_ and tabs_, so it has to come after addTabs().
    UpdateCurrentDate();
    updateGuide();
    return true;
}

bool ActorInfoLayer::inGuidedStart() {
    return GuideTool::getInstance()->getIsOpenGuide();
}

void ActorInfoLayer::addTabs() {
    const auto caption = [](int number) { return formatText("new_ui/img_text/imgtxt3_%d.png", number); };
    Sprite* const panel =
        addTo(page_, sharedPicture("new_ui/img_global/hero_bg2.png", {156, 184}), kOverHeroCard);
    tabTitle_ = addTo(page_, sharedPicture("new_ui/img_text/subtitle_4.png", {156, 324}));
    panes_ = addTo(panel, Panes::create([this](int tab) { return makeTab(tab); }));
    tabs_ = addTo(page_, Tabs::create([this](int tab) {
                      showPicture(tabTitle_, formatText("new_ui/img_text/subtitle_%d.png", 4 + tab));
                      panes_->show(tab);
                  }));
    for (int tab = 0; tab < kHeroTabs; ++tab) {
        constexpr const char* kChosen = "new_ui/img_global/global_ban4.png";
        // Captions come in pairs: tab 1 takes imgtxt3_3 at rest and imgtxt3_4 when held, and its
        // title is subtitle_5. The button itself is silent because the click must not sound when
        // the guide ignores the tap; the handler plays it after that check.
        Button* const button =
            pictureButton("new_ui/img_global/global_ban3.png", {72 + 84 * static_cast<float>(tab), 37}, {},
                          {.held = kChosen,
                           .disabled = kChosen,
                           .caption = caption(2 * tab + 1),
                           .heldCaption = caption(2 * tab + 2),
                           .sound = Button::kSilent});
        tabs_->add(button)->setPressed([this, tab] {
            if (inGuidedStart()) return;
            playSound(Button::kClick);
            tabs_->choose(tab);
        });
    }
    tabs_->choose(kAttributeTab);
}

// A pane is built for the hero of the moment, which is why UpdateCurrentDate() has to drop the
// panes when hero_ changes. The skill tab is the case left over after the other two.
Node* ActorInfoLayer::makeTab(int tab) {
    if (tab == kAttributeTab) return ActorTableView::create(*hero_);
    if (tab == kJobTab) return ActorOccuInfoLayer::create(*hero_);
    return SkillTableView::create(*hero_, [this](const SkillInfo& entry) { AddSkillInfoLayer(entry); });
}

void ActorInfoLayer::addArrows() {
    for (const bool next : {false, true}) {
        const Vec2 place{next ? page_->contentSize().width - 10 : 10, middleOf(*page_).y};
        addTo(page_, screenEffect("special_eff", "hd1", place), kOverHeroCard)->setTurn(next ? 180 : 0);
        // The visible arrow is only an effect; this fully transparent picture at the same place is
        // what takes the touch.
        Sprite* const area = sharedPicture("new_ui/img_global/switch1.png");
        area->setOpacity(0);
        const auto step = [this, next] {
            HistoryActor* const other = GetSortActor(next);
            if (!other) return;
            hero_ = other;
            UpdateCurrentDate();
        };
        page_->addChild(Button::create(area, nullptr, nullptr, place, step), kOverHeroCard);
    }
}

void ActorInfoLayer::addGuideStrip() {
    // One order higher than the tab panel and the arrows, so the strip is drawn over both.
    Sprite* const strip =
        addTo(page_, sharedPicture("new_ui/hero/background.png", {0, 164}, Anchors::Left), kOverHeroCard + 1);
    const auto [width, height] = strip->contentSize();
    strip->addChild(textAt({width / 2 - 16, height / 2}, LL("happyleyltaix5"), {.size = 22}));
    strip->addChild(sharedPicture("new_ui/hero/backArrow.png", {width, height / 2}, Anchors::Right));
}

// All three panes are forgotten, but only the current one is shown again here; the others are made
// when their tab is chosen.
void ActorInfoLayer::UpdateCurrentDate() {
    card_->removeAllChildren();
    card_->addChild(HeroCard::create(*hero_, mode_, [this](size_t slot) { AddGoodsInfoLayer(slot); }));
    for (int tab = 0; tab < kHeroTabs; ++tab) panes_->forget(tab);
    panes_->show(tabs_->current());
}

// Steps through heroIds_ as a ring. With five heroes, going back from place 0 gives (0 + 4) % 5 =
// 4, the last; adding count - 1 instead of subtracting 1 keeps the unsigned value from wrapping. A
// hero who is not in the list is found at count, which the remainder turns into place 0, so "next"
// leads to place 1. The check for an empty list must come first, as it would otherwise divide by
// zero.
HistoryActor* ActorInfoLayer::GetSortActor(bool next) const {
    if (mode_ == HeroPageMode::Battle) return neighbourOnSide(hero_, next);
    if (heroIds_.empty()) return nullptr;
    const size_t count = heroIds_.size();
    const size_t place =
        static_cast<size_t>(std::ranges::find(heroIds_, hero_->actorId + 1) - heroIds_.begin()) % count;
    return heroWithId(heroIds_[(place + (next ? 1 : count - 1)) % count]);
}

void ActorInfoLayer::AddSkillInfoLayer(const SkillInfo& entry) {
    playSound(Button::kClick);
    addChild(SkillInfoLayer::create(entry, hero_, mode_, this));
}

// heroChanged_ is what allows the guided start to go on when the page is closed.
void ActorInfoLayer::updateShow(int) {
    heroChanged_ = true;
    UpdateCurrentDate();
}

// The top bar is redrawn only for actorId 0, the same hero that openLord() shows; other heroes
// concern just this page and its owner.
void ActorInfoLayer::updateParentShow() {
    UpdateCurrentDate();
    if (TitleBarLayer* const bar = TitleBarLayer::inSlot(BarSlot::Hub); bar && hero_->actorId == 0)
        bar->UpdataFashionShow();
    owner_->updateParentShow();
}

void ActorInfoLayer::RemoveAllParentLayer() {
    owner_->RemoveAllParentLayer();
    removeFromParent();
}

void ActorInfoLayer::clickCloseLayer() {
    if (inGuidedStart() && mode_ != HeroPageMode::Battle) {
        // He may have no weapon to put on, or the server may refuse it.
        constexpr int kReminders = 3;
        // Without a change to the hero, the first three taps raise reminders_ from 0 to 3 and are
        // refused with a hint; the fourth finds 3 and starts the battle anyway. The page is not
        // removed here in either case.
        if (heroChanged_ || reminders_ == kReminders)
            return GuideTool::getInstance()->initBattle(GuideTool::kSecondWar);
        ++reminders_;
        return refuseWith(LL("happyleyltaix4"));
    }
    if (mode_ == HeroPageMode::Battle) owner_->ResetBattleScreenState();
    if (mode_ == HeroPageMode::Own) owner_->ChildCloseLayer(0);
    // A page from openLord() has no owner to report to and takes this branch.
    if (!owner_) SevenDaysDaily::getInstance()->refreshAfterTask();
    updateGuide();
    removeFromParent();
}
