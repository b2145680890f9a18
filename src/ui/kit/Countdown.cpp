/*
 * Counts down by asking the deadline for the seconds left on each update, and ticks when that
 * number changes. start() ticks at once; update() does the rest and ends the count.
 */
#include "ui/kit/Countdown.h"

using namespace engine;

Countdown* Countdown::create(Tick tick) {
    Countdown* const countdown = make<Countdown>();
    countdown->tick_ = std::move(tick);
    return countdown;
}

Countdown* Countdown::create(Vec2 position, const TextLook& look, Text text) {
    Label* const label = textAt({}, "", look);
    Countdown* const countdown =
        create([label, text = std::move(text)](int left) { label->setText(text(left)); });
    countdown->addChild(label);
    countdown->setPosition(position);
    return countdown;
}

void Countdown::start(Deadline deadline, std::function<void()> ended) {
    deadline_ = deadline;
    ended_ = std::move(ended);
    counting_ = true;
    shown_ = secondsLeft();
    if (tick_) tick_(shown_);
}

void Countdown::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void Countdown::update(float) {
    if (!counting_) return;
    if (const int left = secondsLeft(); left != std::exchange(shown_, left) && tick_) tick_(left);
    if (shown_ > 0 || !std::exchange(counting_, false)) return;
    // Emptied before the call, as counting_ is above, so that the callback can call start() again
    // without its new values being lost.
    if (const auto ended = std::exchange(ended_, {})) ended();
}
