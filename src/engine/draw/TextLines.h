// Where texts break.
#pragma once
#include <string_view>
#include <vector>

namespace engine {

/// Characters from `begin` to `end`; a line break itself belongs to none.
struct TextLine {
    size_t begin = 0, end = 0;
    float width = 0;  ///< without the spaces at which it was wrapped
};

/// Control characters take no room.
float letterAdvance(char32_t character, float fontSize);

/// Explicit line breaks stay. With a width above 0, longer lines break after spaces, before and after every
/// Chinese character, and inside a word only when it is longer than a line. An empty text has no line.
std::vector<TextLine> breakLines(std::u32string_view text, float fontSize, float width);

}  // namespace engine
