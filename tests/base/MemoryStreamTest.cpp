#include <gtest/gtest.h>

#include <climits>

#include "base/ChessMemory.h"
#include "base/DMemoryReader.h"
#include "base/DMemoryWriter.h"

namespace {

/// The bytes in a block of exactly their size, so that reading past them is noticed.
struct Source {
    explicit Source(std::string_view bytes)
        : block(bytes.begin(), bytes.end()), reader(block.data(), static_cast<int>(block.size()), false) {}
    std::vector<char> block;
    DMemoryReader reader;
};

using namespace std::string_view_literals;

}  // namespace

TEST(MemoryStream, ReadsBackWhatWasWritten) {
    const std::map<int, int> map{{3, 30}, {1, INT_MIN}};
    const short shorts[] = {-1, SHRT_MAX};
    const int ints[] = {-2, INT_MAX};
    DMemoryWriter writer;
    writer.writeInt(-5);
    writer.writeShort(-6);
    writer.writeChar('c');
    writer.writeString("石勉");
    writer.writeSizeShortArray(shorts, 2);
    writer.writeSizeIntArray(ints, 2);
    writer.writeMapInt(map);
    writer.writeDPoint({7, -8});

    Source source(writer.bytes());
    DMemoryReader& reader = source.reader;
    int number = 0;
    short small = 0;
    char c = 0;
    std::string text;
    std::array<short, 3> readShorts{9, 9, 9};
    std::array<int, 2> readInts{};
    std::map<int, int> readMap;
    DPoint point;
    EXPECT_TRUE(reader.tryReadInt(number) && reader.tryReadShort(small) && reader.tryReadChar(c));
    EXPECT_TRUE(reader.tryReadString(text));
    EXPECT_TRUE(reader.tryReadSizeShortArray(readShorts.data(), 3));
    EXPECT_TRUE(reader.tryReadSizeIntArray(readInts.data(), 2));
    EXPECT_TRUE(reader.tryReadMapInt(readMap) && reader.tryReadDPoint(point));
    EXPECT_EQ(reader.remaining(), 0);
    EXPECT_EQ(number, -5);
    EXPECT_EQ(small, -6);
    EXPECT_EQ(c, 'c');
    EXPECT_EQ(text, "石勉");
    EXPECT_THAT(readShorts, testing::ElementsAre(-1, SHRT_MAX, 0));
    EXPECT_THAT(readInts, testing::ElementsAre(-2, INT_MAX));
    EXPECT_EQ(readMap, map);
    EXPECT_EQ(point, (DPoint{7, -8}));
}

TEST(MemoryStream, WritesLittleEndianMapsInKeyOrderAndGrowsInSteps) {
    DMemoryWriter writer;
    writer.writeMapInt({{3, 30}, {1, 258}});
    EXPECT_EQ(writer.bytes(), "\2\0\0\0\1\0\0\0\2\1\0\0\3\0\0\0\x1E\0\0\0"sv);
    while (writer.position() < 39) writer.writeChar('x');
    EXPECT_EQ(writer.capacity(), 40);
    writer.writeChar('x');
    EXPECT_EQ(writer.capacity(), 81);
}

TEST(MemoryStream, RefusesWhatItsBytesDontHold) {
    int number = 7;
    std::string text = "old";
    std::array<char, 4> out{'a', 'b', 'c', 'd'};
    EXPECT_FALSE(Source("\1\0\0"sv).reader.tryReadInt(number));
    EXPECT_EQ(number, 7);
    for (const std::string_view bytes :
         {"\3\0\0\0ab"sv, "\xFF\xFF\xFF\xFFxy"sv, "\xFF\xFF\xFF\x7F"sv, "\1\0"sv}) {
        EXPECT_FALSE(Source(bytes).reader.tryReadString(text));
        EXPECT_FALSE(Source(bytes).reader.tryReadSizeString(out.data(), 4));
        EXPECT_FALSE(Source(bytes).reader.tryReadSizeCharArray(out.data(), 4));
        EXPECT_FALSE(Source(bytes).reader.tryReadSizeIntArray(&number, 1));
    }
    Source tooLong("\5\0\0\0abcde"sv);
    EXPECT_FALSE(tooLong.reader.tryReadSizeString(out.data(), 4));
    EXPECT_EQ(tooLong.reader.position(), 4);
}

TEST(MemoryStream, TextsEndAtTheirFirstZeroByte) {
    Source source("\2\0\0\0A\0\2\0\0\0xy"sv);
    std::string text;
    EXPECT_TRUE(source.reader.tryReadString(text));
    EXPECT_EQ(text, "A");
    EXPECT_EQ(source.reader.position(), 6);

    std::array<char, 5> out{'a', 'b', 'c', 'd', 'e'};
    EXPECT_TRUE(source.reader.tryReadSizeString(out.data(), 5));
    EXPECT_EQ(std::string_view(out.data(), 5), "xycd\0"sv);
}

TEST(MemoryStream, MissingPairsOfAMapReadAsZeroOnce) {
    std::map<int, int> map;
    EXPECT_TRUE(Source("").reader.tryReadMapInt(map));
    EXPECT_TRUE(map.empty());
    EXPECT_TRUE(Source("\xFF\xFF\xFF\x7F\5\0\0\0\6\0\0\0\7\0\0\0"sv).reader.tryReadMapInt(map));
    EXPECT_EQ(map, (std::map<int, int>{{0, 0}, {5, 6}, {7, 0}}));
}

TEST(MemoryStream, AnOwningReaderReleasesItsBytes) {
    DMemoryReader reader(static_cast<char*>(ChessAlloc(4)), 4, true);
    int number = 1;
    EXPECT_TRUE(reader.tryReadInt(number));
}
