// UTF-8 and the 16-bit characters of the canvas fonts.
#pragma once
#include <cstdint>
#include <string_view>

/// Takes the next character off the text; 0 at its end. Bytes that make no 16-bit character are skipped.
uint16_t takeCharacter(std::string_view& text);

/// Both convert as much as fits, end with a zero and return how much they wrote without it. A length of 0 or
/// less means up to the zero byte.
int MoreUTF8ToUCS(const char* text, int length, unsigned short* out, int capacity);
int MoreUCSToUTF8(const unsigned short* text, int count, char* out, int capacity);
int MoreUCSStrlen(const unsigned short* text);
