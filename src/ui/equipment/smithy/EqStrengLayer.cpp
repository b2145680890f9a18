/*
 * Draws the strengthening panel: the row of stars, the present bonus and effect lines and, below
 * the maximum, what the next star brings, costs and how likely it is. addStars also records the
 * star level in litStars_, from which getCurStar later finds the place for an animation.
 */
#include "ui/equipment/smithy/EqStrengLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "ui/items/ItemFacts.h"

using namespace engine;

namespace {

constexpr int kStarPlaces = 10;

// Places are 19 apart and held within the row. A level of 10 would be past the end, so it gives
// place 9, at 60 + 171 = 231.
Vec2 starPlace(int place) {
    return {static_cast<float>(60 + 19 * std::clamp(place, 0, kStarPlaces - 1)), 155};
}

}  // namespace

EqStrengLayer* EqStrengLayer::create() {
    EqStrengLayer* const panel = makeInit<EqStrengLayer>();
    panel->initControl("new_ui/img_global/smithing_bg2.png");
    return panel;
}

Vec2 EqStrengLayer::getCurStar() const {
    return starPlace(litStars_);
}

void EqStrengLayer::addDetails(const HistoryGoods& item) {
    addStars(item);
    addBonus(item, 50, item.getStarAddVal(-1), Colors::White);
    addEffectLines(item, {50, 95}, 20);
    // At the maximum there is no next star, so the arrow, the second bonus, the price and the
    // chance are left out, and no row beyond the maximum is looked up.
    if (item.starLevel() >= item.getMaxStar()) return;
    onInfo_->addChild(sharedPicture("new_ui/img_global/global_sj.png", {132, 125}, Anchors::Left));
    addBonus(item, 182, item.getStarAddVal(item.starLevel() + 1), Colors::Green);
    addNextStep(item.starLevel() + 1);
}

// With 3 stars of at most 5, places 0 to 2 are lit, 3 and 4 are unlit, and getCurStar gives place
// 3.
void EqStrengLayer::addStars(const HistoryGoods& item) {
    litStars_ = item.starLevel();
    for (int place = 0; place < std::min(item.getMaxStar(), kStarPlaces); ++place)
        onInfo_->addChild(sharedPicture(
            place < litStars_ ? "new_ui/img_number/star_big1.png" : "new_ui/img_number/star_big2.png",
            starPlace(place)));
}

// A bonus of 0 draws nothing, not even the attribute's name.
void EqStrengLayer::addBonus(const HistoryGoods& item, float x, int bonus, Color color) {
    if (bonus == 0) return;
    onInfo_->addChild(textAt({x, 125}, item.getAttributeText(), kLine));
    addTo(onInfo_, textAt({x + 36, 125}, IntToString_Sign(bonus), kLine))->setColor(color);
}

// The chance stands 160 right of the screen's middle, but at 515 at most: a middle of 320 gives
// 480, one of 400 gives 515 instead of 560.
void EqStrengLayer::addNextStep(int star) {
    const StrengthenConsume& step = starLevelRow(star);
    addPrice({388, 80}, kSmithyStones, step.gemNum);
    addPrice({466, 80}, kSmithyGold, step.money);

    // It moves right with the width of the screen, but must stay on the frame.
    const Vec2 rate{std::min(screenMiddle().x + 160, 515.f), 320};
    TextLook look{.size = 16, .color = Colors::Orange, .outline = Colors::Black};
    onFrame_->addChild(textAt(rate, LL("cgl :"), look));
    look.anchor = Anchors::Left;
    onFrame_->addChild(textAt(rate + Vec2{30, 0}, formatText("%d%%", step.successRate), look));
}
