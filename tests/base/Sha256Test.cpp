/*
 * Hashes one 56-byte message in parts of three sizes, with one context that is initialised anew,
 * and expects the same known digest.
 */
#include "base/Sha256.h"

#include <gtest/gtest.h>

#include <string>

#include "base/TeskMD5.h"

TEST(Sha256, GivesTheDigestOfTheWholeMessageHoweverItComes) {
    const std::string message = "abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq";
    Sha256Context context;
    // Each size divides 56 evenly, so the last part ends exactly with the message.
    for (const size_t part : {1, 7, 56}) {
        Sha256Initialise(&context);
        for (size_t at = 0; at < message.size(); at += part) Sha256Update(&context, &message[at], part);
        Sha256Digest digest;
        Sha256Finalise(&context, &digest);
        EXPECT_EQ(TeskMD5::bytesToHexString(digest.data(), digest.size()),
                  "248d6a61d20638b8e5c026930c3e6039a33ce45964ff2167f6ecedd419db06c1")
            << "in parts of " << part;
    }
}
