/*
 * Shows the time left at once and then from a timer on the screen, until the last seconds end it
 * with a notice.
 */
#include "ui/citywar/GuardCountdown.h"

#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "ui/citywar/CityData.h"
#include "ui/kit/overlays/PopLayer.h"

void runGuardCountdown(engine::Node* screen, const GuardCountdown& countdown) {
    static constexpr const char* kTimer = "ScheduleReduceTime";
    countdown.label->setText(shortClockText(countdown.deadline->secondsLeft()));
    // Holds a copy of the countdown, but label and deadline are pointers that must outlive the
    // timer. A tick at 4 saves; one at 0 only shows the notice.
    const auto tick = [screen, countdown](float) {
        const int left = countdown.deadline->secondsLeft();
        countdown.label->setText(shortClockText(left));
        if (left > kLastSeconds) return;
        if (left > 0) countdown.save();
        PopLayer::open(PopType::CityNotice, screen, {.confirmed = countdown.confirmed})
            ->setTitle(LL(countdown.notice));
        screen->unschedule(kTimer);
    };
    screen->schedule(kTimer, tick, 1);
}
