#include "base/JsonRead.h"

#include <gtest/gtest.h>

TEST(JsonRead, AFlagIsTrueOrAnyNumberButZero) {
    Json::Value reply;
    ASSERT_TRUE(
        readJson(R"({"set": [true, 1, 2.5], "unset": [false, 0, 0.0, null, "1", [1], {"a": 1}]})", reply));
    for (const char* const kind : {"set", "unset"})
        for (const Json::Value& value : reply[kind]) {
            Json::Value object;
            object["flag"] = value;
            EXPECT_EQ(flagMember(object, "flag"), kind == std::string("set")) << value;
        }
    EXPECT_FALSE(flagMember(reply, "flag"));
}
