/*
 * Cuts the texts of messages into pieces, numbers and fields.
 */
#include "script/messages/MessageLines.h"

#include "base/NumberText.h"
#include "data/ChessData.h"
#include "data/rows/Cell.h"

std::vector<std::string> splitText(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    // A piece runs to the next separator, or to the end if none is left, and the next one starts
    // just past it. "5&&7" gives "5", "" and "7"; "5&" gives "5" and "", because start may still
    // equal the size.
    for (size_t start = 0; !text.empty() && start <= text.size(); start += pieces.back().size() + 1)
        pieces.emplace_back(text.substr(start, text.find(separator, start) - start));
    return pieces;
}

int leadingNumber(const std::string& text) {
    return StringToInt(text.c_str());
}

std::vector<int> splitNumbers(std::string_view text, char separator) {
    std::vector<int> numbers;
    for (const std::string& piece : splitText(text, separator)) numbers.push_back(leadingNumber(piece));
    return numbers;
}

std::vector<int> numberList(std::string_view text) {
    std::vector<int> numbers;
    NumberList list(text);
    for (int number = 0; list.next(number);) numbers.push_back(number);
    return numbers;
}

std::string fieldOf(std::string_view line, int position) {
    return valueAt(ChessData::getStringMap(line, '|'), position);
}
