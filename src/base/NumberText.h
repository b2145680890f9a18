// Numbers to text and back, and other small helpers.
#pragma once
#include <cstdint>

#include "base/DString.h"

/// IntToString and IntToString_Sign share one buffer: the next call overwrites the text.
const char* IntToString(int v);
/// With a plus sign from 0 upwards.
const char* IntToString_Sign(int v);

/// Puts another short number text into that buffer, cut to 31 bytes.
const char* keepIntegerText(std::string_view text);

/// 0 when the text doesn't begin with a number.
int StringToInt(const char* text);

/// Formats like printf and keeps at most 199 bytes. The text survives the next two calls.
__attribute__((format(printf, 1, 2))) const char* ChessSprintf(const char* format, ...);

/// Little-endian, at any alignment.
int32_t bytesToInt(const char* bytes, int pos);
int16_t bytesToShort(const char* bytes, int pos);
/// The zero-terminated text at pos.
DString bytesToString(const char* bytes, int pos);

/// The right edge is outside, the bottom edge inside.
constexpr bool isPointerInBound(int x, int y, int left, int top, int width, int height) {
    return x >= left && x < left + width && y >= top && y <= top + height;
}

/// A copy in a block from ChessAlloc; null for null.
char* GetConstStr(const char* text);
