// Tells the channel about the player's role.
#pragma once
#include <string>

/// `kind`: "createrole", "enterServer" or "levelup". Only one channel asks for it.
void updateChannelData(const std::string& kind);
