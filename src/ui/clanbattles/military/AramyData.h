// How far a clan has raised its kinds of soldiers.
#pragma once
#include <json/json.h>

#include <map>

struct NetArmyList;

struct AramyData {
    const NetArmyList* row = nullptr;
    int mArmyId = 0;  // its type
    bool IsLock = false;
    int mTimes = 0, mMaxTimes = 0;  // the progress within the level
    int mLv = 0, mMaxLv = 0;
};

struct Military {
    /// Replaces all units; those that the table lacks are left out.
    void LoadJson(const Json::Value& result);
    /// The key of the text that says why a unit can't be raised now; null when it can.
    const char* refusalFor(const AramyData& unit) const;

    std::map<int, AramyData> units;  // by id
    int upgradesLeft = 0, upgrades = 0;
};
