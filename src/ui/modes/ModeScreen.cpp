/*
 * Gives the mode screens their corner buttons, drawn at order 2 and so above the backdrop at −1,
 * and leads from a closed deployment into the battle.
 */
#include "ui/modes/ModeScreen.h"

#include "model/DoneAbove.h"
#include "ui/kit/FullSize.h"

using namespace engine;

void ModeScreen::ChildCloseLayer(int) {
    enterBattle();
}

Button* ModeScreen::addBackButton(Pressed pressed) {
    if (!pressed) pressed = [this] { removeFromParent(); };
    return addTo(this, backArrow(std::move(pressed)), 2);
}

Button* ModeScreen::addExchangeButton(const char* picture, ExchangeEntry shop) {
    return addTo(
        this, pictureButton(picture, {fullSize().width - 32, 32}, [shop] { GoodsExchLayer::open(shop); }), 2);
}
