// What keeps a running session current.
#include <algorithm>

#include "standin/Requests.h"

namespace {

Json::Value heartbeat(const Call& call) {
    Json::Value result;
    result["status"] = 1;
    if (call.number("isFirst") == 0) return result;
    result["sysMes"] = "欢迎来到烽原。此处一切皆为试演，放手去战。";
    Json::Value line;
    line["index"] = 1;
    line["type"] = 1;
    line["num"] = 2;
    line["playerName"] = "乔四海";
    line["content"] = "恭喜Q在渡口拾得Q！";
    line["info"]["Q1"] = "乔四海";
    line["info"]["Q2"] = "玉璧";
    result["barrageArr"].append(line);
    return result;
}

/// The level follows from what the player paid; a reward waits for each level reached.
Json::Value vipLevel(const Call& call) {
    const int paid = call.player().paid;
    Json::Value result;
    int level = 0, next = 0;
    for (const Json::Value& row : call.world.tables.rows("net_vip")) {
        const bool reached = row["rmb"].asInt() <= paid;
        if (reached) level = std::max(level, row["viplv"].asInt());
        if (!reached && next == 0) next = row["rmb"].asInt() - paid;
        if (row["viplv"] != 0) result["rewardStatus"][row["viplv"].asString()] = reached ? 1 : 0;
    }
    result["lv"] = level;
    result["giftsStatus"] = 0;
    result["next"] = next;
    result["sumMoney"] = paid;
    return result;
}

}  // namespace

Requests sessionRequests() {
    return {
        {"heartbeatWA", {"username isFirst gamePackage channelVerification? gameToken", heartbeat}},
        {"getVipLv", {"gameToken", vipLevel}},
    };
}
