/*
 * Decodes numbers, arrays, texts and maps from one byte block, with a single position that only
 * moves forward. Numbers are assembled byte by byte and number arrays are built on that, while
 * characters are copied in bulk after one length check. Nothing in the bytes marks a type, so
 * reads must follow the order of the writes. A failed read doesn't rewind what it had already
 * taken.
 */
#include "base/DMemoryReader.h"

#include <algorithm>
#include <cstring>
#include <type_traits>

#include "base/ChessMemory.h"

DMemoryReader::~DMemoryReader() {
    if (owning_) ChessFree(bytes_);
}

template <class T>
bool DMemoryReader::tryReadNumber(T& value) {
    // Too few bytes leave both the value and the position untouched.
    if (remaining() < static_cast<int>(sizeof(T))) return false;
    std::make_unsigned_t<T> read = 0;
    for (size_t i = 0; i < sizeof(T); ++i)
        read |= static_cast<decltype(read)>(static_cast<uint8_t>(bytes_[position_++]) << 8 * i);
    value = static_cast<T>(read);
    return true;
}

template <class T>
bool DMemoryReader::tryReadArray(T* out, int count) {
    if (!out || count < 0) return false;
    for (T& value : std::span(out, static_cast<size_t>(count)))
        if (!tryReadNumber(value)) return false;
    return true;
}

template <class T>
bool DMemoryReader::tryReadSizeArray(T* out, int capacity) {
    int count;
    if (!tryReadInt(count) || count > capacity || !out) return false;
    // The whole capacity is cleared, so slots behind the count read as 0. A negative count gets
    // this far and is refused by tryReadArray.
    std::fill_n(out, capacity, T{});
    return tryReadArray(out, count);
}

bool DMemoryReader::tryReadInt(int& value) {
    return tryReadNumber(value);
}
bool DMemoryReader::tryReadShort(short& value) {
    return tryReadNumber(value);
}
bool DMemoryReader::tryReadChar(char& value) {
    return tryReadNumber(value);
}
bool DMemoryReader::tryReadShortArray(short* out, int count) {
    return tryReadArray(out, count);
}
bool DMemoryReader::tryReadIntArray(int* out, int count) {
    return tryReadArray(out, count);
}
bool DMemoryReader::tryReadSizeShortArray(short* out, int capacity) {
    return tryReadSizeArray(out, capacity);
}
bool DMemoryReader::tryReadSizeIntArray(int* out, int capacity) {
    return tryReadSizeArray(out, capacity);
}

bool DMemoryReader::tryReadCharArray(char* out, int n) {
    if (!out || n < 0 || n > remaining()) return false;
    std::copy_n(bytes_ + position_, n, out);
    position_ += n;
    return true;
}

bool DMemoryReader::tryReadString(std::string& text) {
    int n;
    if (!tryReadInt(n) || n < 0 || n > remaining()) return false;
    text.assign(bytes_ + position_, strnlen(bytes_ + position_, static_cast<size_t>(n)));
    // Moves past all n bytes, even when the text ended earlier: "ab", a zero and two more bytes
    // give "ab" and a step of 5.
    position_ += n;
    return true;
}

bool DMemoryReader::tryReadSizeCharArray(char* out, int capacity) {
    int n;
    if (!tryReadInt(n) || n > capacity || !out) return false;
    std::fill_n(out, capacity, '\0');
    return tryReadCharArray(out, n);
}

bool DMemoryReader::tryReadSizeString(char* out, int capacity) {
    int n;
    if (capacity <= 0 || !tryReadInt(n) || n > capacity || !tryReadCharArray(out, n)) return false;
    // When n equals the capacity, the last byte of the text gives way to the zero.
    out[capacity - 1] = '\0';
    return true;
}

bool DMemoryReader::tryReadMapInt(std::map<int, int>& map) {
    int count = 0;
    tryReadInt(count);
    // A missing key ends the loop, so a damaged count can't keep it running; that last round still
    // stores 0 under key 0.
    for (bool more = true; more && count > 0; --count) {
        int key = 0, value = 0;
        more = tryReadInt(key);
        tryReadInt(value);
        map[key] = value;
    }
    return true;
}

bool DMemoryReader::tryReadDPoint(DPoint& point) {
    tryReadInt(point.x);
    tryReadInt(point.y);
    return true;
}
