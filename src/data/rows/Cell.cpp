#include "data/rows/Cell.h"

#include <algorithm>
#include <limits>

namespace {

using Limits = std::numeric_limits<int>;

/// Calls take(piece) for every non-empty piece of the text.
template <class Take>
void eachPiece(std::string_view text, char separator, Take take) {
    while (!text.empty()) {
        const size_t end = std::min(text.find(separator), text.size());
        if (end > 0) take(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

}  // namespace

bool Cell::isInteger() const {
    if (!value_) return false;
    if (value_->type() == Json::intValue)
        return value_->asInt64() >= Limits::min() && value_->asInt64() <= Limits::max();
    return value_->type() == Json::uintValue && value_->asUInt64() <= uint64_t{Limits::max()};
}

int Cell::number() const {
    if (!value_) return 0;
    switch (value_->type()) {
        case Json::intValue:
            return static_cast<int>(std::clamp<int64_t>(value_->asInt64(), Limits::min(), Limits::max()));
        case Json::uintValue:
            return static_cast<int>(std::min<uint64_t>(value_->asUInt64(), Limits::max()));
        case Json::realValue:
            return static_cast<int>(std::clamp<double>(value_->asDouble(), Limits::min(), Limits::max()));
        case Json::booleanValue:
            return value_->asBool();
        default:
            return 0;
    }
}

float Cell::real() const {
    if (!value_ || !(isNumber() || value_->isBool())) return 0;
    constexpr double most = std::numeric_limits<float>::max();
    return static_cast<float>(std::clamp(value_->asDouble(), -most, most));
}

std::string_view Cell::text() const {
    if (!value_) return {};
    if (value_->isBool()) return value_->asBool() ? "true" : "false";
    const char *begin = nullptr, *end = nullptr;
    if (!value_->isString() || !value_->getString(&begin, &end)) return {};
    return {begin, static_cast<size_t>(end - begin)};
}

bool NumberList::next(int& number) {
    if (rest_.empty()) return false;
    size_t at = 0;
    while (at < rest_.size() && (rest_[at] == ' ' || (rest_[at] >= '\t' && rest_[at] <= '\r'))) ++at;
    const bool negative = at < rest_.size() && rest_[at] == '-';
    if (at < rest_.size() && (rest_[at] == '-' || rest_[at] == '+')) ++at;
    int64_t value = 0;
    for (; at < rest_.size() && rest_[at] >= '0' && rest_[at] <= '9'; ++at)
        value = std::min<int64_t>(value * 10 + (rest_[at] - '0'), int64_t{Limits::max()} + negative);
    number = static_cast<int>(negative ? -value : value);
    const auto length = static_cast<size_t>(ChessData::GetNumDigit(number));
    rest_.remove_prefix(std::min(length + 1, rest_.size()));
    return true;
}

std::string_view cutText(std::string_view text, size_t bytes) {
    if (text.size() <= bytes) return text;
    while (bytes > 0 && (static_cast<unsigned char>(text[bytes]) & 0xC0) == 0x80) --bytes;
    return text.substr(0, bytes);
}

IntGroups cells::groups(const Cell& cell) {
    IntGroups result;
    eachPiece(ifText(cell), '|', [&](std::string_view piece) {
        result.emplace_hint(result.end(), static_cast<int>(result.size()), ChessData::getSeidData(piece));
    });
    return result;
}

int ChessData::GetNumDigit(int value) {
    int characters = value < 0 ? 2 : 1;
    while (value /= 10) ++characters;
    return characters;
}

IntMap ChessData::getSeidData(std::string_view text) {
    IntMap result;
    NumberList numbers(text);
    for (int value; numbers.next(value);)
        result.emplace_hint(result.end(), static_cast<int>(result.size()), value);
    return result;
}

IntMap ChessData::getMapData(std::string_view text) {
    IntMap result;
    NumberList numbers(text);
    int position = 0;
    for (int value; numbers.next(value);) result[value] = ++position;
    return result;
}

IntMap ChessData::getGoodsMapData(std::string_view text) {
    IntMap result;
    eachPiece(text, '|', [&](std::string_view piece) {
        NumberList numbers(piece);
        int id = 0, count = 0, more = 0;
        if (numbers.next(id) && numbers.next(count) && !numbers.next(more)) result[id] = count;
    });
    return result;
}

IntGroups ChessData::getMapJsonData(std::string_view text) {
    IntGroups result;
    eachPiece(text, '|', [&](std::string_view piece) {
        NumberList numbers(piece);
        int first = 0, second = 0;
        if (numbers.next(first) && numbers.next(second))
            result.emplace_hint(result.end(), static_cast<int>(result.size()),
                                IntMap{{0, first}, {1, second}});
    });
    return result;
}

IntMap ChessData::getDropGoodsSort(std::string_view text) {
    IntMap result;
    eachPiece(text, '|', [&](std::string_view piece) {
        int id = 0;
        NumberList(piece).next(id);
        result.emplace_hint(result.end(), static_cast<int>(result.size()), id);
    });
    return result;
}

TextMap ChessData::getStringMap(std::string_view text, char separator) {
    TextMap result;
    eachPiece(text, separator, [&](std::string_view piece) {
        result.emplace_hint(result.end(), static_cast<int>(result.size()), piece);
    });
    return result;
}
