/*
 * Builds a panel with a title, an optional text and a confirm button that calls returnToLogin().
 */
#include "ui/hub/PayRestoreLayer.h"

#include "net/DoneAbove.h"
#include "ui/kit/DialogParts.h"

PayRestoreLayer* PayRestoreLayer::create(const std::string& title, const std::string& body) {
    return engine::makeInit<PayRestoreLayer>(title, body);
}

bool PayRestoreLayer::init(const std::string& title, const std::string& body) {
    if (!VxLayer::init()) return false;
    engine::Node* const middle = addMiddle(addPanel(this, "new_ui/img_global/cz_ui1.png"));
    middle->addChild(textAt({0, 125}, title, {.color = kYellow}));
    // Without a body no label is made. Otherwise the text hangs from 100 above the middle, in a
    // box 292 wide.
    if (!body.empty())
        middle->addChild(textAt({0, 100}, body, {.size = 16, .anchor = Anchors::Top, .box = {292, 0}}));
    middle->addChild(dialogButton(kConfirmCaption, {0, -142}, [] { returnToLogin(); }));
    return true;
}
