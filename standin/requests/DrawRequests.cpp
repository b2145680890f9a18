// The lucky draw with its point shop, and the tavern with its soul box.
#include "standin/requests/Trade.h"

namespace {

// --- The lucky draw

struct DrawPoints : Record {
    int points = 0;
};

// The client has to send this id back with each draw and each purchase; any other is refused.
constexpr const char* kDrawId = "beacon";
// Ten draws at once cost 300 jade and bring 100 points, the same as ten single ones.
constexpr int kDrawPrice = 30, kPointsPerDraw = 10;

struct WheelPrize {
    int goodsId, count, percent;
};
// The percentages must add up to 100, or turnWheel could run past the end of the table. The order
// matters as well, since a prize's place is told to the client.
constexpr WheelPrize kWheelPrizes[] = {{3018, 2, 4},   {kGold, 3000, 22}, {2012, 1, 14}, {4004, 1, 8},
                                       {10002, 8, 18}, {57, 1, 6},        {2018, 3, 20}, {2103, 1, 8}};

struct PointWare {
    int goodsId, count, price;
};
// The order gives the keys by which wares are bought, and the first two are also shown as the hot
// sale.
constexpr PointWare kPointWares[] = {{3019, 1, 60},  {2014, 1, 1500}, {2011, 2, 10}, {2102, 3, 20},
                                     {4005, 1, 120}, {2032, 1, 90},   {2119, 2, 30}};

// Written from the same table that turnWheel uses, so the odds told are the odds drawn.
std::string drawOdds(const Call& call) {
    std::string text = "每转一次，必得下列一项：\n";
    for (const WheelPrize& prize : kWheelPrizes)
        text += call.world.tables.item(prize.goodsId)["name"].asString() + " ×" +
                std::to_string(prize.count) + "　" + std::to_string(prize.percent) + "%\n";
    return text + "各次转动互不相干，连转十次与分十次转动的概率相同。\n积分可换取物品，活动结束后清零。";
}

Json::Value getPrizeDraw(const Call& call) {
    Json::Value result;
    result["hasPrizeDraw"] = true;
    Json::Value& draw = result["prizeDraw"];
    draw["id"] = kDrawId;
    // Both dates are reckoned from the clock at each request, so the period moves along with it.
    draw["startDate"] = call.world.clock.dateIn(-2);
    draw["endDate"] = call.world.clock.dateIn(5);
    draw["perPoint"] = kPointsPerDraw;
    draw["point"] = call.player().record<DrawPoints>().points;
    draw["strInfo"] = drawOdds(call);
    draw["pay"] = goodsEntries({{kJade, kDrawPrice}});
    for (const WheelPrize& prize : kWheelPrizes) draw["pool"].append(goodsEntry(prize.goodsId, prize.count));
    for (const PointWare& ware : {kPointWares[0], kPointWares[1]})
        draw["hotSale"].append(goodsEntry(ware.goodsId, ware.count));
    return result;
}

int turnWheel(Chance& chance) {
    int place = 0;
    // Takes off each prize's share until the roll falls within one. A roll of 30 leaves 26 after
    // the first prize and 4 after the second, which is below 14, so the third is won; rolls 26 to
    // 39 all end there.
    for (int roll = chance.below(100); roll >= kWheelPrizes[place].percent;)
        roll -= kWheelPrizes[place++].percent;
    return place;
}

Json::Value prizeDraw(const Call& call) {
    Player& player = call.player();
    const int type = call.number("type"), draws = type == 2 ? 10 : 1;
    // Any type but 1 and 2 is turned away before payment, though the line above would count it as
    // a single draw.
    if (call.text("id") != kDrawId || type < 1 || type > 2) throw Refusal{Errors::NotOpen, "no such draw"};
    player.pay({{kJade, kDrawPrice * draws}});
    Json::Value result;
    for (int draw = 0; draw < draws; ++draw) {
        const int place = turnWheel(call.world.chance);
        const WheelPrize& prize = kWheelPrizes[place];
        const Json::Value told = player.grant({{prize.goodsId, prize.count}});
        // What the grant reports is preferred; the prize as listed stands in when it reports
        // nothing.
        result["goods"].append(told.empty() ? goodsEntry(prize.goodsId, prize.count) : told[0]);
        // Counted from 1 and overwritten by each draw, so after ten the client learns the place of
        // the last.
        result["position"] = place + 1;
    }
    // Adds the points and tells the new total in one step.
    result["point"] = player.record<DrawPoints>().points += kPointsPerDraw * draws;
    player.tellCurrencies(result);
    return result;
}

Json::Value getPrizeShop(const Call&) {
    Json::Value result;
    // The keys start at 1, and buyPointGoods takes the 1 off again to find the ware.
    for (int key = 1; const PointWare& ware : kPointWares) {
        Json::Value& json = result["pointGoods"].append(goodsEntry(ware.goodsId, ware.count));
        json["key"] = key++;
        json["price"] = ware.price;
    }
    return result;
}

Json::Value buyPointGoods(const Call& call) {
    // A key of 0 or less wraps round to a huge index, so the single upper bound below refuses it
    // too.
    const size_t index = static_cast<size_t>(call.number("key")) - 1;
    if (call.text("id") != kDrawId || index >= std::size(kPointWares))
        throw Refusal{Errors::Failed, "that isn't on offer"};
    const PointWare& ware = kPointWares[index];
    int& points = call.player().record<DrawPoints>().points;
    // Whole division gives how many the points can buy, without a product that might overflow: 100
    // points at a price of 30 buy 3.
    if (call.number("num") > points / ware.price) throw Refusal{Errors::TooFewGoods, "too few points"};
    // Points aren't goods, so the trade has no price and they are taken separately. That comes
    // afterwards, so a trade that throws costs none.
    Json::Value result = trade(call, {}, {{ware.goodsId, ware.count}}, call.number("num"));
    result["point"] = points -= ware.price * call.number("num");
    return result;
}

// --- The tavern

struct TavernStall : Record {
    Daily<Stall> stall;
};

/// The sample has a figure for each.
const std::vector<int> kTavernGuests{7, 8, 9, 14, 15, 17, 2, 4, 5, 6, 10, 18, 19, 21, 25, 26};
constexpr int kSoulBoxPrice = 200, kSoulBoxHeroes[] = {18, 19}, kSoulBoxGoods[] = {4004, 2012, 2119};

// Turns a hero into the goods id of his soul, which is what the tavern and the soul box hand out.
int soulOfGuest(const Call& call, int heroId) {
    return call.world.tables.row("net_hero_list", "hid", heroId)["good_id"].asInt();
}

Stall& tavernStall(const Call& call) {
    return Stall::today(call, call.player().record<TavernStall>().stall, kTavernGuests, 6);
}

Json::Value getPubData(const Call& call) {
    Json::Value result = tavernStall(call).json(call, "heros", "hid");
    // The stall lists its guests by hero, so the soul each one gives is added here.
    for (Json::Value& guest : result["heros"]) guest["id"] = soulOfGuest(call, guest["hid"].asInt());
    return result;
}

Json::Value refreshPubData(const Call& call) {
    tavernStall(call).refresh(call, "net_pub_jade", kTavernGuests);
    return getPubData(call);
}

Json::Value drinkWithGuest(const Call& call) {
    const bool forJade = call.number("payType") == 2;
    const int price = call.world.tables.row("net_pub_qinju", "id", 1)[forJade ? "jade" : "gold"].asInt();
    Stall& stall = tavernStall(call);
    // The trade comes before the guest is marked as sold, so a refused payment leaves him on
    // offer. Jade brings 10 souls and gold 4.
    Json::Value result = trade(call, {{forJade ? kJade : kGold, price}},
                               {{soulOfGuest(call, stall.wanted(call)), forJade ? 10 : 4}});
    stall.markSold(call);
    return result;
}

Json::Value getSoulBox(const Call& call) {
    Json::Value result;
    Json::Value& box = result["soulBox"];
    box["price"] = kSoulBoxPrice;
    box["timeStr"] = "本期名将至 " + call.world.clock.dateIn(5);
    box["soulBoxStr"] = "名将入匣";
    for (const int heroId : kSoulBoxHeroes) box["mainHotspot"].append(Json::objectValue)["heroID"] = heroId;
    for (const int goodsId : kSoulBoxGoods) box["viceHotspot"].append(Json::objectValue)["goodID"] = goodsId;
    return result;
}

Json::Value buySoulBox(const Call& call) {
    Chance& chance = call.world.chance;
    Goods goods;
    // Every hero and item on show is in the box; only the amounts are left to chance.
    for (const int heroId : kSoulBoxHeroes) goods[soulOfGuest(call, heroId)] = chance.between(2, 5);
    for (const int goodsId : kSoulBoxGoods) goods[goodsId] = chance.between(1, 2);
    const int guest = chance.oneOf(kTavernGuests);
    // Added and not assigned, because the guest drawn may be 18 or 19, whose souls are in the box
    // already: 4 of them become 7.
    goods[soulOfGuest(call, guest)] += 3;
    return trade(call, {{kJade, kSoulBoxPrice}}, goods);
}

}  // namespace

Requests drawRequests() {
    return {
        {"getPrizeDraw", {"gameToken", getPrizeDraw}},
        {"prizeDraw", {"id type gameToken", prizeDraw}},
        {"getPrizeShop", {"type gameToken", getPrizeShop}},
        {"buyPointGoods", {"id key num gameToken", buyPointGoods}},
        {"getPubData", {"gameToken", getPubData}},
        {"refreshPubData", {"gameToken", refreshPubData}},
        {"drink", {"payType key gameToken", drinkWithGuest}},
        {"getSoulBox", {"gameToken", getSoulBox}},
        {"buySoulBox", {"gameToken", buySoulBox}},
    };
}
