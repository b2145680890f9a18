#include "base/DString.h"

#include <gtest/gtest.h>

namespace {

const char* const slashes = "a/b/c";

}  // namespace

TEST(DString, AHandleWithoutBufferReadsAsEmptyTextButEqualsOnlyNull) {
    const DString none;
    EXPECT_STREQ(none.getChar(), "");
    EXPECT_TRUE(none.isEmpty());
    EXPECT_EQ(none[0], 0);
    EXPECT_EQ(none->indexOf("a"), -1);
    EXPECT_EQ(none + "x" + none, "x");
    EXPECT_TRUE(none == nullptr);
    EXPECT_FALSE(none == "");
    EXPECT_FALSE(none == DString(""));
    EXPECT_FALSE(DString("")->equals(none));
}

TEST(DString, StopsAtTheZeroByteAndAtTheGivenLength) {
    const char unterminated[] = {'a', 'b', 'c'};
    EXPECT_EQ(DString(unterminated, 2), "ab");
    EXPECT_EQ(DString("a\0c", 3), "a");
    EXPECT_EQ(DString("ab", 100), "ab");
    EXPECT_EQ(DStringBuf::valueOf('\0'), "");
}

TEST(DString, SharesItsBufferUntilTheLastHandleIsGone) {
    DString first("text");
    const DString second = first;
    first[0] = 'n';
    EXPECT_EQ(second, "next");
    first = "other";
    EXPECT_EQ(second, "next");
    first = first + second;
    first += "!";
    EXPECT_EQ(first, "othernext!");

    DString copy;
    copy.assign(second->clone());
    copy[0] = 't';
    EXPECT_EQ(second, "next");
}

TEST(DString, FindsBytesFromBothEnds) {
    const DString text(slashes);
    EXPECT_EQ(text->indexOf('/'), 1);
    EXPECT_EQ(text->indexOf('/', 2), 3);
    EXPECT_EQ(text->indexOf('/', -9), 1);
    EXPECT_EQ(text->indexOf('x'), -1);
    EXPECT_EQ(text->indexOf(0), 5);
    EXPECT_EQ(text->lastIndexOf('/'), 3);
    EXPECT_EQ(text->lastIndexOf('/', 100), 3);
    EXPECT_EQ(text->lastIndexOf('/', 2), 1);
    EXPECT_EQ(text->lastIndexOf('/', -1), -1);

    const DString high("\xE4");
    EXPECT_EQ(high->indexOf(0xE4), 0);
    EXPECT_EQ(high->lastIndexOf(0xE4), -1);
    EXPECT_EQ(high->lastIndexOf(0xE4 - 256), 0);
    EXPECT_EQ(high->charAt(0), 0xE4);
    EXPECT_EQ(high[-1], 0);
    EXPECT_EQ(high[1], 0);
}

TEST(DString, FindsPatterns) {
    const DString text("abcabc");
    EXPECT_EQ(text->indexOf("bc"), 1);
    EXPECT_EQ(text->indexOf("bc", 2), 4);
    EXPECT_EQ(text->indexOf("bc", -9), 1);
    EXPECT_EQ(text->indexOf(""), 0);
    EXPECT_EQ(text->lastIndexOf("bc"), 4);
    EXPECT_EQ(text->lastIndexOf("bc", 3), 1);
    EXPECT_EQ(text->lastIndexOf("abcabcabc"), -1);
    EXPECT_TRUE(text->startsWith("abc", 3));
    EXPECT_FALSE(text->startsWith("abc", 4));
    EXPECT_FALSE(text->startsWith("abc", -1));
    EXPECT_TRUE(text->endsWith("cabc"));
    EXPECT_FALSE(text->endsWith("xabcabc"));
}

TEST(DString, CutsAndChangesCopies) {
    DString text("  a b ");
    EXPECT_EQ(text->trim(), "a b");
    EXPECT_EQ(text->substring(2, 5), "a b");
    EXPECT_EQ(text->substring(4), "b ");
    EXPECT_EQ(text->replace(' ', '-'), "--a-b-");
    EXPECT_EQ(text->reverse(), " b a  ");
    EXPECT_EQ(text, "  a b ");
    EXPECT_EQ(DString("   ")->trim(), "");

    const DString tab("\ta");
    EXPECT_EQ(tab->trim().getChar(), tab.getChar());
}

TEST(DString, HashesAndComparesUnsignedBytes) {
    EXPECT_EQ(DString("")->hashCode(), 0);
    EXPECT_EQ(DString("ab")->hashCode(), 3105);
    EXPECT_EQ(DString("\xFF")->hashCode(), 255);
    EXPECT_GT(DString("\xFF")->compareTo("a"), 0);
    EXPECT_LT(DString("a")->compareTo(DString("ab")), 0);
}

TEST(DString, FormatCutsLongTexts) {
    EXPECT_EQ(DString::format("%s/%d", "maps", 7), "maps/7");
    EXPECT_EQ(DString::format("%3000d", 1).length(), 2046);
}
