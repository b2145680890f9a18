// How the cells of the tables become values. Every loader reads its cells with these functions.
#pragma once
#include <json/json.h>

#include <cstdint>
#include <string_view>
#include <vector>

#include "data/ChessData.h"

/// One cell of a row; a missing key reads like null.
class Cell {
public:
    Cell(const Json::Value& row, std::string_view key)
        : value_(row.isObject() ? row.find(key.data(), key.data() + key.size()) : nullptr) {}
    explicit Cell(const Json::Value& value) : value_(&value) {}

    /// There and not null.
    bool exists() const { return value_ && !value_->isNull(); }
    bool isText() const { return value_ && value_->isString(); }
    bool isNumber() const { return value_ && value_->isNumeric(); }
    /// A whole number written without fraction or exponent that fits 32 bits.
    bool isInteger() const;

    /// Cut toward zero and held within 32 bits; 0 for anything but a number or a boolean.
    int number() const;
    float real() const;
    /// "true" or "false" for a boolean, empty for anything else but a text. Valid as long as the row.
    std::string_view text() const;
    Json::Value copy() const { return value_ ? *value_ : Json::Value(); }

private:
    const Json::Value* value_;
};

/// Walks the numbers of a list. Each is followed by one separator, which is never looked at, so that only
/// numbers without leading zeros are read right.
class NumberList {
public:
    explicit NumberList(std::string_view text) : rest_(text) {}
    bool next(int& number);

private:
    std::string_view rest_;
};

/// At most `bytes` of the text, cut between two UTF-8 characters.
std::string_view cutText(std::string_view text, size_t bytes);

namespace cells {

inline int number(const Cell& cell) {
    return cell.number();
}
/// An id that counts from 1 in the file and from 0 in the program.
inline int minusOne(const Cell& cell) {
    return static_cast<int>(cell.number() - int64_t{1});
}
inline int ifInteger(const Cell& cell) {
    return cell.isInteger() ? cell.number() : 0;
}
inline float real(const Cell& cell) {
    return cell.real();
}
inline std::string_view text(const Cell& cell) {
    return cell.text();
}
inline std::string_view ifText(const Cell& cell) {
    return cell.isText() ? cell.text() : std::string_view();
}
/// For a text whose field has `size` bytes, the closing zero included.
template <size_t size>
std::string_view shortText(const Cell& cell) {
    return cutText(cell.text(), size - 1);
}

// Lists are read from texts only.

/// Position from 0 → number.
inline IntMap numbers(const Cell& cell) {
    return ChessData::getSeidData(ifText(cell));
}
/// Number → position from 1.
inline IntMap numberSet(const Cell& cell) {
    return ChessData::getMapData(ifText(cell));
}
/// Goods id → count.
inline IntMap goods(const Cell& cell) {
    return ChessData::getGoodsMapData(ifText(cell));
}
/// Index → goods id, as written.
inline IntMap goodsOrder(const Cell& cell) {
    return ChessData::getDropGoodsSort(ifText(cell));
}
/// Index → {0: first, 1: second}.
inline IntGroups pairs(const Cell& cell) {
    return ChessData::getMapJsonData(ifText(cell));
}
/// The number lists between "|": index → number list.
IntGroups groups(const Cell& cell);
/// The texts between separators, numbered from 0.
template <char separator>
TextMap pieces(const Cell& cell) {
    return ChessData::getStringMap(ifText(cell), separator);
}

template <class Number>
std::vector<Number> list(const Cell& cell) {
    std::vector<Number> result;
    NumberList numbers(ifText(cell));
    for (int value; numbers.next(value);) result.push_back(static_cast<Number>(value));
    return result;
}

}  // namespace cells
