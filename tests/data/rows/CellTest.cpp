/*
 * Pins how JSON cells, and the lists packed into their texts, turn into numbers, strings and maps.
 * A Cell is looked up by row and key, then read through its own methods or the helpers in cells;
 * the ChessData functions parse plain text. Bad input gives zero, an empty result or the nearest
 * value that fits, not an error.
 */
#include "data/rows/Cell.h"

#include "base/JsonRead.h"

namespace {

// One JSON value and what each reader makes of it. exact is for JSON integers that fit an int, so
// 5.0 and 9000000000 give 0 there; exactText is for JSON strings, while text also spells out true.
struct Conversion {
    const char* json;
    int number, exact, minusOne;
    float real;
    const char *text, *exactText;
};

class CellConversion : public testing::TestWithParam<Conversion> {};

TEST_P(CellConversion, IsTheSameInEveryTable) {
    const Conversion& expected = GetParam();
    Json::Value row;
    ASSERT_TRUE(readJson(std::string(R"({"key": )") + expected.json + "}", row));
    const Cell cell(row, "key");
    EXPECT_EQ(cell.number(), expected.number);
    EXPECT_EQ(cells::ifInteger(cell), expected.exact);
    // The subtraction wraps round: -1e300 is first clamped to the lowest int, and one less comes
    // out as 2147483647.
    EXPECT_EQ(cells::minusOne(cell), expected.minusOne);
    EXPECT_FLOAT_EQ(cell.real(), expected.real);
    EXPECT_EQ(cell.text(), expected.text);
    EXPECT_EQ(cells::ifText(cell), expected.exactText);
}

INSTANTIATE_TEST_SUITE_P(Json, CellConversion,
                         testing::Values(Conversion{"7", 7, 7, 6, 7, "", ""},             //
                                         Conversion{"-2.9", -2, 0, -3, -2.9f, "", ""},    //
                                         Conversion{"5.0", 5, 0, 4, 5, "", ""},           //
                                         Conversion{"true", 1, 0, 0, 1, "true", ""},      //
                                         Conversion{R"("12")", 0, 0, -1, 0, "12", "12"},  //
                                         Conversion{"null", 0, 0, -1, 0, "", ""},         //
                                         Conversion{"[1]", 0, 0, -1, 0, "", ""},          //
                                         Conversion{R"({"a": 1})", 0, 0, -1, 0, "", ""},  //
                                         Conversion{"9000000000", 2147483647, 0, 2147483646, 9e9f, "", ""},
                                         Conversion{"18446744073709551615", 2147483647, 0, 2147483646,
                                                    1.8446744e19f, "", ""},
                                         Conversion{"-1e300", -2147483647 - 1, 0, 2147483647,
                                                    -std::numeric_limits<float>::max(), "", ""}));

TEST(Cell, OfAMissingKeyOrOfNoRowIsEmpty) {
    const Json::Value rows[] = {Json::Value(), Json::Value(3), Json::Value("x"),
                                Json::Value(Json::arrayValue)};
    // JsonCpp refuses a member lookup on a number, text or array, so Cell must check the kind of
    // row first.
    for (const Json::Value& row : rows) {
        EXPECT_EQ(Cell(row, "key").number(), 0);
        EXPECT_EQ(Cell(row, "key").text(), "");
        EXPECT_FALSE(Cell(row, "key").exists());
    }
}

TEST(NumberList, SkipsOneCharacterAfterEachNumberWhateverItIs) {
    // The results fit a step as long as the parsed number when printed, plus one. In 07,8 the
    // value 7 moves on by two characters to ",8", which reads as 0; 99999999999 is clamped to ten
    // digits, so the step again ends on the comma.
    const std::pair<const char*, IntMap> lists[] = {
        {"", {}},
        {"5,12,-3", {{0, 5}, {1, 12}, {2, -3}}},
        {"1|2;3", {{0, 1}, {1, 2}, {2, 3}}},
        {"4,", {{0, 4}}},
        {"07,8", {{0, 7}, {1, 0}}},
        {",5", {{0, 0}}},
        {"99999999999,1", {{0, 2147483647}, {1, 0}}},
        {"-2147483648,6", {{0, -2147483647 - 1}, {1, 6}}},
    };
    for (const auto& [text, numbers] : lists) EXPECT_EQ(ChessData::getSeidData(text), numbers) << text;
}

TEST(CellFormats, KeepWhatTheirReadersNeed) {
    EXPECT_EQ(ChessData::getMapData("7,9,7"), (IntMap{{7, 3}, {9, 2}}));

    const char* goods = "10001,500|10000||10002,1,2|10001,20";
    // Takes pairs only, and the last amount of a repeated id wins. The sorted form below keeps the
    // first number of every nonempty entry in order, duplicates included.
    EXPECT_EQ(ChessData::getGoodsMapData(goods), (IntMap{{10001, 20}}));
    EXPECT_EQ(ChessData::getDropGoodsSort(goods), (IntMap{{0, 10001}, {1, 10000}, {2, 10002}, {3, 10001}}));
    // A group of one number is dropped, a third number is ignored, and the remaining groups are
    // numbered without a gap.
    EXPECT_EQ(ChessData::getMapJsonData("1,2,3|4|5,6"),
              (IntGroups{{0, {{0, 1}, {1, 2}}}, {1, {{0, 5}, {1, 6}}}}));
    EXPECT_EQ(cells::groups(Cell(Json::Value("1,2||3"))), (IntGroups{{0, {{0, 1}, {1, 2}}}, {1, {{0, 3}}}}));

    EXPECT_EQ(ChessData::getStringMap("a||b|", '|'), (TextMap{{0, "a"}, {1, "b"}}));
    EXPECT_EQ(ChessData::getStringMap("", '|'), TextMap());
}

TEST(ShortText, IsCutBetweenCharacters) {
    EXPECT_EQ(cells::shortText<5>(Cell(Json::Value("abcdef"))), "abcd");
    // One byte of the size is not for text: 7 leaves six bytes, enough for two characters of three
    // bytes each, while 6 leaves five and so just one character.
    EXPECT_EQ(cells::shortText<7>(Cell(Json::Value("石勉仇横"))), "石勉");
    EXPECT_EQ(cells::shortText<6>(Cell(Json::Value("石勉仇横"))), "石");
}

}  // namespace
