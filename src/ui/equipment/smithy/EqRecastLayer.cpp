/*
 * Draws the item's effect lines with a check box each, of which the one at line_ is ticked.
 * Touching a box changes line_ and redraws the panel, so the earlier tick goes and the jade price
 * follows the choice.
 */
#include "ui/equipment/smithy/EqRecastLayer.h"

#include "app/Sound.h"
#include "model/state/History.h"
#include "ui/equipment/smithy/SmithyOrder.h"
#include "ui/hub/CheckBoxSprite.h"

using namespace engine;

namespace {

constexpr float kRecastLineStep = 38;

Vec2 recastCheckPlace(int line) {
    return {60, 141 - kRecastLineStep * static_cast<float>(line)};
}

}  // namespace

EqRecastLayer* EqRecastLayer::create() {
    EqRecastLayer* const panel = makeInit<EqRecastLayer>();
    panel->initControl("new_ui/img_global/smithing_bg3.png");
    return panel;
}

Vec2 EqRecastLayer::getCurStar() const {
    return recastCheckPlace(line_);
}

void EqRecastLayer::addHoldings() {
    addHolding(0, kSmithyJade, std::to_string(history->jade));
}

void EqRecastLayer::addDetails(const HistoryGoods& item) {
    addStarBadge(item);
    addEffectLines(item, recastCheckPlace(0) + Vec2{20, 0}, kRecastLineStep);
    for (int line = 0; line < kEffectLines && line < std::ssize(item.GetStrengEffect()); ++line) {
        CheckBoxSprite* const box = addTo(
            onInfo_, CheckBoxSprite::create(nullptr, [this, line](CheckBoxSprite*) { callBackCheck(line); }));
        box->setPosition(recastCheckPlace(line));
        box->setChecked(line == line_);
    }
    addPrice({427, 80}, kSmithyJade, kRecastJade[static_cast<size_t>(line_)]);
}

// Touching the ticked line again leaves it chosen, so there is no state without a choice.
void EqRecastLayer::callBackCheck(int line) {
    playSound(Button::kClick);
    line_ = line;
    updateLayer();
}
