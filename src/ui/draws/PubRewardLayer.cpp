/*
 * Lays out the prizes over a shade in rows of three, with a button that closes the layer. Given a
 * seller, it also shows a price and a second button that hands the purchase back to the seller, so
 * this layer itself neither pays nor asks the server.
 */
#include "ui/draws/PubRewardLayer.h"

#include "base/Format.h"
#include "model/goods/HistoryGoods.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/shops/Prices.h"

using namespace engine;

static constexpr Caption kTakeRewardCaption{kConfirmCaption.idle, kConfirmCaption.pressed, true};
static constexpr Caption kBuyAgainCaption{"new_ui/img_text/imgtxt5_1.png", "new_ui/img_text/imgtxt5_2.png",
                                          true};

PubRewardLayer* PubRewardLayer::create(const std::vector<Prize>& rewards, EventDelegate* seller, int price) {
    constexpr int kAcross = 3;
    PubRewardLayer* const show = makeInit<PubRewardLayer>();
    addShade(show, 190);  // the prizes have no panel under them
    // With a seller the rows start higher, as the price tag takes up room above the buttons.
    const int top = seller ? 88 : 35;
    for (int place = 0; const Prize& reward : rewards) {
        // Columns lie at -140, 0 and 140 from the middle. The fifth prize, place 4, gets column 0
        // and row 1, so without a seller it is at y = 35 - 135 = -100.
        show->addReward(reward, screenMiddle() + Vec2{static_cast<float>(place % kAcross * 140 - 140),
                                                      static_cast<float>(top - place / kAcross * 135)});
        ++place;
    }
    if (seller) show->addAgain(seller, price);
    show->addChild(dialogButton(kTakeRewardCaption, screenMiddle() + Vec2{seller ? 90.f : 0.f, -150},
                                [show] { show->removeFromParent(); }));
    return show;
}

void PubRewardLayer::addReward(const Prize& reward, Vec2 position) {
    // Added before the goods so that the glow lies behind them. Pieces get effect 3, souls 4.
    if (const HistoryGoods goods(reward.goodsId); goods.isPiece() || goods.isSoul())
        addTo(this, screenEffect("icon_eff", formatText("hero_q%d", goods.isPiece() ? 3 : 4), position))
            ->setScale(0.8f);
    addTo(this, GoodsSprite::create(reward.goodsId, reward.count, 1))->setPosition(position);
}

void PubRewardLayer::addAgain(EventDelegate* seller, int price) {
    Sprite* const tag =
        addTo(this, sharedPicture("new_ui/img_global/hx_box_bg2.png", screenMiddle() - Vec2{90, 112}));
    tag->addChild(sharedPicture(currencyIcon(PayType::Jade), {32, 14}));
    tag->addChild(textAt({72, 14}, std::to_string(price),
                         {.size = 16, .color = Colors::Green, .outline = Colors::Black}));
    addChild(
        dialogButton(kBuyAgainCaption, screenMiddle() - Vec2{90, 150}, [this, owner = DelegateRef(seller)] {
            // The seller is called first, because removing the layer also gives up the button that
            // holds this closure. The layer closes without waiting for the purchase.
            owner->callBackConfirm();
            removeFromParent();
        }));
}
