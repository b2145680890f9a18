/*
 * Closes a screen after the daily renewal, through a check scheduled on the screen itself that
 * holds back while something covers it.
 */
#include "ui/kit/DayEnd.h"

#include <algorithm>

#include "app/nodes/VxLayer.h"
#include "base/Deadline.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {

bool takesTouches(const Ref<Node>& node) {
    return dynamic_cast<const VxLayer*>(node.get()) && node->isVisible() &&
           Director::instance().events().hasTouchListener(node.get());
}

/// By its own dialogs or by what lies above it, as while a request is unanswered.
bool isCovered(const Node& screen) {
    if (std::ranges::any_of(screen.children(), takesTouches)) return true;
    // Climbs to the root and, on each level, looks at the siblings that come after the node, as
    // these lie above it.
    for (const Node* node = &screen; node->parent(); node = node->parent()) {
        const auto siblings = node->parent()->children();
        const auto self = std::ranges::find(siblings, node, &Ref<Node>::get);
        if (std::any_of(std::next(self), siblings.end(), takesTouches)) return true;
    }
    return false;
}

}  // namespace

void atDayEnd(Node* screen, std::function<void()> then) {
    if (!then) then = [screen] { screen->removeFromParent(); };
    screen->schedule(
        "day end",
        [screen, then = std::move(then), end = Deadline::renewal()](float) mutable {
            if (!end.hasPassed() || isCovered(*screen)) return;
            // Renewed before the call, so a screen that stays open waits for the next renewal.
            // Nothing follows then(), which may remove the screen.
            end = Deadline::renewal();
            then();
        },
        0, Clock::Real);
}
