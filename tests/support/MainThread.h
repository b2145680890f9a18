// Stands where the director's steps stand, for tests that need no scene.
#pragma once
#include <chrono>
#include <thread>

#include "engine/services/Tasks.h"

/// Steps until `done()`; false when that took too long.
template <class Condition>
bool stepUntil(Condition done, std::chrono::seconds limit = std::chrono::seconds(10)) {
    const auto end = std::chrono::steady_clock::now() + limit;
    while (!done()) {
        if (std::chrono::steady_clock::now() > end) return false;
        engine::runMainThreadTasks();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
