// The short lines that rise over all screens.
#pragma once
#include <string>

#include "net/ITools.h"

/// Says why nothing happens, or what went wrong.
inline void refuseWith(const std::string& text) {
    ITools::getInstance()->createGlobalPrompt(text, false);
}

/// Says what the player has got or achieved.
inline void tellNews(const std::string& text) {
    ITools::getInstance()->createGlobalPrompt(text, true);
}
