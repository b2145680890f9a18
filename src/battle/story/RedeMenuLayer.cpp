/*
 * Puts two empty nodes on the same spot, half an icon's width in from the layer's origin and 4
 * units higher still, and shows the second alone, both or neither.
 */
#include "battle/story/RedeMenuLayer.h"

#include "ui/kit/DialogParts.h"

using namespace engine;

RedeMenuLayer* RedeMenuLayer::create() {
    return makeInit<RedeMenuLayer>();
}

bool RedeMenuLayer::init() {
    if (!VxLayer::init()) return false;
    const float half = std::floor(sharedPicture("new_ui/icon_ui/icon1_1.png")->contentSize().width / 2);
    for (Node** menu : {&firstMenu, &secondMenu}) {
        *menu = addTo(this, Node::create());
        (*menu)->setPosition(half, half + 4);
    }
    return true;
}

void RedeMenuLayer::setLayerVisible(Menus menus) {
    firstMenu->setVisible(menus == kBoth);
    secondMenu->setVisible(menus != kNone);
}
