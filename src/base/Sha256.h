// SHA-256 (FIPS 180-4).
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>

struct evp_md_ctx_st;  // libcrypto's

struct Sha256Context {
    std::unique_ptr<evp_md_ctx_st, void (*)(evp_md_ctx_st*)> state{nullptr, nullptr};
};
using Sha256Digest = std::array<uint8_t, 32>;

void Sha256Initialise(Sha256Context* context);
void Sha256Update(Sha256Context* context, const void* bytes, size_t length);
/// The context needs to be initialised again afterwards.
void Sha256Finalise(Sha256Context* context, Sha256Digest* digest);
