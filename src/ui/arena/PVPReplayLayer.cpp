/*
 * Builds a dialog of a panel, a title picture and a close button, and neither asks for data nor
 * lists any.
 */
#include "ui/arena/PVPReplayLayer.h"

#include "ui/kit/DialogParts.h"

using namespace engine;

PVPReplayLayer* PVPReplayLayer::create() {
    return makeInit<PVPReplayLayer>();
}

bool PVPReplayLayer::init() {
    if (!VxLayer::init()) return false;
    addPanel(this, "new_ui/pvp/pvp_bg4.png");
    addChild(sharedPicture("new_ui/pvp/pvp_txt2.png", screenMiddle() + Vec2{0, 152}));
    addChild(closeButton(screenMiddle() + Vec2{280, 165}, this));
    return true;
}
