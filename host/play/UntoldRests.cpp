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

/// Less than this, hidden or in sight, nobody misses or notices.
constexpr float kNoticed = 6;

bool isIn(const ScrollView& view, const Node* node) {
    while (node && node != &view) node = node->parent();
    return node;
}

bool hasBarOrArrows(const ScrollView& view) {
    const Node& holder = *view.parent();
    const auto* list = dynamic_cast<const ListView*>(&holder);
    return (list && list->hasArrows()) || std::ranges::any_of(holder.children(), [](const Ref<Node>& child) {
               return dynamic_cast<const ScrollBarSprite*>(child.get()) && child->isVisible();
           });
}

struct Span {
    float low, high;
};

Span along(const Rect& box, bool upright) {
    return upright ? Span{box.y, box.top()} : Span{box.x, box.right()};
}

/// A picture lies across the end, and part of it is in sight.
bool isCutAt(float end, bool upright, const ScrollView& view, const Sight& sight) {
    return std::ranges::any_of(sight.things(), [&](const Sight::Thing& thing) {
        const auto [low, high] = along(thing.box, upright);
        return !thing.picture.empty() && low < end - kNoticed && high > end + kNoticed &&
               isIn(view, thing.node) && sight.pointOf(thing);
    });
}

bool goesOnUntold(const ScrollView& view, const Rect& box, const Sight& sight) {
    // One as large as the screen shows a place to look around in.
    if (!view.scrolls() || box.size() == Director::instance().designSize() || hasBarOrArrows(view))
        return false;
    const Rect content = view.container()->toWorld().apply(view.container()->content());
    return std::ranges::any_of(std::array{true, false}, [&](bool upright) {
        const Span seen = along(box, upright), all = along(content, upright);
        return (all.low < seen.low - kNoticed && !isCutAt(seen.low, upright, view, sight)) ||
               (all.high > seen.high + kNoticed && !isCutAt(seen.high, upright, view, sight));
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
