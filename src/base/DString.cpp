/*
 * Implements reference-counted byte strings: handles lock and release a shared buffer, which
 * deletes itself when the count returns to zero. Operations that make new text build a fresh
 * buffer and wrap it in a handle; trim and replace return a handle on the same buffer when nothing
 * changes. The count is a plain integer, so handles on one text must not be copied or dropped by
 * two threads at once.
 */
#include "base/DString.h"

#include <algorithm>
#include <array>
#include <cstdarg>
#include <cstdio>
#include <cstring>

#include "base/NumberText.h"

namespace {

// A new buffer starts with no references; the lock taken here is its first, so the returned handle
// owns it.
DString held(DStringBuf* buffer) {
    DString text;
    text.assign(buffer);
    return text;
}

int position(size_t found) {
    return found == std::string_view::npos ? -1 : static_cast<int>(found);
}

}  // namespace

DStringBuf::DStringBuf(const char* text, int n)
    : DStringBuf(std::string_view(text, strnlen(text, static_cast<size_t>(std::max(n, 0))))) {}

DStringBuf::DStringBuf(const DString& text) : DStringBuf(text.view()) {}

DStringBuf::DStringBuf(std::string_view first, std::string_view second) {
    length_ = static_cast<int>(first.size() + second.size());
    alloc(length_ + 1);
    std::copy(second.begin(), second.end(), std::copy(first.begin(), first.end(), chars_.get()));
}

void DStringBuf::alloc(int n) {
    // Rounds up to a multiple of 4 and zero-fills, which provides the terminator: 4 characters ask
    // for 5 bytes and get 8.
    chars_ = std::make_unique<char[]>((static_cast<size_t>(n) + 3) / 4 * 4);
}

int DStringBuf::indexOf(int ch, int from) const {
    // Running up to length_ itself includes the terminator, which is how byte 0 is found. Bytes
    // compare as 0 to 255, so a negative `ch` matches nothing.
    for (int i = std::max(from, 0); i <= length_; ++i)
        if (charAt(i) == ch) return i;
    return -1;
}

int DStringBuf::indexOf(const DString& pattern, int from) const {
    return position(view().find(pattern.view(), static_cast<size_t>(std::max(from, 0))));
}

int DStringBuf::lastIndexOf(int ch, int from) const {
    for (int i = std::min(from, length_ - 1); i >= 0; --i)
        if (static_cast<int8_t>(chars_[i]) == ch) return i;
    return -1;
}

int DStringBuf::lastIndexOf(const DString& pattern, int from) const {
    // A pattern longer than the text makes this negative, and the cast below must not see that.
    const int start = std::min(from, length_ - pattern.length());
    return start < 0 ? -1 : position(view().rfind(pattern.view(), static_cast<size_t>(start)));
}

bool DStringBuf::startsWith(const DString& prefix, int pos) const {
    return pos >= 0 && pos <= length_ && view().substr(static_cast<size_t>(pos)).starts_with(prefix.view());
}

bool DStringBuf::endsWith(const DString& suffix) const {
    return view().ends_with(suffix.view());
}

int DStringBuf::compareTo(const DString& other) const {
    return view().compare(other.view());
}

bool DStringBuf::equals(const DString& other) const {
    return other != nullptr && view() == other.view();
}

int32_t DStringBuf::hashCode() const {
    uint32_t hash = 0;
    // Unsigned arithmetic wraps on overflow, where signed would be undefined. "ab" gives 97 * 31 +
    // 98 = 3105.
    for (const char c : view()) hash = hash * 31 + static_cast<uint8_t>(c);
    return static_cast<int32_t>(hash);
}

DString DStringBuf::substring(int begin, int end) const {
    begin = std::clamp(begin, 0, length_);
    // The clamped begin is the lower limit, so reversed bounds give an empty text: (4, 2) on 6
    // bytes becomes (4, 4).
    end = std::clamp(end, begin, length_);
    return cat({chars_.get() + begin, chars_.get() + end}, {});
}

DString DStringBuf::substring(int begin) const {
    return substring(begin, length_);
}

DString DStringBuf::trim() {
    const size_t begin = view().find_first_not_of(' ');
    if (begin == std::string_view::npos) return isEmpty() ? toString() : DString("");
    const size_t end = view().find_last_not_of(' ') + 1;
    return end - begin == view().size() ? toString() : cat(view().substr(begin, end - begin), {});
}

DString DStringBuf::replace(char from, char to) {
    if (view().find(from) == std::string_view::npos) return toString();
    // Other handles may share this buffer, so the change goes into a copy.
    DStringBuf* const copy = clone();
    std::replace(copy->chars_.get(), copy->chars_.get() + length_, from, to);
    return held(copy);
}

DString DStringBuf::reverse() const {
    DStringBuf* const copy = clone();
    std::reverse(copy->chars_.get(), copy->chars_.get() + length_);
    return held(copy);
}

DString DStringBuf::toString() {
    return held(this);
}

DString DStringBuf::valueOf(char c) {
    return DString(&c, 1);
}

DString DStringBuf::valueOf(int v) {
    return IntToString(v);
}

DString DStringBuf::cat(std::string_view first, std::string_view second) {
    return held(new DStringBuf(first, second));
}

void DString::assign(DStringBuf* buffer) {
    // Locking before releasing keeps the buffer alive when a handle is assigned the text it
    // already holds.
    if (buffer) buffer->RefLock();
    if (buffer_) buffer_->RefRelease();
    buffer_ = buffer;
}

DStringBuf* DString::none() {
    // This extra reference is never given back, so the shared empty text outlives all handles that
    // use it.
    static DStringBuf* const empty = (new DStringBuf)->RefLock();
    return empty;
}

uint8_t DString::operator[](int pos) const {
    return pos >= 0 && pos < length() ? static_cast<uint8_t>((*this)->charAt(pos)) : 0;
}

bool DString::operator==(const char* text) const {
    return buffer_ && text ? view() == text : !buffer_ && !text;
}

bool DString::operator==(const DString& other) const {
    // Two handles without buffer are equal, but one without buffer differs from one holding an
    // empty text.
    return buffer_ && other.buffer_ ? view() == other.view() : buffer_ == other.buffer_;
}

DString DString::format(const char* format, ...) {
    std::array<char, 2047> text;
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text.data(), text.size(), format, arguments);
    va_end(arguments);
    return text.data();
}
