// A sound file made on the spot.
#pragma once
#include <cstdint>
#include <string>

/// A WAV file.
inline std::string silence(int milliseconds) {
    // Puts the lowest byte first, as WAV requires: 8000 becomes 40 1F 00 00.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8) text += static_cast<char>(value & 0xFF);
        return text;
    };
    // One byte a sample, 8000 a second: 100 ms give 800.
    const auto samples = static_cast<uint32_t>(8 * milliseconds);
    // Byte 0x80 is the zero level of unsigned 8-bit sound.
    return "RIFF" + number(36 + samples, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(samples, 4) +
           std::string(samples, '\x80');
}
