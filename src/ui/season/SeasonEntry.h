// Into a season and out of it. Both trade the whole army and bag for those of a reply, and change nothing
// when that has no heroes.
#pragma once
#include <json/json.h>

struct SeasonData;

/// Takes the result of "getUserAllScriptData" and opens the map.
void enterSeason(const SeasonData& season, const Json::Value& result);
/// Takes the result of "getUserInfo" and leads into the city.
void leaveSeason(const Json::Value& result);
