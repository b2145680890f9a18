/*
 * Draws a unit's name and its HP and MP bars on a panel that the caller supplies. The constructor
 * adds the nodes to the background and keeps plain pointers to them, so a default-made object
 * can't show anything yet. The show methods then only refresh those nodes, and one panel can serve
 * one unit after another.
 */
#include "battle/panels/UnitBars.h"

#include <algorithm>
#include <climits>

#include "base/Format.h"
#include "data/ChessData.h"
#include "model/unit/ActorName.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr float kBarMiddle = 112, kBarIconX = 24;

// Anchored at its left end, a bar loses length from the right when fillBar scales it. Half its
// width is taken off so that the full bar is centred: 100 wide, it starts at 112 - 50 = 62.
Sprite* addBar(Node& background, const char* picture, float y) {
    Sprite* const bar = addTo(&background, sharedPicture(picture));
    bar->setAnchor(Anchors::Left);
    bar->setPosition(kBarMiddle - bar->contentSize().width / 2, y);
    return bar;
}

void fillBar(Sprite& bar, int value, int maximum) {
    bar.setScaleX(maximum > 0 ? std::clamp(static_cast<float>(value) / static_cast<float>(maximum), 0.f, 1.f)
                              : 0);
}

// Adds in double and clamps before the cast, because a float beyond the range of int has no
// defined conversion. With 80 of 200 and a change of -30 it shows "50/200" and a quarter of the
// bar. The text isn't held within 0 and the maximum; only the bar is.
void showValue(Sprite& bar, Label& text, int value, float change, int maximum) {
    const auto shown = static_cast<int>(std::clamp(value + double{change}, double{INT_MIN}, double{INT_MAX}));
    fillBar(bar, shown, maximum);
    text.setText(formatText("%d/%d", shown, maximum));
}

}  // namespace

Color sideColor(int side) {
    return side == Sides::Own        ? Color{132, 243, 132}
           : side == Sides::Friendly ? Colors::Orange
                                     : Color{0, 211, 247};
}

UnitBars::UnitBars(Node& background, float top) {
    const float hpRow = top - 29, mpRow = top - 54;
    name_ = addTo(&background, textAt({5, top}, "", {.size = 16, .anchor = Anchors::Left}));

    background.addChild(sharedPicture("new_ui/battle/use_hp.png", {kBarIconX, hpRow + 1}));
    background.addChild(sharedPicture("new_ui/battle/use_box.png", {kBarMiddle, hpRow}));
    hpBar_ = addBar(background, "new_ui/battle/use_box_hp.png", hpRow);
    armourBar_ = addBar(background, "new_ui/battle/use_box_hj.png", hpRow);
    hpText_ = addTo(&background, textAt({kBarMiddle, hpRow}, "", {.size = 16}));

    mpIcon_ = addTo(&background, sharedPicture("new_ui/battle/use_mp.png", {kBarIconX, mpRow + 1}));
    background.addChild(sharedPicture("new_ui/battle/use_box.png", {kBarMiddle, mpRow}));
    mpBar_ = addBar(background, "new_ui/battle/use_box_mp.png", mpRow);
    mpText_ = addTo(&background, textAt({kBarMiddle, mpRow}, "", {.size = 16, .outline = Colors::Black}));
}

void UnitBars::showName(const HistoryActor& unit) {
    ActorAttr* const hero = qmData->dic_hero.row(unit.actorId);
    name_->setText(hero ? getActorName(*hero) : "");
    name_->setColor(sideColor(unit.side));
}

// The barrier is measured against the unit's total HP: 50 points at a maximum of 200 fill a
// quarter. The change applies to HP alone.
void UnitBars::showHp(const HistoryActor& unit, float change) {
    const int maximum = totalHp(unit);
    showValue(*hpBar_, *hpText_, currentHp(unit), change, maximum);
    const bool armoured = unit.barrierPoints != 0;
    hpText_->setOutline(armoured ? Color{212, 60, 55} : Colors::Black, 1);
    armourBar_->setVisible(armoured);
    fillBar(*armourBar_, unit.barrierPoints, maximum);
}

// Icon and bar are set on each call, since the unit shown before may have been of the other sort.
void UnitBars::showMp(const HistoryActor& unit, float change) {
    const bool energy = unit.getHadEnergy() || unit.getRaiseShield();
    showPicture(mpIcon_, energy ? "new_ui/battle/use_sp.png" : "new_ui/battle/use_mp.png");
    showPicture(mpBar_, energy ? "new_ui/battle/use_box_sp.png" : "new_ui/battle/use_box_mp.png");
    if (energy) {
        showValue(*mpBar_, *mpText_, unit.getActorIdAttributeValue("ACTOR_CUR_ENERGY"), change,
                  unit.getTotalAbility(Ability::BaseMp));
    } else {
        showValue(*mpBar_, *mpText_, currentMp(unit), change, totalMp(unit));
    }
}
