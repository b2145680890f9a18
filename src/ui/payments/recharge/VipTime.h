// The time for which a player is a VIP, which is apart from the VIP level.
#pragma once
#include <json/json.h>

#include <optional>
#include <string>

/// Takes the result of "getCurVIPDate": marks the player as a VIP and answers the last day, in the server's
/// time zone. Nothing for a player without VIP time.
std::optional<std::string> takeVipDate(const Json::Value& result);
