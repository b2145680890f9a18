/*
 * Lets the player choose how many of one barracks offer to buy, with the total kept up to date,
 * and sends the purchase. The reply updates the player's money, the title bar and the shop's
 * stock, then the dialog closes.
 */
#include "ui/clanbattles/barracks/BarracksDealLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/clanbattles/barracks/BarracksShopLayer.h"
#include "ui/clanbattles/barracks/BarracksSprite.h"
#include "ui/items/ItemUse.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/shops/DealPanel.h"

using namespace engine;

BarracksDealLayer* BarracksDealLayer::create(const BarracksGoods& goods, BarracksShopLayer* shop) {
    BarracksDealLayer* const dialog = make<BarracksDealLayer>();
    if (!dialog->init()) return nullptr;
    DealPanel* const panel = DealPanel::install(dialog);
    panel->addChild(BarracksSprite::portrait(goods, {0, 76}));
    // Holds copies of the price and the label pointer, as the stepper calls it later: a price of
    // 50 and a count of 3 show 150.
    const auto showTotal = [price = goods.Count, total = panel->addSum(-53, "xiaohaodx", goods.priceIcon())](
                               int count) { total->setText(std::to_string(price * count)); };
    showTotal(1);
    const CountStepper* const stepper =
        addTo(panel, CountStepper::create({-30, -2}, goods.affordable(), showTotal, false));
    // Copies the goods too, since the caller's reference may be gone by the time of the tap.
    panel->addAction(9, "shop_txt3", 17, [=] { dialog->SendUpdateBarracks(goods, stepper->count(), shop); });
    popIn(panel);
    return dialog;
}

void BarracksDealLayer::SendUpdateBarracks(const BarracksGoods& goods, int count, BarracksShopLayer* shop) {
    Ask(this, "buyArmy", SignedRequest().add("id", goods.mId).add("num", count).addToken())
        .spends()
        .then(unlessBlank([this, owner = WeakRef(shop), goods, count](const Json::Value& result) {
            takeMember(history->jade, result, "jade");
            takeMember(history->gold, result, "gold");
            // Jade and gold are taken from the reply, but a token price is subtracted here: 3
            // pieces at 50 take 150 from the stack.
            if (goods.payType() == PayType::Token) takeFromStack(goods.GoodsId, goods.Count * count);
            std::vector<BarracksGoods> stock = BarracksGoods::LoadJson(result);
            updateTitleBar();
            tellNews(formatText(LL("huodeibiznum"), goods.mStrName, count));
            if (owner && owner->isRunning()) owner->showGoods(std::move(stock));
            removeFromParent();
        }));
}
