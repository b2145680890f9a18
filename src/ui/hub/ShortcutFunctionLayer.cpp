#include "ui/hub/ShortcutFunctionLayer.h"

#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

ShortcutFunctionLayer* ShortcutFunctionLayer::createForgedDataNotice() {
    return makeInit<ShortcutFunctionLayer>();
}

bool ShortcutFunctionLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/pop_bg1.png", 150);
    const float middle = panel->contentSize().width / 2;
    panel->addChild(textAt({middle, 132}, LL("feifashuju")));
    panel->addChild(
        dialogButton(kConfirmCaption, {middle, 47}, [] { SceneHandler::getInstance()->exitGames(); }));
    return true;
}
