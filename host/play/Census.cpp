#include "host/play/Census.h"

#include "base/Format.h"
#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "host/play/Sight.h"

namespace host {

using namespace engine;

/// Caches keep these on purpose, within limits of their own.
static bool isCached(const Object& object) {
    const auto* const texture = dynamic_cast<const Texture*>(&object);
    return (texture && !texture->path().empty()) || dynamic_cast<const Shader*>(&object);
}

Census::Counts Census::count() const {
    Counts counts;
    for (const Object* object : objects_) {
        if (isCached(*object)) continue;
        // The one of a class that is no node is a service, made when it was first needed.
        const int atFirst = dynamic_cast<const Node*>(object) ? 0 : -1;
        ++counts.try_emplace(classNameOf(*object), atFirst).first->second;
    }
    return counts;
}

std::string Census::growth() {
    GlyphAtlas::instance().clear();
    const Counts now = count();
    if (!first_) first_ = now;
    std::string lines;
    for (const auto& [name, number] : now)
        if (const int more = number - (*first_)[name]; more > 0) lines += formatText("\n  %d %s", more, name);
    return lines;
}

}  // namespace host
