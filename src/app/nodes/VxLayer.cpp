#include "app/nodes/VxLayer.h"

#include "app/phone/JavaCalls.h"
#include "data/FunctionConst.h"
#include "engine/scene/Director.h"
#include "ui/account/ExitGameLayer.h"

using namespace engine;

VxLayer::VxLayer(bool withTouch) : keys_(make<KeyListener>()) {
    EventDispatcher& events = Director::instance().events();
    if (withTouch) {
        touches_ = touchListenerOf(this, true);
        events.add(touches_, this);
    }
    keys_->onReleased = [this](Key key) {
        const Ref<VxLayer> self = this;
        onKeyReleased(key);
    };
    events.add(keys_, 1);
}

VxLayer::~VxLayer() {
    Director::instance().events().remove(keys_);
}

VxLayer* VxLayer::create() {
    return makeInit<VxLayer>();
}

void VxLayer::setSwallow(bool swallow) {
    if (touches_) touches_->setSwallow(swallow);
}

void VxLayer::onKeyReleased(Key key) {
    if (key == Key::Back) askToQuit();
    Layer::onKeyReleased(key);
}

/// Every living layer gets the key, so all but the first must find the question asked.
void VxLayer::askToQuit() {
    if (funConst->isQuickChannel() || funConst->isX7syChannel()) {
        if (ExitGameLayer::ms_bExitShow) return;
        quickGameQuit();
        ExitGameLayer::ms_bExitShow = true;
        scheduleOnce(
            "ExitGameShow", [](float) { ExitGameLayer::ms_bExitShow = false; }, 0.5f, Clock::Real);
        return;
    }
    ExitGameLayer* const dialog = ExitGameLayer::getInstance();
    if (!dialog->isRunning()) Director::instance().scene()->addChild(dialog, 999);
}
