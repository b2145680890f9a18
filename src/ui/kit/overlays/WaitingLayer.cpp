/*
 * Holds touches back from its construction on, while the shade and the spinner come at once or,
 * when delayed, after one second.
 */
#include "ui/kit/overlays/WaitingLayer.h"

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
    addShade(this);
    addSpinner(this);
}

// Needs no WaitingLayer, so a screen can show the spinner without shade; the upper picture turns
// once in 1.5 seconds.
void WaitingLayer::addSpinner(Node* screen) {
    screen->addChild(sharedPicture("new_ui/loading1.png", screenMiddle()));
    addTo(screen, sharedPicture("new_ui/loading2.png", screenMiddle()))
        ->runAction(repeatForever(rotateBy(1.5f, 360)));
}
