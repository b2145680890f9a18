// The tables of the sample game, as the server reads them.
#pragma once
#include <json/json.h>

#include <map>
#include <string>
#include <vector>

class Tables {
public:
    explicit Tables(const std::string& dataFolder) : folder_(dataFolder + "/game/json/") {}

    /// All rows; none when there is no such table.
    const Json::Value& rows(const std::string& table) const;
    /// The first row with the value under the key, or null.
    const Json::Value& row(const std::string& table, const char* key, int value) const;

private:
    std::string folder_;
    mutable std::map<std::string, Json::Value> tables_;  // read on first use
};

/// The numbers of a text such as "1,12|3".
std::vector<int> numbersOf(const Json::Value& text);
