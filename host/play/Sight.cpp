/*
 * Lists the visible nodes of the scene from back to front and finds where each could be touched.
 * The constructor walks the tree through `add`, which hands transform and opacity down, and the
 * texts of the software canvas follow their layer. The other methods live on that order:
 * `isCovered` takes what comes later as lying in front, and `screens` needs the things of one
 * screen side by side. Things only point to their nodes, so a sight must not outlive them.
 */
#include "host/play/Sight.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <typeindex>
#include <unordered_map>

#include "app/canvas/ChessLayer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

namespace host {

using namespace engine;

static const Texture* textureOf(const Node& node) {
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) return sprite->texture();
    const auto* patch = dynamic_cast<const NinePatch*>(&node);
    return patch ? patch->texture() : nullptr;
}

std::string classNameOf(const Object& object) {
    static std::unordered_map<std::type_index, std::string> known;
    std::string& name = known[typeid(object)];
    if (name.empty()) {
        // The demangler allocates its result, so it has to be freed; the name is kept so that each
        // class needs this once. A name without a colon stays whole, as npos + 1 is 0.
        char* const whole = abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, nullptr);
        name = whole;
        std::free(whole);
        name.erase(0, name.rfind(':') + 1);
    }
    return name;
}

Sight::Sight(std::span<const CanvasText> canvas) : canvas_(canvas) {
    const Scene* const scene = Director::instance().scene();
    if (!scene) return;
    for (const Ref<Node>& layer : scene->children()) {
        const Node& node = *layer;
        // A plain layer only holds screens.
        if (typeid(node) != typeid(Layer))
            add(node, &node, scene->toWorld(), 255);
        else if (node.isVisible())
            for (const Ref<Node>& screen : node.children()) add(*screen, screen.get(), node.toWorld(), 255);
        // They come right after the layer's own nodes, so they count as in front of these and stay
        // in one run with them for `screens`.
        if (typeid(node) == typeid(ChessLayer) && node.isVisible()) addCanvasTexts(node);
    }
}

void Sight::add(const Node& node, const Node* screen, const Transform& above, uint8_t opacityAbove) {
    const Transform world = above * node.toParent();
    // A transform that flattens everything hides the children as well. A node with opacity 0 is
    // different: it stays in the list without text or picture, and its children are still visited,
    // since they may not take over its opacity.
    if (!node.isVisible() || world.a * world.d == world.b * world.c) return;
    const auto opacity = static_cast<uint8_t>(node.opacity() * opacityAbove / 255);
    Thing thing{&node, screen, world.apply(node.content())};
    if (opacity > 0) {
        if (const auto* label = dynamic_cast<const Label*>(&node))
            thing.text = label->text();
        else if (const Texture* texture = textureOf(node))
            thing.picture = texture->path();
    }
    thing.opaque = opacity == 255 && (thing.picture.ends_with(".jpg") || typeid(node) == typeid(ColorLayer));

    const std::vector<Ref<Node>> children = node.children();
    // 128 under 128 gives 64. Where a node doesn't cascade, its children start from 255 again.
    const uint8_t passedOn = node.cascades() ? opacity : 255;
    auto child = children.begin();
    // Children with a negative z lie behind their parent and so go in before it. The loop stops at
    // the first other one, so it needs them sorted by z.
    for (; child != children.end() && (*child)->z() < 0; ++child) add(**child, screen, world, passedOn);
    things_.push_back(thing);
    for (; child != children.end(); ++child) add(**child, screen, world, passedOn);
}

void Sight::addCanvasTexts(const Node& layer) {
    for (const auto& [text, box] : canvas_) {
        // A box in the scene starts at its lower left corner, but a canvas box at its upper left:
        // y 100 and height 20 give a corner 120 from the top.
        const Vec2 corner =
            Director::instance().viewToScene(layer.position() + Vec2{box.x, box.y + box.height});
        things_.push_back({&layer, &layer, {corner.x, corner.y, box.width, box.height}, text});
    }
}

bool Sight::isCovered(const Thing& thing, Vec2 point) const {
    // `thing` has to be the element of `things_` itself, not a copy, as the search starts at the
    // address behind it.
    return std::any_of(&thing + 1, things_.data() + things_.size(), [&](const Thing& front) {
        return front.opaque && front.screen != thing.screen && front.box.contains(point) &&
               front.node->isInsideClips(point);
    });
}

std::optional<Vec2> Sight::pointOf(const Thing& thing) const {
    const Director& director = Director::instance();
    const Rect view{0, 0, director.designSize().width, director.designSize().height};
    // A box from x -60 to 40 has its middle off the screen, so only the part from 0 to 40 counts,
    // and 20 is tried first.
    const Rect box = view.contains(thing.box.center()) ? thing.box : thing.box.intersection(view);
    if ((box.width == 0 || box.height == 0) && !view.contains(thing.box.center())) return {};
    // A list may have clipped the middle away.
    constexpr float kInset = 6;
    const Vec2 middle = box.center();
    // In a box of 100 by 40 the points after the middle lie 14 above and below it, then 44 to the
    // left and right. A side of 12 or less leaves no step, and the middle is tried again.
    const float across = std::max(box.width / 2 - kInset, 0.f), up = std::max(box.height / 2 - kInset, 0.f);
    for (const Vec2 step : {Vec2{}, {0, up}, {0, -up}, {-across, 0}, {across, 0}}) {
        const Vec2 point = middle + step;
        if (view.contains(point) && thing.node->isInsideClips(point) && !isCovered(thing, point))
            return director.viewToScene(point);
    }
    return {};
}

std::vector<std::span<const Sight::Thing>> Sight::screens() const {
    std::vector<std::span<const Thing>> screens;
    for (auto first = things_.begin(); first != things_.end();) {
        const auto last =
            std::find_if(first, things_.end(), [&](const Thing& one) { return one.screen != first->screen; });
        screens.insert(screens.begin(), {first, last});
        first = last;
    }
    return screens;
}

std::string Sight::describe(bool withPictures) const {
    std::string lines;
    for (const std::span<const Thing> screen : screens()) {
        std::string line;
        for (const Thing& thing : screen) {
            const std::string name = !thing.text.empty() || withPictures ? ' ' + thing.name() : " ";
            if (name != " " && line.find(name) == line.npos && pointOf(thing)) line += name;
        }
        if (!line.empty()) lines += "  " + classNameOf(*screen[0].screen) + ':' + line + '\n';
    }
    return lines;
}

std::string Sight::Thing::name() const {
    return text.empty() ? std::string(picture.substr(picture.rfind('/') + 1)) : '"' + std::string(text) + '"';
}

}  // namespace host
