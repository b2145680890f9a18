/*
 * Converts bytes to Base64 text and back, with one alphabet and a reverse table computed from it
 * at compile time. Both directions collect 24 bits in an integer, which are three bytes or four
 * digits, and treat the incomplete last group apart.
 */
#include "engine/services/Base64.h"

#include <array>
#include <cstdint>

namespace engine {

static constexpr std::string_view kAlphabet =
    "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

static constexpr std::array<int8_t, 256> kValues = [] {
    std::array<int8_t, 256> values{};
    values.fill(-1);
    for (size_t i = 0; i < kAlphabet.size(); i++)
        values[static_cast<uint8_t>(kAlphabet[i])] = static_cast<int8_t>(i);
    return values;
}();

std::string base64Encode(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; k++)
            group = group << 8 | (k < count ? static_cast<uint8_t>(bytes[i + k]) : 0);
        // `count` bytes need `count` + 1 digits, the rest is padding. The single byte 65 gives the
        // group 65 << 16, whose first two digits are both 16, so the text is "QQ==".
        for (size_t k = 0; k < 4; k++) text += k <= count ? kAlphabet[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::string base64Decode(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    size_t digits = 0, padding = 0;
    for (const char c : text) {
        if (c == ' ' || c == '\n' || c == '\r' || c == '\t') continue;
        if (c == '=') {
            padding++;
            continue;
        }
        // The cast keeps characters above 127 from becoming negative indexes where char is signed.
        const int value = kValues[static_cast<uint8_t>(c)];
        // Padding may only be followed by more padding or white space; how much of it there is
        // isn't checked.
        if (value < 0 || padding > 0) return {};
        group = group << 6 | static_cast<uint32_t>(value);
        if (++digits % 4 == 0) {
            bytes +=
                {static_cast<char>(group >> 16), static_cast<char>(group >> 8), static_cast<char>(group)};
            group = 0;
        }
    }
    switch (digits % 4) {
        case 1:
            // A single digit left over has 6 bits, too few for a byte.
            return {};
        case 2:
            // Two digits have 12 bits, of which the last 4 are filler: "QQ" gives 1040, and 1040
            // >> 4 is 65.
            bytes += static_cast<char>(group >> 4);
            break;
        case 3:
            bytes += {static_cast<char>(group >> 10), static_cast<char>(group >> 2)};
            break;
        default:
            break;
    }
    return bytes;
}

}  // namespace engine
