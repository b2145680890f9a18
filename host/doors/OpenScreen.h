// What doors do with screens.
#pragma once
#include <stdexcept>

#include "app/SceneHandler.h"
#include "engine/scene/Layer.h"
#include "host/play/Sight.h"

namespace host {

inline void showScreen(engine::Layer* screen) {
    SceneHandler::getInstance()->addFuncLayer(screen);
}

/// The front-most one of its class, for a door that needs an owner or a page. Throws when none is open.
template <class Page>
Page& openScreen() {
    const Sight sight;
    for (auto thing = sight.things().rbegin(); thing != sight.things().rend(); ++thing)
        if (const auto* page = dynamic_cast<const Page*>(thing->node)) return const_cast<Page&>(*page);
    throw std::runtime_error("the screen that this door belongs to isn't open");
}

}  // namespace host
