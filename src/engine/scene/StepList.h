// What runs once a step for its owners: timers and actions.
#pragma once
#include <algorithm>
#include <memory>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

template <class Owner>
struct StepEntry {
    Owner* owner;
    bool paused = false;
    bool ended = false;
    unsigned firstStep = 0;

    /// Called once, as soon as it ends.
    void onEnd() {}
};

/// Entries run in the order of adding and may change the list while they do: what ended lives until the step
/// is over, what was added or resumed waits for the next one.
template <class Entry>
class StepList {
public:
    using Owner = std::remove_pointer_t<decltype(Entry::owner)>;

    StepList() = default;
    StepList(const StepList&) = delete;
    StepList& operator=(const StepList&) = delete;
    ~StepList() { clear(); }

    void add(Entry entry) {
        entry.firstStep = nextStep();
        auto added = std::make_unique<Entry>(std::move(entry));
        owners_[added->owner].push_back(added.get());
        entries_.push_back(std::move(added));
    }

    std::span<Entry* const> of(const Owner* owner) const {
        const auto found = owners_.find(owner);
        return found == owners_.end() ? std::span<Entry* const>() : found->second;
    }
    /// The owner's first entry that passes the test; null for none.
    template <class Test>
    Entry* find(const Owner* owner, Test test) const {
        const std::span<Entry* const> own = of(owner);
        const auto found = std::ranges::find_if(own, test);
        return found == own.end() ? nullptr : *found;
    }

    /// Null does nothing.
    void end(Entry* entry) {
        if (!entry || entry->ended) return;
        finish(*entry);
        const auto own = owners_.find(entry->owner);
        std::erase(own->second, entry);
        if (own->second.empty()) owners_.erase(own);
    }
    void endAll(const Owner* owner) {
        for (Entry* entry : of(owner)) finish(*entry);
        owners_.erase(owner);
    }
    void clear() {
        for (const auto& entry : entries_)
            if (!entry->ended) finish(*entry);
        owners_.clear();
        if (!running_) sweep();
    }

    void pause(const Owner* owner) {
        for (Entry* entry : of(owner)) entry->paused = true;
    }
    void resume(const Owner* owner) {
        for (Entry* entry : of(owner))
            if (std::exchange(entry->paused, false)) entry->firstStep = nextStep();
    }

    /// Calls `run` for each entry whose time it is; the owner lives until that returns.
    template <class Run>
    void step(Run run) {
        ++running_;
        const size_t count = entries_.size();
        for (size_t i = 0; i < count; ++i) {
            Entry& entry = *entries_[i];
            if (entry.ended || entry.paused || entry.firstStep > stepNumber_) continue;
            const Ref<Owner> owner = entry.owner;
            run(entry);
        }
        ++stepNumber_;
        if (--running_ == 0) sweep();
    }

private:
    static void finish(Entry& entry) {
        entry.ended = true;
        entry.onEnd();
    }
    unsigned nextStep() const { return running_ ? stepNumber_ + 1 : stepNumber_; }

    void sweep() {
        const auto firstEnded = std::stable_partition(entries_.begin(), entries_.end(),
                                                      [](const auto& entry) { return !entry->ended; });
        // Entries own references, so freeing them can come back here.
        const std::vector<std::unique_ptr<Entry>> ended(std::make_move_iterator(firstEnded),
                                                        std::make_move_iterator(entries_.end()));
        entries_.erase(firstEnded, entries_.end());
    }

    std::vector<std::unique_ptr<Entry>> entries_;
    std::unordered_map<const Owner*, std::vector<Entry*>> owners_;
    unsigned stepNumber_ = 0;
    int running_ = 0;
};

}  // namespace engine
