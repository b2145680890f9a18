#pragma once
#include "engine/scene/Node.h"

/// The first child of a class; null when there is none.
template <class Kind>
Kind* childOfKind(const engine::Node& parent) {
    for (const auto& child : parent.children())
        if (auto* const found = dynamic_cast<Kind*>(child.get())) return found;
    return nullptr;
}
