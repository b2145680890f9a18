#include "base/SecretFile.h"

#include <gtest/gtest.h>

#include "base/ChessMemory.h"
#include "base/Security.h"

namespace {

std::string made(const std::string& content, int choice = 2) {
    SecretFile file;
    EXPECT_TRUE(file.setCodeSecret(choice));
    int size = -1;
    const ChessBlock container(file.encryptData(content.data(), static_cast<int>(content.size()), &size));
    return container ? std::string(container.get(), static_cast<size_t>(size)) : "";
}

std::string opened(const std::string& container) {
    int size = 0;
    const ChessBlock plain(
        SecretFile().decryptData(container.data(), static_cast<int>(container.size()), &size));
    return plain ? std::string(plain.get(), static_cast<size_t>(size)) : "refused";
}

std::string bytes(size_t count) {
    std::string text;
    for (size_t i = 0; i < count; ++i) text += static_cast<char>(i * i + i / 7);
    return text;
}

std::string withCheckByte(std::string container) {
    container[12] = 0;
    char check = 0;
    for (const char c : container) check ^= c;
    container[12] = check;
    return container;
}

// The container by its description, byte by byte.
std::string reference(const std::string& content) {
    struct Stream {
        std::string key;
        size_t position = 0;
        unsigned passes = 0;
        uint8_t next(bool evolve) {
            const char byte = key[position];
            position = (position + 1) % key.size();
            if (position == 0 && evolve) {
                ++passes;
                key[passes % key.size()] += static_cast<char>(passes * Security::values().keyStep);
            }
            return static_cast<uint8_t>(byte);
        }
    };
    const std::string code = Security::values().codeKeys[1];
    const size_t length = 16 + content.size() % 17;
    std::string key(length, '\0');
    for (size_t i = 0; i < content.size(); ++i) key[i % length] ^= content[i];

    std::string out = "KWZ1";
    const auto number = [](size_t v) {
        return std::string{static_cast<char>(v), static_cast<char>(v >> 8), static_cast<char>(v >> 16), 0};
    };
    out += number(2) + number(content.size() + length + 22) + '\0';
    char keyLength = static_cast<char>(length);
    for (const char c : code) keyLength ^= c;
    out += keyLength;
    Stream plainCode{code};
    for (const char c : key) out += static_cast<char>(c ^ static_cast<char>(length) ^ plainCode.next(false));
    for (const auto& [text, evolve] :
         {std::pair(number(content.size()), false), {number(content.size()), false}, {content, true}}) {
        Stream first{key}, second{code};
        for (const char c : text) out += static_cast<char>(c ^ first.next(evolve) ^ second.next(evolve));
    }
    return withCheckByte(out);
}

}  // namespace

TEST(SecretFile, MakesTheContainerThatItsFormatDescribes) {
    for (const size_t size : {0, 1, 15, 16, 17, 31, 40, 1000, 20000}) {
        const std::string content = bytes(size), container = made(content);
        EXPECT_EQ(container, reference(content)) << size;
        EXPECT_EQ(opened(container), content) << size;
        EXPECT_EQ(openDataFile(container), content) << size;
    }
    EXPECT_EQ(made("").size(), 38u);
    EXPECT_EQ(made(bytes(17)).size(), 55u);
    EXPECT_EQ(made(bytes(16)).size(), 70u);
}

TEST(SecretFile, RefusesAContainerWithAnyByteChanged) {
    const std::string container = made(bytes(30));
    for (size_t at = 0; at < container.size(); ++at) {
        std::string damaged = container;
        damaged[at] ^= 0x20;
        EXPECT_EQ(opened(damaged), "refused") << at;
        EXPECT_EQ(openDataFile(damaged), at < 4 ? damaged : "") << at;
    }
}

TEST(SecretFile, ForgedHeadersNeverReadOutsideTheFile) {
    const std::string container = made(bytes(30));
    // The lowest and highest bytes of every number in the header.
    for (const size_t at : {4, 7, 8, 11, 13, 43, 46, 47, 50})
        for (int value = 0; value < 256; ++value) {
            std::string forged = container;
            forged[at] = static_cast<char>(value);
            for (const size_t size : {forged.size(), size_t{45}, size_t{38}}) {
                const std::string file = withCheckByte(forged.substr(0, size));
                opened(file);
                openDataFile(file);
            }
        }
}

TEST(SecretFile, FileReadsTakeTheSecondKeyOnlyAndOtherFilesAsTheyAre) {
    const std::string content = bytes(50);
    EXPECT_EQ(opened(made(content, 1)), content);
    EXPECT_EQ(openDataFile(made(content, 1)), "");
    EXPECT_EQ(openDataFile("KWZ1" + std::string(33, 'x')), "");
    EXPECT_EQ(openDataFile("{\"plain\":1}"), "{\"plain\":1}");
    EXPECT_EQ(openDataFile("KWZ"), "KWZ");
}

TEST(SecretFile, NeedsDataAndACodeKey) {
    int size = 0;
    SecretFile file;
    EXPECT_EQ(file.encryptData("a", 1, &size), nullptr);
    EXPECT_FALSE(file.setCodeSecret(3));
    ASSERT_TRUE(file.setCodeSecret(2));
    EXPECT_EQ(file.encryptData(nullptr, 0, &size), nullptr);
    EXPECT_EQ(file.encryptData("a", -1, &size), nullptr);
    EXPECT_EQ(file.decryptData("a", 1, nullptr), nullptr);
}
