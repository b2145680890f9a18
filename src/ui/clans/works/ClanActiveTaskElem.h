// One of today's tasks for the clan.
#pragma once
#include <json/json.h>

#include <string>
#include <utility>
#include <vector>

struct ClanActiveTaskElem {
    enum Status { Unfinished, Finished, Claimed };
    enum Type {
        TrainHero = 1,
        Strengthen,
        Recast,
        Drink,
        RefreshTavern,
        Buy,
        ExchangeGold,
        Craft,
        UseGoods,
        WinWar = 99
    };

    void LoadJsonValue(const Json::Value& task);
    /// The rewards in one line, without goods that have no row.
    std::string GetGoodsString() const;

    int EiId = 0;
    int EiType = 0;
    int EiWarid = 0;
    int EiActive = 0;
    int EiStatus = Unfinished;
    int EiFinishNum = 0;
    std::vector<std::pair<int, int>> goods;  // id and count
};

/// The heading of the clan's activity without its colon.
std::string activityWord();
