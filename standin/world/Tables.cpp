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
    const auto [index, fresh] = indexes_.try_emplace({table, key});
    if (fresh)
        for (const Json::Value& row : rows(table))
            if (row[key].isInt()) index->second.emplace(row[key].asInt(), &row);
    const auto found = index->second.find(value);
    return found == index->second.end() ? Json::Value::nullSingleton() : *found->second;
}

std::vector<int> numbersOf(const Json::Value& text) {
    std::string numbers = text.asString();
    std::ranges::replace_if(
        numbers, [](char c) { return c == ',' || c == '|' || c == '&'; }, ' ');
    std::istringstream stream(numbers);
    return {std::istream_iterator<int>(stream), {}};
}

Goods goodsOf(const Json::Value& text) {
    const std::vector<int> numbers = numbersOf(text);
    Goods goods;
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) goods[numbers[i]] += numbers[i + 1];
    return goods;
}

Json::Value goodsEntry(int goodsId, int count) {
    Json::Value entry;
    entry["goodID"] = goodsId;
    entry["count"] = count;
    return entry;
}

Json::Value goodsEntries(const Goods& goods) {
    Json::Value list(Json::arrayValue);
    for (const auto& [goodsId, count] : goods) list.append(goodsEntry(goodsId, count));
    return list;
}
