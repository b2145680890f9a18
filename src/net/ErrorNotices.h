// What the server's refusals show.
#pragma once
#include <json/json.h>

#include <string>

enum class PopType;

/// Tells the player why a request was refused. A closed account ends at the login screen.
void parseErrorMsg(const Json::Value& reply);
/// Ends the session at the login screen, under a notice that says why.
void closeAccount(PopType notice, const std::string& message);
