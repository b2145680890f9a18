// Writes little-endian records, to be read by DMemoryReader.
#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "base/DPoint.h"

/// A sized array is its element count and its elements.
class DMemoryWriter {
public:
    int position() const { return position_; }
    int capacity() const { return static_cast<int>(bytes_.size()); }
    /// What was written; valid until the next write.
    std::string_view bytes() const { return {bytes_.data(), static_cast<size_t>(position_)}; }

    void writeInt(int value) { writeNumber(value, 4); }
    void writeShort(short value) { writeNumber(value, 2); }
    void writeChar(char value) { writeNumber(value, 1); }
    void writeCharArray(const char* bytes, int n);
    void writeSizeCharArray(const char* bytes, int n);
    void writeString(std::string_view text);
    void writeShortArray(const short* values, int n);
    void writeIntArray(const int* values, int n);
    void writeSizeShortArray(const short* values, int n);
    void writeSizeIntArray(const int* values, int n);
    void writeMapInt(const std::map<int, int>& map);
    void writeDPoint(DPoint point);

    /// Makes room for n bytes in all.
    void reAllocData(int n);

private:
    void writeNumber(int value, int size);
    void reserve(int n);

    std::vector<char> bytes_ = std::vector<char>(40);
    int position_ = 0;
};
