/*
 * Builds the captions, buttons and panels with which screens offer goods, and closes such a dialog
 * at a touch outside its panel. The captions depend on whether this is Google's channel; the
 * panel's parts are placed by the size of its picture.
 */
#include "ui/payments/SellerParts.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/items/GoodsGrid.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

std::string priceText(const Amount& price, const char* markKey) {
    return LL(funConst->isGoogleChannel() ? "rmbmark1" : markKey) + price.text();
}

// Google's text gets the exact price and the other one the whole price, so the placeholder in each
// text has to fit its own number.
std::string buyText(const Amount& price, const char* yuanKey) {
    return funConst->isGoogleChannel() ? formatText(LL("meijingoumai"), price.exact)
                                       : formatText(LL(yuanKey), price.whole);
}

Button* sellerButton(Vec2 position, const std::string& text, Pressed pressed, float textSize) {
    return captionedButton("img_ui/img_global/ban4_1.png", position, text,
                           {.size = textSize, .outline = {190, 19, 0}}, std::move(pressed));
}

Sprite* addOfferPanel(Node* dialog, const char* picture, const std::map<int, int>& goods, float goodsY,
                      const char* buyKey, Pressed buy) {
    Sprite* const panel = addPanel(dialog, picture, 153);
    const auto [width, height] = panel->contentSize();
    // The grid is 324 wide and starts 162, half of that, left of the panel's middle, which centres
    // it.
    addTo(panel, goodsGrid(goods, {width / 2 - 162, goodsY, 324, 130}, 5, {64, 65}));
    panel->addChild(sellerButton({width / 2, 46}, LL(buyKey), std::move(buy)));
    Button* const close = addTo(panel, pictureButton("img_ui/img_global/close_ban1.png", {},
                                                     [dialog] { dialog->removeFromParent(); }));
    // The button's size is known only once it exists, so it is placed afterwards. Taking off half
    // its size puts its middle 16 left of the panel's right edge, level with the top.
    close->setPosition(Vec2{width - 16, height} - middleOf(close->item()));
    return panel;
}

void closeBesidePanel(Node* dialog, const Node& panel, const Touch& touch) {
    if (touch.isOn(panel)) return;
    playSound(Button::kClick);
    dialog->removeFromParent();
}
