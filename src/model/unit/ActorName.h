// The names under which heroes are shown.
#pragma once
#include <string>
#include <string_view>

struct ActorAttr;

/// The name of a row: the player's for the lord, in the expedition the opponent's, else the table's.
std::string getActorName(const ActorAttr& row);
/// The same by hero index; empty for an unknown hero.
std::string shownNameOf(int heroIndex);
/// The first hero whose row carries the name, as the texts of scene files do; −1 when there is none.
int heroNamed(std::string_view name);
