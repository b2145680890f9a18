// What the server's refusals show.
#pragma once
#include <json/json.h>

/// Tells the player why a request was refused. A closed account ends at the login screen.
void parseErrorMsg(const Json::Value& reply);
