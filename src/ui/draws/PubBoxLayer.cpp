/*
 * Shows a soul box's heroes and goods in one row, with its text and price below. The dialog sends
 * no request itself: the button only tells the owner and closes.
 */
#include "ui/draws/PubBoxLayer.h"

#include "ui/handbook/HeroSprite.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/shops/Prices.h"

using namespace engine;

PubBoxLayer* PubBoxLayer::create(const SoulBoxInfo& box, EventDelegate* owner) {
    PubBoxLayer* const dialog = makeInit<PubBoxLayer>();
    dialog->owner_ = owner;
    dialog->initControl(box);
    return dialog;
}

void PubBoxLayer::initControl(const SoulBoxInfo& box) {
    constexpr float kPitch = 69, kRow = 22;
    Sprite* const panel = addPanel(this, "new_ui/img_global/hx_box_bg1.png");
    Node* const middle = addMiddle(panel);
    // Pieces stand 69 apart. Two heroes take -140 and -71, and the goods follow from 5; a lone
    // hero stands at -105, about midway between those two places.
    for (float x = box.heroes.size() == 1 ? -105 : -140; const int heroId : box.heroes) {
        addTo(middle, HeroSprite::create(heroId, 2, 1))->setPosition(x, kRow);
        x += kPitch;
    }
    for (float x = 5; const int goodsId : box.goods) {
        addTo(middle, GoodsSprite::create(goodsId, 1, 1))->setPosition(x, kRow);
        x += kPitch;
    }
    middle->addChild(textAt({0, -64}, box.content, {.size = 16}));

    // Builds a new plate at each call, one for each face of the button. Holding box by reference
    // is enough, as it isn't called after this method.
    const auto face = [&box] {
        Sprite* const plate = sharedPicture("new_ui/img_global/global_ban1.png");
        plate->addChild(sharedPicture(currencyIcon(PayType::Jade), {30, 18}));
        plate->addChild(textAt({70, 18}, std::to_string(box.price), {.size = 16, .outline = {102, 50, 0}}));
        return plate;
    };
    middle->addChild(
        Button::create(face(), shrunkInPlace(face()), nullptr, {0, -106}, [this] { callBackBuy(); }));
    middle->addChild(closeButton({202, 127}, this));
    popIn(panel);
}

void PubBoxLayer::callBackBuy() {
    // The owner is called first, since removal may end this layer's life and owner_ with it.
    owner_->callBackConfirm();
    removeFromParent();
}
