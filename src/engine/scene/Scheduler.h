// Timers: per-frame updates and keyed callbacks.
#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

using TimerFunction = std::function<void(float seconds)>;

/// Game time runs k times as fast at time scale k; real time doesn't.
enum class Clock { Game, Real };

/// The timers of all objects. Timers may be added, replaced and stopped inside any callback;
/// the owner and the running function live until the callback returns.
class Scheduler {
public:
    static constexpr int kForever = 0;

    Scheduler();
    ~Scheduler();

    struct Timer {
        float interval = 0;  ///< 0: each step
        int calls = kForever;
        float delay = -1;  ///< before the first call; below 0: one interval
        Clock clock = Clock::Game;
        bool paused = false;
    };
    /// Never calls at once: the first call comes in the next step at the earliest.
    void schedule(Object* owner, std::string_view key, TimerFunction function, Timer timer);
    void unschedule(Object* owner, std::string_view key);
    void unscheduleAll(Object* owner);
    bool isScheduled(const Object* owner, std::string_view key) const;
    /// Paused timers keep their time; a node's timers are paused while it is outside the scene.
    void pause(Object* owner);
    void resume(Object* owner);
    void clear();

    /// One step: `game` seconds for game timers, `real` seconds for real-time ones.
    void step(float game, float real);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
