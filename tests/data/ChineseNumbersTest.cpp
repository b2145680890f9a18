/*
 * Checks how whole numbers become Chinese text, both shortened and spelt out. The fixture writes a
 * small string table with the digits and units to a temporary directory and calls LL() only once
 * the file is there, because the conversions take their characters from it.
 */
#include "data/ChineseNumbers.h"

#include <gtest/gtest.h>

#include "base/NumberText.h"
#include "data/TextLookup.h"
#include "support/TempDirectory.h"

namespace {

class ChineseNumbers : public testing::Test {
protected:
    void SetUp() override {
        std::string entries;
        const auto add = [&](const std::string& key, const char* text) {
            entries += "<key>" + key + "</key><string>" + text + "</string>";
        };
        const char* const digits[] = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
        for (int i = 0; i < 10; ++i) add("cn" + std::to_string(i), digits[i]);
        add("cnshi", "十");
        add("cnbai", "百");
        add("cnqian", "千");
        add("cnwan", "万");
        directory_.put("packaged/globalres/strings.xml", "<plist><dict>" + entries + "</dict></plist>");
        LL("", true);
    }

private:
    TempDirectory directory_;
};

}  // namespace

TEST_F(ChineseNumbers, ShortensNumbersFromAHundredThousand) {
    EXPECT_STREQ(IntToStringEx(99999), "99999");
    EXPECT_STREQ(IntToStringEx(100000), "10万");
    EXPECT_STREQ(IntToStringEx(123456), "12万");
    // Values are cut and not rounded, and negative ones stay in plain digits whatever their size.
    EXPECT_STREQ(IntToStringEx(-150000), "-150000");
    // Compares addresses, not texts: both functions hand out the same buffer, so a result lasts
    // only until the next call.
    EXPECT_EQ(IntToStringEx(123456), IntToString(1));
}

TEST_F(ChineseNumbers, SpellsNumbersWithTheirZeros) {
    // A gap between digits is read as a single zero, even when two places are empty as in 10010;
    // zeros at the end are silent.
    const std::pair<int, const char*> numbers[] = {
        {0, "零"},
        {7, "七"},
        {10, "一十"},
        {15, "一十五"},
        {20, "二十"},
        {101, "一百零一"},
        {1001, "一千零一"},
        {1015, "一千零一十五"},
        {10500, "一万零五百"},
        {10010, "一万零一十"},
        {99999, "九万九千九百九十九"},
    };
    for (const auto& [number, text] : numbers) EXPECT_STREQ(IntToCN(number), text) << number;
    EXPECT_EQ(IntToCN(-1), nullptr);
}
