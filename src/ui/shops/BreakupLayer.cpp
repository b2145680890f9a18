/*
 * Shows what breaking up an item gives back, asks the server to do it and takes the reply into the
 * game. The item is read while the dialog is created; afterwards its two stored ids stand for it
 * in the request and in the bag. The balances change first, then the item goes, and then the
 * opener is told.
 */
#include "ui/shops/BreakupLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/shops/DealPanel.h"
#include "ui/shops/Prices.h"

using namespace engine;

static void onBreakSucceed(const Json::Value& result) {
    // The reply holds new totals, not amounts, so the gain is the difference: 1000 gold before and
    // 1450 after give 450. The old total must be saved before takeMember overwrites it.
    const auto take = [&result](int& total, const char* key) {
        const int64_t before = total;
        takeMember(total, result, key);
        return total - before;
    };
    std::string text = formatText(LL("huodessdd"), LL("jinbi"), take(history->gold, "gold"));
    // Gold is told even when it is 0, stones just when some came.
    if (const int64_t stones = take(history->improvedStone, "improvedStone"))
        text = formatText("%s%s%sx%d", text, LL("dunhao"), LL("qianghuashi"), stones);
    tellNews(text);
    applyGains(nullptr, result);  // a gem that it held
}

BreakupLayer* BreakupLayer::create(const HistoryGoods& item, EventDelegate* opener) {
    BreakupLayer* const dialog = makeInit<BreakupLayer>();
    dialog->goodsId_ = item.getGoodsId();
    dialog->netId_ = item.getNetID();
    dialog->opener_ = opener;
    dialog->initControl(item);
    return dialog;
}

void BreakupLayer::initControl(const HistoryGoods& item) {
    // One flag decides both the colour of the bonus row and the returned sums, so they agree.
    // Without VIP the bonus is still listed, but in grey.
    const bool vip = history->vipLevel != 0;
    DealPanel* const panel = DealPanel::install(this, item, 1);
    panel->addChild(itemRow({-50, 43}, LL("returnpercent"), formatText("%d%%", kBreakupPercent), kYellow));
    panel->addChild(itemRow({-50, 22}, LL("returnpercentvip"), formatText("+%d%%", kBreakupVipPercent),
                            vip ? kYellow : Color{204, 204, 204}));
    const auto [stones, gold] = breakupReturn(item.starLevel(), vip);
    panel->addSum(-15, "returnstone", "new_ui/img_global/icon_qhs.png")->setText(std::to_string(stones));
    panel->addSum(-50, "returnmoney", currencyIcon(PayType::Gold))->setText(std::to_string(gold));
    panel->addAction(13, "shop_txt3", 11, [this] { callBackBreak(); });
}

void BreakupLayer::callBackBreak() {
    Ask(this, "decompositionEP", SignedRequest().addToken().add("id", netId_))
        .spends()
        .then([this](const Json::Value& result) {
            onBreakSucceed(result);
            // The item leaves the bag before the opener hears of it, so an opener that redraws no
            // longer finds it there.
            history->packGoodsReduce(goodsId_, netId_, 1);
            opener_->updateShow(0);
            removeFromParent();
        });
}
