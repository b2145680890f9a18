// The log of the fights for the player's strongholds, with their rewards.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

class ListView;

struct CityNoticeData {
    // The numbers are those of "type" in the reply and also part of a picture's name, so they
    // can't be reordered. The initial 0 of `LogType` matches none of them.
    enum Type { Repelled = 1, Lost, Taken };
    enum Reward { Waiting = 1, Claimed };

    int WarId = 0, LogType = 0, BoxState = 0;
    std::string LogId, EnemyName;
    std::map<int, int> goods;

    void loadJson(const Json::Value& entry);
};

class CityNoticeLayer : public VxLayer {
public:
    static void open(const Json::Value& log);
    bool init(const Json::Value& log);

private:
    using VxLayer::init;

    void fillRow(engine::Node& tile, size_t index);
    void claim(size_t index);

    // Filled once in `init`; rows and pending claims refer to it by index.
    std::vector<CityNoticeData> entries_;
    ListView* list_ = nullptr;
};
