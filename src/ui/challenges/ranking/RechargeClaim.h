// The foot of the recharge ranking: its dates, and the player's reward.
#pragma once
#include <json/json.h>

#include <map>

#include "engine/draw/Sprite.h"

class RechargeClaim : public engine::Node {
public:
    /// Also makes the ranking's period the one that is shown.
    static RechargeClaim* create(const Json::Value& ranking, int myRank, float width);

private:
    void take(const Json::Value& ranking);
    void offer();
    void fillDialog(engine::Sprite* panel) const;
    void SendRechaegeData();
    void onBuySucceed(const Json::Value& result);

    int myRank_ = 0;
    std::map<int, int> reward_;  // goods id → count
    bool showBox_ = false, canReceive_ = false;
};
