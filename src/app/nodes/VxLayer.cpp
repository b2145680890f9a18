/*
 * Connects a layer to touches, the mouse wheel and keys, and leads finger moves and the wheel into
 * `drag` for subclasses to override. The key listener exists for every layer, the touch listener
 * only if the constructor was asked for it. That is why the setters test `touches_` first.
 */
#include "app/nodes/VxLayer.h"

#include "app/DoneAbove.h"
#include "engine/scene/Director.h"

using namespace engine;

VxLayer::VxLayer(bool withTouch) : keys_(make<KeyListener>()) {
    EventDispatcher& events = Director::instance().events();
    if (withTouch) {
        touches_ = touchListenerOf(this, true);
        touches_->onWheel = [this](Vec2, Vec2 way) { return isVisible() && onWheel(way); };
        events.add(touches_, this);
    }
    keys_->onReleased = [this](Key key) {
        // The handler may close the layer; this reference keeps it alive until the call is over.
        const Ref<VxLayer> self = this;
        onKeyReleased(key);
    };
    events.add(keys_, 1);
}

VxLayer::~VxLayer() {
    // The key listener was added with a number, not tied to this layer as the touches are. Its
    // function holds a bare `this`, so it must go before the layer does.
    Director::instance().events().remove(keys_);
}

VxLayer* VxLayer::create() {
    return makeInit<VxLayer>();
}

void VxLayer::setSwallow(bool swallow) {
    if (touches_) touches_->setSwallow(swallow);
}

void VxLayer::setCover(TouchListener::Cover cover) {
    if (touches_) touches_->setCover(cover);
}

void VxLayer::onTouchMoved(Touch& touch) {
    drag(touch.location() - touch.previous());
}

bool VxLayer::onWheel(Vec2 way) {
    drag(way);
    return true;
}

void VxLayer::onKeyReleased(Key key) {
    if (key == Key::Back) askToQuit();  // so do all other layers
    Layer::onKeyReleased(key);
}
