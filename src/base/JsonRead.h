// Reading JSON that comes from files and servers.
#pragma once
#include <json/json.h>

#include <string_view>

/// Returns false and leaves a null value when the text is no JSON, whatever it holds.
bool readJson(std::string_view text, Json::Value& value);
