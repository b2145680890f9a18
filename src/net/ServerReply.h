// What every reply of the game server goes through.
#pragma once
#include <json/json.h>

#include <string>
#include <string_view>

/// Whether the signature of a reply is right. What is no JSON object or has no "result" needs none.
bool isGenuineReply(std::string_view body);
/// The same, and a forged reply shows the notice that ends the game.
bool checkReply(std::string_view body);

/// The reply when it is an object with members, else null.
Json::Value readReply(std::string_view body);

/// Whether a refusal only says that the connection was lost on the way.
bool asksForRetry(const Json::Value& reply);

/// The text with stars in place of tokens, keys and passwords.
std::string withoutSecrets(std::string_view body);

/// Writes a reply into the log, without its secrets.
void logReply(int status, std::string_view body);
