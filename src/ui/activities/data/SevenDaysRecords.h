// The activities of the seven-day event and their tasks.
#pragma once
#include "ui/activities/data/RecordFields.h"

/// A task, or the content of a pack.
struct OneKindElem {
    int elemId = 0;
    RewardState status = RewardState::Unmet;
    std::string title;
    int condition = 0, condition1 = 0;
    int done = 0;  // its own progress when it has a second condition, else its activity's
    GoodsMap goods;

    void loadJson(int id, const Json::Value& json, int activityProgress);
};

struct OneKindDaily {
    static constexpr int kWars = 2, kFreePack = 998, kPaidPack = 999;  // types

    int indexId = 0;  // in the server's list
    int actId = 0, actDay = 0, typeId = 0;
    std::string name, title;
    int chargeId = 0;
    Amount price;
    std::map<int, OneKindElem> tasks;  // by id

    void loadJson(const Json::Value& json);
    bool isPack() const { return typeId == kFreePack || typeId == kPaidPack; }
    int countTasks(RewardState status) const;
    /// What can be claimed: tasks that are met, and a free pack until it is taken.
    int redNum() const;
};

struct SevenDaysElem {
    int day = 0;
    int redNum = 0;  // tasks that are met
    bool isOpen = false;
};

/// A tab of a day. One stands for all of the day's packs.
struct SevenDaysType {
    int indexId = 0;  // of its activity
    int redNum = 0;
    bool isOpen = false;
    std::string title;
};
