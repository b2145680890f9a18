/*
 * Reads rewards and exchanges and works out whether they are unmet, claimable or claimed. A reward
 * advances by reach, while an exchange has its state set anew from its count and the goods held.
 */
#include "ui/activities/data/ActGiftElem.h"

#include <algorithm>

#include "model/goods/HistoryGoods.h"

int heldInBag(int goodsId) {
    return HistoryGoods(goodsId).getGoodsCount();
}

void ActGiftElem::loadJson(int id, const Json::Value& row) {
    elemId = id;
    takeMember(condition, row, "condition");
    takeMember(maxTimes, row, "max");
    takeMember(name, row, "name");
    goods = readGoodsMap(memberOf(row, "target"));
    // merge keeps what is there already: goods named in both take their count from target.
    goods.merge(readGoodsMap(memberOf(row, "goods")));
    original = readGoodsMap(memberOf(row, "original"));
}

void ActGiftElem::reach() {
    if (state == RewardState::Unmet) state = RewardState::Claimable;
}

void ActGiftElem::updateExchange(const Holdings& held) {
    const auto isAtHand = [&held](const auto& cost) { return held(cost.first) >= cost.second; };
    // The limit goes before the materials, so a row with maxTimes 0 is claimed from the start. A
    // row that costs nothing is claimable until its limit.
    if (completion >= maxTimes)
        state = RewardState::Claimed;
    else
        state = std::ranges::all_of(original, isAtHand) ? RewardState::Claimable : RewardState::Unmet;
}

int ActGiftElem::timesLeft() const {
    // A negative count is taken as 0: with maxTimes 5, a completion of -1 leaves 5 and one of 2
    // leaves 3.
    return completion >= maxTimes ? 0 : maxTimes - std::max(completion, 0);
}

GiftRows readGiftRows(const Json::Value& object) {
    GiftRows rows;
    eachNumbered(object, [&rows](int id, const Json::Value& json) {
        rows[id] = std::make_shared<ActGiftElem>();
        rows[id]->loadJson(id, json);
    });
    return rows;
}

bool anyClaimable(const GiftRows& rows) {
    return std::ranges::any_of(rows,
                               [](const auto& row) { return row.second->state == RewardState::Claimable; });
}
