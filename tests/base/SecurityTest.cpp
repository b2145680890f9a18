/*
 * Feeds malformed or invalid settings to Security::load and checks that each is refused while the
 * signing prefix in force stays as it was.
 */
#include "base/Security.h"

#include <gtest/gtest.h>

TEST(Security, KeepsItsValuesWhenAnyOfTheNewOnesIsWrong) {
    // Copied, so that it keeps the old text even if a load did replace the values.
    const std::string before = Security::values().signingPrefix;
    for (
        const char* json : {
            "",
            "[]",
            R"({"signingPrefix":"short","codeKeys":["0123456789abcdef","0123456789abcdef"],"keyStep":3})",
            R"({"signingPrefix":"abcdefg","codeKeys":["0123456789abcdef"],"keyStep":3})",
            R"({"signingPrefix":"abcdefg","codeKeys":["0123456789abcdef",""],"keyStep":3})",
            R"({"signingPrefix":"abcdefg","codeKeys":["0123456789abcdef","0123456789abcdef"],"keyStep":256})",
        }) {
        EXPECT_FALSE(Security::load(json)) << json;
        EXPECT_EQ(Security::values().signingPrefix, before);
    }
}
