/*
 * Counts the engine's live objects by class and tells which classes have grown since a first
 * count. The engine keeps objects_ up to date through the listing that the constructor sets up.
 * growth() looks at all objects but caches and likely services, while growthAround() looks at
 * nodes alone and sorts them by what holds them. Each keeps its own first count, so its first call
 * only sets the measure and returns an empty text.
 */
#include "host/play/Census.h"

#include <set>
#include <typeindex>

#include "base/Format.h"
#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "host/play/Sight.h"

namespace host {

using namespace engine;

/// Caches keep these on purpose, within limits of their own.
static bool isCached(const Object& object) {
    // A texture without a path came from no file, so it counts like any other object.
    const auto* const texture = dynamic_cast<const Texture*>(&object);
    return (texture && !texture->path().empty()) || dynamic_cast<const Shader*>(&object);
}

// Three live objects of one class that is no node give 2, three nodes of one class give 3.
Census::Counts Census::count() const {
    Counts counts;
    std::set<std::type_index> services;
    for (const Object* object : objects_) {
        if (isCached(*object)) continue;
        // The first of a class that is no node may be a service, made when it was first needed.
        if (!dynamic_cast<const Node*>(object) && services.insert(typeid(*object)).second) continue;
        ++counts[classNameOf(*object)];
    }
    return counts;
}

std::string Census::growth() {
    // Emptied before the count, so that glyphs gathered since the last one don't pass for growth.
    GlyphAtlas::instance().clear();
    const Counts now = count();
    if (!first_) first_ = now;
    return surplus(now, *first_);
}

std::string Census::growthAround(const Node& screen, const std::type_info& passing) {
    constexpr int kRoomInScreen = 40;
    const std::string own = "in " + classNameOf(screen);
    Counts now;
    for (const Object* object : objects_) {
        const auto* const node = dynamic_cast<const Node*>(object);
        if (!node) continue;
        const Node* holder = node;
        while (holder && holder != &screen && typeid(*holder) != passing) holder = holder->parent();
        // The walk up ends in one of three ways: at the screen, where the node counts as its own;
        // past the root, where it counts under its class; or at a passing node, where it is left
        // out.
        if (!holder || holder == &screen) ++now[holder ? own : classNameOf(*node)];
    }
    // Only the first measure gets the room: 120 nodes in the screen then allow up to 160 later.
    if (!firstAround_) firstAround_.emplace(now)[own] += kRoomInScreen;
    return surplus(now, *firstAround_);
}

// A class missing from `allowed` is entered there with 0, so each of its objects is surplus. Five
// now against three allowed gives "2" and the name; fewer than allowed gives nothing.
std::string Census::surplus(const Counts& now, Counts& allowed) {
    std::string lines;
    for (const auto& [name, number] : now)
        if (const int more = number - allowed[name]; more > 0) lines += formatText("\n  %d %s", more, name);
    return lines;
}

}  // namespace host
