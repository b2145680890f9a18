// What the smithy's buttons check before they order anything. Those for ten attempts check the price of one.
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "ui/equipment/smithy/EquipLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/hub/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

static void refuseOrder(const char* key) {
    ITools::getInstance()->createGlobalPrompt(LL(key), false);
}

void EquipmentUp::callBackStreng(SmithyOrder order) {
    const HistoryGoods& item = *order.item;
    if (item.starLevel() >= item.getMaxStar()) return refuseOrder("gwqyjddzgdj");
    if (history->improvedStone < item.getStrengNeedStore(-1)) return refuseOrder("qianghuashibuzu");
    if (history->gold < item.getStrengNeedMoney(-1)) return GoldExchangeLayer::open(this);
    onHttpRequest(order);
}

void EquipmentUp::callBackRecast(SmithyOrder order) {
    constexpr int kPreciousQuality = 4;
    order.line = panel().getSelectIndex();
    if (history->jade < order.recastJade()) return BuyJadeLayer::open(this);
    const StrengthenProperty* const lost = effectRow(order.oldEffect());
    if (!lost || lost->quality < kPreciousQuality) return onHttpRequest(order);
    PopLayer::open(PopType::Recast, this, {.confirmed = [this, order] { onHttpRequest(order); }});
}

void EquipmentUp::callBackEnchant(SmithyOrder order) {
    order.stone = panel().getSelectIndex();
    if (history->improvedStone < kEnchantStones) return refuseOrder("qianghuashibuzu");
    if (order.stone == 0) return refuseOrder("pleaseselectstone");
    if (HistoryGoods(order.stone).getStoreNum() == 0) return refuseOrder("fmstonenotenough");
    if (order.item->getStoneID() == order.stone) return refuseOrder("hadthisfmstone");
    onHttpRequest(order);
}

void EquipmentUp::callBackUnLoadEnchant(SmithyOrder order) {
    if (history->improvedStone < kEnchantStones) return refuseOrder("qianghuashibuzu");
    if (order.item->getStoneID() == 0) return refuseOrder("meiyoulingshi");
    PopLayer::open(PopType::UnloadEnchant, this, {.confirmed = [this, order] { onHttpRequest(order); }});
}

void EquipmentUp::onHttpRequest(const SmithyOrder& order) {
    order.send(this, [this, order, oldStar = order.item->starLevel()](const Json::Value& result) {
        showResult(order, result, oldStar);
    });
}
