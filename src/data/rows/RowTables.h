// The containers of the table store. Lookups answer null or a fallback and never add an entry.
#pragma once
#include <cstddef>
#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

using IntMap = std::map<int, int>;
/// Gives a value the next number of a list that counts from 0.
template <class T>
void append(std::map<int, T>& list, T value) {
    list.emplace(static_cast<int>(list.size()), std::move(value));
}
using IntGroups = std::map<int, IntMap>;
using TextMap = std::map<int, std::string>;

/// One key of a table file and the field that it fills (TableReader.h).
template <class Row>
struct Column;
template <class Row>
using Columns = std::span<const Column<Row>>;

/// The value under a key, or `absent` when the map lacks it.
template <class Key, class Value>
Value valueAt(const std::map<Key, Value>& map, const std::type_identity_t<Key>& key,
              std::type_identity_t<Value> absent = {}) {
    const auto found = map.find(key);
    return found == map.end() ? absent : found->second;
}

/// A map inside a map, without a copy; an empty one when there is none.
template <class Key, class InnerKey, class InnerValue>
const std::map<InnerKey, InnerValue>& valueAt(const std::map<Key, std::map<InnerKey, InnerValue>>& map,
                                              const std::type_identity_t<Key>& key) {
    static const std::map<InnerKey, InnerValue> none;
    const auto found = map.find(key);
    return found == map.end() ? none : found->second;
}
template <class Key, class InnerKey, class InnerValue>
void valueAt(const std::map<Key, std::map<InnerKey, InnerValue>>&& passing,
             const std::type_identity_t<Key>& key) = delete;

/// Rows in file order.
template <class Row>
class RowList {
public:
    const Row* row(int index) const { return has(index) ? &rows_[static_cast<size_t>(index)] : nullptr; }
    Row* row(int index) { return has(index) ? &rows_[static_cast<size_t>(index)] : nullptr; }

    int size() const { return static_cast<int>(rows_.size()); }
    bool empty() const { return rows_.empty(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }

    void assign(std::vector<Row> rows) { rows_ = std::move(rows); }
    Row& add(Row row) { return rows_.emplace_back(std::move(row)); }

private:
    bool has(int index) const { return index >= 0 && index < size(); }
    std::vector<Row> rows_;
};

/// Rows by key, walked in ascending order of the key. A row keeps its address for good.
template <class Row, class Key = int>
class RowMap {
public:
    const Row* row(const Key& key) const {
        const auto found = rows_.find(key);
        return found == rows_.end() ? nullptr : &found->second;
    }
    Row* row(const Key& key) { return const_cast<Row*>(std::as_const(*this).row(key)); }
    /// A row of a table inside this one.
    auto row(const Key& key, int inner) const {
        const auto* table = row(key);
        return table ? table->row(inner) : nullptr;
    }

    int size() const { return static_cast<int>(rows_.size()); }
    bool empty() const { return rows_.empty(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }
    auto begin() { return rows_.begin(); }
    auto end() { return rows_.end(); }

    /// Replaces what the key held.
    Row& put(const Key& key, Row row) { return rows_[key] = std::move(row); }
    /// The row under the key, added empty when there is none.
    Row& require(const Key& key) { return rows_[key]; }
    void clear() { rows_.clear(); }

private:
    std::map<Key, Row> rows_;
};

/// Rows by key that live elsewhere in the store.
template <class Row>
class RowIndex {
public:
    Row* row(int key) const { return valueAt(rows_, key); }

    int size() const { return static_cast<int>(rows_.size()); }
    bool empty() const { return rows_.empty(); }
    auto begin() const { return rows_.begin(); }
    auto end() const { return rows_.end(); }

    void put(int key, Row* row) { rows_[key] = row; }

private:
    std::map<int, Row*> rows_;
};

/// One byte per row and column; a cell outside the grid reads as the fallback.
class ByteGrid {
public:
    explicit ByteGrid(uint8_t outside) : outside_(outside) {}

    uint8_t at(int row, int column) const { return has(row, column) ? cells_[index(row, column)] : outside_; }
    int rows() const { return rows_; }
    int columns() const { return columns_; }

    /// All cells 0.
    void resize(int rows, int columns) {
        rows_ = rows;
        columns_ = columns;
        cells_.assign(static_cast<size_t>(rows) * static_cast<size_t>(columns), 0);
    }
    void set(int row, int column, int value) {
        if (has(row, column)) cells_[index(row, column)] = static_cast<uint8_t>(value);
    }

private:
    bool has(int row, int column) const {
        return row >= 0 && row < rows_ && column >= 0 && column < columns_;
    }
    size_t index(int row, int column) const { return static_cast<size_t>(row * columns_ + column); }

    std::vector<uint8_t> cells_;
    int rows_ = 0, columns_ = 0;
    uint8_t outside_;
};
