// What the server's refusals show.
#pragma once
#include <json/json.h>

#include <string>

/// Tells the player why a request was refused. A lost connection asks whether to send the last request of the
/// tag again, and a closed account ends at the login screen.
void parseErrorMsg(const Json::Value& reply, const std::string& tag);
