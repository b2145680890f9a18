/*
 * Breaks, measures and draws text, and compares the lines, sizes and pixel counts with expected
 * ones. Chinese characters are as wide as the font size, which makes many expected widths a simple
 * product. Drawing tests put a label on a Stage and count pixels in its picture; the last two go
 * straight to the glyph atlas and the text bitmap.
 */
#include "engine/draw/Label.h"

#include <gtest/gtest.h>

#include <numeric>

#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/TextLines.h"
#include "engine/services/Files.h"
#include "engine/services/Utf8.h"
#include "support/Paths.h"
#include "support/Stage.h"

using namespace engine;

namespace {

struct LabelTest : testing::Test {
    LabelTest() {
        files().setSearchPaths({});
        files().setPackagedRoot(sampleDirectory());
    }
    ~LabelTest() override { files().setPackagedRoot(""); }
};

// Handles ASCII and characters of three bytes, which is what the texts here hold: U+4E00 becomes
// e4 b8 80.
std::string toUtf8(std::u32string_view text) {
    std::string utf8;
    for (const char32_t c : text) {
        if (c < 0x80) {
            utf8 += static_cast<char>(c);
        } else {
            utf8 += static_cast<char>(0xe0 | c >> 12);
            utf8 += static_cast<char>(0x80 | (c >> 6 & 0x3f));
            utf8 += static_cast<char>(0x80 | (c & 0x3f));
        }
    }
    return utf8;
}

/// The lines with "|" between them.
std::string broken(const char* text, float fontSize, float width) {
    const std::u32string characters = toCharacters(text);
    std::u32string joined;
    for (const TextLine& line : breakLines(characters, fontSize, width)) {
        // The bar depends on where a line begins, so an empty first line adds nothing and the next
        // still gets its bar. The newline itself belongs to no line.
        if (line.begin > 0) joined += U'|';
        joined += characters.substr(line.begin, line.end - line.begin);
    }
    return toUtf8(joined);
}

/// How many pixels of the area are lit at all, and how many fully.
std::pair<int, int> ink(const Image& image, const Rect& area) {
    int lit = 0, full = 0;
    for (int y = static_cast<int>(area.y); y < static_cast<int>(area.top()); ++y) {
        for (int x = static_cast<int>(area.x); x < static_cast<int>(area.right()); ++x) {
            const uint8_t value = image.pixels[static_cast<size_t>((y * image.width + x) * 3)];
            lit += value > 0;
            full += value == 255;
        }
    }
    return {lit, full};
}

}  // namespace

TEST_F(LabelTest, TextBreaksWhereItMay) {
    // Width 0 means no limit. A closing mark may not begin a line, so in 一二三。四 at 60 the third
    // character moves down with it although it would fit; where a line has room for just one
    // glyph, that rule gives way.
    const struct {
        const char* text;
        float fontSize, width;
        const char* lines;
    } cases[] = {
        {"", 20, 100, ""},
        {"乔四海", 20, 0, "乔四海"},
        {"乔四海", 20, 20, "乔|四|海"},  // a glyph as wide as its line
        {"乔四海", 20, 19, "乔|四|海"},
        {"一二三四五六", 18, 54, "一二三|四五六"},
        {"一\n二\n", 20, 100, "一|二|"},
        {"\n一", 20, 100, "|一"},
        {"攻击 attack 力", 20, 90, "攻击 |attack 力"},
        {"one two three", 20, 75, "one two |three"},
        {"abcdefghijklmnop", 20, 60, "abcde|fghijkl|mnop"},  // longer than any line
        {"损失HP100点", 20, 65, "损失|HP100|点"},
        {"一二三。四", 20, 60, "一二|三。四"},
        {"一二三！”四", 20, 80, "一二|三！”四"},
        {"一100。", 20, 60, "一|100。"},
        {"一。", 20, 20, "一|。"},  // no line has room for both
    };
    for (const auto& c : cases) EXPECT_EQ(broken(c.text, c.fontSize, c.width), c.lines) << c.text;
}

TEST_F(LabelTest, TheSizeIsRightAtOnce) {
    Label* label = Label::create("石勉", 18);
    EXPECT_EQ(label->contentSize(), (Size{36, 22}));
    label->setOutline(Color::black(), 2);
    EXPECT_EQ(label->contentSize(), (Size{36, 22})) << "an outline takes no room";
    label->setText("石勉\n乔四海");
    // The widest line has three glyphs of 18, and two lines of 22 make 44; the spacing of -4 below
    // counts once, between them.
    EXPECT_EQ(label->contentSize(), (Size{54, 44}));
    label->setLineSpacing(-4);
    EXPECT_EQ(label->contentSize(), (Size{54, 40}));
    label->setText("");
    EXPECT_EQ(label->contentSize(), Size{});

    Label* page = Label::create("一二三四五六七八九十", 18, {54, 0});
    page->setLineHeight(24);
    // Ten glyphs, three to a line of 54, need four lines. The fixed height set next replaces the
    // measured one but drops no line.
    EXPECT_EQ(page->contentSize(), (Size{54, 4 * 24}));
    page->setBox({54, 50});
    EXPECT_EQ(page->contentSize(), (Size{54, 50}));
    EXPECT_EQ(page->lineCount(), 4);

    // Texts are chained by their widths: a space at the end counts.
    EXPECT_GT(Label::create("VIP ", 16)->contentSize().width,
              Label::create("VIP", 16)->contentSize().width + 3);
}

TEST_F(LabelTest, TextIsAsSharpAtEveryPlaceAndSize) {
    Stage stage({100, 60}, 1.6875f);
    const auto at = [&](Vec2 position, float scale) {
        Label* label = Label::create("王日中", 16);
        label->setPosition(position);
        label->setScale(scale);
        stage.scene().addChild(label);
        stage.frames(2);
        const Image image = stage.picture();
        // Leaves the stage empty for the next call; the picture is already taken.
        label->removeFromParent();
        return ink(image, {0, 0, static_cast<float>(image.width), static_cast<float>(image.height)});
    };
    const auto reference = at({50, 30}, 1);
    EXPECT_GT(reference.second * 3, reference.first) << "strokes have full pixels";
    // The shift ends within a pixel, 0.3 * 1.6875 = 0.51 across, and equal counts show that it
    // does not blur the glyphs.
    EXPECT_EQ(at({50.3f, 30.4f}, 1), reference);
    const auto smaller = at({50, 30}, 0.75f);
    EXPECT_GT(smaller.second * 4, smaller.first);
}

TEST_F(LabelTest, OnlyAFixedHeightCuts) {
    Stage stage({60, 60});
    Label* label = Label::create("国国国国国国", 20, {40, 36});
    label->setLineHeight(24);
    label->setAnchor({0, 0});
    label->setPosition(0, 10);  // the box lies between 14 and 50 from the top
    stage.scene().addChild(label);
    stage.frames();
    // Two glyphs fit a line, so the second line runs from 38 to 62 and the box cuts it at 50.
    EXPECT_GT(ink(stage.picture(), {0, 38, 40, 12}).first, 20) << "half of the second line";
    EXPECT_EQ(ink(stage.picture(), {0, 50, 60, 10}).first, 0);
    label->setBox({40, 0});
    // Three lines of 24 make 72, and -26 + 72 = 10 + 36, so the top edge stays in place and just
    // the cut goes away.
    label->setPosition(0, -26);
    EXPECT_GT(ink(stage.picture(), {0, 50, 60, 10}).first, 20);
}

TEST_F(LabelTest, LettersAndOutlineKeepTheirOwnColours) {
    Stage stage({80, 40});
    Label* label = Label::create("一 一", 40);  // broad strokes in the middle
    label->setAnchor({0, 0});
    label->setOutline({0, 0, 255, 255}, 2);
    // Index 2 counts the space. The later setColor must leave this letter green.
    label->setLetterColor(2, {0, 255, 0, 255});
    label->setColor({255, 0, 0, 255});
    stage.scene().addChild(label);
    stage.frames();
    const Image image = stage.picture();
    const auto count = [&](int from, int to, size_t channel) {
        int pixels = 0;
        for (int y = 0; y < image.height; ++y)
            for (int x = from; x < to; ++x)
                pixels += image.pixels[static_cast<size_t>((y * image.width + x) * 3) + channel] == 255;
        return pixels;
    };
    EXPECT_GT(count(0, 40, 0), 30);
    EXPECT_EQ(count(0, 40, 1), 0);
    EXPECT_GT(count(0, 40, 2), 30);
    EXPECT_EQ(count(55, 80, 0), 0);
    EXPECT_GT(count(55, 80, 1), 20);

    // This shader outputs nothing but zeros, so the picture would change if the label used it.
    label->setShader(Shader::create("void main() { gl_FragColor = vec4(0.0); }"));
    EXPECT_EQ(stage.picture().pixels, image.pixels) << "shaders are for pictures";
}

TEST_F(LabelTest, AFullAtlasMakesRoomButKeepsWhatShows) {
    GlyphAtlas& atlas = GlyphAtlas::instance();
    const GlyphAtlas::Glyph shown = atlas.get(U'国', 250, 0);
    const int version = atlas.version();
    // The page is marked before and after nextFrame, so it counts as shown in both frames and must
    // survive when the atlas makes room. The loop ends once the version changes and asks for at
    // most 320 other glyphs.
    for (char32_t c = 0; c < 20 * 16 && atlas.version() == version; ++c) {
        atlas.markShown(shown.page);
        atlas.nextFrame();
        atlas.markShown(shown.page);
        atlas.get(U'一' + c, 250, 0);
    }
    EXPECT_NE(atlas.version(), version);
    const GlyphAtlas::Glyph again = atlas.get(U'国', 250, 0);
    EXPECT_EQ(again.texture, shown.texture);
    EXPECT_EQ(again.cut, shown.cut);
}

TEST_F(LabelTest, CanvasTextIsAsWideAsMeasured) {
    const TextBitmap bitmap = drawText("石勉 VS 仇横", 20);
    EXPECT_EQ(bitmap.width, measureText("石勉 VS 仇横", 20));
    EXPECT_EQ(bitmap.alpha.size(), static_cast<size_t>(bitmap.width * bitmap.height));
    // Adds up the coverage as if in full pixels, so the bounds say that there are strokes but that
    // they fill less than half of the bitmap.
    const int total = std::accumulate(bitmap.alpha.begin(), bitmap.alpha.end(), 0) / 255;
    EXPECT_GT(total, 400);
    EXPECT_LT(total, bitmap.width * bitmap.height / 2);
}
