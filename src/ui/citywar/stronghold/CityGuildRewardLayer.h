// The daily gift of the clan that holds a city's main stronghold.
#pragma once
#include <functional>
#include <map>

#include "app/nodes/VxLayer.h"

struct GuildReward {
    enum State { Waiting = 1, Taken = 2 };

    int WarId = 0;  // of the main stronghold
    int CurState = 0, ReceiveNum = 0, TotalNum = 0;
    std::string GuildName;
    std::map<int, int> rewardGoods;

    void loadJson(const Json::Value& record);
};

class CityGuildRewardLayer : public VxLayer {
public:
    static CityGuildRewardLayer* create(const GuildReward& gift, std::function<void()> taken);
    bool init(const GuildReward& gift, std::function<void()> taken);

private:
    using VxLayer::init;

    void take();

    GuildReward gift_;
    std::function<void()> taken_;
};
