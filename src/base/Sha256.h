// SHA-256 (FIPS 180-4).
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>

struct Sha256Context {
    std::array<uint32_t, 8> state;
    std::array<uint8_t, 64> block;  // what waits for a whole block
    uint64_t size;                  // bytes so far
};
using Sha256Digest = std::array<uint8_t, 32>;

void Sha256Initialise(Sha256Context* context);
void Sha256Update(Sha256Context* context, const void* bytes, size_t length);
/// The context needs to be initialised again afterwards.
void Sha256Finalise(Sha256Context* context, Sha256Digest* digest);
