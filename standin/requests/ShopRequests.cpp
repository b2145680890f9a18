// Selling and decomposing, the shop, the store and the exchange shops.
#include <algorithm>
#include <cmath>

#include "standin/requests/Trade.h"

namespace {

// --- Selling

std::vector<Player::Item>::iterator unwornItem(const Call& call) {
    // An item with a heroId is worn and can't be given up. The iterator points into the player's
    // own list and holds only until that list changes.
    std::vector<Player::Item>& items = call.player().items;
    const auto item = std::ranges::find(items, call.number("id"), &Player::Item::netId);
    if (item == items.end() || item->heroId != 0) throw Refusal{Errors::TooFewGoods, "that isn't in the bag"};
    return item;
}

/// Trades the item for what it brings. Its gem stays the player's.
Json::Value giveUp(const Call& call, std::vector<Player::Item>::iterator item, Goods proceeds) {
    // The gem has to be read before the erase, which makes the iterator invalid. Under rules up to
    // HollowGifts it goes with the item.
    if (item->gem != 0 && call.world.rules > Rules::HollowGifts) proceeds[item->gem] = 1;
    call.player().items.erase(item);
    return trade(call, {}, proceeds);
}

Json::Value sellGood(const Call& call) {
    Player& player = call.player();
    // Throws for goods that can't be sold or don't match "goodType". It runs before anything is
    // taken, so a refusal changes nothing.
    const auto proceeds = [&call](int goodsId) {
        const Json::Value& row = call.world.tables.item(goodsId);
        if (row["isSell"] != 1 || row["itid"] != call.number("goodType"))
            throw Refusal{Errors::Failed, "that can't be sold"};
        return Goods{{kGold, row["price"].asInt()}};
    };
    // Stacked goods are looked up first and sold "count" times in one trade. The return leaves the
    // loop at once, so it doesn't step on through holdings that the trade has changed.
    for (const auto& [goodsId, holding] : player.holdings)
        if (holding.netId == call.number("id"))
            return trade(call, {{goodsId, 1}}, proceeds(goodsId), call.number("count"));

    const auto item = unwornItem(call);
    // Worked out while the item still exists, since giveUp erases it.
    const Goods gold = proceeds(item->goodsId);
    if (call.number("count") != 1) throw Refusal{Errors::TooFewGoods, "there is one of it"};
    return giveUp(call, item, gold);
}

Json::Value decompositionEP(const Call& call) {
    const auto item = unwornItem(call);
    // The row is found by the item's stars; a star count without a row is refused.
    const Json::Value& spent = call.world.tables.row("dic_strengthen_consume", "level", item->star);
    if (spent.isNull()) throw Refusal{Errors::Failed, "it has no stars"};
    // VIPs get 60 percent of what was spent, others 40. The division is done in floating point so
    // that it rounds instead of cutting off: of 33, a VIP gets 20 (19.8) and others 13 (13.2).
    const auto share = [&](const char* sum) {
        return static_cast<int>(
            std::lround(spent[sum].asInt() * (call.player().vipLevel() > 0 ? 60 : 40) / 100.));
    };
    return giveUp(call, item, {{kGold, share("money_sum")}, {kStrengtheningStones, share("gem_sum")}});
}

// --- The shop

struct ShopStall : Record {
    Daily<Stall> stall;
};

std::vector<int> shopWares(const Call& call) {
    std::vector<int> ids;
    for (const Json::Value& row : call.world.tables.rows("net_shop_item")) ids.push_back(row["id"].asInt());
    return ids;
}

// Showing, refreshing and buying all come through here and so work on the same stall in the
// player's record.
Stall& shopStall(const Call& call) {
    return Stall::today(call, call.player().record<ShopStall>().stall, shopWares(call), 8);
}

Json::Value getShopData(const Call& call) {
    return shopStall(call).json(call, "goods", "id");
}

Json::Value refreshShopData(const Call& call) {
    shopStall(call).refresh(call, "net_shop_price", shopWares(call));
    return getShopData(call);
}

Json::Value shopBuy(const Call& call) {
    Stall& stall = shopStall(call);
    const Json::Value& row = call.world.tables.row("net_shop_item", "id", stall.wanted(call));
    // A "money_type" of 1 is paid in gold, any other in jade.
    Json::Value result = trade(call, {{row["money_type"] == 1 ? kGold : kJade, row["price"].asInt()}},
                               {{row["goodid"].asInt(), row["val"].asInt()}});
    // Marked only after the trade, so a trade that throws leaves the ware on offer.
    stall.markSold(call);
    return result;
}

// --- The store

struct StoreWare {
    // Keys start at 1 on each shelf, so only shelf and key together name a ware: "common" and
    // "rare" both have a 1.
    const char* shelf;
    int key, goodsId, count, payType, price;
    // The discount is the part that remains to be paid, in tenths: 8 means eight tenths of the
    // price, 0 none at all.
    int discount = 0, daysLeft = 0;  // below 0 it is over
};
constexpr int kForJade = 1, kForDragonCoins = 2;
constexpr StoreWare kStoreWares[] = {{"common", 1, 2012, 5, kForJade, 25, 8, 3},
                                     {"common", 2, 2103, 2, kForJade, 110, 5, -1},
                                     {"common", 3, 2018, 20, kForDragonCoins, 40},
                                     {"common", 4, 10002, 50, kForDragonCoins, 60},
                                     {"common", 5, 2119, 10, kForDragonCoins, 90},
                                     {"common", 6, 2032, 1, kForDragonCoins, 120},
                                     {"common", 7, 2006, 5, kForJade, 6},
                                     {"rare", 1, 2015, 1, kForDragonCoins, 300},
                                     {"rare", 2, 2016, 1, kForDragonCoins, 300},
                                     {"rare", 3, 2017, 1, kForDragonCoins, 300},
                                     {"rare", 4, 3018, 5, kForDragonCoins, 500, 9, 3},
                                     {"rare", 5, 107, 1, kForDragonCoins, 2000}};

Json::Value getGoodsMan(const Call& call) {
    constexpr int kDiscountDays = 7;
    const Clock& clock = call.world.clock;
    Json::Value result;
    // The clock's time is multiplied by 1000 in 64 bits before it goes out.
    result["time"] = Json::Int64{clock.now() * 1000};
    result["explain"] = "奇货可居，折扣过时不候";
    for (const StoreWare& ware : kStoreWares) {
        Json::Value& json = result["goodsMan"][ware.shelf][std::to_string(ware.key)];
        json = goodsEntry(ware.goodsId, ware.count);
        json["payType"] = ware.payType;
        // The full price goes out beside the discount, whether that still runs or not;
        // buyGoodsManItem works out what is really paid.
        json["price"] = ware.price;
        json["discount"] = ware.discount;
        // The dates span seven days around today: with 3 days left the offer began 4 days ago, and
        // with -1 it ended yesterday.
        json["startTime"] = clock.dateIn(ware.daysLeft - kDiscountDays);
        json["endTime"] = clock.dateIn(ware.daysLeft);
    }
    return result;
}

Json::Value buyGoodsManItem(const Call& call) {
    constexpr int kDragonCoins = 10004;
    for (const StoreWare& ware : kStoreWares) {
        if (ware.shelf != call.text("type") || ware.key != call.number("key")) continue;
        // The first "common" ware costs 25 * 8 / 10 = 20. The second has a discount of 5 that is
        // over, so it costs its full 110. Whole-number division drops any fraction.
        const int price =
            ware.discount != 0 && ware.daysLeft >= 0 ? ware.price * ware.discount / 10 : ware.price;
        return trade(call, {{ware.payType == kForJade ? kJade : kDragonCoins, price}},
                     {{ware.goodsId, ware.count}});
    }
    throw Refusal{Errors::Failed, "that isn't on offer"};
}

// --- The exchange shops

struct ExchangeShop {
    struct Row {
        int price, goodsId, count, vipLevel = 0;
        // Takes the price unless a row gives its own, so it must be declared after price. The row
        // {9, 4005, 1, 0, 60} costs 60 under rules up to HollowGifts and 9 later.
        int formerPrice = price;  // up to Rules::HollowGifts
    };
    const char* type;
    // The goods in which all prices of this shop are paid.
    int token;
    std::vector<Row> rows;  // their ids count from 1
};

const std::vector<ExchangeShop>& exchangeShops() {
    // Built once at the first call and kept, so the returned reference stays valid. A row's place
    // is its id: one put in between would shift the "gid" of all that follow, so new rows belong
    // at the end.
    static const std::vector<ExchangeShop> shops{
        {"jjl",
         2503,
         {{10, 2102, 2},
          {15, 2002, 2},
          {20, 10002, 10},
          {25, 2012, 1},
          {40, 2103, 1},
          {120, 2015, 1, 3},
          {8, 2104, 5},
          {60, 3019, 2},
          {45, 3020, 2}}},
        {"yxl", 2502, {{30, 3007, 2}, {30, 3008, 2}, {45, 3009, 2}, {45, 3011, 2}, {80, 3013, 2, 1}}},
        {"gll", 2501, {{5, kGold, 10000}, {10, 2019, 20}, {10, 2020, 20}, {12, 2018, 40}, {60, 2014, 1}}},
        {"jhl", 2509, {{20, 4020, 1}, {20, 4024, 1}, {20, 4054, 1}, {20, 4058, 1}}},
        {"flag", 2508, {{50, 1501, 1}, {50, 1502, 1}, {50, 1503, 1}, {40, 4017, 1}, {40, 4050, 1}}},
        {"zh", 2505, {{10, 2119, 2}, {30, 2031, 1}, {60, 3021, 1}, {40, 3007, 2}, {150, 103, 1}}},
        {"glory", 10005, {{40, 4009, 1}, {40, 4013, 1}, {100, 2010, 2}, {3000, 20, 1}, {2800, 54, 1}}},
        {"fhys", 11839, {{20, 2103, 1}, {9, 4005, 1, 0, 60}, {200, 108, 1}, {90, 2032, 1}}}};
    return shops;
}

Json::Value getExChangeGoods(const Call&) {
    Json::Value result;
    for (const ExchangeShop& shop : exchangeShops()) {
        Json::Value& json = result["arr"].append(Json::objectValue);
        json["type"] = shop.type;
        // Numbers the rows from 1, as exChangeGoods expects them back in "gid".
        for (int id = 1; const ExchangeShop::Row& row : shop.rows) {
            Json::Value& entry = json["goods"][std::to_string(id++)];
            entry["vipLv"] = row.vipLevel;
            entry["original"] = goodsEntries({{shop.token, row.price}});
            entry["target"] = goodsEntries({{row.goodsId, row.count}});
        }
    }
    return result;
}

Json::Value exChangeGoods(const Call& call) {
    // A "gid" of 1 becomes index 0. Zero and negative ones wrap round to huge unsigned values,
    // fail the size check below and end in the refusal.
    const size_t index = static_cast<size_t>(call.number("gid")) - 1;
    for (const ExchangeShop& shop : exchangeShops()) {
        if (shop.type != call.text("type") || index >= shop.rows.size()) continue;
        const ExchangeShop::Row& row = shop.rows[index];
        // The row {120, 2015, 1, 3} is sold from VIP level 3 on; rows without a level are open to
        // everybody.
        if (row.vipLevel > call.player().vipLevel()) throw Refusal{Errors::NotOpen, "for higher VIPs"};
        const int price = call.world.rules <= Rules::HollowGifts ? row.formerPrice : row.price;
        return trade(call, {{shop.token, price}}, {{row.goodsId, row.count}}, call.number("num"));
    }
    throw Refusal{Errors::Failed, "that isn't on offer"};
}

}  // namespace

Requests shopRequests() {
    return {
        {"sellGood", {"gameToken id goodType count", sellGood}},
        {"decompositionEP", {"gameToken id", decompositionEP}},
        {"getShopData", {"gameToken", getShopData}},
        {"refreshShopData", {"gameToken", refreshShopData}},
        {"shopBuy", {"key gameToken", shopBuy}},
        {"getGoodsMan", {"gameToken", getGoodsMan}},
        {"buyGoodsManItem", {"key type gameToken", buyGoodsManItem}},
        {"getExChangeGoods", {"gameToken", getExChangeGoods}},
        {"exChangeGoods", {"gameToken type gid num", exChangeGoods}},
    };
}
