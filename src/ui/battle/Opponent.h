// The other player in a battle against one.
#pragma once
#include <string>

/// The holder of the stronghold, or who is fought in the arena or the city arena; empty when unknown.
std::string opponentName();
