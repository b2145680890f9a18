// What the player has earned in a season by score and by rank, to be claimed once.
#pragma once
#include <json/json.h>

#include "ui/season/boards/SeasonBoard.h"

class StandRewardLayer : public SeasonBoard {
public:
    /// On the result of "seasonWarRankReward". After a claim the close button calls the owner's updateState.
    static void open(const Json::Value& result, EventDelegate* owner, int seasonId);
    bool init(const Json::Value& result, EventDelegate* owner, int seasonId);

private:
    using VxLayer::init;
    void claim();
    void close() override;

    DelegateRef owner_;
    int seasonId_ = 0;
    bool claimed_ = false;
};
