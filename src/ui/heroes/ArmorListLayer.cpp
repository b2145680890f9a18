/*
 * Shows the roster as a grid and sends a tap on a hero to its page, to recruiting or to the
 * sources of its souls. The entries are the shared state: cells look them up by index, so they are
 * renewed before the grid is told their number. The hero page, the source box and the dialogs get
 * this layer as their delegate, and a finished recruit ends in a rebuilt list.
 */
#include "ui/heroes/ArmorListLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ActorJoinOwnLayer.h"
#include "ui/heroes/ActorSourceLayer.h"
#include "ui/heroes/HeroParts.h"
#include "ui/heroes/SoulRequest.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"

using namespace engine;

namespace {

// The bar is added at depth 1 to lie above the frame that marks a recruitable hero.
void addSoulBar(HeroTile& tile, const ArmorListDate& entry) {
    if (entry.recruitable()) tile.addChild(sharedPicture("new_ui/hero/herobox_xz1.png", middleOf(tile)));
    Sprite* const bar =
        filledBar({middleOf(tile).x, 33}, "new_ui/hero/herobox_jiangh1.png",
                  "new_ui/hero/herobox_jiangh2.png", barShare(entry.soulsHeld, entry.soulsNeeded), 6);
    bar->addChild(textAt({bar->contentSize().width - 5, middleOf(*bar).y + 2},
                         formatText("%d/%d", entry.soulsHeld, entry.soulsNeeded),
                         {.size = 12, .anchor = Anchors::BottomRight, .outline = Colors::Black}));
    tile.addChild(bar, 1);
    addTo(&tile, sharedPicture("new_ui/hero/icon_soul.png", {10, 33}, Anchors::Left), 1)->setScale(0.5f);
}

}  // namespace

void ArmorListLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<ArmorListLayer>());
}

bool ArmorListLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const page = addPanel(this, "new_ui/img_global/global_bg.png");
    page->addChild(sharedPicture("new_ui/img_text/bt1_1.png", {middleOf(*page).x, 364}));
    page->addChild(sharedPicture("new_ui/img_global/hero_bg1.png", {28, 24}, Anchors::BottomLeft));

    Sprite* const plate = addTo(page, sharedPicture("new_ui/img_global/hero_bg4.png", {89, 336}));
    const Label* const heading = addTo(
        plate, textAt({18, middleOf(*plate).y}, LL("wujiangshu"), {.size = 16, .anchor = Anchors::Left}));
    count_ = addTo(plate, textAt({heading->boundingBox().right() + 4, middleOf(*plate).y}, "",
                                 {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));

    // Five tiles of 106 fill the width of 530. The grid starts with 0 cells because entries_ is
    // still empty.
    grid_ = addTo(page, ListView::create({.view = {40, 37, 530, 270}, .tile = {106, 106}, .across = 5}, 0,
                                         [this](Node& cell, int index) {
                                             UpDateCell(cell, entries_[static_cast<size_t>(index)]);
                                         }));
    page->addChild(closeButton({600, 358}, [this] { clickCloseLayer(); }));
    // Writes to count_ and grid_, so both must exist by now.
    updateParentShow();
    updateGuide();
    return true;
}

void ArmorListLayer::InitElemList() {
    entries_ = rosterEntries();
    // Counts the army and not the entries, which also hold heroes not yet owned.
    count_->setText(std::to_string(history->army.size()));
}

void ArmorListLayer::updateParentShow() {
    InitElemList();
    grid_->refresh(static_cast<int>(entries_.size()));
}

void ArmorListLayer::updateMoneyShow() {
    updateTitleBar();
}

void ArmorListLayer::UpDateCell(Node& cell, const ArmorListDate& entry) {
    // Each entry must name a hero with a record.
    const HistoryActor& hero = *heroWithId(entry.heroId);
    HeroTile* const tile = addTo(&cell, HeroTile::create(middleOf(cell)));
    if (entry.owned)
        tile->show(hero);
    else
        addSoulBar(*tile->showUnowned(hero), entry);
    // The entry is copied into the tap, since InitElemList replaces entries_ and a reference into
    // it could dangle.
    onTap(tile, [this, entry] { AddActorInfoLayer(entry); }, {TapSprite::kAnyReach, 10});
}

void ArmorListLayer::AddActorInfoLayer(const ArmorListDate& entry) {
    playSound(Button::kClick);
    SceneHandler* const scene = SceneHandler::getInstance();
    // Owned is asked first; the soul counts matter just for heroes still to be called.
    if (entry.owned)
        scene->addFuncLayer(ActorInfoLayer::create(heroWithId(entry.heroId), HeroPageMode::Own, this));
    else if (entry.recruitable())
        askToRecruit(entry.heroId);
    else
        scene->addFuncLayer(ActorSourceLayer::create(entry.heroId, entry.soulsHeld, entry.soulsNeeded, this));
}

void ArmorListLayer::askToRecruit(int heroId) {
    // Read once, so the dialog and the check on confirming use the same price.
    const int price = recruitingRow(heroId)->gold;
    const auto fill = [price](Sprite* panel) {
        panel->addChild(textAt({middleOf(*panel).x, 132}, formatText(LL("zmyxxyhfdjb"), price)));
    };
    const auto recruit = [this, heroId, price] {
        // Gold is checked on confirming, not on opening: with 500 against a price of 800 the
        // exchange opens and nobody is recruited.
        if (history->gold < price) return GoldExchangeLayer::open(this);
        addOrUpHero(this, heroId, SoulUse::Recruit, [this, heroId] { UpdateArmorDate(heroId); });
    };
    PopLayer::open(PopType::Recruit, this, {.fill = fill, .confirmed = recruit});
}

void ArmorListLayer::UpdateArmorDate(int heroId) {
    // The notice is read and cleared in one step, so it opens once; 0 means none.
    if (const int notice = std::exchange(history->pendingOpenNotice, 0)) NoticeActOpenLayer::open({notice});
    SceneHandler::getInstance()->addFuncLayer(ActorJoinOwnLayer::create(heroId, ActorJoinOwnLayer::Joined));
    InitElemList();
    // Uses reset here, unlike updateParentShow, whose refresh keeps the place.
    grid_->reset(static_cast<int>(entries_.size()));
    updateMoneyShow();
}

void ArmorListLayer::clickCloseLayer() {
    Net_HomePage::delegate()->previousItem();
    updateGuide();
    SevenDaysDaily::getInstance()->refreshAfterTask();
    // Comes last, since removal may end this layer's life.
    removeFromParent();
}
