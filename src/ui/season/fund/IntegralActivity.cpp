/*
 * Turns the server's answer about a season's fund into cards with priced rewards and level names,
 * then marks what the player holds and which state each reward is in. Loading runs in two stages:
 * the offer builds the cards, and the log is laid over them. The log stage can also run alone on a
 * later answer, since it changes purchases and states and leaves the offer as it is.
 */
#include "ui/season/fund/IntegralActivity.h"

#include <algorithm>

#include "model/state/ReplyLists.h"

void IntegralActivity::loadJson(const Json::Value& result) {
    *this = {};
    const Json::Value& fund = memberOf(result, "activities");
    takeMember(actId, fund, "aid");
    takeMember(imgId, fund, "dImg");
    takeMember(title, fund, "titleSTR");
    eachNumbered(memberOf(fund, "goods"),
                 [this](int cardId, const Json::Value& card) { loadCard(cardId, card); });
    // Comes last: the log is looked up by actId, and its states go only to rewards that loadCard
    // has already made.
    activitiesLogJson(result);
}

void IntegralActivity::loadCard(int cardId, const Json::Value& json) {
    IntegralCard& card = cardMap[cardId] = {};
    takeMember(card.payId, json, "chargeID");
    takeMember(card.payPrice, json, "price");
    takeMember(card.title, json, "title");
    eachNumbered(memberOf(json, "goods"), [&](int levelId, const Json::Value& level) {
        takeMember(card.rewards[levelId].mGoodsId, level, "goodID");
        takeMember(card.rewards[levelId].mCount, level, "count");
        // The first card to list a level names it for all cards.
        if (!levelNameMap.contains(levelId)) takeMember(levelNameMap[levelId], level, "str");
    });
}

void IntegralActivity::activitiesLogJson(const Json::Value& result) {
    const Json::Value& log = memberOf(result, "activitiesLog");
    boughtMap = numbersIn(memberOf(log, "orderStatus"));
    const Json::Value& cards = memberOf(memberOf(log, "superFundActivityLog"), std::to_string(actId));
    eachNumbered(cards, [this](int cardId, const Json::Value& levels) {
        eachNumbered(levels, [this, cardId](int levelId, const Json::Value& state) {
            // A state for an unknown card or level is dropped, and one that is no integer counts
            // as 0.
            if (IntegralGiftElem* const gift = reward(cardId, levelId))
                gift->state = RewardState{state.isInt() ? state.asInt() : 0};
        });
    });
}

IntegralGiftElem* IntegralActivity::reward(int cardId, int levelId) {
    const auto card = cardMap.find(cardId);
    if (card == cardMap.end()) return nullptr;
    const auto gift = card->second.rewards.find(levelId);
    return gift == card->second.rewards.end() ? nullptr : &gift->second;
}

bool IntegralActivity::hasBoughtAny() const {
    // With two free cards, two held cards give 2 > 2, false; a third makes it true.
    return std::ssize(boughtMap) >
           std::ranges::count_if(cardMap, [](const auto& card) { return card.second.payPrice == 0; });
}
