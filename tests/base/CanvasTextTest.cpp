/*
 * Checks the text side of the canvas and the conversion between UTF-8 and characters of sixteen
 * bits. A tiny pixel font makes each drawn pixel predictable, so colour codes, spacing and line
 * breaks can be compared as rows of letters. Where no pixel font is set, the tests measure widths
 * and count ink instead, since the shapes then come from a real font.
 */
#include <gtest/gtest.h>

#include "base/Ucs.h"
#include "base/canvas/DPixelFont.h"
#include "engine/services/Files.h"
#include "support/LetterPicture.h"
#include "support/Paths.h"

namespace {

/// A font of one letter, "I", 2 pixels wide and 2 high.
const DPixelFont& smallFont() {
    // Static, because each canvas is given only a pointer to the font.
    static const DPixelFont font = [] {
        DPixelFont made;
        made.height = 2;
        made.defaultWidth = 3;
        made.glyphs.resize(1);
        made.glyphs.items[0] = {'I', 2, 2, std::make_unique<char[]>(2)};
        // One byte is one row with the highest bit on the left: 0x80 is "a." and 0xc0 is "aa".
        made.glyphs.items[0].bitmap[0] = '\x80';
        made.glyphs.items[0].bitmap[1] = '\xc0';
        return made;
    }();
    return font;
}

}  // namespace

TEST(CanvasText, WritesGlyphsInTheColoursOfItsCodes) {
    DBufferGraphics canvas(12, 2);
    canvas.setFont(&smallFont());
    canvas.setColor_R_G_B('a', 'a', 'a');
    canvas.drawString("I[C1DI]I?I", 0, 0, 0);  // row 1, column 13 is 0x444444, a "D"
    EXPECT_EQ(letters(canvas), (LetterRows{"a.D.a....a..", "aaDDaa...aa."}));
    // A character without a glyph takes the default width: 2 + 3 + 2.
    EXPECT_EQ(canvas.getStringWidth("I?I"), 7);

    const struct {
        const char* text;
        LetterRows expected;
    } colors[] = {
        {"[C1D", {"D...........", "............"}},      {"]", {"a...........", "............"}},
        {"[C1D][C1D", {"D...........", "............"}}, {"[C1D]", {"a...........", "............"}},
        {"[C1", {"a...........", "............"}},  // no code, and no such letters
    };
    for (const auto& one : colors) {
        canvas.resetBuffer();
        canvas.drawString(one.text, 0, 0, 0);
        // The point shows which colour the text left behind. An open code stays in force, and "]"
        // goes back to the colour set before it.
        canvas.drawPoint(0, 0);
        EXPECT_EQ(letters(canvas), one.expected) << one.text;
    }
}

TEST(CanvasText, SpacesLettersAndBreaksLines) {
    DBufferGraphics canvas(12, 14);
    canvas.setFont(&smallFont());
    canvas.setColor_R_G_B('a', 'a', 'a');
    canvas.drawString("II?I\nII", -2, 0, 1);
    // The first letter covers columns -2 and -1 and its space column 0, so the next starts at 1.
    // The unknown character takes 4 to 6 and a space, which puts the last letter at 8.
    const LetterRows rows = letters(canvas);
    EXPECT_EQ(rows[1], ".aa.....aa..") << "a letter that ends at the screen's edge has its space";
    // The second line starts at row 12 and column -1, so its first letter shows only its right
    // half.
    EXPECT_EQ(rows[13], "a.aa........");
    canvas.resetBuffer();
    // At -3 the two rows of a letter end above the canvas, and 15 lies below its 14 rows.
    for (const int y : {-3, 15}) canvas.drawString("III", 0, y, 0);
    canvas.drawString("", 0, 0, 0);
    EXPECT_EQ(letters(canvas), LetterRows(14, "............"));
}

TEST(CanvasText, WithoutPixelFontTheGamesOwnWritesAtTheNumbersSize) {
    engine::files().setSearchPaths({});
    engine::files().setPackagedRoot(sampleDirectory());
    DBufferGraphics canvas(80, 40);
    EXPECT_EQ(canvas.getStringWidth("石勉"), 24);
    canvas.setFont(20);
    EXPECT_EQ(canvas.getStringWidth("石勉"), 40);
    EXPECT_EQ(canvas.getCurrFontWidth(), 20);
    EXPECT_GT(canvas.getCurrFontHeight(), canvas.getDefaultFontHeight());

    canvas.setColor_RGB(0xff0000);
    canvas.setClip(0, 0, 50, 40);
    canvas.drawString("石[C20勉", 20, 5, 0);
    // Adds up the red of the columns from "from" up to but without "to", counted in fully red
    // pixels.
    const auto ink = [&](int from, int to) {
        int sum = 0;
        for (int i = 0; i < 80 * 40; ++i)
            if (i % 80 >= from && i % 80 < to) sum += red(canvas.pixels()[static_cast<size_t>(i)]);
        return sum / 255;
    };
    EXPECT_EQ(ink(0, 20), 0);
    EXPECT_GT(ink(20, 40), 60);
    EXPECT_GT(ink(40, 51), 20);
    EXPECT_EQ(ink(51, 80), 0) << "outside the clip";
    // The file service is shared with other tests, so the root is taken back.
    engine::files().setPackagedRoot("");
}

TEST(CanvasText, ConvertsCharactersOfSixteenBits) {
    unsigned short characters[8];
    char utf8[8];
    const std::string_view text = "aé石😀z";
    // A length of 0 reads up to the closing zero. The emoji doesn't fit into sixteen bits and is
    // left out, so four characters remain.
    EXPECT_EQ(MoreUTF8ToUCS(text.data(), 0, characters, 8), 4);
    EXPECT_EQ(std::u16string(characters, characters + 5), std::u16string(u"aé石z\0", 5));
    EXPECT_EQ(MoreUCSStrlen(characters), 4);
    EXPECT_EQ(MoreUCSToUTF8(characters, 4, utf8, 8), 7);
    EXPECT_STREQ(utf8, "aé石z");

    EXPECT_EQ(MoreUTF8ToUCS(text.data(), 4, characters, 8), 2) << "the third character is cut";
    // One of the three places is kept for the closing zero.
    EXPECT_EQ(MoreUTF8ToUCS(text.data(), 0, characters, 3), 2) << "no room for more";
    EXPECT_EQ(characters[2], 0);
    // "é" needs two bytes, which with "a" and the closing zero makes four. It is left out whole
    // rather than cut.
    EXPECT_EQ(MoreUCSToUTF8(characters, 2, utf8, 3), 1);
    EXPECT_STREQ(utf8, "a");
}
