/*
 * Sells goods to the player, either in one go through trade or from a stall whose offers sell once
 * each. A stall lives in a Daily that the caller keeps, and today fills it when a day begins, so
 * the other stall methods count on today having run first. A sale from the stall then looks up the
 * ware with wanted and closes the offer with markSold, both by the same "key" of the request.
 */
#include "standin/requests/Trade.h"

#include <algorithm>

#include "model/goods/GoodsItem.h"

bool isSecondCopy(const Call& call, int goodsId, int count) {
    const Player& player = call.player();
    // A copy can be held as a plain count or as an entry among the items, so both are added up.
    const auto held =
        player.count(goodsId) + std::ranges::count(player.items, goodsId, &Player::Item::goodsId);
    return call.world.tables.item(goodsId)["isOnlyOne"] == 1 && held + count > 1;
}

void refuseSecondCopy(const Call& call, int goodsId, int count) {
    if (isSecondCopy(call, goodsId, count)) throw Refusal{Errors::Failed, "there is only one"};
}

Json::Value trade(const Call& call, const Goods& price, const Goods& goods, int times) {
    // Checked before any multiplying, since zero or a negative number would turn the price to
    // nothing or below.
    if (times < 1 || times > kMostHeld) throw Refusal{Errors::Failed, "no such amount"};
    const auto multiplied = [times](Goods some) {
        for (auto& [goodsId, count] : some) count *= times;
        return some;
    };
    // Comes before the payment, so a refusal costs nothing. Two of a unique item are refused even
    // if none is held: 0 + 2 > 1.
    for (const auto& [goodsId, count] : goods) refuseSecondCopy(call, goodsId, count * times);
    call.player().pay(multiplied(price));
    Json::Value result;
    call.player().grant(multiplied(goods), result);
    return result;
}

Stall& Stall::today(const Call& call, Daily<Stall>& stall, const std::vector<int>& wares, size_t size) {
    Stall& current = stall.today(call.world.clock);
    // Offers that are already there belong to today and stay as they are, with their sold marks.
    if (!current.offers_.empty()) return current;
    current.offers_.resize(std::min(size, wares.size()));
    const int madeOn = call.world.firstDayOf(call.player()) + call.player().pastDays;
    if (call.world.clock.day() == madeOn || call.world.rules == Rules::Timeless)
        for (size_t place = 0; place < current.offers_.size(); ++place)
            current.offers_[place].ware = wares[place];
    else
        current.draw(call.world.chance, wares);
    return current;
}

// The wares come by value, because each pick is struck from the list so that no two offers are
// alike. Writing the whole offer also clears its sold mark.
void Stall::draw(Chance& chance, std::vector<int> wares) {
    for (Offer& offer : offers_) {
        offer = {chance.oneOf(wares)};
        std::erase(wares, offer.ware);
    }
}

void Stall::refresh(const Call& call, const char* prices, const std::vector<int>& wares) {
    const Tables& tables = call.world.tables;
    // Past the last row the price stays the same: with three rows, the refreshes cost rows 1, 2,
    // 3, 3 and so on.
    const int row = std::min(refreshes_ + 1, static_cast<int>(tables.rows(prices).size()));
    call.player().pay({{kJade, tables.row(prices, "id", row)["jade"].asInt()}});
    ++refreshes_;
    draw(call.world.chance, wares);
}

int Stall::wanted(const Call& call) const {
    // Keys count from 1, as json numbers them. A key of 0 wraps round to a huge index, so the one
    // comparison below refuses it too.
    const size_t index = static_cast<size_t>(call.number("key")) - 1;
    if (index >= offers_.size() || offers_[index].sold) throw Refusal{Errors::Failed, "that isn't on offer"};
    return offers_[index].ware;
}

void Stall::markSold(const Call& call) {
    offers_.at(static_cast<size_t>(call.number("key")) - 1).sold = true;
}

Json::Value Stall::json(const Call& call, const char* list, const char* key) const {
    constexpr int kMidnight = 24;
    Json::Value result;
    for (int number = 1; const Offer& offer : offers_) {
        Json::Value& entry = result[list][std::to_string(number++)];
        entry[key] = offer.ware;
        entry["isBuy"] = offer.sold ? 1 : 0;
    }
    result["refreshCount"] = refreshes_;
    result["nextRefTime"] = kMidnight;
    result["jade"] = call.player().count(kJade);
    return result;
}
