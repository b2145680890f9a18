#include "standin/world/Tables.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>
#include <utility>

#include "base/JsonRead.h"

namespace {

bool hasColumns(const Json::Value& table) {
    return table.isArray() && !table.empty() && table[0].isObject();
}

/// Gives each row the columns that it lacks, from the row with the same id or else from the first.
void addColumns(Json::Value& rows, const Json::Value& newest, const std::string& id) {
    if (!hasColumns(rows) || !hasColumns(newest)) return;
    if (rows[0].getMemberNames() == newest[0].getMemberNames()) return;
    for (Json::Value& row : rows) {
        const auto same = std::find_if(newest.begin(), newest.end(),
                                       [&](const Json::Value& other) { return other[id] == row[id]; });
        const Json::Value& source = same == newest.end() ? newest[0] : *same;
        for (const std::string& column : source.getMemberNames())
            if (!row.isMember(column)) row[column] = source[column];
    }
}

}  // namespace

Tables::Texts Tables::textsIn(const std::string& dataFolder) {
    Texts texts;
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(dataFolder + "/game/json", ignored)) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path());
        texts[entry.path().stem()] = {std::istreambuf_iterator<char>(file), {}};
    }
    return texts;
}

void Tables::change(const Texts& changed) {
    for (const auto& [name, text] : changed) {
        Table& table = tables_[name];
        changed_.push_back(std::move(table.rows));
        table = {.text = text};
    }
}

Tables::Table& Tables::read(const std::string& name) const {
    Table& table = tables_[name];
    if (table.text.empty()) return table;
    const std::string text = std::exchange(table.text, {});
    readJson(text, table.rows);
    if (const auto newest = newest_.find(name); newest != newest_.end() && newest->second != text) {
        Json::Value rows;
        readJson(newest->second, rows);
        const size_t id = text.find('"') + 1;  // the first column
        addColumns(table.rows, rows, text.substr(id, text.find('"', id) - id));
    }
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
