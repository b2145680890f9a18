// What screens do whose counts the server renews each day.
#pragma once
#include <functional>

namespace engine {
class Node;
}

/// When the day ends, the screen closes: the request that opens it brings the new counts. It waits until
/// nothing lies over it and no dialog, editor or unanswered request is open on it. `then` runs instead of the
/// mere closing, where the screen's own way out does more.
void atDayEnd(engine::Node* screen, std::function<void()> then = {});
