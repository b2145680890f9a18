// A daily dungeon as it stands today.
#pragma once
#include <json/json.h>

#include <vector>

struct DailyWar;

struct DailyDate {
    const DailyWar* dungeon = nullptr;
    int curNum = 0, maxNum = 0;  // tries left, and those of a day
    bool isOpen = false;

    /// All dungeons in the order of their ids, closed and without tries.
    static std::vector<DailyDate> all();
    /// The same as the server's list has them, the open ones first.
    static std::vector<DailyDate> today(const Json::Value& states);

    /// Its first war, by which the server knows it.
    int warId() const;
    /// What a sweep fights; −1 when none is won.
    int highestWonWar() const;
};
