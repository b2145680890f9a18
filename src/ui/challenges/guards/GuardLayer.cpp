/*
 * Lets the player fill the guard places of one stage, or shows the guards already stored for it. A
 * tap on a place opens the hero picker, whose choice returns through RunFunction into picks_, and
 * the line-up and yield are then rebuilt from that map. Confirming sends the picks; only a granted
 * answer writes them to the history, tells the opener and closes the layer.
 */
#include "ui/challenges/guards/GuardLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/wars/GuardYield.h"
#include "net/Ask.h"
#include "ui/challenges/guards/SelectGuradActorTableView.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"

using namespace engine;

GuardLayer* GuardLayer::create(int warId, EventDelegate* opener) {
    return makeInit<GuardLayer>(warId, opener);
}

bool GuardLayer::init(int warId, EventDelegate* opener) {
    war_ = qmData->warMap.row(warId);
    if (!war_ || war_->guarding.empty() || !VxLayer::init()) return false;
    opener_ = opener;
    picks_ = history->mapProgress->GetBattleWolfData()->GetWolfGuardData(warId);
    // Decided once, from the stored guards: none stored means that they may still be set. Later
    // picks do not change it, so the layer stays editable until it closes.
    editable_ = picks_.empty();

    Sprite* const panel = addPanel(this, "new_ui/glc_war/glc_bg4.png");
    const float middle = middleOf(*panel).x;
    const TextLook notice{.size = 16};
    panel->addChild(textAt({middle, 296}, formatText(LL("xydjjysdwjzsgk"), guardLevelOf(warId)), notice));
    panel->addChild(textAt({middle, 124}, LL("zgwjyzgdjyxcc"), notice));
    panel->addChild(textAt({middle, 104}, LL("zgwjbzbntzzhdgq"), notice));
    if (editable_)
        panel->addChild(
            dialogButton(Caption{"new_ui/img_text/imgtxt4_9.png", "new_ui/img_text/imgtxt4_10.png"},
                         {middle, 46}, [this] { clickSureMenu(); }));
    panel->addChild(closeButton({376, 310}, this));

    // With this node at the middle of the panel, x 0 is the centre for its children, and both rows
    // below are laid out around it.
    lineUp_ = addTo(panel, Node::create());
    lineUp_->setPosition(middle, 0);
    UpdataElemShow();
    return true;
}

/// A stage keeps its guards though the table has other places by now.
int GuardLayer::slots() const {
    // While the player is choosing, picks_ holds only the filled places, so the table has to give
    // the number.
    return static_cast<int>(editable_ ? war_->guarding.size() : picks_.size());
}

void GuardLayer::UpdataElemShow() {
    lineUp_->removeAllChildren();
    for (int slot = 0; slot < slots(); ++slot) {
        Node* const tile = addTo(lineUp_, slotTile(slot));
        const float step = tile->contentSize().width + 20;
        // Centres the row for odd and even numbers alike: with a step of 100, three tiles stand at
        // -100, 0 and 100, and two at -50 and 50.
        tile->setPosition(step * static_cast<float>(2 * slot - slots() + 1) / 2, 232);
        if (editable_)
            onTap(tile, [this, slot] { pickFor(slot); }, {TapSprite::kAnyReach, TapSprite::kAnyReach});
    }
    addYield();
}

// A place without a pick, or whose hero is not found, gets the empty frame.
Node* GuardLayer::slotTile(int slot) {
    if (const HistoryActor* const guard = heroWithId(valueAt(picks_, slot)))
        return HeroTile::create({})->show(*guard);
    Sprite* const empty = sharedPicture("new_ui/hero/herobox_bg1.png");
    for (const char* const part : {"new_ui/hero/herobox_q1.png", "new_ui/hero/hero_add.png"})
        empty->addChild(sharedPicture(part, middleOf(*empty)));
    return empty;
}

// The best quality among the guards decides the yield, not their sum: qualities 2 and 4 count as
// 4. With no guard yet it is worked out for quality 0.
void GuardLayer::addYield() {
    constexpr float kStep = 70;
    int best = 0;
    for (const auto& [slot, heroId] : picks_)
        if (const HistoryActor* const guard = heroWithId(heroId)) best = std::max<int>(best, guard->quality);

    // Begins half the row's breadth to the left: three goods start at -105, -35 and 35. The icons
    // are anchored at their left edge, so the row ends at 105.
    float x = -kStep * static_cast<float>(war_->dropGoods.size()) / 2;
    for (const auto& [goodsId, base] : war_->dropGoods) {
        Sprite* const icon = addTo(lineUp_, sharedPicture(formatText("new_ui/glc_war/icon_%d.png", goodsId),
                                                          {x, 153}, Anchors::Left));
        icon->addChild(textAt({icon->contentSize().width, middleOf(*icon).y},
                              std::to_string(guardYield(best, base)),
                              {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));
        x += kStep;
    }
}

void GuardLayer::pickFor(int slot) {
    playSound(Button::kClick);
    // The picker answers with a hero id alone, so the place is remembered here before it opens.
    chosenSlot_ = slot;
    SelectGuradActorTableView::open(picks_, war_->warId, this, PickedFor::WolfCity);
}

void GuardLayer::RunFunction(int heroId) {
    // Drops an answer without a hero, or one that comes before any place was tapped. Otherwise the
    // new hero replaces an earlier pick of that place.
    if (heroId <= 0 || chosenSlot_ < 0) return;
    picks_[chosenSlot_] = heroId;
    UpdataElemShow();
}

void GuardLayer::clickSureMenu() {
    // The map has an entry just for each filled place, so equal counts mean that no place is
    // empty.
    if (std::ssize(picks_) != slots()) return refuseWith(LL("zswjslbz"));
    // The map is ordered by slot, so the ids go out in that order: slot 0 with hero 12 and slot 1
    // with hero 7 give [12,7].
    std::string heroes;
    for (const auto& [slot, heroId] : picks_) heroes += (heroes.empty() ? "" : ",") + std::to_string(heroId);
    Ask(this, "setGaoLangHero",
        SignedRequest().addToken().add("warID", war_->warId).addJson("heroes", '[' + heroes + ']'))
        .spends()
        .then([this, sent = picks_](const Json::Value& result) {
            if (result["isTrue"] != 1) return;
            history->mapProgress->GetBattleWolfData()->SetWolfGuardData(war_->warId, sent);
            saved();
        });
}

// The removal comes last because it may destroy this layer, and the lines before it still use war_
// and opener_.
void GuardLayer::saved() {
    opener_->updateRTDate(war_->warId);
    tellNews(formatText(LL("sgyzswj"), war_->name));
    removeFromParent();
}
