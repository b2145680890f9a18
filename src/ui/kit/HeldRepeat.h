// What a held button repeats.
#pragma once
#include <climits>

#include "engine/scene/Node.h"

/// Repeats a step until the key is unscheduled. It begins when a touch has lasted longer than any tap.
inline void repeatWhileHeld(engine::Node& button, std::string_view key, engine::TimerFunction step) {
    button.scheduleTimes(key, std::move(step), INT_MAX, 0.05f, 0.25f, engine::Clock::Real);
}
