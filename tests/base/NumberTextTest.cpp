#include "base/NumberText.h"

#include <gtest/gtest.h>

#include <climits>
#include <cstring>

#include "base/ChessMemory.h"

TEST(NumberText, WritesNumbersIntoOneSharedBuffer) {
    EXPECT_STREQ(IntToString(INT_MIN), "-2147483648");
    EXPECT_STREQ(IntToString_Sign(0), "+0");
    EXPECT_STREQ(IntToString_Sign(-5), "-5");
    const char* const first = IntToString(1);
    EXPECT_EQ(IntToString_Sign(2), first);
}

TEST(NumberText, ReadsTheNumberAtTheBeginning) {
    EXPECT_EQ(StringToInt("abc"), 0);
    EXPECT_EQ(StringToInt("  42x"), 42);
    EXPECT_EQ(StringToInt("-7"), -7);
    EXPECT_EQ(StringToInt("4294967297"), 1);
}

TEST(NumberText, FormattedTextsSurviveTwoMoreCalls) {
    const char* const first = ChessSprintf("%d", 1);
    const char* const second = ChessSprintf("%d", 2);
    const char* const third = ChessSprintf("%d", 3);
    EXPECT_STREQ(first, "1");
    EXPECT_STREQ(second, "2");
    EXPECT_STREQ(third, "3");
    EXPECT_EQ(ChessSprintf("%500d", 4), first);
    EXPECT_EQ(std::strlen(first), 199u);
}

TEST(NumberText, ReadsLittleEndianNumbersAtAnyPlace) {
    const char bytes[] = "x\x01\x02\x00\x80\xFF\xFFtext";
    EXPECT_EQ(bytesToInt(bytes, 1), INT_MIN + 0x201);
    EXPECT_EQ(bytesToShort(bytes, 1), 0x201);
    EXPECT_EQ(bytesToShort(bytes, 5), -1);
    EXPECT_EQ(bytesToString(bytes, 7), "text");
}

TEST(NumberText, ABoundLeavesOutItsRightEdgeOnly) {
    EXPECT_FALSE(isPointerInBound(10, 20, 0, 0, 10, 20));
    EXPECT_TRUE(isPointerInBound(9, 20, 0, 0, 10, 20));
    EXPECT_FALSE(isPointerInBound(9, 21, 0, 0, 10, 20));
}

TEST(ChessMemory, BlocksAreZeroedAndRoundedUp) {
    auto* block = static_cast<char*>(ChessAlloc(9));
    EXPECT_EQ(std::string(block, 16), std::string(16, '\0'));
    block = ChessFree(block);
    EXPECT_EQ(ChessFree(block), nullptr);
    ChessFree(ChessAlloc(0));
}
