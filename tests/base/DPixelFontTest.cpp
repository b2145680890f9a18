#include "base/canvas/DPixelFont.h"

#include <gtest/gtest.h>

#include "base/DMemoryWriter.h"
#include "support/TempDirectory.h"

namespace {

class PixelFont : public testing::Test {
protected:
    /// Loads a font of the given codes, each glyph 9 pixels wide and 2 high, without its last bytes.
    bool load(std::initializer_list<short> codes, int statedCount, size_t missing = 0) {
        DMemoryWriter file;
        file.writeCharArray("FONT", 4);
        file.writeInt(1);
        file.writeCharArray(std::string(32, 'n').data(), 32);
        for (const int number : {2, 6, 0, statedCount}) file.writeInt(number);
        for (const short code : codes) {
            file.writeShort(code);
            file.writeShort(9);
        }
        for (const short code : codes)
            for (int i = 0; i < 4; ++i) file.writeChar(static_cast<char>(code + i));
        directory_.put("packaged/globalres/small.fnt",
                       std::string(file.bytes().substr(0, file.bytes().size() - missing)));
        return font_.loadGlobalFile("small.fnt");
    }

    DPixelFont font_;

private:
    TempDirectory directory_;
};

}  // namespace

TEST_F(PixelFont, FindsItsGlyphsByCode) {
    ASSERT_TRUE(load({10, 20, 30, 40, 50}, 5));
    EXPECT_EQ(font_.height, 2);
    EXPECT_EQ(font_.defaultWidth, 6);
    for (const uint16_t code : {10, 20, 30, 40, 50}) {
        const DPixelFont::GlyphItem* const glyph = font_.findGlyphItem(code);
        ASSERT_NE(glyph, nullptr) << code;
        EXPECT_EQ(glyph->width, 9);
        ASSERT_EQ(glyph->size, 4);
        EXPECT_EQ(glyph->bitmap[3], code + 3);
    }
    for (const uint16_t code : {0, 35, 60}) EXPECT_EQ(font_.findGlyphItem(code), nullptr);
}

TEST_F(PixelFont, AFontWithoutGlyphsIsNone) {
    EXPECT_TRUE(load({}, 0));
    EXPECT_EQ(font_.findGlyphItem(10), nullptr);
    EXPECT_FALSE(font_.loadGlobalFile("missing.fnt"));
}

TEST_F(PixelFont, RefusesFilesShorterThanTheySay) {
    EXPECT_FALSE(load({10, 20}, 0x7FFFFFFF));
    EXPECT_FALSE(load({10, 20}, 2, 1));
    EXPECT_NE(font_.findGlyphItem(10), nullptr);
    EXPECT_FALSE(load({}, 0, 2));
}
