#include "base/Dice.h"

#include <gtest/gtest.h>

namespace {

TEST(Dice, ASeedRepeatsItsNumbersWhateverElseIsDrawn) {
    const auto numbers = [](uint32_t seed) {
        Dice::seed(seed);
        std::vector<int> drawn;
        for (int i = 0; i < 20; ++i) {
            drawn.push_back(Dice::below(100));
            std::rand();
        }
        return drawn;
    };
    EXPECT_EQ(numbers(5), numbers(5));
    EXPECT_NE(numbers(5), numbers(6));
}

TEST(Dice, AChanceTakesFractionsAndDrawsOnlyWhenInDoubt) {
    Dice::script({2, 2});
    EXPECT_FALSE(Dice::chance(0));
    EXPECT_TRUE(Dice::chance(100));
    EXPECT_EQ(Dice::below(0), 0);
    EXPECT_EQ(Dice::scriptedLeft(), 2);
    EXPECT_FALSE(Dice::chance(2));
    EXPECT_TRUE(Dice::chance(2.5));
}

}  // namespace
