/*
 * Builds the duel's mark as a single sprite whose zoom and shake are started together when the
 * layer is set up.
 */
#include "battle/duel/PKLayer.h"

#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

PKLayer* PKLayer::create() {
    return makeInit<PKLayer>();
}

bool PKLayer::init() {
    if (!VxLayer::init()) return false;
    const auto [width, height] = contentSize();
    Sprite* const mark = addTo(this, sharedPicture("new_ui/img_global/pk_vs.png", {width / 2, height - 75}));
    mark->setScale(3);
    Action* const zoom = sequence({scaleTo(0.2f, 0.8f), scaleTo(0.05f, 1)});
    // The three moves add up to nothing, 2 - 4 + 2, so twelve repeats leave the mark where it was
    // placed.
    Action* const shake = sequence({moveBy(0.016f, {2, 0}), moveBy(0.032f, {-4, 0}), moveBy(0.016f, {2, 0})});
    mark->runAction(together({zoom, repeat(shake, 12)}));
    return true;
}
