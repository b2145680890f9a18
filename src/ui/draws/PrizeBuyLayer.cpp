/*
 * Shows a list of prizes as tiles that start hidden and then pop up. initControl() builds the
 * tiles and the confirm button, and for several prizes a timer turns over one tile at each tick.
 * revealed_ counts the tiles already out, so a touch, which goes to revealAll(), carries on from
 * where the timer was. The confirm button appears only when no tile is left to show.
 */
#include "ui/draws/PrizeBuyLayer.h"

#include "app/Sound.h"
#include "engine/scene/Action.h"
#include "ui/items/GoodsLayer.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

GoodsFace* prizeTile(Vec2 position, const Prize& prize) {
    static constexpr GoodsLook kLook{.frame = "new_ui/img_global/xydb_bg4.png",
                                     .scale = 0.92f,
                                     .soulMark = TileLooks::kRoundSoul,
                                     .mark = {Anchors::TopLeft, {14, -14}, Anchors::Middle},
                                     .count = {Anchors::BottomRight, {-5, 3}, Anchors::BottomRight}};
    GoodsFace* const tile = GoodsFace::create(position, kLook)->show(prize.goodsId, prize.count);
    onTap(tile, [goodsId = prize.goodsId] {
        playSound(Button::kClick);
        GoodsLayer::open(goodsId);
    });
    return tile;
}

PrizeBuyLayer* PrizeBuyLayer::create(const std::vector<Prize>& results) {
    PrizeBuyLayer* const show = makeInit<PrizeBuyLayer>();
    show->initControl(results);
    return show;
}

void PrizeBuyLayer::initControl(const std::vector<Prize>& results) {
    constexpr int kAcross = 5;
    Sprite* const panel = addPanel(this, "new_ui/img_global/xydb_bg8.png");
    confirm_ =
        addTo(panel, dialogButton(kConfirmCaption, {middleOf(*panel).x, 30}, [this] { removeFromParent(); }));
    confirm_->setVisible(false);
    // An empty list counts as single too: revealAll() then has no tile to turn and shows the
    // confirm button at once.
    const bool single = results.size() < 2;
    for (int place = 0; const Prize& prize : results) {
        // Five across, 60 apart, with 68 between rows: place 7 is column 2 of row 1 and stands at
        // 250, 82.
        const Vec2 inRows{static_cast<float>(130 + place % kAcross * 60),
                          static_cast<float>(150 - place / kAcross * 68)};
        tiles_.push_back(addTo(panel, prizeTile(single ? middleOf(*panel) - Vec2{0, 26} : inRows, prize)));
        tiles_.back()->setVisible(false);
        ++place;
    }
    if (single) return revealAll();
    // With ten tiles the eleventh tick finds none left, and revealAll() stops the timer.
    schedule(
        "reveal", [this](float) { revealed_ < tiles_.size() ? revealNext() : revealAll(); }, 0.4f);
}

void PrizeBuyLayer::revealNext() {
    Node* const tile = tiles_[revealed_++];
    tile->setVisible(true);
    tile->setScale(0);
    tile->runAction(sequence({scaleTo(0.2f, 1.2f, 1.2f), scaleTo(0.2f, 1, 1)}));
    ChessPlayNetSound(301);
}

// Calling this again does no harm, as the loop has nothing left to do.
void PrizeBuyLayer::revealAll() {
    unschedule("reveal");
    while (revealed_ < tiles_.size()) revealNext();
    confirm_->setVisible(true);
}

bool PrizeBuyLayer::onTouchBegan(Touch&) {
    if (tiles_.size() > 1) playSound(Button::kClick);
    revealAll();
    return true;
}
