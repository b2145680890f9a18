// Counting down to a deadline.
#pragma once
#include <functional>

#include "base/Deadline.h"
#include "ui/kit/DialogParts.h"

/// Runs while it is in the scene, on real time; after a stay in the background it shows what is left then.
class Countdown : public engine::Node {
public:
    using Tick = std::function<void(int secondsLeft)>;
    using Text = std::function<std::string(int secondsLeft)>;

    /// `tick` runs on every start and whenever the seconds change.
    static Countdown* create(Tick tick);
    /// One that is a label.
    static Countdown* create(engine::Vec2 position, const TextLook& look, Text text = clockText);

    /// `ended` runs once, after the tick of 0, and never inside this call.
    void start(Deadline deadline, std::function<void()> ended = {});
    void start(int seconds, std::function<void()> ended = {}) {
        start(Deadline::in(seconds), std::move(ended));
    }
    void stop() { counting_ = false; }
    int secondsLeft() const { return deadline_.secondsLeft(); }

    void onEnter() override;
    void update(float) override;

private:
    Deadline deadline_;
    Tick tick_;
    std::function<void()> ended_;
    int shown_ = 0;
    bool counting_ = false;
};
