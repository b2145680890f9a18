// How the texts of scene files name who speaks.
#pragma once
#include <string>
#include <string_view>

/// The first hero whose row carries the name; −1 when there is none.
int heroNamed(std::string_view name);
/// The name to show, which for the player's own hero is the player's; empty for an unknown hero.
std::string shownNameOf(int heroIndex);
