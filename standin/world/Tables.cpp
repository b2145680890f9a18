/*
 * Holds the game's tables as text and parses each one when it is first asked for. Lookups by a
 * number go through an index that row() builds once for each table and key. Changing a table drops
 * its index and sets the old rows aside, so that references to single rows outlive the change.
 */
#include "standin/world/Tables.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>
#include <utility>

#include "base/JsonRead.h"

Tables::Texts Tables::textsIn(const std::string& dataFolder) {
    Texts texts;
    std::error_code ignored;
    // With the error code, a folder that can't be opened gives no texts instead of an exception.
    for (const auto& entry : std::filesystem::directory_iterator(dataFolder + "/game/json", ignored)) {
        if (!entry.is_regular_file()) continue;
        texts[entry.path().stem()] = (std::ostringstream() << std::ifstream(entry.path()).rdbuf()).str();
    }
    return texts;
}

void Tables::change(const Texts& changed) {
    for (const auto& [name, text] : changed) {
        Table& table = tables_[name];
        // Moving hands over the array without copying its elements, so pointers to single rows
        // stay good. What rows() returned refers to the table itself and shows the new content.
        changed_.push_back(std::move(table.rows));
        table = {.text = text};
    }
}

Tables::Table& Tables::read(const std::string& name) const {
    Table& table = tables_[name];
    // The text is emptied as it is taken, so it is parsed just once. Even this const read writes
    // to tables_, and an unknown name leaves an empty entry there.
    if (!table.text.empty()) readJson(std::exchange(table.text, {}), table.rows);
    return table;
}

const Json::Value& Tables::rows(const std::string& table) const {
    return read(table).rows;
}

const Json::Value& Tables::row(const std::string& table, const char* key, int value) const {
    Table& source = read(table);
    const auto [index, fresh] = source.indexes.try_emplace(key);
    if (fresh)
        for (const Json::Value& row : source.rows)
            if (row[key].isInt()) index->second.emplace(row[key].asInt(), &row);
    const auto found = index->second.find(value);
    // Callers may go on reading from the null: its columns are null too, and asInt() makes 0 of
    // them.
    return found == index->second.end() ? Json::Value::nullSingleton() : *found->second;
}

// Reading stops at the first thing that isn't a number, so "4,x,5" gives just 4. Null gives an
// empty list.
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
    // Repeated goods add up, so "2001,3|2001,2" makes 5 of 2001. A last id without a count is
    // dropped.
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) goods[numbers[i]] += numbers[i + 1];
    return goods;
}

void addTo(Goods& goods, const Goods& more) {
    for (const auto& [goodsId, count] : more) goods[goodsId] += count;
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
