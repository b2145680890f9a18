#include "base/Sha256.h"

#include <gtest/gtest.h>
#include <openssl/sha.h>

#include <string>

TEST(Sha256, GivesTheDigestOfTheWholeMessageHoweverItComes) {
    std::string message;
    for (const size_t part : {0, 1, 3, 54, 55, 56, 63, 64, 65, 119, 200, 1000}) {
        message.append(part, static_cast<char>(part));
        Sha256Context context;
        Sha256Initialise(&context);
        for (size_t at = 0; at < message.size(); at += part)
            Sha256Update(&context, &message[at], std::min(part, message.size() - at));
        Sha256Digest digest, expected;
        Sha256Finalise(&context, &digest);
        SHA256(reinterpret_cast<const uint8_t*>(message.data()), message.size(), expected.data());
        EXPECT_EQ(digest, expected) << message.size() << " bytes in parts of " << part;
    }
}
