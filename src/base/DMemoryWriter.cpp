/*
 * Appends values to a byte vector whose size is the capacity, while position_ marks the end of the
 * data. Each write ends in writeNumber or writeCharArray, which make room before they store. Sized
 * forms put the count first, because the reader needs it to know how much follows.
 */
#include "base/DMemoryWriter.h"

#include <algorithm>

void DMemoryWriter::reAllocData(int n) {
    if (capacity() < n) bytes_.resize(static_cast<size_t>(n));
}

void DMemoryWriter::reserve(int n) {
    // Doubling keeps many small writes cheap. With 40 bytes and position 38, writing 4 grows the
    // vector to 81.
    if (position_ + n >= capacity()) reAllocData(std::max(2 * capacity() + 1, position_ + n + 1));
}

void DMemoryWriter::writeNumber(int value, int size) {
    reserve(size);
    // The cast keeps the lowest byte of each shift: 0x1234 in two bytes becomes 34 12 (hex).
    for (int i = 0; i < size; ++i) bytes_[position_++] = static_cast<char>(value >> 8 * i);
}

void DMemoryWriter::writeCharArray(const char* bytes, int n) {
    reserve(n);
    std::copy_n(bytes, n, bytes_.begin() + position_);
    position_ += n;
}

void DMemoryWriter::writeSizeCharArray(const char* bytes, int n) {
    writeInt(n);
    writeCharArray(bytes, n);
}

void DMemoryWriter::writeString(std::string_view text) {
    writeSizeCharArray(text.data(), static_cast<int>(text.size()));
}

void DMemoryWriter::writeShortArray(const short* values, int n) {
    std::for_each_n(values, n, [this](short value) { writeShort(value); });
}

void DMemoryWriter::writeIntArray(const int* values, int n) {
    std::for_each_n(values, n, [this](int value) { writeInt(value); });
}

void DMemoryWriter::writeSizeShortArray(const short* values, int n) {
    writeInt(n);
    writeShortArray(values, n);
}

void DMemoryWriter::writeSizeIntArray(const int* values, int n) {
    writeInt(n);
    writeIntArray(values, n);
}

void DMemoryWriter::writeMapInt(const std::map<int, int>& map) {
    writeInt(static_cast<int>(map.size()));
    // The map runs in ascending key order, so equal maps give equal bytes.
    for (const auto& [key, value] : map) {
        writeInt(key);
        writeInt(value);
    }
}

void DMemoryWriter::writeDPoint(DPoint point) {
    writeInt(point.x);
    writeInt(point.y);
}
