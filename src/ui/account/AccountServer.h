// What all screens do that log a player in.
#pragma once
#include <json/json.h>

#include <functional>
#include <string>

#include "engine/scene/Object.h"
#include "net/SignedRequest.h"

/// Sends the requests from now on to that game server.
void chooseServer(int gameId, int serverId);
/// To the one that knows the accounts of all servers.
inline void chooseAccountServer() {
    chooseServer(0, 0);
}

/// JSON on one line without spaces; any other text as it is.
std::string compactJson(const std::string& text);
/// The id under which the makers of the game count the player, as Base64; empty when there is none.
std::string clientInfo();
/// The body of a login or registration: adds who asks.
std::string accountRequest(SignedRequest request);

/// The fields of "getInfo", for the chosen server.
SignedRequest roleRequest();
/// Takes over the role that its result tells of; false, with a message, when that tells of none.
bool takeRole(const Json::Value& result);
/// Fetches the player's role on the chosen server. `arrived` runs once that is the game's, unless another
/// server was chosen meanwhile.
void askForRole(engine::Object* screen, std::function<void()> arrived);

/// Takes over what a login opened; false when the reply holds no session.
bool beginSession(const Json::Value& result);
