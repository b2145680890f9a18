/*
 * Shows a turning wheel over a darkened screen, either at once or after one second of real time,
 * so that a short wait ends without a flicker. Whoever creates the layer has to remove it.
 */
#include "ui/hub/WaitingLayer.h"

#include "app/ChessViewTool.h"
#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

WaitingLayer* WaitingLayer::create(bool delayed) {
    return makeInit<WaitingLayer>(delayed);
}

bool WaitingLayer::init(bool delayed) {
    if (!VxLayer::init()) return false;
    if (delayed)
        scheduleOnce(
            "spinner", [this](float) { showSpinner(); }, 1, Clock::Real);
    else
        showSpinner();
    return true;
}

void WaitingLayer::showSpinner() {
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    const Vec2 centre{width / 2, height / 2};
    // Added first, so that it lies below the two pictures.
    addChild(ColorLayer::create({0, 0, 0, 100}));
    addChild(sharedPicture("new_ui/loading1.png", centre));
    Sprite* const wheel = sharedPicture("new_ui/loading2.png", centre);
    wheel->runAction(repeatForever(rotateBy(1.5f, 360)));
    addChild(wheel);
}
