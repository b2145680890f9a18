/*
 * Converts between UTF-8 and 16-bit characters. takeCharacter shortens the text by what it has
 * read, so a caller repeats it until it yields 0, which a zero byte in the text does as well.
 */
#include "base/Ucs.h"

#include <cstring>
#include <string>

#include "engine/services/Utf8.h"

uint16_t takeCharacter(std::string_view& text) {
    while (!text.empty()) {
        // Reads 0 beyond the end, so a sequence that is cut off there doesn't count as whole.
        const auto byte = [&](size_t i) { return i < text.size() ? static_cast<uint8_t>(text[i]) : 0; };
        const int lead = byte(0), second = byte(1), third = byte(2);
        const size_t length = lead < 0x80 ? 1 : lead < 0xe0 ? 2 : 3;
        const bool whole = lead < 0xf0 && (length < 2 || second) && (length < 3 || third);
        text.remove_prefix(whole ? length : 1);
        // A character of four bytes goes as a whole: its lead byte is already off, the bytes that
        // continue it follow.
        if (!whole) {
            while (lead >= 0xf0 && (byte(0) & 0xc0) == 0x80) text.remove_prefix(1);
            continue;
        }
        if (length == 1) return static_cast<uint16_t>(lead);
        // C3 A9 becomes 0xc0 | 0x29 = 0xe9.
        if (length == 2) return static_cast<uint16_t>((lead << 6 & 0x7ff) | (second & 0x3f));
        // The cast drops the upper bits of the lead byte: E2 82 AC becomes 0x2000 | 0x80 | 0x2c =
        // 0x20ac.
        return static_cast<uint16_t>(lead << 12 | (second << 6 & 0xfff) | (third & 0x3f));
    }
    return 0;
}

int MoreUTF8ToUCS(const char* text, int length, unsigned short* out, int capacity) {
    std::string_view rest(text, length > 0 ? static_cast<size_t>(length) : std::strlen(text));
    int count = 0;
    while (count < capacity - 1 && (out[count] = takeCharacter(rest))) ++count;
    // Without any capacity there is no room even for the zero.
    if (capacity > 0) out[count] = 0;
    return count;
}

int MoreUCSToUTF8(const unsigned short* text, int count, char* out, int capacity) {
    int written = 0;
    for (int i = 0; i < count; ++i) {
        const char32_t character = text[i];
        const std::string bytes = engine::fromCharacters({&character, 1});
        // A character is written whole or not at all, with one byte left for the zero: a capacity
        // of 4 takes one of three bytes.
        if (written + static_cast<int>(bytes.size()) >= capacity) break;
        written += static_cast<int>(bytes.copy(out + written, bytes.size()));
    }
    if (capacity > 0) out[written] = 0;
    return written;
}

int MoreUCSStrlen(const unsigned short* text) {
    int count = 0;
    while (text[count]) ++count;
    return count;
}
