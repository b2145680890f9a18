// The table of doors as buttons.
#pragma once

namespace host {

/// Puts a small handle over the game, at the left edge; a tap on it shows the buttons.
void addDoorHandle();

}  // namespace host
