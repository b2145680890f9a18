// Tells the channel about the player's role.
#pragma once
#include <json/json.h>

#include <string>

/// The player's role as the Quick channel wants it described.
Json::Value roleForChannel(int level);

/// `kind`: "createrole", "enterServer" or "levelup". Only one channel asks for it.
void updateChannelData(const std::string& kind);
