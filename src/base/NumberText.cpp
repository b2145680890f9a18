/*
 * Converts numbers to text and back and reads little-endian numbers out of bytes. The formatting
 * functions return static buffers that later calls reuse, so a text that must last has to be
 * copied.
 */
#include "base/NumberText.h"

#include <array>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include "base/ChessMemory.h"

namespace {

std::array<char, 32> integerText;

}  // namespace

const char* IntToString(int v) {
    std::snprintf(integerText.data(), integerText.size(), "%d", v);
    return integerText.data();
}

const char* IntToString_Sign(int v) {
    std::snprintf(integerText.data(), integerText.size(), "%+d", v);
    return integerText.data();
}

const char* keepIntegerText(std::string_view text) {
    // The copy returns how many bytes it wrote, at most 31, which is where the closing zero goes.
    integerText[text.copy(integerText.data(), integerText.size() - 1)] = 0;
    return integerText.data();
}

int StringToInt(const char* text) {
    // Values beyond int keep their low 32 bits: 4294967295 gives -1.
    return static_cast<int>(std::strtoll(text, nullptr, 10));
}

const char* ChessSprintf(const char* format, ...) {
    static std::array<std::array<char, 200>, 3> buffers;
    static size_t last = 0;
    // Moving on before writing leaves the two previous texts whole.
    last = (last + 1) % buffers.size();
    char* const text = buffers[last].data();
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, buffers[last].size(), format, arguments);
    va_end(arguments);
    return text;
}

int32_t bytesToInt(const char* bytes, int pos) {
    uint32_t value = 0;
    // From the highest byte down: 01 02 00 00 gives 513. The unsigned cast keeps a byte from 128
    // up from spreading its sign.
    for (int i = 3; i >= 0; --i) value = value << 8 | static_cast<uint8_t>(bytes[pos + i]);
    return static_cast<int32_t>(value);
}

int16_t bytesToShort(const char* bytes, int pos) {
    const int low = static_cast<uint8_t>(bytes[pos]), high = static_cast<uint8_t>(bytes[pos + 1]);
    return static_cast<int16_t>(high << 8 | low);
}

DString bytesToString(const char* bytes, int pos) {
    return bytes + pos;
}

char* GetConstStr(const char* text) {
    if (!text) return nullptr;
    const size_t size = std::strlen(text) + 1;
    return static_cast<char*>(std::memcpy(ChessAlloc(size), text, size));
}
