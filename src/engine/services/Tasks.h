// Work handed to the main thread, and work done beside it.
#pragma once
#include <functional>

namespace engine {

/// Runs `task` on the main thread in the next step, never inside this call. Callable from any thread.
void runOnMainThread(std::function<void()> task);

/// Known from the first step on; false on every thread before.
bool isMainThread();

/// Runs `work` on a background thread and then, when given, `done` on the main thread. Both functions are
/// destroyed on the main thread, so they may hold references to engine objects.
void runInBackground(std::function<void()> work, std::function<void()> done = {});

/// Runs what was handed over before this call. The director calls it once a step.
void runMainThreadTasks();

/// True while background work, a request or a download is under way.
bool isWorkPending();

/// Ends the background threads after the work in hand and drops everything still waiting. The director calls
/// it when the program ends, while the objects that the waiting functions hold can still be released.
void stopTasks();

}  // namespace engine
