/*
 * Keeps the list of open ranking periods and remembers which one is on show. The dates of the
 * shown period are looked up by its key at each call, so they follow a reloaded list.
 */
#include "net/screens/RechargeData.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "net/Ask.h"
#include "ui/challenges/ranking/RankingBoard.h"

void RechargeOpen::loadJson(const Json::Value& period) {
    *this = {};
    takeMember(payRankKey, period, "id");
    takeMember(startDate, period, "payRankStartTime");
    takeMember(endDate, period, "payRankEndTime");
}

RechargeData* RechargeData::getInstance() {
    static RechargeData& instance = *new RechargeData;
    return &instance;
}

void RechargeData::loadOpenJson(const Json::Value& result) {
    openRanks.clear();
    for (const Json::Value& period : listOf(memberOf(result, "payRanks"))) {
        const int position = static_cast<int>(openRanks.size());
        openRanks.emplace_back().loadJson(period);
        // Set after loadJson, which resets the whole struct first. The second period of a reply
        // gets 1.
        openRanks.back().payRankId = position;
    }
}

void RechargeData::onHttpRequest(const std::string& key) {
    shownRankKey = key;
    Ask(this, "getTempNumRank", SignedRequest().add("id", key).addToken())
        .then([](const Json::Value& result) { openRankingBoard(result, RankingBoard::Recharge); });
}

RechargeOpen RechargeData::shownPeriod() const {
    const auto found = std::ranges::find(openRanks, shownRankKey, &RechargeOpen::payRankKey);
    // The key may belong to a period that a newer list no longer has; the default value then gives
    // empty dates.
    return found == openRanks.end() ? RechargeOpen() : *found;
}
