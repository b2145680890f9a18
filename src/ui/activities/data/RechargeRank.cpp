/*
 * Fills one record from two kinds of reply: the listing brings ids, times and reward brackets, the
 * standings bring the ranking and the player's own place and reward. Each call touches only its
 * own half, so either can be loaded again without losing the other.
 */
#include "ui/activities/data/RechargeRank.h"

void RechargeGoods::loadJson(const Json::Value& json) {
    takeMember(rankTop, json, "top");
    takeMember(rankBottom, json, "bottom");
    takeMember(rankText, json, "text");
    goods = readGoodsMap(memberOf(json, "goods"));
}

void RechargeTemp::loadJson(const Json::Value& json) {
    takeMember(rank, json, "rank");
    takeMember(tempNum, json, "tempNum");
    takeMember(rankName, json, "name");
}

void RechargeRank::loadJson(const Json::Value& json, bool isRankReply) {
    if (!isRankReply) {
        takeMember(actId, json, "aid");
        takeMember(typeId, json, "type");
        takeMember(actTime, json, "time");
        takeMember(drawTime, json, "receiveTime");
        eachNumbered(memberOf(json, "goods"), [this](int, const Json::Value& entry) {
            RechargeGoods tier;
            tier.loadJson(entry);
            // A bracket for ranks 4 to 10 is stored under 4. A second one with the same top
            // replaces it.
            tiers[tier.rankTop] = tier;
        });
        return;
    }
    // Emptied first, so that ranks absent from the new standings don't linger.
    ranking.clear();
    for (const Json::Value& entry : listOf(memberOf(json, "rankList"))) {
        RechargeTemp line;
        line.loadJson(entry);
        ranking[line.rank] = line;
    }
    const Json::Value& own = memberOf(json, "myRank");
    takeMember(ownRank, own, "rank");
    takeMember(ownTempNum, own, "tempNum");
    takeMember(state, own, "status");
    ownReward = readGoodsMap(memberOf(own, "reward"));
}
