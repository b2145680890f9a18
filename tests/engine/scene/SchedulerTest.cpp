/*
 * Steps a scheduler of its own in each test and records when timers call back. The tests pass game
 * time and real time to step() separately, so a timer follows one clock or the other. A timer is
 * known by its owner and key, which is how it is replaced or stopped. With 60 steps in a second,
 * an interval of half a second means every thirtieth step.
 */
#include "engine/scene/Scheduler.h"

#include <gtest/gtest.h>

#include "engine/scene/Director.h"

using namespace engine;

namespace {

struct Owner : Object {};

/// The steps (1 is the first) in which a timer set before step 1 is called.
std::vector<int> callsOf(Scheduler::Timer timer, int steps) {
    Scheduler scheduler;
    const Ref<Owner> owner = make<Owner>();
    std::vector<int> calls;
    int step = 0;
    scheduler.schedule(
        owner, "key", [&](float) { calls.push_back(step); }, timer);
    while (step < steps) {
        // The count goes up before the step, so a call in the very first one is recorded as 1.
        ++step;
        scheduler.step(Director::kStep, Director::kStep);
    }
    return calls;
}

}  // namespace

TEST(Scheduler, CallsComeAfterTheirIntervalAndDelay) {
    const struct {
        const char* name;
        Scheduler::Timer timer;
        int steps;
        std::vector<int> calls;
    } cases[] = {
        {"each step", {}, 3, {1, 2, 3}},
        {"first after one interval", {.interval = 1}, 130, {60, 120}},
        {"half a second never drifts", {.interval = 0.5f}, 125, {30, 60, 90, 120}},
        {"one-shot after its delay", {.calls = 1, .delay = 0.1f}, 60, {6}},
        {"one-shot without delay", {.calls = 1, .delay = 0}, 9, {1}},
        {"first delay, then the interval", {.interval = 0.1f, .calls = 3, .delay = 0.5f}, 99, {30, 36, 42}},
        {"no delay, then the interval", {.interval = 0.1f, .calls = 2, .delay = 0}, 99, {1, 7}},
        {"paused", {.paused = true}, 9, {}},
    };
    for (const auto& c : cases) EXPECT_EQ(callsOf(c.timer, c.steps), c.calls) << c.name;

    // The delay of eight seconds ends in step 480. Without an interval, the 41 calls then come in
    // each step up to 520.
    const std::vector<int> slide = callsOf({.interval = 0, .calls = 41, .delay = 8}, 1000);
    EXPECT_EQ(slide.size(), 41u);
    EXPECT_EQ(slide.front(), 480);
    EXPECT_EQ(slide.back(), 520);
}

TEST(Scheduler, TimersBearBeingChangedInTheirOwnCallbacks) {
    Scheduler scheduler;
    const Ref<Owner> owner = make<Owner>();
    std::string log;
    const Scheduler::Timer once{.calls = 1, .delay = 0};
    std::function<void(float)> again = [&](float) {
        log += 'a';
        // The timer replaces itself while its callback runs. The new one must wait for the next
        // step although it has no delay, or this step would not end.
        scheduler.schedule(owner, "again", again, once);
    };
    scheduler.schedule(owner, "again", again, once);
    const auto text = std::make_shared<std::string>("captured");
    scheduler.schedule(owner, "stops",
                       [&, text](float) {
                           // The callback goes on using its captured text after stopping its own
                           // timer, so it must be kept alive until it returns. Stopping an unknown
                           // key does nothing, and "later" is stopped before its turn in the first
                           // step.
                           scheduler.unschedule(owner, "stops");
                           scheduler.unschedule(owner, "unknown");
                           scheduler.unschedule(owner, "later");
                           log += text->front();
                       },
                       {});
    scheduler.schedule(owner, "later", [&](float) { log += 'x'; }, {});
    for (int i = 0; i < 3; ++i) {
        scheduler.step(Director::kStep, Director::kStep);
        log += '|';
    }
    EXPECT_EQ(log, "ac|a|a|");
    // The count is back to one, so the stopped callback and its capture have been freed.
    EXPECT_EQ(text.use_count(), 1);
}

TEST(Scheduler, ARenewedTimerReplacesTheOldOne) {
    Scheduler scheduler;
    const Ref<Owner> owner = make<Owner>();
    std::string log;
    for (const char name : {'a', 'b'})
        scheduler.schedule(owner, "key", [&, name](float) { log += name; }, {});
    for (int i = 0; i < 2; ++i) scheduler.step(Director::kStep, Director::kStep);
    // Two running timers would have given "abab".
    EXPECT_EQ(log, "bb");
}

TEST(Scheduler, RealTimeTimersIgnoreStepsThatAreNotShown) {
    Scheduler scheduler;
    const Ref<Owner> owner = make<Owner>();
    int game = 0, real = 0;
    scheduler.schedule(owner, "game", [&](float) { ++game; }, {.interval = 0.5f});
    scheduler.schedule(owner, "real", [&](float) { ++real; }, {.interval = 0.5f, .clock = Clock::Real});
    // Every tenth step carries real time, so 600 steps are ten seconds of game time but one real
    // second.
    for (int step = 1; step <= 600; ++step) scheduler.step(Director::kStep, step % 10 ? 0 : Director::kStep);
    EXPECT_EQ(game, 20);
    EXPECT_EQ(real, 2);
}
