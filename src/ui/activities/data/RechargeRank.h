// The activity that ranks players by what they paid.
#pragma once
#include "ui/activities/data/RecordFields.h"

/// What a bracket of ranks gets.
struct RechargeGoods {
    int rankTop = 0, rankBottom = 0;
    std::string rankText;
    GoodsMap goods;

    void loadJson(const Json::Value& json);
};

/// A ranked player.
struct RechargeTemp {
    int rank = 0;
    Amount tempNum;
    std::string rankName;

    void loadJson(const Json::Value& json);
};

struct RechargeRank {
    int actId = 0, typeId = 0;
    std::string actTime, drawTime;
    int ownRank = 0;  // below 1 without one
    Amount ownTempNum;
    RewardState state = RewardState::Unmet;
    GoodsMap ownReward;
    std::map<int, RechargeTemp> ranking;  // by rank
    std::map<int, RechargeGoods> tiers;   // by their top rank

    /// The activity as it is listed, or a reply with its standings.
    void loadJson(const Json::Value& json, bool isRankReply);
};
