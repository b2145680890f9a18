#include "base/Format.h"

#include <gtest/gtest.h>

#include <climits>

#include "base/DString.h"

TEST(Format, FollowsPrintf) {
    const auto expect = [](const char* format, auto argument) {
        std::array<char, 600> text;
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wformat-nonliteral"
        std::snprintf(text.data(), text.size(), format, argument);
#pragma GCC diagnostic pop
        EXPECT_EQ(formatText(format, argument), text.data()) << format;
    };
    for (const char* format :
         {"%d", "%i", "%5d|", "%-5d|", "%05d", "%+d", "% d", "%.3d", "%08.3d|", "%u", "%x", "%02x"})
        for (const int number : {0, 7, -42, INT_MAX, INT_MIN}) expect(format, number);
    for (const char* format : {"%f", "%.2f", "%0.1f", "%.0f", "%8.2f|", "%-8.1f|", "%08.1f", "%+.1f"})
        for (const double number : {0.0, 0.25, -1234.565, 2.5, 1e300}) expect(format, number);
    for (const char* format : {"%s", "%6s|", "%-6s|", "%.2s|"}) expect(format, "text");
    expect("%ld", LONG_MIN);
    expect("%lld", LLONG_MAX);
    expect("%lu", ULONG_MAX);
    expect("100%% %c", 'x');
}

TEST(Format, TakesEveryKindOfText) {
    const DString handle("c");
    EXPECT_EQ(formatText("%s%s%s%s", "a", std::string("b"), handle, std::string_view("de").substr(0, 1)),
              "abcd");
}

TEST(Format, PrintsAnArgumentByItsOwnTypeWhenTheLetterIsWrong) {
    EXPECT_EQ(formatText("%s %d %d %f", 5, "five", 5.5, -5), "5 five 5.5 -5");
    EXPECT_EQ(formatText("%n %p %-4q|", 1, "two", 3), "1 two 3   |");
    EXPECT_EQ(formatText("%d", 4000000000u), "4000000000");
}

TEST(Format, PrintsNothingForMissingArguments) {
    EXPECT_EQ(formatText("%s: %d/%d"), ": /");
    EXPECT_EQ(formatText("%d/%d", 1), "1/");
    EXPECT_EQ(formatText("plain", 1, "unused"), "plain");
}

TEST(Format, KeepsPercentSignsThatBeginNoConversion) {
    EXPECT_EQ(formatText("50%，%d%", 3), "50%，3%");
    EXPECT_EQ(formatText("%"), "%");
    EXPECT_EQ(formatText("%-5.2"), "%-5.2");
}

TEST(Format, BoundsThePaddingThatATextCanAskFor) {
    EXPECT_LT(formatText("%999999999999d%.999999999f", 1, 1.0).size(), 2000u);
}
