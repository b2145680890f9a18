/*
 * Shows a notice picture over a black screen and then makes way for the AutoUpdateScene. init
 * builds the picture, starts its fade and sets a timer; the timer runs ShowLogoLayer, which adds
 * the next layer and removes this one.
 */
#include "ui/account/AntiAddictionLayer.h"

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "base/ChessFile.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "net/AutoUpdateScene.h"

using namespace engine;

AntiAddictionLayer* AntiAddictionLayer::create() {
    return makeInit<AntiAddictionLayer>();
}

bool AntiAddictionLayer::init() {
    if (!VxLayer::init()) return false;
    addChild(ColorLayer::create(Color::black()));

    const auto [fullWidth, fullHeight] = ChessViewTool::getInstance()->getFullSize();
    const int width = static_cast<int>(fullWidth), height = static_cast<int>(fullHeight);
    Sprite* notice = Sprite::create(getRespath("new_ui/main/gdj100.jpg", 0, 1));
    const Size picture = notice->contentSize();
    notice->setPosition(static_cast<float>(width / 2), static_cast<float>(height / 2));
    // Width and height are scaled separately, so the picture fills the screen whatever its
    // proportions: 800 wide on a screen of 1200 gives 1.5. The test keeps a picture without a size
    // from causing a division by zero.
    if (picture.width > 0)
        notice->setScale(static_cast<float>(width) / picture.width,
                         static_cast<float>(height) / picture.height);
    notice->setOpacity(0);
    notice->runAction(sequence({fadeIn(2.5f), delay(4), fadeOut(1.5f)}));
    addChild(notice);

    scheduleOnce(
        "ShowLogoLayer", [this](float seconds) { ShowLogoLayer(seconds); }, 4);
    return true;
}

void AntiAddictionLayer::ShowLogoLayer(float) {
    SceneHandler::getInstance()->addFuncLayer(AutoUpdateScene::create());
    removeFromParent();
}
