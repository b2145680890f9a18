// What ranks earn: it comes by mail, every evening at nine.
#pragma once
#include "standin/world/World.h"

/// Sends what has fallen due since the last time, by the ranks that the player holds now.
void mailDuePrizes(World& world, Account& account);
