// Byte strings that share their text.
#pragma once
#include <cstdint>
#include <memory>
#include <string_view>

class DString;

/// The shared bytes: always zero-terminated, deleted when the last holder releases them. Positions are byte
/// indexes; −1 means not found.
class DStringBuf {
public:
    DStringBuf() : DStringBuf(std::string_view()) {}
    DStringBuf(const char* text) : DStringBuf(std::string_view(text)) {}
    /// At most n bytes, up to the first zero byte.
    DStringBuf(const char* text, int n);
    DStringBuf(const DString& text);
    explicit DStringBuf(std::string_view text) : DStringBuf(text, {}) {}
    DStringBuf(const DStringBuf&) = delete;
    DStringBuf& operator=(const DStringBuf&) = delete;

    const char* getChar() const { return chars_.get(); }
    int length() const { return length_; }
    std::string_view view() const { return {chars_.get(), static_cast<size_t>(length_)}; }
    bool isEmpty() const { return length_ == 0; }
    /// 0 to 255.
    int charAt(int pos) const { return static_cast<uint8_t>(chars_[pos]); }

    /// Byte 0 is found at the end of the text.
    int indexOf(int ch, int from = 0) const;
    int indexOf(const DString& pattern, int from = 0) const;
    /// Compares signed bytes, unlike indexOf.
    int lastIndexOf(int ch) const { return lastIndexOf(ch, length_ - 1); }
    int lastIndexOf(int ch, int from) const;
    int lastIndexOf(const DString& pattern) const { return lastIndexOf(pattern, length_ - 1); }
    int lastIndexOf(const DString& pattern, int from) const;
    bool startsWith(const DString& prefix, int pos = 0) const;
    bool endsWith(const DString& suffix) const;

    /// Negative, 0 or positive, by unsigned bytes.
    int compareTo(const DString& other) const;
    int compareTo(const char* text) const { return view().compare(text); }
    /// False for a handle without buffer.
    bool equals(const DString& other) const;
    bool equals(const char* text) const { return view() == text; }
    int32_t hashCode() const;

    /// The bytes from begin to end − 1.
    DString substring(int begin, int end) const;
    DString substring(int begin) const;
    /// Removes spaces, and only spaces, at both ends.
    DString trim();
    DString replace(char from, char to);
    DString reverse() const;
    /// A copy that nobody holds yet.
    DStringBuf* clone() const { return new DStringBuf(view()); }
    virtual DString toString();

    static DString valueOf(char c);
    static DString valueOf(int v);
    static DString cat(std::string_view first, std::string_view second);

    DStringBuf* RefLock() {
        ++references_;
        return this;
    }
    void RefRelease() {
        if (--references_ == 0) delete this;
    }

protected:
    virtual ~DStringBuf() = default;

private:
    friend class DString;
    DStringBuf(std::string_view first, std::string_view second);
    void alloc(int n);

    int references_ = 0;
    int length_ = 0;
    std::unique_ptr<char[]> chars_;
};

/// A handle on a shared text. Without a buffer it reads as the empty text, yet equals only a null C text.
/// `text->indexOf('/')` and the like reach the operations of the buffer.
class DString {
public:
    DString() = default;
    DString(const char* text) : buffer_(text ? (new DStringBuf(text))->RefLock() : nullptr) {}
    /// At most n bytes, up to the first zero byte.
    DString(const char* text, int n) : buffer_(text ? (new DStringBuf(text, n))->RefLock() : nullptr) {}
    DString(const DString& other) : buffer_(other.buffer_ ? other.buffer_->RefLock() : nullptr) {}
    DString(DString&& other) noexcept : buffer_(other.buffer_) { other.buffer_ = nullptr; }
    ~DString() { assign(nullptr); }
    DString& operator=(const DString& other) {
        assign(other.buffer_);
        return *this;
    }
    DString& operator=(const char* text) { return *this = DString(text); }
    /// Shares the given buffer, which may be null.
    void assign(DStringBuf* buffer);

    DStringBuf* operator->() const { return buffer_ ? buffer_ : none(); }
    const char* getChar() const { return (*this)->getChar(); }
    int length() const { return (*this)->length(); }
    bool isEmpty() const { return length() == 0; }
    std::string_view view() const { return (*this)->view(); }

    /// 0 outside the text.
    uint8_t operator[](int pos) const;
    /// Changes the text for everyone who shares it; 0 ≤ pos < length.
    uint8_t& operator[](int pos) { return reinterpret_cast<uint8_t&>((*this)->chars_[pos]); }

    bool operator==(const char* text) const;
    bool operator==(const DString& other) const;

    DString operator+(const DString& other) const { return DStringBuf::cat(view(), other.view()); }
    DString operator+(const char* text) const { return DStringBuf::cat(view(), text); }
    friend DString operator+(const char* text, const DString& other) {
        return DStringBuf::cat(text, other.view());
    }
    DString& operator+=(const DString& other) { return *this = *this + other; }

    /// Formats like printf and keeps at most 2,046 bytes.
    __attribute__((format(printf, 1, 2))) static DString format(const char* format, ...);

private:
    static DStringBuf* none();

    DStringBuf* buffer_ = nullptr;
};
