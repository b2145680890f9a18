/*
 * Packs content into a container and opens it again, by XOR with two repeating keys: a code key,
 * picked by number, and a file key, derived from the content and stored under the code key. XOR
 * undoes itself, so ciphering and deciphering run the same steps. Keys keep their position between
 * calls, so each part starts from reset keys. Opening needs the code key first, then the key
 * length, the file key and the two lengths, and only then the content.
 */
#include "base/SecretFile.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <limits>
#include <numeric>

#include "base/ChessMemory.h"
#include "base/NumberText.h"
#include "base/Security.h"

namespace {

constexpr std::string_view magic = "KWZ1";
constexpr int minKey = 16, maxKey = 32;
// Where the parts of a container begin; the file key follows at `key`, then the length, twice, and the
// content.
constexpr size_t choice = 4, total = 8, check = 12, keyLength = 13, key = 14, lengths = 8;
constexpr size_t smallest = key + minKey + lengths;

uint8_t sum(std::span<const uint8_t> bytes) {
    // Eight bytes at a time: the check reads every file whole.
    uint64_t wide = 0, word;
    for (; bytes.size() >= sizeof word; bytes = bytes.subspan(sizeof word)) {
        std::memcpy(&word, bytes.data(), sizeof word);
        wide ^= word;
    }
    // Folds the eight bytes into the lowest one, which then holds the XOR of them all.
    for (const int half : {32, 16, 8}) wide ^= wide >> half;
    return std::accumulate(bytes.begin(), bytes.end(), static_cast<uint8_t>(wide), std::bit_xor<uint8_t>());
}

std::span<uint8_t> unsignedBytes(char* bytes, size_t size) {
    return {reinterpret_cast<uint8_t*>(bytes), size};
}

}  // namespace

void SecretKey::setSecretKey(const char* bytes, int length) {
    saved_.assign(bytes, bytes + length);
    resetToDefault();
}

void SecretKey::computeSecretKey(int minLength, int maxLength, const char* data, int length) {
    // With 16 and 32 as limits, 100 bytes of data give 16 + 100 % 17 = 31; no data gives 16 zero
    // bytes.
    saved_.assign(static_cast<size_t>(minLength + length % (maxLength - minLength + 1)), 0);
    for (size_t i = 0, k = 0; i < static_cast<size_t>(length); ++i, k = k + 1 == saved_.size() ? 0 : k + 1)
        saved_[k] ^= static_cast<uint8_t>(data[i]);
    resetToDefault();
}

// Works in runs that end where the key ends, and the next call goes on at the position reached.
// The key must not be empty, or the loop would make no progress.
void SecretKey::doSecret(std::span<uint8_t> bytes, bool evolve) {
    const size_t length = saved_.size();
    while (!bytes.empty()) {
        const size_t run = std::min(bytes.size(), length - position_);
        // The wide path touches as many bytes as the padded key has, so that many must be left;
        // the position still moves by the real key length.
        if (position_ == 0 && bytes.size() >= key_.size())
            passWide(bytes.data());
        else
            for (size_t i = 0; i < run; ++i) bytes[i] ^= key_[position_ + i];

        bytes = bytes.subspan(run);
        position_ += run;
        if (position_ < length) return;
        position_ = 0;
        if (!evolve) continue;
        ++passes_;
        secretChange();
    }
}

/// One whole pass; the zeros behind the key leave the bytes behind the pass alone.
void SecretKey::passWide(uint8_t* bytes) const {
    for (size_t i = 0; i < key_.size(); i += 8) {
        uint64_t word, with;
        std::memcpy(&word, bytes + i, 8);
        std::memcpy(&with, &key_[i], 8);
        word ^= with;
        std::memcpy(bytes + i, &word, 8);
    }
}

void SecretKey::secretChange() {
    // After pass 1 the byte at 1 changes, after pass 16 of a 16-byte key the one at 0. The index
    // stays within the real key, so the padding remains zero.
    key_[passes_ % saved_.size()] += static_cast<uint8_t>(passes_ * step_);
}

void SecretKey::resetToDefault() {
    key_ = saved_;
    // Padded to full words for passWide: 20 bytes become 24.
    key_.resize((saved_.size() + 7) / 8 * 8);
    step_ = Security::values().keyStep;
    passes_ = 0;
    position_ = 0;
}

bool SecretFile::setCodeSecret(int chosen) {
    codeChoice_ = chosen;
    if (chosen != 1 && chosen != 2) return false;
    const std::string& code = Security::values().codeKeys[static_cast<size_t>(chosen - 1)];
    codeKey_.setSecretKey(code.data(), static_cast<int>(code.size()));
    // An empty key is refused, since doSecret can't run with one.
    return !code.empty();
}

/// Ciphers or deciphers the length of the file key with every byte of the code key.
void SecretFile::cipherKeyLength(uint8_t& length) {
    codeKey_.resetToDefault();
    // Each call moves the position on by one; a second run over the whole key restores the length.
    for (int i = 0; i < codeKey_.getSecretLength(); ++i) codeKey_.doSecret(&length, false);
}

/// Ciphers or deciphers the bytes with both keys from their beginning.
void SecretFile::doBoth(std::span<uint8_t> bytes, bool evolve) {
    codeKey_.resetToDefault();
    fileKey_.resetToDefault();
    codeKey_.doSecret(bytes, evolve);
    fileKey_.doSecret(bytes, evolve);
}

char* SecretFile::encryptData(const char* data, int length, int* outLength) {
    if (!data || !outLength || length < 0 || codeKey_.getSecretLength() == 0) return nullptr;
    fileKey_.computeSecretKey(minKey, maxKey, data, length);
    const std::span fileKey(fileKey_.getSecretKey(), static_cast<size_t>(fileKey_.getSecretLength()));
    const size_t size = key + fileKey.size() + lengths + static_cast<size_t>(length);
    if (size > std::numeric_limits<int32_t>::max()) return nullptr;

    char* const container = static_cast<char*>(ChessAlloc(size));
    const std::span<uint8_t> bytes = unsignedBytes(container, size);
    std::copy(magic.begin(), magic.end(), container);
    intToChars(static_cast<uint32_t>(codeChoice_), &bytes[choice]);
    intToChars(static_cast<uint32_t>(size), &bytes[total]);
    // Stored plain for now, because the next step mixes it into the file key; it is ciphered after
    // that.
    bytes[keyLength] = static_cast<uint8_t>(fileKey.size());
    std::transform(fileKey.begin(), fileKey.end(), &bytes[key],
                   [&](uint8_t byte) { return byte ^ bytes[keyLength]; });
    codeKey_.resetToDefault();
    codeKey_.doSecret(bytes.subspan(key, fileKey.size()), false);
    cipherKeyLength(bytes[keyLength]);

    const size_t begin = size - static_cast<size_t>(length);
    // The length is written twice, each time ciphered from the start of both keys, as open reads
    // it. With 100 bytes of content the file key has 31, so the content begins at 53 and the
    // container has 153.
    for (const size_t at : {begin - 8, begin - 4}) {
        intToChars(static_cast<uint32_t>(length), &bytes[at]);
        doBoth(bytes.subspan(at, 4), false);
    }
    std::copy_n(data, length, container + begin);
    doBoth(bytes.subspan(begin), true);
    // Comes last, since it covers the ciphered bytes. The check byte must be 0 until then, so that
    // the finished container sums to 0.
    bytes[check] = sum(bytes);
    *outLength = static_cast<int>(size);
    return container;
}

/// The file key and the place of the content; none when the container is damaged. Needs the code key.
std::optional<SecretFile::Content> SecretFile::open(std::span<const uint8_t> container) {
    if (container.size() < smallest || sum(container) != 0) return {};
    uint8_t keySize = container[keyLength];
    cipherKeyLength(keySize);
    const size_t begin = key + keySize + lengths;
    // The range also keeps the copy below within its 32 bytes.
    if (keySize < minKey || keySize > maxKey || container.size() < begin) return {};

    std::array<char, maxKey> fileKey;
    std::transform(&container[key], &container[key] + keySize, fileKey.begin(),
                   [&](uint8_t byte) { return static_cast<char>(byte ^ keySize); });
    codeKey_.resetToDefault();
    codeKey_.doSecret(unsignedBytes(fileKey.data(), keySize), false);
    fileKey_.setSecretKey(fileKey.data(), keySize);

    const auto length = [&](size_t at) {
        std::array<uint8_t, 4> bytes;
        std::copy_n(&container[at], bytes.size(), bytes.begin());
        doBoth(bytes, false);
        return int64_t{charsToInt(bytes.data())};
    };
    const int64_t size = length(begin - 8), ciphered = length(begin - 4),
                  stated = charsToInt(&container[total]);
    // The stated size must equal header plus content, while the container itself may be longer.
    if (size < 0 || ciphered < 0 || size + static_cast<int64_t>(begin) != stated ||
        stated > static_cast<int64_t>(container.size()))
        return {};
    // encryptData ciphers the whole content, but the second length may be smaller; then only that
    // many bytes at the front are deciphered.
    return Content{begin, static_cast<size_t>(size), static_cast<size_t>(std::min(size, ciphered))};
}

char* SecretFile::decryptData(const char* data, int length, int* outLength) {
    if (!data || !outLength || length < static_cast<int>(smallest) ||
        !std::string_view(data, 4).starts_with(magic))
        return nullptr;
    const std::span container(reinterpret_cast<const uint8_t*>(data), static_cast<size_t>(length));
    if (!setCodeSecret(charsToInt(&container[choice]))) return nullptr;
    const std::optional<Content> content = open(container);
    if (!content) return nullptr;

    char* const plain = static_cast<char*>(ChessAlloc(content->length));
    std::copy_n(data + content->begin, content->length, plain);
    doBoth(unsignedBytes(plain, content->ciphered), true);
    *outLength = static_cast<int>(content->length);
    return plain;
}

std::string openDataFile(std::string stored) {
    if (!stored.starts_with(magic)) return stored;
    SecretFile file;
    // The number in the container isn't read here: the second code key applies whatever it says.
    if (!file.setCodeSecret(2)) return {};
    const std::optional<SecretFile::Content> content = file.open(unsignedBytes(stored.data(), stored.size()));
    if (!content) return {};
    stored.erase(0, content->begin);
    // Cuts off what may follow the content, before the rest is deciphered in place.
    stored.resize(content->length);
    file.doBoth(unsignedBytes(stored.data(), content->ciphered), true);
    return stored;
}

int32_t SecretFile::charsToInt(const unsigned char* bytes) {
    return bytesToInt(reinterpret_cast<const char*>(bytes), 0);
}

void SecretFile::intToChars(uint32_t value, unsigned char* bytes) {
    for (int i = 0; i < 4; ++i) bytes[i] = static_cast<uint8_t>(value >> 8 * i);
}
