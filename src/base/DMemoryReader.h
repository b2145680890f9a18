// Reads the little-endian records that DMemoryWriter writes.
#pragma once
#include <cstdint>
#include <map>
#include <span>
#include <string>

#include "base/DPoint.h"

/// Every read returns whether it succeeded and moves past what it took. A sized array is its element count
/// and its elements; the count stays consumed when the rest fails.
class DMemoryReader {
public:
    /// An owning reader releases the bytes with ChessFree.
    DMemoryReader(char* bytes, int size, bool owning) : bytes_(bytes), size_(size), owning_(owning) {}
    DMemoryReader(const DMemoryReader&) = delete;
    DMemoryReader& operator=(const DMemoryReader&) = delete;
    ~DMemoryReader();

    int position() const { return position_; }
    int remaining() const { return size_ - position_; }

    bool tryReadInt(int& value);
    bool tryReadShort(short& value);
    bool tryReadChar(char& value);
    bool tryReadCharArray(char* out, int n);
    /// The text ends at its first zero byte.
    bool tryReadString(std::string& text);
    bool tryReadSizeCharArray(char* out, int capacity);
    /// The last byte of `out` becomes zero, not the one behind the text.
    bool tryReadSizeString(char* out, int capacity);
    bool tryReadShortArray(short* out, int count);
    bool tryReadIntArray(int* out, int count);
    bool tryReadSizeShortArray(short* out, int capacity);
    bool tryReadSizeIntArray(int* out, int capacity);
    /// Always true; a missing number reads as 0.
    bool tryReadMapInt(std::map<int, int>& map);
    /// Always true; a missing coordinate keeps its value.
    bool tryReadDPoint(DPoint& point);

private:
    template <class T>
    bool tryReadNumber(T& value);
    template <class T>
    bool tryReadArray(T* out, int count);
    template <class T>
    bool tryReadSizeArray(T* out, int capacity);

    char* bytes_;
    int size_, position_ = 0;
    bool owning_;
};
