/*
 * Checks TeskMD5 against known digests and against OpenSSL's MD5, for plain hashing, for digests
 * read in mid-stream and for signing with the configured prefix.
 */
#include "base/TeskMD5.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>

#include "base/Security.h"

namespace {

std::string expected(const std::string& text) {
    std::array<unsigned char, 16> digest;
    EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    return TeskMD5::bytesToHexString(digest.data(), digest.size());
}

}  // namespace

TEST(TeskMD5, WritesTheDigestInLowerCase) {
    EXPECT_EQ(TeskMD5().toString(), "d41d8cd98f00b204e9800998ecf8427e");
    TeskMD5 md5;
    md5.update("message digest");
    EXPECT_EQ(md5.toString(), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST(TeskMD5, ADigestTakenOnTheWayChangesNothing) {
    std::string whole;
    // 200 bytes span more than three of MD5's 64-byte blocks, so the cuts fall before, on and
    // after block borders.
    for (int i = 0; i < 200; ++i) whole += static_cast<char>(i * 7);
    for (size_t cut = 0; cut <= whole.size(); ++cut) {
        TeskMD5 md5;
        md5.update(whole.substr(0, cut));
        // Finishing a digest pads the data; if that touched the running state, the digest of the
        // whole below would differ.
        EXPECT_EQ(md5.toString(), expected(whole.substr(0, cut))) << cut;
        md5.update(whole.substr(cut));
        EXPECT_EQ(md5.toString(), expected(whole)) << cut;
    }
}

TEST(TeskMD5, SignsWithThePrefixAndStartsAfreshEachTime) {
    const std::string prefix = Security::values().signingPrefix;
    ASSERT_EQ(prefix.size(), 7u);
    TeskMD5 md5;
    EXPECT_EQ(md5.ToMD5("id=7&gameToken=abc"), expected(prefix + "id=7&gameToken=abc"));
    EXPECT_EQ(md5.ToMD5(""), expected(prefix));
}
