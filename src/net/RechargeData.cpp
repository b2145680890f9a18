#include "net/RechargeData.h"

#include <algorithm>

#include "app/Later.h"
#include "base/JsonRead.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"

using namespace engine;

static constexpr int kRechargeBoard = 3;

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
        openRanks.back().payRankId = position;
    }
}

void RechargeData::onHttpRequest(const std::string& key) {
    shownRankKey = key;
    ITools* const tools = ITools::getInstance();
    tools->connectingNetwork("getTempNumRank", this, &RechargeData::onHttpRequestCompleted,
                             SignedRequest().add("id", key).addToken().body(), "Post_SendChongZhiRankData");
    tools->addWaitLayer(true);
}

void RechargeData::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (!reply.isNull()) openRankingBoard(memberOf(reply, "result"), kRechargeBoard);
}

RechargeOpen RechargeData::shownPeriod() const {
    const auto found = std::ranges::find(openRanks, shownRankKey, &RechargeOpen::payRankKey);
    return found == openRanks.end() ? RechargeOpen() : *found;
}
