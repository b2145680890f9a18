// Stands where the director's steps stand, for tests that need no scene.
#pragma once
#include <chrono>
#include <thread>

#include "engine/services/Tasks.h"

/// Steps until `done()`; false when that took too long, even for a busy machine.
template <class Condition, class Step = void (*)()>
bool stepUntil(Condition done, Step step = engine::runMainThreadTasks) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!done()) {
        if (std::chrono::steady_clock::now() > end) return false;
        step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
