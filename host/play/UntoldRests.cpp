#include "host/play/UntoldRests.h"

#include <algorithm>
#include <array>

#include "app/nodes/VxLayer.h"
#include "engine/scene/Director.h"
#include "engine/widgets/ScrollView.h"
#include "host/play/Sight.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/ScrollBarSprite.h"

using namespace engine;

namespace host {
namespace {

/// As much of a tile is hidden, and as much in sight, before anybody sees that it is cut.
constexpr float kNoticed = 6;

bool isIn(const ScrollView& view, const Node* node) {
    while (node && node != &view) node = node->parent();
    return node;
}

/// One that is off the screen, as on a narrow display, tells nothing.
bool hasBarOrArrow(const ScrollView& view, const Sight& sight) {
    const Node* const holder = view.parent();
    const auto* list = dynamic_cast<const ListView*>(holder);
    return std::ranges::any_of(sight.things(), [&](const Sight::Thing& thing) {
        const Node* const node = thing.node;
        const bool isBar = node->parent() == holder && dynamic_cast<const ScrollBarSprite*>(node);
        return (isBar || (list && list->hasArrow(*node))) && sight.pointOf(thing);
    });
}

struct Span {
    float low, high;
};

Span along(const Rect& box, bool upright) {
    return upright ? Span{box.y, box.top()} : Span{box.x, box.right()};
}

/// A picture lies across the end, and part of it is in sight. What is longer than the view is a background.
bool isCutAt(float end, float viewLength, bool upright, const ScrollView& view, const Sight& sight) {
    return std::ranges::any_of(sight.things(), [&](const Sight::Thing& thing) {
        const auto [low, high] = along(thing.box, upright);
        return !thing.picture.empty() && high - low < viewLength && low < end - kNoticed &&
               high > end + kNoticed && isIn(view, thing.node) && sight.pointOf(thing);
    });
}

bool goesOnUntold(const ScrollView& view, const Rect& box, const Sight& sight) {
    // One as large as the screen shows a place to look around in.
    if (!view.scrolls() || box.size() == Director::instance().designSize() || hasBarOrArrow(view, sight))
        return false;
    const Rect content = view.container()->toWorld().apply(view.container()->content());
    return std::ranges::any_of(std::array{true, false}, [&](bool upright) {
        const Span seen = along(box, upright), all = along(content, upright);
        const auto isCut = [&](float end) {
            return isCutAt(end, seen.high - seen.low, upright, view, sight);
        };
        return (all.low < seen.low - ScrollBarSprite::kEmptyEnd && !isCut(seen.low)) ||
               (all.high > seen.high + ScrollBarSprite::kEmptyEnd && !isCut(seen.high));
    });
}

/// The innermost screen around it.
std::string nameOfHolder(const Node* node) {
    while (node->parent() && !dynamic_cast<const VxLayer*>(node)) node = node->parent();
    return classNameOf(*node);
}

}  // namespace

std::vector<std::string> untoldRests(const Sight& sight) {
    std::vector<std::string> names;
    for (const Sight::Thing& thing : sight.things()) {
        const auto* view = dynamic_cast<const ScrollView*>(thing.node);
        if (view && sight.pointOf(thing) && goesOnUntold(*view, thing.box, sight))
            names.push_back(nameOfHolder(view));
    }
    return names;
}

}  // namespace host
