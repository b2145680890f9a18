// The short lines that rise over all screens.
#pragma once
#include <string>

class GlobalPrompt;

/// `positive` for good news.
GlobalPrompt* showToast(const std::string& text, bool positive);

/// Says why nothing happens, or what went wrong.
void refuseWith(const std::string& text);

/// Says what the player has got or achieved.
void tellNews(const std::string& text);

/// Tells the player so when items can't be handled because a season is being played.
bool refusedInSeason();
