/*
 * Reads the lucky draw from JSON and tells which currency pays for it. The price, the wheel's pool
 * and the shop's offers are all lists of the same form, so readPrizes() serves all three.
 */
#include "ui/draws/PrizeDraw.h"

#include "base/JsonRead.h"
#include "model/goods/GoodsIds.h"
#include "ui/draws/WheelSpin.h"

std::vector<Prize> readPrizes(const Json::Value& list) {
    std::vector<Prize> prizes;
    for (const Json::Value& entry : listOf(list)) {
        Prize& prize = prizes.emplace_back();
        takeMember(prize.goodsId, entry, "goodID");
        takeMember(prize.count, entry, "count");
    }
    return prizes;
}

void PrizeDraw::loadJson(const Json::Value& result) {
    const Json::Value& draw = memberOf(result, "prizeDraw");
    takeMember(id, draw, "id");
    takeMember(startDate, draw, "startDate");
    takeMember(endDate, draw, "endDate");
    takeMember(strInfo, draw, "strInfo");
    takeMember(perPoint, draw, "perPoint");
    // The last price in the list counts; an empty list leaves pay as it was.
    if (const std::vector<Prize> prices = readPrizes(memberOf(draw, "pay")); !prices.empty())
        pay = prices.back();
    pool = readPrizes(memberOf(draw, "pool"));
    // The wheel has a spot for only kWheelPlaces prizes, and the pool is indexed by place.
    if (std::ssize(pool) > kWheelPlaces) pool.resize(kWheelPlaces);
    hotSale = readPrizes(memberOf(draw, "hotSale"));
}

PayType PrizeDraw::currency() const {
    switch (pay.goodsId) {
        case GoodsIds::Jade:
            return PayType::Jade;
        case GoodsIds::Gold:
            return PayType::Gold;
        case GoodsIds::DragonCoins:
            return PayType::DragonCoins;
        // A goodsId still at its initial 0 ends here too.
        default:
            return PayType::None;
    }
}
