/*
 * Computes MD5 over a message that arrives in pieces of any length. Updates gather an incomplete
 * block in buffer_ and pass whole blocks of 64 bytes to transform, which advances the four words
 * of state_. The remainder of size_ by 64 tells how much of buffer_ is in use. Taking a digest
 * pads a copy, so the message itself can go on growing.
 */
#include "base/TeskMD5.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <utility>

#include "base/Security.h"

namespace {

constexpr std::array<uint32_t, 64> sines{
    0xd76aa478, 0xe8c7b756, 0x242070db, 0xc1bdceee, 0xf57c0faf, 0x4787c62a, 0xa8304613, 0xfd469501,
    0x698098d8, 0x8b44f7af, 0xffff5bb1, 0x895cd7be, 0x6b901122, 0xfd987193, 0xa679438e, 0x49b40821,
    0xf61e2562, 0xc040b340, 0x265e5a51, 0xe9b6c7aa, 0xd62f105d, 0x02441453, 0xd8a1e681, 0xe7d3fbc8,
    0x21e1cde6, 0xc33707d6, 0xf4d50d87, 0x455a14ed, 0xa9e3e905, 0xfcefa3f8, 0x676f02d9, 0x8d2a4c8a,
    0xfffa3942, 0x8771f681, 0x6d9d6122, 0xfde5380c, 0xa4beea44, 0x4bdecfa9, 0xf6bb4b60, 0xbebfbc70,
    0x289b7ec6, 0xeaa127fa, 0xd4ef3085, 0x04881d05, 0xd9d4d039, 0xe6db99e5, 0x1fa27cf8, 0xc4ac5665,
    0xf4292244, 0x432aff97, 0xab9423a7, 0xfc93a039, 0x655b59c3, 0x8f0ccc92, 0xffeff47d, 0x85845dd1,
    0x6fa87e4f, 0xfe2ce6e0, 0xa3014314, 0x4e0811a1, 0xf7537e82, 0xbd3af235, 0x2ad7d2bb, 0xeb86d391,
};
constexpr int rotations[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

// Lowest byte first on any machine: 78 56 34 12 gives 0x12345678.
uint32_t word(const uint8_t* bytes) {
    return bytes[0] | uint32_t{bytes[1]} << 8 | uint32_t{bytes[2]} << 16 | uint32_t{bytes[3]} << 24;
}

template <size_t i>
[[gnu::always_inline]] inline void step(std::array<uint32_t, 4>& s, const uint8_t* block) {
    constexpr size_t round = i / 16;
    // Which word of the block the step takes: step 17 is in round 1 and takes (5 * 17 + 1) % 16 =
    // 6.
    constexpr size_t index = (round == 0 ? i : round == 1 ? 5 * i + 1 : round == 2 ? 3 * i + 5 : 7 * i) % 16;
    // The roles move round instead of the values: step 0 changes s[0], step 1 s[3], step 2 s[2].
    uint32_t& a = s[(64 - i) % 4];
    const uint32_t b = s[(65 - i) % 4], c = s[(66 - i) % 4], d = s[(67 - i) % 4];
    a += word(block + 4 * index) + sines[i];
    // The second round adds its two halves one by one, so that less has to wait for b.
    if constexpr (round == 0) a += d ^ (b & (c ^ d));
    // The two halves have no set bit in common, so adding them gives the same as an "or".
    if constexpr (round == 1) a += c & ~d;
    if constexpr (round == 1) a += b & d;
    if constexpr (round == 2) a += b ^ (c ^ d);
    if constexpr (round == 3) a += c ^ (b | ~d);
    a = std::rotl(a, rotations[round][i % 4]) + b;
}

}  // namespace

void TeskMD5::transform(State& state, const uint8_t* blocks, size_t count) {
    State s = state;
    for (; count > 0; --count, blocks += 64) {
        const State before = s;
        // Unrolls the 64 steps; the comma operator keeps them in order, which matters as each
        // builds on the one before.
        [&]<size_t... i>(std::index_sequence<i...>) {
            (step<i>(s, blocks), ...);
        }
        (std::make_index_sequence<64>());
        for (size_t i = 0; i < s.size(); ++i) s[i] += before[i];
    }
    state = s;
}

void TeskMD5::update(const unsigned char* bytes, unsigned long length) {
    // The kept digest no longer fits the message.
    finished_ = false;
    const size_t pending = size_ % 64;
    size_ += length;
    // Fills up the block begun earlier. With 60 bytes pending and 10 new ones, 4 complete it and 6
    // go to the start of the buffer below.
    if (pending > 0) {
        const size_t taken = std::min<size_t>(64 - pending, length);
        std::copy_n(bytes, taken, buffer_.begin() + pending);
        // Still incomplete: going on would overwrite the start of the buffer.
        if (pending + taken < 64) return;
        transform(state_, buffer_.data(), 1);
        bytes += taken;
        length -= taken;
    }
    transform(state_, bytes, length / 64);
    std::copy_n(bytes + length / 64 * 64, length % 64, buffer_.begin());
}

void TeskMD5::update(std::string_view text) {
    update(reinterpret_cast<const unsigned char*>(text.data()), text.size());
}

void TeskMD5::final() {
    static constexpr std::array<uint8_t, 64> padding{0x80};
    std::array<uint8_t, 8> bits;
    // The length in bits, lowest byte first. It has to be taken before the padding, which raises
    // size_ too.
    for (size_t i = 0; i < bits.size(); ++i) bits[i] = static_cast<uint8_t>(size_ << 3 >> 8 * i);
    // From 1 to 64 bytes, so that the 0x80 is there in any case and 8 bytes are left in the block.
    // A message of 3 bytes gets 53, one of 56 gets 64.
    update(padding.data(), 64 - (size_ + 8) % 64);
    update(bits.data(), bits.size());
}

const uint8_t* TeskMD5::digest() {
    if (!finished_) {
        // Padding would end the message, so a copy takes it.
        TeskMD5 end = *this;
        end.final();
        // Lowest byte of each word first: byte 5 is bits 8 to 15 of word 1.
        for (size_t i = 0; i < digest_.size(); ++i)
            digest_[i] = static_cast<uint8_t>(end.state_[i / 4] >> 8 * (i % 4));
        finished_ = true;
    }
    return digest_.data();
}

std::string TeskMD5::toString() {
    return bytesToHexString(digest(), digest_.size());
}

std::string TeskMD5::ToMD5(std::string_view text) {
    // Drops what was appended before, so one object can sign several texts in turn.
    reset();
    update(Security::values().signingPrefix);
    update(text);
    return toString();
}

std::string TeskMD5::bytesToHexString(const unsigned char* bytes, unsigned long length) {
    static constexpr std::string_view hex = "0123456789abcdef";
    std::string text;
    text.reserve(2 * length);
    for (const unsigned char* byte = bytes; byte != bytes + length; ++byte) {
        text += hex[*byte / 16];
        text += hex[*byte % 16];
    }
    return text;
}
