/*
 * Turns a password into a Base64 text through PBKDF2 with HMAC-SHA256, salted with the user name,
 * so equal passwords of two users give different digests.
 */
#include "standin/world/Passwords.h"

#include <openssl/evp.h>

#include <array>
#include <stdexcept>

#include "engine/services/Base64.h"

std::string passwordDigest(const std::string& userName, const std::string& password) {
    // Digests made with another count, hash, length or user name no longer match.
    constexpr int kRounds = 20000;
    if (password.empty()) return {};
    std::array<unsigned char, 32> digest;
    if (PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                          reinterpret_cast<const unsigned char*>(userName.data()),
                          static_cast<int>(userName.size()), kRounds, EVP_sha256(),
                          static_cast<int>(digest.size()), digest.data()) != 1)
        throw std::runtime_error("can't digest a password");
    return engine::base64Encode({reinterpret_cast<const char*>(digest.data()), digest.size()});
}
