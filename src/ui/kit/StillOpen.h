#pragma once
#include "engine/scene/Node.h"

/// For a reply that counts whether or not its screen has closed: the screen while it can show it, else null.
template <class Screen>
engine::Ref<Screen> stillOpen(const engine::WeakRef<Screen>& screen) {
    return screen && screen->isRunning() ? screen.get() : nullptr;
}
