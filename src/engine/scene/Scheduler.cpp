/*
 * Runs keyed timers for their owners. Each step picks game or real seconds by the timer's clock
 * and hands them to advance, which saves them up and calls the function when enough have gathered.
 * Owners are raw pointers between steps, so they must unschedule before they die.
 */
#include "engine/scene/Scheduler.h"

#include <string>

#include "engine/scene/StepList.h"

namespace engine {
namespace {

// Steps add up to a hair less or more than the interval; the timer is due all the same.
constexpr double kDueTolerance = 1e-5;

struct Entry : StepEntry<Object> {
    std::string key;
    TimerFunction function;
    Scheduler::Timer timer;
    double elapsed = 0;
    int calls = 0;
};

}  // namespace

struct Scheduler::State {
    StepList<Entry> timers;

    Entry* find(const Object* owner, std::string_view key) const {
        return timers.find(owner, [key](const Entry* entry) { return entry->key == key; });
    }

    void advance(Entry& entry, float seconds) {
        entry.elapsed += seconds;
        // A long step catches up with several calls: interval 0.1 and a step of 0.25 give two
        // calls of 0.1 each and leave 0.05.
        while (!entry.ended && !entry.paused) {
            const bool first = entry.calls == 0 && entry.timer.delay >= 0;
            const float due = first ? entry.timer.delay : entry.timer.interval;
            if (entry.elapsed + kDueTolerance < due) return;
            entry.elapsed = due > 0 ? entry.elapsed - due : 0;
            // Ended before its last call, so the function can schedule the same key again.
            if (++entry.calls == entry.timer.calls) timers.end(&entry);
            entry.function(due > 0 ? due : seconds);
            // Without an interval the timer is due at once again, and the loop would not end.
            if (entry.timer.interval <= 0) return;
        }
    }
};

Scheduler::Scheduler() : state_(std::make_unique<State>()) {}
Scheduler::~Scheduler() = default;

void Scheduler::schedule(Object* owner, std::string_view key, TimerFunction function, Timer timer) {
    unschedule(owner, key);
    state_->timers.add({{owner, timer.paused}, std::string(key), std::move(function), timer});
}

void Scheduler::unschedule(Object* owner, std::string_view key) {
    state_->timers.end(state_->find(owner, key));
}
void Scheduler::unscheduleAll(Object* owner) {
    state_->timers.endAll(owner);
}
bool Scheduler::isScheduled(const Object* owner, std::string_view key) const {
    return state_->find(owner, key) != nullptr;
}
void Scheduler::pause(Object* owner) {
    state_->timers.pause(owner);
}
void Scheduler::resume(Object* owner) {
    state_->timers.resume(owner);
}
void Scheduler::clear() {
    state_->timers.clear();
}

void Scheduler::step(float game, float real) {
    state_->timers.step([&](Entry& entry) {
        const float seconds = entry.timer.clock == Clock::Game ? game : real;
        // While a clock stands still, even its each-step timers wait.
        if (seconds > 0) state_->advance(entry, seconds);
    });
}

}  // namespace engine
