#include "ui/hub/ShortcutFunctionLayer.h"

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "engine/Label.h"
#include "ui/DialogParts.h"

using namespace engine;

ShortcutFunctionLayer* ShortcutFunctionLayer::createForgedDataNotice() {
    return makeInit<ShortcutFunctionLayer>();
}

bool ShortcutFunctionLayer::init() {
    if (!VxLayer::init()) return false;
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    addChild(ColorLayer::create({0, 0, 0, 150}), -1);
    Sprite* const panel = sharedPicture("new_ui/img_global/pop_bg1.png", {width / 2, height / 2});
    addChild(panel);
    const float middle = panel->contentSize().width / 2;
    Label* const message = Label::create(LL("feifashuju"), 18);
    message->setPosition(middle, 132);
    panel->addChild(message);
    panel->addChild(
        dialogButton(kConfirmCaption, {middle, 47}, [] { SceneHandler::getInstance()->exitGames(); }));
    return true;
}
