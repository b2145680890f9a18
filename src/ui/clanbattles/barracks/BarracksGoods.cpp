/*
 * Turns a shop reply into the list of soldiers on sale, and works out how each is paid for and how
 * many the player could buy; LoadJson() also hands the raw list to CityData, and the price methods
 * rely on GoodsId and Count alone.
 */
#include "ui/clanbattles/barracks/BarracksGoods.h"

#include "base/JsonRead.h"
#include "model/goods/GoodsIds.h"
#include "model/goods/HistoryGoods.h"
#include "model/state/History.h"
#include "ui/citywar/CityData.h"
#include "ui/shops/Prices.h"

std::vector<BarracksGoods> BarracksGoods::LoadJson(const Json::Value& result) {
    const Json::Value& shop = listOf(memberOf(result, "shop"));
    CityData::getInstance()->loadArmyShop(shop);
    std::vector<BarracksGoods> all;
    for (const Json::Value& record : shop) {
        BarracksGoods& goods = all.emplace_back();
        takeMember(goods.mId, record, "id");
        takeMember(goods.mJob, record, "job");
        takeMember(goods.mImgId, record, "imgid");
        takeMember(goods.mStrName, record, "name");
        takeMember(goods.IsCanBuy, record, "canBuy");
        takeMember(goods.mbuyTimes, record, "buyTimes");
        // A later cost writes over an earlier one, so a goods keeps a single price. Without any
        // cost Count stays 0, which affordable() answers with 1.
        for (const Json::Value& cost : listOf(memberOf(record, "cost"))) {
            takeMember(goods.GoodsId, cost, "goodID");
            takeMember(goods.Count, cost, "count");
        }
    }
    return all;
}

PayType BarracksGoods::payType() const {
    switch (GoodsId) {
        case GoodsIds::Jade:
            return PayType::Jade;
        case GoodsIds::Gold:
            return PayType::Gold;
        case kMaterial:
            return PayType::Token;
        default:
            return PayType::None;
    }
}

const char* BarracksGoods::priceIcon() const {
    return GoodsId == kMaterial ? "new_ui/img_global/icon_pz80.png" : currencyIcon(payType());
}

int BarracksGoods::affordable() const {
    const PayType type = payType();
    // Keeps a Count of 0 out of the divisions below. These drop the remainder: 250 gold at a price
    // of 100 gives 2.
    if (Count < 1 || type == PayType::None) return 1;
    if (type == PayType::Token) return HistoryGoods(kMaterial).getStoreNum() / Count;
    return (type == PayType::Jade ? history->jade : history->gold) / Count;
}
