/*
 * Lets the HP and MP bars of one unit run through a change. updateSprite stores the unit and the
 * changes and shows the starting state; a scheduled step then moves the bars on, holds the result
 * for a while and hides the panel. The unit is kept as a bare pointer, so it must outlive the run.
 */
#include "battle/panels/ActionGainSprite.h"

#include "base/Format.h"
#include "battle/panels/PanelPlace.h"
#include "battle/rules/Aims.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"

ActionGainSprite* ActionGainSprite::create() {
    return engine::makeInit<ActionGainSprite>();
}

bool ActionGainSprite::init() {
    if (!Sprite::init()) return false;
    background_ = addTo(this, sharedPicture("new_ui/battle/war_infobg4.png", {}, Anchors::BottomLeft));
    bars_ = UnitBars(*background_, 81);
    background_->addChild(level_ = textAt({192, 81}, "", {.size = 16, .anchor = Anchors::Right}));
    return true;
}

void ActionGainSprite::updateSprite(HistoryActor* unit, int hpChange, int mpChange) {
    unit_ = unit;
    hpChange_ = hpChange;
    mpChange_ = mpChange;
    steps_ = 0;
    setPosition(placeBeside(standingCell(*unit), background_->contentSize(), false));
    bars_.showName(*unit);
    level_->setText(formatText("%d%s", levelOf(*unit), LL("ji")));
    showTenths(0);
    schedule("updateSpriteBar", [this](float) { updateSpriteBar(); });
    setVisible(true);
}

void ActionGainSprite::updateSpriteBar() {
    // Steps 1 to 10 move the bars, steps 11 to 21 hold them, and step 22 ends the schedule.
    constexpr int kStepsRunning = 10, kStepsShown = 21;
    if (++steps_ <= kStepsRunning) showTenths(steps_);
    if (steps_ <= kStepsShown) return;
    unschedule("updateSpriteBar");
    setVisible(false);
}

void ActionGainSprite::showTenths(int tenths) {
    // A change of −50 counts as −15 at step 3 and in full at step 10.
    const auto share = [tenths](int change) {
        return static_cast<float>(change) * static_cast<float>(tenths) / 10;
    };
    bars_.showHp(*unit_, share(hpChange_));
    bars_.showMp(*unit_, share(mpChange_));
}
