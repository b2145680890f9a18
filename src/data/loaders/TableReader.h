// The one way a table file becomes rows. A table is described by its keys:
//     {"hid", to<&ActorAttr::heroId, minusOne>}
// reads the cell "hid" into the field, by the conversion of the field's type or the one named (Cell.h).
#pragma once
#include <functional>
#include <type_traits>

#include "data/rows/Cell.h"

template <class Row>
struct Column {
    std::string_view key;
    void (*read)(Row& row, const Cell& cell);
};

template <class Field>
constexpr auto standardConversion() {
    if constexpr (std::is_integral_v<Field>)
        return cells::number;
    else if constexpr (std::is_floating_point_v<Field>)
        return cells::real;
    else if constexpr (std::is_same_v<Field, std::string>)
        return cells::text;
    else if constexpr (std::is_same_v<Field, IntMap>)
        return cells::numbers;
    else if constexpr (std::is_same_v<Field, IntGroups>)
        return cells::groups;
    else
        return cells::list<typename Field::value_type>;
}

template <class>
struct MemberType;
template <class RowType, class FieldType>
struct MemberType<FieldType RowType::*> {
    using Row = RowType;
    using Field = FieldType;
};

template <auto member, auto convert = standardConversion<typename MemberType<decltype(member)>::Field>()>
void to(typename MemberType<decltype(member)>::Row& row, const Cell& cell) {
    row.*member = static_cast<typename MemberType<decltype(member)>::Field>(convert(cell));
}

/// The rows of "json/NAME.json"; null when the file is missing, broken or no array.
Json::Value readTable(const std::string& name);

/// Reads and parses all table files in the background; while `done` runs, `readTable` has them ready.
void readTablesAhead(std::function<void()> done);

/// An element that is no object gives a row of defaults.
template <class Row>
Row readRow(const Json::Value& cells, int position, Columns<Row> columns = Row::columns()) {
    Row row;
    if constexpr (requires { row.setPosition(position); }) row.setPosition(position);
    if (cells.isObject())
        for (const Column<Row>& column : columns) column.read(row, Cell(cells, column.key));
    return row;
}

/// Rows by position: the file replaces what the table held.
template <class Row>
void fill(RowList<Row>& table, const Json::Value& rows, Columns<Row> columns = Row::columns()) {
    if (!rows.isArray()) return;
    std::vector<Row> read;
    read.reserve(rows.size());
    for (const Json::Value& cells : rows)
        read.push_back(readRow(cells, static_cast<int>(read.size()), columns));
    table.assign(std::move(read));
}

/// Calls take(row, cells) for every element that is an object; the others still count as positions.
template <class Row, class Take>
void eachRow(const Json::Value& rows, Columns<Row> columns, Take take) {
    int position = 0;
    for (const Json::Value& cells : rows) {
        if (cells.isObject()) take(readRow(cells, position, columns), cells);
        ++position;
    }
}

/// Rows by key: the last row with a key stays.
template <class Row, class Key>
void fill(RowMap<Row, Key>& table, const Json::Value& rows, Key Row::*key,
          Columns<Row> columns = Row::columns()) {
    eachRow(rows, columns, [&](Row row, const Json::Value&) {
        const Key at = row.*key;
        table.put(at, std::move(row));
    });
}
template <class Row>
void fill(RowMap<RowMap<Row>>& table, const Json::Value& rows, int Row::*outer, int Row::*inner,
          Columns<Row> columns = Row::columns()) {
    eachRow(rows, columns, [&](Row row, const Json::Value&) {
        const int at = row.*inner;
        table.require(row.*outer).put(at, std::move(row));
    });
}

/// Rows grouped by a key, each group in file order.
template <class Row>
void fill(std::map<int, RowList<Row>>& table, const Json::Value& rows, int Row::*key,
          Columns<Row> columns = Row::columns()) {
    eachRow(rows, columns, [&](Row row, const Json::Value&) { table[row.*key].add(std::move(row)); });
}

/// A table of plain numbers or texts by key.
template <auto number = cells::number, class Value>
void fillValues(std::map<int, Value>& table, const Json::Value& rows, std::string_view key,
                std::string_view value) {
    for (const Json::Value& cells : rows) {
        if (!cells.isObject()) continue;
        Value& entry = table[number(Cell(cells, key))];
        if constexpr (std::is_same_v<Value, std::string>)
            entry = cells::ifText(Cell(cells, value));
        else
            entry = number(Cell(cells, value));
    }
}
template <auto number = cells::number>
void fillValues(std::map<int, IntMap>& table, const Json::Value& rows, std::string_view outer,
                std::string_view inner, std::string_view value) {
    for (const Json::Value& cells : rows)
        if (cells.isObject())
            table[number(Cell(cells, outer))][number(Cell(cells, inner))] = number(Cell(cells, value));
}
