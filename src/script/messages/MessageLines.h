// The arguments of a message: lines of numbers.
#pragma once
#include <string>
#include <string_view>
#include <vector>

using MessageLines = std::vector<std::string>;

/// Every piece, the empty ones too; an empty text has none.
std::vector<std::string> splitText(std::string_view text, char separator);
/// The number that a text begins with, 0 when there is none.
int leadingNumber(const std::string& text);
/// The leading number of each piece.
std::vector<int> splitNumbers(std::string_view text, char separator);
/// Numbers that are each followed by one separator.
std::vector<int> numberList(std::string_view text);
/// The field of a position among those between "|"; empty fields don't count.
std::string fieldOf(std::string_view line, int position);
/// The hero index of a hero id; below 0 for one that can't be.
inline int heroIndexOf(int heroId) {
    return heroId > 0 ? heroId - 1 : -1;
}
