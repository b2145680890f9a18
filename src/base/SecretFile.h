// The container of enciphered data files: a header with a key of the file's own, then the content, ciphered
// with that key and one of the two code keys. It hides the data from a casual look; it proves no origin.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

/// A key used byte by byte, over and over; an evolving one changes a little after every pass.
class SecretKey {
public:
    void setSecretKey(const char* bytes, int length);
    /// Folds the data into a key of minLength to maxLength bytes, the length depending on the data's.
    void computeSecretKey(int minLength, int maxLength, const char* data, int length);
    /// Ciphers or deciphers one byte with the next one of the key.
    void doSecret(unsigned char* byte, bool evolve) { doSecret(std::span(byte, 1), evolve); }
    void doSecret(std::span<uint8_t> bytes, bool evolve);
    void secretChange();
    /// Back to the first byte of the key as it was set.
    void resetToDefault();

    int8_t getSecretLength() const { return static_cast<int8_t>(saved_.size()); }
    const uint8_t* getSecretKey() const { return key_.data(); }

private:
    void passWide(uint8_t* bytes) const;

    std::vector<uint8_t> saved_, key_;  // the working key is filled up with zeros to whole words
    uint32_t passes_ = 0;
    size_t position_ = 0;
    uint8_t step_ = 0;
};

class SecretFile {
public:
    /// Chooses code key 1 or 2; false for others.
    bool setCodeSecret(int choice);
    /// A container of the data, to be released with ChessFree; null when it can't be made. Choose a code key
    /// first: the game reads files of key 2.
    char* encryptData(const char* data, int length, int* outLength);
    /// The plain content, to be released with ChessFree; null when the container is damaged.
    char* decryptData(const char* data, int length, int* outLength);

    static int32_t charsToInt(const unsigned char* bytes);
    static void intToChars(uint32_t value, unsigned char* bytes);

private:
    friend std::string openDataFile(std::string stored);
    struct Content {
        size_t begin, length, ciphered;
    };

    void cipherKeyLength(uint8_t& length);
    void doBoth(std::span<uint8_t> bytes, bool evolve);
    std::optional<Content> open(std::span<const uint8_t> container);

    SecretKey codeKey_, fileKey_;
    int codeChoice_ = 0;
};

/// What a read of a stored file yields: the content of a container (empty when it is damaged), any other file
/// as it is.
std::string openDataFile(std::string stored);
