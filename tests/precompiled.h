/*
 * Gathers the test libraries and their common checks in one header for precompiling.
 */
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "../cmake/precompiled.h"

namespace precompiled {

// The checks contradict one another, as number is to be 0, above 0 and below 0: this is for
// compiling, not for calling.
inline void useCommonChecks(int number, size_t count, const std::string& text, const std::vector<int>& list) {
    EXPECT_EQ(number, 0) << number << text;
    EXPECT_EQ(count, 0u);
    EXPECT_EQ(text, "");
    EXPECT_EQ(text, text);
    EXPECT_EQ(list, list);
    EXPECT_GT(number, 0);
    EXPECT_LT(number, 0);
    EXPECT_NE(number, 0);
    EXPECT_FLOAT_EQ(1, 1);
    EXPECT_THAT(text, testing::HasSubstr(""));
    EXPECT_THAT(list, testing::ElementsAre(0, 0));
    EXPECT_THAT(list, testing::IsEmpty());
}

}  // namespace precompiled
