// The time in which a guard must be saved.
#pragma once
#include <functional>

#include "base/Deadline.h"

namespace engine {
class Label;
class Node;
}  // namespace engine

struct GuardCountdown {
    const Deadline* deadline;  // of a store that outlives the screen, and may be corrected meanwhile
    engine::Label* label;
    const char* notice;  // key
    std::function<void()> save, confirmed;
};
/// Counts down once a second. With kLastSeconds or less it saves, unless none is left, and shows the notice.
void runGuardCountdown(engine::Node* screen, const GuardCountdown& countdown);
