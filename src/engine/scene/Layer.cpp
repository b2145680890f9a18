/*
 * Builds the nodes that fill the screen, each starting out with the director's design size. A
 * colour layer runs the plain layer's setup first, then replaces the size with its own and draws
 * one quad over its content.
 */
#include "engine/scene/Layer.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"

namespace engine {

Scene* Scene::create() {
    return makeInit<Scene>();
}

bool Scene::init() {
    setContentSize(Director::instance().designSize());
    return true;
}

Layer* Layer::create() {
    return makeInit<Layer>();
}

bool Layer::init() {
    setContentSize(Director::instance().designSize());
    setAnchor({0.5f, 0.5f});
    setPositionIsCorner(true);
    return true;
}

ColorLayer* ColorLayer::create(Color color) {
    return create(color, Director::instance().designSize());
}
ColorLayer* ColorLayer::create(Color color, Size size) {
    return makeInit<ColorLayer>(color, size);
}

bool ColorLayer::init(Color color, Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    setColor(color);
    // setColor keeps the alpha the node already had, so the colour's own alpha has to be set
    // separately.
    setOpacity(color.a);
    return true;
}

void ColorLayer::draw(Renderer& renderer) {
    const auto [width, height] = contentSize();
    renderer.draw(nullptr, {.corners = {Vec2{0, 0}, {width, 0}, {0, height}, {width, height}}, .uv = {}});
}

}  // namespace engine
