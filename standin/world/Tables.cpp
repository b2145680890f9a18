#include "standin/world/Tables.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>

#include "base/JsonRead.h"

const Json::Value& Tables::rows(const std::string& table) const {
    const auto [place, fresh] = tables_.try_emplace(table);
    if (fresh) {
        std::ifstream file(folder_ + table + ".json");
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        readJson(text, place->second);
    }
    return place->second;
}

const Json::Value& Tables::row(const std::string& table, const char* key, int value) const {
    const Json::Value& all = rows(table);
    const auto found = std::ranges::find_if(all, [&](const Json::Value& row) { return row[key] == value; });
    return found == all.end() ? Json::Value::nullSingleton() : *found;
}

std::vector<int> numbersOf(const Json::Value& text) {
    std::string numbers = text.asString();
    std::ranges::replace_if(
        numbers, [](char c) { return c == ',' || c == '|' || c == '&'; }, ' ');
    std::istringstream stream(numbers);
    return {std::istream_iterator<int>(stream), {}};
}
