#include "ui/account/consent/AntiAddictionLayer.h"

#include <algorithm>
#include <cmath>

#include "app/SceneHandler.h"
#include "base/ChessFile.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "net/screens/AutoUpdateScene.h"
#include "ui/kit/FullSize.h"

using namespace engine;

AntiAddictionLayer* AntiAddictionLayer::create() {
    return makeInit<AntiAddictionLayer>();
}

bool AntiAddictionLayer::init() {
    if (!VxLayer::init()) return false;
    addChild(ColorLayer::create(Color::black()));

    // Whole units, so that no dark line is left at the edge.
    const auto [fullWidth, fullHeight] = fullSize();
    const float width = std::ceil(fullWidth), height = std::ceil(fullHeight);
    Sprite* notice = Sprite::create(getRespath("new_ui/main/gdj100.jpg", 0, 1));
    const Size picture = notice->contentSize();
    // It covers the screen; a wide one cuts more from its foot than from its head, where the words are.
    notice->setAnchor({0.5f, 0.6f});
    notice->setPosition(width / 2, 0.6f * height);
    if (picture.width > 0) notice->setScale(std::max(width / picture.width, height / picture.height));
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
