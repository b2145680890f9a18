// MD5 (RFC 1321) and the signature of requests and replies.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

class TeskMD5 {
public:
    void reset() { *this = {}; }
    /// Appends to the message; a digest taken before doesn't end it.
    void update(const unsigned char* bytes, unsigned long length);
    void update(std::string_view text);

    /// The 16 bytes of the digest of everything so far.
    const uint8_t* digest();
    /// The digest as lower-case hexadecimal text.
    std::string toString();
    /// The signature of a text: the digest of the signing prefix and the text. Starts afresh.
    std::string ToMD5(std::string_view text);

    static std::string bytesToHexString(const unsigned char* bytes, unsigned long length);

private:
    using State = std::array<uint32_t, 4>;

    static void transform(State& state, const uint8_t* blocks, size_t count);
    void final();

    State state_{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    uint64_t size_ = 0;  // bytes
    std::array<uint8_t, 64> buffer_;
    std::array<uint8_t, 16> digest_;
    bool finished_ = false;
};
