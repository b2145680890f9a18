/*
 * Runs timers that belong to objects, each found by its owner and key. `entries` owns them in
 * firing order, while `owners` lists only the live ones, so an ended timer vanishes from lookups
 * at once. `step` hands time to `advance`, which calls the functions, and these may add, end or
 * pause timers or step again. Nothing is freed while a step runs; `sweep` takes out the dead after
 * the outermost one.
 */
#include "engine/Scheduler.h"

#include <algorithm>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {
namespace {

// Steps add up to a hair less or more than the interval; the timer is due all the same.
constexpr double kTolerance = 1e-5;

struct Entry {
    Object* owner;
    std::string key;
    TimerFunction function;
    Scheduler::Timer timer;
    double elapsed = 0;
    int calls = 0;
    unsigned firstStep = 0;
    bool dead = false;
};

}  // namespace

struct Scheduler::State {
    std::vector<std::unique_ptr<Entry>> entries;
    std::unordered_map<const Object*, std::vector<Entry*>> owners;
    unsigned stepNumber = 0;
    int running = 0;

    Entry* find(const Object* owner, std::string_view key) const {
        const auto found = owners.find(owner);
        if (found == owners.end()) return nullptr;
        for (Entry* entry : found->second)
            if (entry->key == key) return entry;
        return nullptr;
    }

    /// Forgets the timer; its function lives on until the step is over.
    void end(Entry* entry) {
        // The entry must still be live: `found` is used unchecked, and an ended one may have no
        // list left.
        entry->dead = true;
        const auto found = owners.find(entry->owner);
        std::erase(found->second, entry);
        if (found->second.empty()) owners.erase(found);
    }

    void sweep() {
        // The living keep their firing order. The dead go to a local vector, so `entries` is whole
        // again before the first function is destroyed.
        const auto firstDead = std::stable_partition(entries.begin(), entries.end(),
                                                     [](const auto& entry) { return !entry->dead; });
        // Functions own references, so freeing them can come back here.
        std::vector<std::unique_ptr<Entry>> dead(std::make_move_iterator(firstDead),
                                                 std::make_move_iterator(entries.end()));
        entries.erase(firstDead, entries.end());
    }

    // While step 5 runs, a new or resumed timer gets 6 and sits out the rest of it.
    unsigned nextStep() const { return running ? stepNumber + 1 : stepNumber; }

    void advance(Entry& entry, float seconds) {
        entry.elapsed += seconds;
        // With an interval of 0.5, a step of 1.2 seconds calls twice with 0.5 each and keeps 0.2.
        // The function may end or pause its own timer, hence the check before each round.
        while (!entry.dead && !entry.timer.paused) {
            const bool first = entry.calls == 0 && entry.timer.delay >= 0;
            const float due = first ? entry.timer.delay : entry.timer.interval;
            if (entry.elapsed + kTolerance < due) return;
            entry.elapsed = due > 0 ? entry.elapsed - due : 0;
            // Ended before its last call, so the function can schedule the same key again and keep
            // that new timer.
            if (++entry.calls == entry.timer.calls) end(&entry);
            entry.function(due > 0 ? due : seconds);
            // Without an interval the timer is due at any time and would loop forever; it gets one
            // call a step.
            if (entry.timer.interval <= 0) return;
        }
    }
};

Scheduler::Scheduler() : state_(std::make_unique<State>()) {}
Scheduler::~Scheduler() {
    clear();
}

void Scheduler::clear() {
    for (const auto& entry : state_->entries) entry->dead = true;
    state_->owners.clear();
    if (!state_->running) state_->sweep();
}

void Scheduler::schedule(Object* owner, std::string_view key, TimerFunction function, Timer timer) {
    unschedule(owner, key);
    auto entry = std::make_unique<Entry>();
    entry->owner = owner;
    entry->key = key;
    entry->function = std::move(function);
    entry->timer = timer;
    entry->firstStep = state_->nextStep();
    state_->owners[owner].push_back(entry.get());
    state_->entries.push_back(std::move(entry));
}

void Scheduler::unschedule(Object* owner, std::string_view key) {
    if (Entry* entry = state_->find(owner, key)) state_->end(entry);
}

void Scheduler::unscheduleAll(Object* owner) {
    const auto found = state_->owners.find(owner);
    if (found == state_->owners.end()) return;
    // `end` would erase from the very list this loop walks.
    for (Entry* entry : found->second) entry->dead = true;
    state_->owners.erase(found);
}

bool Scheduler::isScheduled(const Object* owner, std::string_view key) const {
    return state_->find(owner, key) != nullptr;
}

void Scheduler::pause(Object* owner) {
    const auto found = state_->owners.find(owner);
    if (found == state_->owners.end()) return;
    for (Entry* entry : found->second) entry->timer.paused = true;
}

void Scheduler::resume(Object* owner) {
    const auto found = state_->owners.find(owner);
    if (found == state_->owners.end()) return;
    for (Entry* entry : found->second) {
        if (!entry->timer.paused) continue;
        entry->timer.paused = false;
        entry->firstStep = state_->nextStep();
    }
}

void Scheduler::step(float game, float real) {
    State& state = *state_;
    ++state.running;
    // Timers added from here on wait for the next step.
    const size_t count = state.entries.size();
    for (size_t i = 0; i < count; ++i) {
        // Entries live on the heap, so this reference holds even when a function adds timers and
        // the vector grows.
        Entry& entry = *state.entries[i];
        const float seconds = entry.timer.clock == Clock::Game ? game : real;
        if (entry.dead || entry.timer.paused || entry.firstStep > state.stepNumber || seconds <= 0) continue;
        // Taken after the check for dead entries, whose owner may be gone; it keeps the owner
        // alive during the call.
        const Ref<Object> owner = entry.owner;
        state.advance(entry, seconds);
    }
    ++state.stepNumber;
    if (--state.running == 0) state.sweep();
}

}  // namespace engine
