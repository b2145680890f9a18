// JSON documents in the player's own folder, kept as Base64 text.
#pragma once
#include <json/json.h>

/// False when there is no such file; a damaged one reads as null.
bool readSavedJson(const char* name, Json::Value& document);
/// False, and the old file is kept, when it can't be written.
bool writeSavedJson(const char* name, const Json::Value& document);
