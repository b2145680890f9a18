/*
 * Shows a short message in a box that unfolds, waits, then rises while it fades, and removes
 * itself. Whoever creates it only has to add it to a scene.
 */
#include "ui/kit/overlays/GlobalPrompt.h"

#include "app/ChessViewTool.h"
#include "engine/draw/Label.h"
#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

GlobalPrompt* GlobalPrompt::create(const std::string& text, bool positive) {
    return makeInit<GlobalPrompt>(text, positive);
}

bool GlobalPrompt::init(const std::string& text, bool positive) {
    if (!VxLayer::init()) return false;
    Sprite* const box = sharedPicture(positive ? "new_ui/global_boxbg1.png" : "new_ui/global_boxbg2.png",
                                      {ChessViewTool::getInstance()->getFullSize().width / 2, 300});
    // Lets the label, a child of the box, fade along with it.
    box->setCascades(true);
    box->setScaleY(0);
    addChild(box);

    Label* const label = Label::create(text, 16);
    label->setColor(positive ? Color{0, 255, 255} : Color{255, 0, 0});
    const auto [width, height] = box->contentSize();
    label->setPosition(width / 2, height / 2);
    box->addChild(label);

    // Runs for 0.15 + 0.5 + 0.5 = 1.15 seconds, and the removal has to come last.
    box->runAction(sequence({scaleTo(0.15f, 1), delay(0.5f), together({fadeOut(0.5f), moveBy(0.5f, {0, 50})}),
                             call([this] { removeFromParent(); })}));
    return true;
}
