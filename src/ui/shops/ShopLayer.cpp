/*
 * Supplies the frame, purse, grid and tabs from which the shops are put together. A shop calls
 * addShop() first, since it creates the middle_ that addPurse() builds on, and addPurse() before
 * showPurse(), which fills its icon and label. Taps on the grid arrive here and are passed on to
 * the shop's own offerTapped() or updateState().
 */
#include "ui/shops/ShopLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "ui/shops/GoodsTableView.h"

using namespace engine;

Sprite* addShopFrame(Node* screen, const char* title) {
    Sprite* const frame = addPanel(screen, "new_ui/shop/shop_bg10.png");
    frame->addChild(sharedPicture(formatText("new_ui/img_text/%s.png", title), {305, 369}));
    return frame;
}

void ShopLayer::addShop(const char* title) {
    middle_ = addMiddle(addShopFrame(this, title));
    middle_->addChild(closeButton({280, 172}, [this] { callBackClose(); }));
    // The grid hangs on the layer and not on middle_, because its shape is reckoned from the
    // middle of the screen.
    grid_ = addTo(this, GoodsTableView::create([this](const SellGoods& offer) {
                      playSound(Button::kClick);
                      // An offer past its deadline opens no pop-up; the list is fetched again
                      // instead, and the player has to tap anew.
                      offer.until.hasPassed() ? updateState() : offerTapped(offer);
                  }));
}

void ShopLayer::addPurse(const std::string& notice) {
    Sprite* const bar = addTo(middle_, sharedPicture("new_ui/shop/shop_bg3.png", {-192, 113}));
    purseIcon_ = addTo(bar, Sprite::create());
    purseIcon_->setPosition(15, 15);
    purseAmount_ = addTo(bar, textAt({40, 15}, "", {.size = 16, .color = kYellow, .anchor = Anchors::Left}));
    notice_ = addTo(middle_, textAt({250, 113}, notice, {.color = kInk, .anchor = Anchors::Right}));
}

void ShopLayer::showPurse(const std::string& icon, int amount) {
    showPicture(purseIcon_, icon);
    purseAmount_->setText(std::to_string(amount));
}

Button* ShopLayer::tabButton(const TabLook& look, Vec2 position) {
    constexpr const char* kPlates = "new_ui/img_global/global_ban%d.png";
    // With plate 15 and caption 7, the idle tab shows pictures 15 and 7, the chosen one 16 and 8.
    // Held and disabled share the chosen plate.
    const std::string chosen = formatText(kPlates, look.plate + 1);
    return pictureButton(formatText(kPlates, look.plate), position, {},
                         {.held = chosen,
                          .disabled = chosen,
                          .caption = formatText(look.captions, look.caption),
                          .heldCaption = formatText(look.captions, look.caption + 1)});
}
