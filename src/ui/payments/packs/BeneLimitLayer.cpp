/*
 * Shows the time-limited packs as a grid of tiles with running countdowns. init() copies the
 * shared pointers out of BeneLimitDaily, so the screen keeps its own list while the records stay
 * common with the store, and then ticks every second. A tap opens the pack's dialog with this
 * screen as owner; a successful purchase comes back to paymentResult(), which lowers the count and
 * redraws the grid.
 */
#include "ui/payments/packs/BeneLimitLayer.h"

#include "app/SceneHandler.h"
#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/kit/lists/ListView.h"
#include "ui/payments/packs/BeneGiftSprite.h"
#include "ui/payments/packs/PackDialog.h"

using namespace engine;

void BeneLimitLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<BeneLimitLayer>());
}

bool BeneLimitLayer::init() {
    if (!VxLayer::init()) return false;
    for (const auto& [position, pack] : BeneLimitDaily::getInstance()->m_mBeneGift) packs_.push_back({pack});
    // No tile exists yet, so this call updates just the packs; the tiles then start with current
    // time strings.
    updateRetime();
    schedule(
        "BeneLimitRemainTime", [this](float) { updateRetime(); }, 1, Clock::Real);

    Node* const middle =
        addActivityBackdrop(this, "img_ui/img_global/title_txt302.png", [this] { removeFromParent(); });
    Sprite* const panel = addTo(middle, sharedPicture("img_ui/activity/activity_bg1_1.png", {0, -21}));
    const Vec2 corner = middleOf(*panel) - Vec2{290, 150};
    // Four tiles of 145 fill the width of 580. The callback indexes packs_, which is not changed
    // after this point, so tile numbers and Shown entries stay matched.
    grid_ = addTo(panel,
                  ListView::create({.view = {corner.x, corner.y, 580, 300}, .tile = {145, 145}, .across = 4},
                                   static_cast<int>(packs_.size()), [this](Node& tile, int index) {
                                       fillTile(tile, packs_[static_cast<size_t>(index)]);
                                   }));
    return true;
}

void BeneLimitLayer::fillTile(Node& tile, Shown& shown) {
    constexpr Vec2 kMiddle{72, 72}, kBelowChest{72, 60};
    // The callback holds the pack itself and not the Shown entry. It notes the pack before opening
    // the dialog, because paymentResult() is told no more than success or failure.
    tile.addChild(BeneGiftSprite::create(*shown.pack, kMiddle, [this, pack = shown.pack] {
        opened_ = pack;
        BeneLimitGiftLayer::open(pack, this);
    }));
    // A sold-out pack gets no countdown.
    if (shown.pack->buyNum <= 0) return;
    tile.addChild(sharedPicture("img_ui/activity/activity_time.png", kBelowChest));
    shown.countdown =
        addTo(&tile, textAt(kBelowChest, shown.pack->getTimeString(), {.size = 16, .color = Colors::Red}));
}

void BeneLimitLayer::updateRetime() {
    for (const auto& [pack, countdown] : packs_) {
        pack->updateRetime();
        // The label is held weakly and may be missing, for a sold-out pack or a tile that is not
        // built; the pack's own time is updated regardless.
        if (countdown) countdown->setText(pack->getTimeString());
    }
}

void BeneLimitLayer::paymentResult(bool ok) {
    if (!ok || !opened_) return;
    // Subtracts 1 while something is left and 0 otherwise, so the count cannot fall below zero
    // here.
    opened_->buyNum -= opened_->buyNum > 0;
    grid_->refresh();
}
