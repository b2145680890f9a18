/*
 * Converts UTF-8 to code points and back. Decoding reads the length of a character from its lead
 * byte and checks the bytes that follow; encoding picks the length by the size of the code point.
 */
#include "engine/services/Utf8.h"

#include <algorithm>
#include <bit>

namespace engine {

std::u32string toCharacters(std::string_view utf8) {
    std::u32string characters;
    characters.reserve(utf8.size());
    for (size_t i = 0; i < utf8.size();) {
        const auto lead = static_cast<uint8_t>(utf8[i]);
        // The leading one bits give the length, and the mask removes them. For C3 A9 there are
        // two, so 0x1f leaves 3 of the lead byte, and 3 << 6 | 0x29 is U+00E9.
        const int ones = std::countl_one(lead);
        const size_t length = ones == 0 ? 1 : static_cast<size_t>(ones);
        char32_t character = lead & (0xff >> (ones + (ones > 0)));
        const bool wellFormed =
            ones != 1 && length <= 4 && i + length <= utf8.size() &&
            std::all_of(utf8.begin() + static_cast<std::ptrdiff_t>(i) + 1,
                        utf8.begin() + static_cast<std::ptrdiff_t>(i + length), [&](char byte) {
                            character = character << 6 | (static_cast<uint8_t>(byte) & 0x3f);
                            return (static_cast<uint8_t>(byte) & 0xc0) == 0x80;
                        });
        characters.push_back(wellFormed ? character : U'\ufffd');
        // Only one byte is skipped after an error, so C3 41 gives U+FFFD and then "A" and doesn't
        // swallow the letter.
        i += wellFormed ? length : 1;
    }
    return characters;
}

std::string fromCharacters(std::u32string_view characters) {
    std::string utf8;
    for (const char32_t character : characters) {
        // U+20AC needs two following bytes: the lead is 0xe0 | 2, and the six-bit groups 0x02 and
        // 0x2c make it E2 82 AC.
        const int following = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
        constexpr int kLead[] = {0, 0xc0, 0xe0, 0xf0};
        utf8 += static_cast<char>(kLead[following] | static_cast<int>(character >> 6 * following));
        for (int i = following - 1; i >= 0; --i)
            utf8 += static_cast<char>(0x80 | (character >> 6 * i & 0x3f));
    }
    return utf8;
}

}  // namespace engine
