/*
 * Seals texts with a key kept in a file of a temporary directory and opens them again, then tries
 * forged text, a damaged key and a path that can't hold one. The steps share that key file, so
 * their order counts: the first seal creates it, and replacing it makes earlier sealed texts
 * unreadable.
 */
#include "engine/services/Seal.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "engine/services/Base64.h"
#include "support/TempDirectory.h"

using namespace engine;

TEST(Seal, OnlyTheKeyOfThisDeviceOpensASecret) {
    const TempDirectory dir;
    const std::string file = dir.path() + "device/key", secret = "p\"ss word 石勉";
    setSealKeyFile(file);
    EXPECT_FALSE(unseal("cGxhaW4=")) << "there is no key yet";
    for (const std::string& text : {secret, std::string()}) {
        const std::string sealed = seal(text);
        EXPECT_EQ(unseal(sealed), text);
        EXPECT_NE(seal(text), sealed) << "equal secrets don't look alike";
        EXPECT_EQ(base64Decode(sealed).find("p\"ss"), std::string::npos);
    }
    struct stat info {};
    ASSERT_EQ(stat(file.c_str(), &info), 0);
    EXPECT_EQ(info.st_mode & 0777, 0600u);

    std::string forged = base64Decode(seal(secret));
    // One flipped bit in the last byte is enough: unseal has to refuse the text, not return an
    // altered one.
    forged.back() ^= 1;
    for (const std::string& text : {base64Encode(forged), secret, std::string(), std::string("cGxhaW4=")})
        EXPECT_FALSE(unseal(text)) << text;

    const std::string old = seal(secret);
    dir.put("device/key", "damaged");
    EXPECT_FALSE(unseal(old));
    EXPECT_EQ(unseal(seal(secret)), secret) << "a new key takes the place of a damaged one";
    setSealKeyFile("/proc/none/key");
    EXPECT_EQ(seal(secret), "") << "nothing is better than a plain secret";
}
