// What a player owns, as the game has it and as a server tells it, in a form that can be compared.
#pragma once
#include <json/json.h>

#include <map>
#include <string>

namespace host {

/// "hero 2 level" → 11. What is 0 or absent has no entry.
using Possessions = std::map<std::string, int>;

/// Heroes, items, counted goods and currencies of the running game.
Possessions possessionsInGame();
/// The same of a login's reply.
Possessions possessionsIn(const Json::Value& info);
/// A line for each thing that differs; empty when there is none.
std::string differences(const Possessions& game, const Possessions& server);

}  // namespace host
