/*
 * Encrypts texts with AES-256-GCM under a key kept in a file, and decrypts them again. `seal`
 * makes and stores a key when none can be read, while `unseal` just reads it. Both work on one
 * buffer laid out as 12 bytes of nonce, 16 of tag and then the text, which `cipher` changes in
 * place; Base64 wraps the whole for storage. `setSealKeyFile` has to run first, since no new key
 * is stored while the path is empty.
 */
#include "engine/services/Seal.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <filesystem>
#include <memory>

#include "engine/services/Base64.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

namespace engine {

namespace {

// A sealed text is a nonce, the tag that proves it genuine, and the enciphered text.
constexpr size_t kKey = 32, kNonce = 12, kTag = 16;
std::string keyFile;

unsigned char* raw(std::string& text, size_t at = 0) {
    return reinterpret_cast<unsigned char*>(text.data()) + at;
}

std::string randomBytes(size_t count) {
    std::string bytes(count, '\0');
    return RAND_bytes(raw(bytes), static_cast<int>(count)) == 1 ? bytes : std::string();
}

// A file that doesn't decode to exactly 32 bytes counts as no key.
std::string readKey() {
    const std::string key = base64Decode(files().read(keyFile));
    return key.size() == kKey ? key : std::string();
}

std::string readOrMakeKey() {
    if (std::string key = readKey(); !key.empty()) return key;
    std::string key = randomBytes(kKey);
    // The key is returned only once it is stored. A key that lived in memory alone would seal
    // texts that can't be opened after a restart.
    if (!keyFile.empty() && files().createDirectory(std::filesystem::path(keyFile).parent_path()) &&
        files().write(keyFile, base64Encode(key)))
        return key;
    log("no key to seal secrets with");
    return {};
}

/// Turns the text of a sealed message into the other form in place and makes or checks its tag.
bool cipher(std::string& message, std::string key, bool sealing) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    unsigned char *const tag = raw(message, kNonce), *const text = tag + kTag;
    const auto length = static_cast<int>(message.size() - kNonce - kTag);
    int done = 0;
    // The order is that of GCM: when opening, the expected tag must be set before the final step,
    // which fails on a mismatch; when sealing, the tag exists only after that step. The text keeps
    // its length, so it can be overwritten where it stands.
    return EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, raw(key), raw(message), sealing) &&
           (sealing || EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_SET_TAG, kTag, tag)) &&
           EVP_CipherUpdate(context.get(), text, &done, text, length) &&
           EVP_CipherFinal_ex(context.get(), text + done, &done) &&
           (!sealing || EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_AEAD_GET_TAG, kTag, tag));
}

}  // namespace

void setSealKeyFile(const std::string& path) {
    keyFile = path;
}

std::string seal(std::string_view text) {
    const std::string key = readOrMakeKey(), nonce = randomBytes(kNonce);
    if (key.empty() || nonce.empty()) return {};
    std::string message = nonce + std::string(kTag, '\0') + std::string(text);
    return cipher(message, key, true) ? base64Encode(message) : std::string();
}

std::optional<std::string> unseal(std::string_view sealed) {
    const std::string key = readKey();
    std::string message = base64Decode(sealed);
    // The size check comes before `cipher`, whose unsigned subtraction would wrap on a shorter
    // message. An empty text seals to just 28 bytes, so 28 is the least that passes.
    if (key.empty() || message.size() < kNonce + kTag || !cipher(message, key, false)) return {};
    return message.substr(kNonce + kTag);
}

}  // namespace engine
