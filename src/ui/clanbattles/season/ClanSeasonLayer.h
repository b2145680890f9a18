// The war that all clans fight for points during a season.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

struct NetWarInfo;

class ClanSeasonLayer : public VxLayer {
public:
    /// Nothing opens for an unknown war.
    static void open(const Json::Value& season);

private:
    enum RewardState { TooEarly = 0, Claimable = 1, Claimed = 2 };

    void parseJson(const Json::Value& season);
    void addTexts(engine::Node* panel) const;
    void addButtons(engine::Node* panel);
    void callBackSend() const;
    void callBackReward();
    void SendRankData();
    void SendRewardData();

    const NetWarInfo* war_ = nullptr;
    std::string seasonId_, startDate_, endDate_, receiveDate_;
    int rewardState_ = TooEarly, isOpen_ = 0;
};
