// What this floor causes and a higher one does.
#pragma once

/// Asks the player whether to quit, or has the channel ask. While the question is open, it does nothing.
void askToQuit();
