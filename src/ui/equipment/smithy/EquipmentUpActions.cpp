// What the smithy's buttons check before they order anything. Those for ten attempts check the price of one.
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/History.h"
#include "ui/equipment/smithy/EquipLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

// Serves one attempt and ten alike. The star limit comes first, so nobody is sent to buy gold for
// an item that can't rise further.
void EquipmentUp::callBackStreng(SmithyOrder order) {
    const HistoryGoods& item = *order.item;
    if (item.starLevel() >= item.getMaxStar()) return refuseWith(LL("gwqyjddzgdj"));
    if (history->improvedStone < item.getStrengNeedStore(-1)) return refuseWith(LL("qianghuashibuzu"));
    // The exchange gets this screen as its delegate and reports back through updateShow().
    if (history->gold < item.getStrengNeedMoney(-1)) return GoldExchangeLayer::open(this);
    onHttpRequest(order);
}

void EquipmentUp::callBackRecast(SmithyOrder order) {
    constexpr int kPreciousQuality = 4;
    order.line = panel().getSelectIndex();
    if (history->jade < order.recastJade()) return BuyJadeLayer::open(this);
    const StrengthenProperty* const lost = strengthenProperty(order.oldEffect());
    // An empty line or an effect below quality 4 is recast at once; from 4 upwards the player has
    // to confirm its loss.
    if (!lost || lost->quality < kPreciousQuality) return onHttpRequest(order);
    // The order is captured by value, so the item and line asked about are the ones sent, whatever
    // is chosen later.
    PopLayer::open(PopType::Recast, this, {.confirmed = [this, order] { onHttpRequest(order); }});
}

void EquipmentUp::callBackEnchant(SmithyOrder order) {
    // Here the panel's index is the goods id of a stone, with 0 for none, unlike the line number
    // in callBackRecast().
    order.stone = panel().getSelectIndex();
    if (history->improvedStone < kEnchantStones) return refuseWith(LL("qianghuashibuzu"));
    if (order.stone == 0) return refuseWith(LL("pleaseselectstone"));
    if (HistoryGoods(order.stone).getStoreNum() == 0) return refuseWith(LL("fmstonenotenough"));
    if (order.item->getStoneID() == order.stone) return refuseWith(LL("hadthisfmstone"));
    onHttpRequest(order);
}

void EquipmentUp::callBackUnLoadEnchant(SmithyOrder order) {
    if (history->improvedStone < kEnchantStones) return refuseWith(LL("qianghuashibuzu"));
    if (order.item->getStoneID() == 0) return refuseWith(LL("meiyoulingshi"));
    PopLayer::open(PopType::UnloadEnchant, this, {.confirmed = [this, order] { onHttpRequest(order); }});
}

void EquipmentUp::onHttpRequest(const SmithyOrder& order) {
    // The star is read before sending, because the reply has already overwritten the item by the
    // time showResult() runs.
    order.send(this, [this, order, oldStar = order.item->starLevel()](const Json::Value& result) {
        showResult(order, result, oldStar);
    });
}
