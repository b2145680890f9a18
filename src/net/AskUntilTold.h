// What the city has to know is asked for until the server tells it.
#pragma once
#include "net/Ask.h"

/// Sends it, and where it brings no "result", again by `askUntold` after that many seconds. Each further
/// refusal doubles them, up to five times as many. A newer question with the same tag replaces it.
void askUntilTold(const Ask& ask, const Ask::Take& take, int seconds = 60);
/// Asks again, in all quiet, for what is due. A reply that finds another screen in front counts as none: the
/// guide of a new player, for one, must not start over it.
void askUntold();
/// The next account asks for its own.
void forgetUntold();
