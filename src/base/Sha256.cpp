#include "base/Sha256.h"

#include <algorithm>
#include <bit>

namespace {

constexpr std::array<uint32_t, 64> constants{
    0x428a2f98, 0x71374491, 0xb5c0fbcf, 0xe9b5dba5, 0x3956c25b, 0x59f111f1, 0x923f82a4, 0xab1c5ed5,
    0xd807aa98, 0x12835b01, 0x243185be, 0x550c7dc3, 0x72be5d74, 0x80deb1fe, 0x9bdc06a7, 0xc19bf174,
    0xe49b69c1, 0xefbe4786, 0x0fc19dc6, 0x240ca1cc, 0x2de92c6f, 0x4a7484aa, 0x5cb0a9dc, 0x76f988da,
    0x983e5152, 0xa831c66d, 0xb00327c8, 0xbf597fc7, 0xc6e00bf3, 0xd5a79147, 0x06ca6351, 0x14292967,
    0x27b70a85, 0x2e1b2138, 0x4d2c6dfc, 0x53380d13, 0x650a7354, 0x766a0abb, 0x81c2c92e, 0x92722c85,
    0xa2bfe8a1, 0xa81a664b, 0xc24b8b70, 0xc76c51a3, 0xd192e819, 0xd6990624, 0xf40e3585, 0x106aa070,
    0x19a4c116, 0x1e376c08, 0x2748774c, 0x34b0bcb5, 0x391c0cb3, 0x4ed8aa4a, 0x5b9cca4f, 0x682e6ff3,
    0x748f82ee, 0x78a5636f, 0x84c87814, 0x8cc70208, 0x90befffa, 0xa4506ceb, 0xbef9a3f7, 0xc67178f2,
};

/// The bits of x moved round by a, b and c places, all three combined.
constexpr uint32_t turned(uint32_t x, int a, int b, int c) {
    return std::rotr(x, a) ^ std::rotr(x, b) ^ std::rotr(x, c);
}

void transform(std::array<uint32_t, 8>& state, const uint8_t* block) {
    std::array<uint32_t, 64> words;
    for (size_t i = 0; i < 16; ++i, block += 4)
        words[i] = uint32_t{block[0]} << 24 | uint32_t{block[1]} << 16 | uint32_t{block[2]} << 8 | block[3];
    for (size_t i = 16; i < 64; ++i) {
        const uint32_t far = words[i - 15], near = words[i - 2];
        words[i] = words[i - 16] + words[i - 7] + (std::rotr(far, 7) ^ std::rotr(far, 18) ^ far >> 3) +
                   (std::rotr(near, 17) ^ std::rotr(near, 19) ^ near >> 10);
    }
    auto [a, b, c, d, e, f, g, h] = state;
    for (size_t i = 0; i < 64; ++i) {
        const uint32_t first = h + turned(e, 6, 11, 25) + (g ^ (e & (f ^ g))) + constants[i] + words[i];
        const uint32_t second = turned(a, 2, 13, 22) + ((a & b) | (c & (a | b)));
        h = g, g = f, f = e, e = d + first;
        d = c, c = b, b = a, a = first + second;
    }
    const std::array<uint32_t, 8> sum{a, b, c, d, e, f, g, h};
    for (size_t i = 0; i < state.size(); ++i) state[i] += sum[i];
}

}  // namespace

void Sha256Initialise(Sha256Context* context) {
    context->state = {0x6a09e667, 0xbb67ae85, 0x3c6ef372, 0xa54ff53a,
                      0x510e527f, 0x9b05688c, 0x1f83d9ab, 0x5be0cd19};
    context->size = 0;
}

void Sha256Update(Sha256Context* context, const void* bytes, size_t length) {
    const auto* next = static_cast<const uint8_t*>(bytes);
    while (length > 0) {
        const size_t waiting = context->size % 64, taken = std::min(64 - waiting, length);
        if (taken == 64) {
            transform(context->state, next);
        } else {
            std::copy_n(next, taken, context->block.begin() + waiting);
            if (waiting + taken == 64) transform(context->state, context->block.data());
        }
        context->size += taken;
        next += taken;
        length -= taken;
    }
}

void Sha256Finalise(Sha256Context* context, Sha256Digest* digest) {
    static constexpr std::array<uint8_t, 64> padding{0x80};
    std::array<uint8_t, 8> bits;
    for (size_t i = 0; i < bits.size(); ++i)
        bits[i] = static_cast<uint8_t>(context->size << 3 >> (56 - 8 * i));
    Sha256Update(context, padding.data(), 64 - (context->size + 8) % 64);
    Sha256Update(context, bits.data(), bits.size());
    for (size_t i = 0; i < digest->size(); ++i)
        (*digest)[i] = static_cast<uint8_t>(context->state[i / 4] >> (24 - 8 * (i % 4)));
}
