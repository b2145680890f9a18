#include "ui/modes/ModeScreen.h"

#include "data/TextLookup.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/Toast.h"

using namespace engine;

bool hasJadeFor(int price) {
    if (history->jade < price) refuseWith(LL("gouyubuzu"));
    return history->jade >= price;
}

void ModeScreen::ChildCloseLayer(int) {
    enterBattle();
}

Button* ModeScreen::addBackButton(Pressed pressed) {
    if (!pressed) pressed = [this] { removeFromParent(); };
    const auto [width, height] = fullSize();
    return addTo(
        this, pictureButton("new_ui/battle/flippage3.png", {width - 32, height - 32}, std::move(pressed)), 2);
}

Button* ModeScreen::addExchangeButton(const char* picture, ExchangeEntry shop) {
    return addTo(
        this, pictureButton(picture, {fullSize().width - 32, 32}, [shop] { GoodsExchLayer::open(shop); }), 2);
}
