// The floors of a trial country, in groups.
#pragma once
#include <json/json.h>

#include <optional>
#include <string>
#include <vector>

#include "ui/kit/lists/RankRow.h"

struct GJSLFloor;

/// The player who first cleared a group.
struct GJSLKiller {
    RankEntry player;
    int quality = 0;
    std::string guildName;

    void loadJson(const Json::Value& man);
};

struct FloorData {
    enum class State { Cleared, Current, Locked };
    enum Box { Closed, Ready, Opened };

    /// All groups of a country, as the reply to "getCountryList" finds them.
    static std::vector<FloorData> listOf(int countryId, const Json::Value& result);

    int firstFloor() const;
    int lastFloor() const;
    State state() const;
    void loadJson(const Json::Value& group);

    const GJSLFloor* row = nullptr;
    int floorsCleared = 0;  // of the whole country
    Box box = Closed;
    std::optional<GJSLKiller> killer = {};
};
