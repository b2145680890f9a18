/*
 * Checks the software canvas pixel by pixel: pictures, effects, tiles, lines, fills and the way to
 * the screen. Small pictures and expected results are mostly written as rows of letters, one
 * letter a pixel, with "." for an empty one. Two helpers carry the picture tests: drawn puts part
 * of a picture on a filled canvas, and over puts one pixel on another. The remaining tests work on
 * a canvas directly and compare its pixels after each call.
 */
#include "base/canvas/DBufferGraphics.h"

#include <gtest/gtest.h>

#include "support/LetterPicture.h"
#include "support/Stage.h"

namespace {

using Canvas = DBufferGraphics;

/// A canvas full of "-" on which a letter picture was drawn.
struct Blit {
    // The part of the picture at (sx, sy) with size w x h goes with its upper left corner to (dx,
    // dy).
    int sx, sy, w, h, transform, dx, dy;
};
LetterRows drawn(const QmImage& image, const Blit& blit, std::array<int, 4> clip = {0, 0, 8, 2}) {
    Canvas canvas(8, 2);
    canvas.setColor_R_G_B('-', '-', '-');
    // Filled before the clip is set, so "-" marks each pixel that the picture left alone. The clip
    // is given as x, y, width and height.
    canvas.fillRect(0, 0, 8, 2);
    canvas.setClip(clip[0], clip[1], clip[2], clip[3]);
    canvas.drawRegion(&image, blit.sx, blit.sy, blit.w, blit.h, blit.transform, blit.dx, blit.dy);
    return letters(canvas);
}

/// One pixel drawn over another.
Pixel over(Pixel below, Pixel source, int transform, bool engineDecoded = true) {
    QmImage image(1, 1);
    image.engineDecoded = engineDecoded;
    Canvas canvas(1, 1);
    // The lower pixel is drawn as an opaque picture first, so that it arrives unchanged. The same
    // picture then takes the source pixel and its transparency.
    image.pixels[0] = below;
    image.hasTransparency = false;
    canvas.drawImage(&image, 0, 0, Canvas::kPlain);
    image.pixels[0] = source;
    image.hasTransparency = true;
    canvas.drawImage(&image, 0, 0, transform);
    return canvas.pixels()[0];
}

}  // namespace

TEST(Canvas, PicturesAreCutAtTheClipAndAtTheirOwnEdges) {
    const auto image = letterPicture({"abcdef", "ABCDEF"});
    // Transforms 0 and 1 draw as is, 2 mirrors and -1 draws nothing. Parts outside the picture
    // keep their place: a region from column -1 puts "a" at column 1. Mirrored, columns 4 to 7
    // land in reverse, so "f" of column 5 comes to 2 and "e" of column 4 to 3, while the row -1
    // leaves the first row empty.
    const struct {
        const char* what;
        Blit blit;
        std::array<int, 4> clip;
        LetterRows expected;
    } cases[] = {
        {"whole", {0, 0, 6, 2, 0, 1, 0}, {0, 0, 8, 2}, {"-abcdef-", "-ABCDEF-"}},
        {"region", {2, 1, 3, 1, 0, 0, 1}, {0, 0, 8, 2}, {"--------", "CDE-----"}},
        {"half off the left", {0, 0, 6, 2, 1, -3, 0}, {0, 0, 8, 2}, {"def-----", "DEF-----"}},
        {"half off the top", {0, 0, 6, 2, 1, 0, -1}, {0, 0, 8, 2}, {"ABCDEF--", "--------"}},
        {"in a clip", {0, 0, 6, 2, 1, 0, 0}, {2, 0, 3, 1}, {"--cde---", "--------"}},
        {"at the clip's right edge", {0, 0, 6, 2, 1, 5, 0}, {2, 0, 3, 1}, {"--------", "--------"}},
        {"mirrored", {0, 0, 6, 2, 2, 1, 0}, {0, 0, 8, 2}, {"-fedcba-", "-FEDCBA-"}},
        {"mirrored region", {1, 0, 3, 1, 2, 0, 0}, {0, 0, 8, 2}, {"dcb-----", "--------"}},
        {"mirrored, off the right", {0, 0, 6, 1, 2, 4, 0}, {0, 0, 8, 2}, {"----fedc", "--------"}},
        {"mirrored, off the left", {0, 0, 6, 1, 2, -2, 0}, {0, 0, 8, 2}, {"dcba----", "--------"}},
        {"region beyond the picture", {-1, 0, 9, 3, 0, 0, 0}, {0, 0, 8, 2}, {"-abcdef-", "-ABCDEF-"}},
        {"the same mirrored", {4, -1, 4, 9, 2, 0, 0}, {0, 0, 8, 2}, {"--------", "--fe----"}},
        {"nothing", {0, 0, 0, 2, 0, 0, 0}, {0, 0, 8, 2}, {"--------", "--------"}},
        {"no transform", {0, 0, 6, 2, -1, 0, 0}, {0, 0, 8, 2}, {"--------", "--------"}},
    };
    for (const auto& one : cases) EXPECT_EQ(drawn(*image, one.blit, one.clip), one.expected) << one.what;
}

TEST(Canvas, TransparencyFollowsThePicturesKindAndTheTransform) {
    const Pixel below = makePixel(10, 20, 30), key = makePixel(250, 0, 250),
                nearlyKey = makePixel(246, 0, 250);
    // With alpha 128 the lower pixel keeps 127 / 255 of itself: 10, 20 and 30 become 4, 9 and 14.
    // The source adds 128, 50 and 0.
    const Pixel half = makePixel(255, 100, 0, 128), mixedHalf = makePixel(128 + 4, 50 + 9, 14);
    // A picture not decoded by the engine is transparent just where it has the exact key colour,
    // and kPlain ignores even that. One decoded by the engine goes by its alpha. Effects leave out
    // the key colour and empty pixels but take half transparent ones as solid: grey is (255 + 100
    // + 0) / 3 = 118.
    const struct {
        const char* what;
        bool engineDecoded;
        int transform;
        Pixel source, expected;
    } cases[] = {
        {"plain BMP", false, Canvas::kPlain, key, key},
        {"keyed BMP", false, Canvas::kKeyed, key, below},
        {"keyed BMP, another colour", false, Canvas::kKeyed, nearlyKey, nearlyKey},
        {"mirrored BMP", false, Canvas::kMirrored, key, below},
        {"plain PNG", true, Canvas::kPlain, half, mixedHalf},
        {"keyed PNG", true, Canvas::kKeyed, half, mixedHalf},
        {"mirrored PNG", true, Canvas::kMirrored, half, mixedHalf},
        {"PNG in the key colour", true, Canvas::kKeyed, key, key},
        {"PNG without ink", true, Canvas::kKeyed, 0, below},
        {"effect on the key colour", true, Canvas::kWhite, key, below},
        {"effect on nothing", true, Canvas::kWhite, 0, below},
        {"effects ignore alpha", true, Canvas::kGrey, half, makePixel(118, 118, 118)},
    };
    for (const auto& one : cases)
        EXPECT_EQ(over(below, one.source, one.transform, one.engineDecoded), one.expected) << one.what;
}

TEST(Canvas, BlendingRoundsEachShareDown) {
    for (int a = 1; a < 256; ++a) {
        for (int source = 0; source < 256; ++source) {
            // The two shares are rounded separately, which can lose one: 77 over 77 with alpha 128
            // gives 38 + 38 = 76. Rounding the sum instead would give 77.
            const auto mix = [=](int below) { return below * (255 - a) / 255 + source * a / 255; };
            ASSERT_EQ(blended(makePixel(0, 77, 255, 0), makePixel(source, source, source, a)),
                      makePixel(mix(0), mix(77), mix(255)))
                << source << " with alpha " << a;
        }
    }
}

TEST(Canvas, EffectsRecolourInTheirOrder) {
    const Pixel below = makePixel(200, 100, 0), source = makePixel(90, 60, 30);
    // Green halves red and blue, dark takes a third, and grey is the average 60, to which pale
    // grey adds 100. Lighten mixes in two tenths of white, and the next bit three: 90 becomes 72 +
    // 51 or 63 + 76. kMix shifted by n takes n + 1 tenths from below and comes after the
    // recolouring, so white with kMix is 229 + 20. Two bits of the same group cancel each other.
    // kOnlyLighter takes seven tenths from below, but blue stays 30 since the mix of 9 would be
    // darker.
    const struct {
        int transform;
        Pixel expected;
    } cases[] = {
        {Canvas::kGreen, makePixel(45, 60, 15)},
        {Canvas::kDark, makePixel(30, 20, 10)},
        {Canvas::kGrey | Canvas::kKeyed, makePixel(60, 60, 60)},
        {Canvas::kPaleGrey | Canvas::kKeyed, makePixel(160, 160, 160)},
        {Canvas::kLighten, makePixel(72 + 51, 48 + 51, 24 + 51)},
        {Canvas::kLighten << 1, makePixel(63 + 76, 42 + 76, 21 + 76)},
        {Canvas::kWhite, makePixel(255, 255, 255)},
        {Canvas::kLighten | Canvas::kLighten << 1, source},
        {Canvas::kMix, makePixel(81 + 20, 54 + 10, 27)},
        {Canvas::kMix << 8, makePixel(9 + 180, 6 + 90, 3)},
        {Canvas::kMix | Canvas::kMix << 1, source},
        {Canvas::kOnlyLighter, makePixel(27 + 140, 18 + 70, 30)},
        {Canvas::kDark | Canvas::kGreen, makePixel(15, 20, 5)},
        {Canvas::kWhite | Canvas::kMix, makePixel(229 + 20, 229 + 10, 229)},
        {Canvas::kWhite | Canvas::kPaleGrey | Canvas::kMix << 4, makePixel(127 + 100, 127 + 50, 127)},
        {Canvas::kBehindLand, source},
    };
    for (const auto& one : cases)
        EXPECT_EQ(over(below, source, one.transform), one.expected) << one.transform;
}

TEST(Canvas, LandHidesTheSamePartOfAUnitWhateverItsFrame) {
    QmImage land(48, 48), unit(48, 48), wideUnit(64, 64);
    // The black parts, the five left columns and the rows from 40 down, hide the unit; "#" lets it
    // show.
    for (int y = 0; y < 48; ++y)
        for (int x = 0; x < 48; ++x)
            land.row(y)[x] = y >= 40 || x < 5 ? makePixel(0, 0, 0) : letterPixel('#');
    std::fill_n(unit.pixels.get(), 48 * 48, letterPixel('u'));
    std::fill_n(wideUnit.pixels.get(), 64 * 64, letterPixel('u'));

    Canvas canvas(64, 64);
    canvas.mask = &land;
    const auto shows = [&](int x, int y) { return canvas.pixels()[static_cast<size_t>(y * 64 + x)] != 0; };
    for (const int mirrored : {0, 2}) {
        // The land is drawn for the unit's picture and turns round with it.
        const int hidden = mirrored ? 55 : 8, beside = mirrored ? 50 : 13;
        for (const bool wide : {false, true}) {
            canvas.resetBuffer();
            // Cuts a row and a column off the wide unit, which must not shift the land against it.
            canvas.setClip(1, 1, 63, 63);
            wide ? canvas.drawImage(&wideUnit, 0, 0, Canvas::kBehindLand | mirrored)
                 : canvas.drawImage(&unit, 8, 8, Canvas::kBehindLand | mirrored);
            EXPECT_FALSE(shows(hidden, 20)) << wide << mirrored;
            EXPECT_TRUE(shows(beside, 20)) << wide << mirrored;
            // Canvas row 47 is row 39 of the land, the last free one, and 48 is row 40. Row 56
            // lies below the land, where only the wide unit still has pixels.
            EXPECT_TRUE(shows(30, 47)) << wide << mirrored;
            EXPECT_FALSE(shows(30, 48)) << wide << mirrored;
            EXPECT_EQ(shows(30, 56), wide) << "below the land" << mirrored;
        }
    }
    // Without a mask the same transform draws the whole unit, so row 48 shows now.
    canvas.mask = nullptr;
    canvas.drawImage(&unit, 8, 8, Canvas::kBehindLand);
    EXPECT_TRUE(shows(30, 48));
}

TEST(Canvas, WideRowsHaveNoSeams) {
    constexpr int kWidth = 700;
    QmImage image(kWidth, 1);
    // Red holds the low byte of the column, so a pixel taken from a neighbouring column is
    // noticed.
    for (int x = 0; x < kWidth; ++x) image.pixels[x] = makePixel(x & 0xff, x >> 8, 9);
    Canvas canvas(kWidth, 1);
    for (const int transform : {2, Canvas::kGreen | 2, Canvas::kBehindLand | 2}) {
        canvas.drawImage(&image, 0, 0, transform);
        for (int x = 0; x < kWidth; ++x) {
            // Column 100 takes its pixel from 599, whose low byte is 87, or 43 when green halves
            // it.
            const int source = kWidth - 1 - x;
            const int shown = transform & Canvas::kGreen ? (source & 0xff) / 2 : source & 0xff;
            ASSERT_EQ(red(canvas.pixels()[static_cast<size_t>(x)]), shown) << x << " with " << transform;
        }
    }
}

TEST(Canvas, TilesAreCutToTheRectangle) {
    const auto image = letterPicture({"xxxx", "xab#", "xcdx"});
    Canvas canvas(8, 5);
    // The tile is "ab#" over "cdx", and "#" isn't drawn. It repeats from (1, 0) and is cut at 5
    // columns and 3 rows, so the second copy loses its last column and the third row starts the
    // tile again.
    canvas.drawTileImage(image.get(), 1, 1, 3, 2, 1, 0, 5, 3);
    EXPECT_EQ(letters(canvas), (LetterRows{".ab.ab..", ".cdxcd..", ".ab.ab..", "........", "........"}));
    // A tile without size must end the call, as steps of 0 would never fill the area.
    canvas.drawTileImage(image.get(), 0, 0, 0, 0, 0, 0, 8, 5);
}

TEST(Canvas, LargePicturesAreFilledWithAverages) {
    const auto image = letterPicture({"ac#"});
    Canvas canvas(8, 3);
    // Each pixel becomes two by two. The added column holds the average with the right neighbour,
    // "b" between "a" and "c". Beside the transparent "#" there is nothing to average, so "c" is
    // repeated.
    canvas.drawRegion_Large(image.get(), 0, 0, 3, 1, 1, 0);
    EXPECT_EQ(letters(canvas), (LetterRows{".abcc...", ".abcc...", "........"}));
}

TEST(Canvas, LinesReachBothEndsAndStayOnTheCanvas) {
    Canvas canvas(8, 4);
    canvas.setColor_R_G_B('*', '*', '*');
    // Drawn from the lower right to the upper left, and both end points are set.
    canvas.drawLine(6, 2, 0, 0);
    EXPECT_EQ(letters(canvas), (LetterRows{"**......", "..***...", ".....**.", "........"}));
    canvas.resetBuffer();
    canvas.drawRect(5, 1, 8, 4);
    // Counted on in the buffer, (8, 0) would be the first pixel of the next row and (8, 4) lies
    // behind its end. Such points must be dropped.
    canvas.drawPoint(8, 0);
    canvas.drawPoint(8, 4);
    canvas.drawPoint(-1, 2);
    EXPECT_EQ(letters(canvas), (LetterRows{"........", ".....***", ".....*..", ".....*.."}));
    canvas.resetBuffer();
    // For points the right and lower edges belong to the clip: x 2 with width 2 allows columns 2
    // to 4. Pictures stop before the edge.
    canvas.setClip(2, 1, 2, 1);
    for (int x = 0; x < 8; ++x)
        for (int y = 0; y < 4; ++y) canvas.drawPoint(x, y);
    EXPECT_EQ(letters(canvas), (LetterRows{"........", "..***...", "..***...", "........"}));
    // Fills heed the canvas but not the clip, which is still set here: of columns -2 to 1, the
    // last two are filled in row 3.
    canvas.fillRect(-2, 3, 4, 9);
    EXPECT_EQ(letters(canvas)[3], "**......");
}

TEST(Canvas, TranslucentFillsTintWhatLiesBelow) {
    using Fill = void (Canvas::*)(int, int, int, int);
    const Pixel below = makePixel(100, 200, 50);
    // Black halves each channel and white adds 128 to the half: 100 becomes 178. Grey keeps seven
    // eighths of each channel and of the alpha: 255 becomes 223. Where the second pixel is
    // "below", the fill sets just every other pixel like a chessboard.
    const struct {
        Fill fill;
        Pixel first, second;  // of the first row
    } cases[] = {
        {&Canvas::fillTransRect_Black, makePixel(50, 100, 25), makePixel(50, 100, 25)},
        {&Canvas::fillTransRect_White, makePixel(178, 228, 153), makePixel(178, 228, 153)},
        {&Canvas::fillTransRect_Grey, makePixel(87, 175, 43, 223), makePixel(87, 175, 43, 223)},
        {&Canvas::fillTransRect_Red, makePixel(255, 0, 0), below},
        {&Canvas::fillTransRect_Green, makePixel(0, 255, 0), below},
        {&Canvas::fillTransRect_Blue, makePixel(0, 0, 255), below},
        {&Canvas::fillTransRect_TintRed, makePixel(127, 0, 0), below},
        {&Canvas::fillTransRect_TintBlack, makePixel(0, 0, 0), below},
        {&Canvas::fillTransRect_TintGreen, makePixel(0, 100, 0, 0), makePixel(0, 100, 0, 0)},
        {&Canvas::fillTransRect_TintBlue, makePixel(50, 0, 0, 0), makePixel(50, 0, 0, 0)},
    };
    for (const auto& one : cases) {
        Canvas canvas(4, 3);
        canvas.setColor_RGB(0x64c832);
        canvas.fillRect(0, 0, 4, 3);
        (canvas.*one.fill)(-5, -1, 8, 3);
        const auto pixels = canvas.pixels();
        const ptrdiff_t index = &one - cases;
        EXPECT_EQ(pixels[0], one.first) << index;
        EXPECT_EQ(pixels[1], one.second) << index;
        EXPECT_EQ(pixels[5], one.first) << "the second row is shifted" << index;
        EXPECT_EQ(pixels[3], below) << index;
        EXPECT_EQ(pixels[8], below) << index;
    }
}

TEST(Canvas, ADarkenedAreaLeavesOutTwoRectangles) {
    Canvas canvas(8, 3);
    canvas.setColor_R_G_B('b', 'b', 'b');
    canvas.fillRect(0, 0, 8, 3);
    // "b" is 98 and its half 49 is "1". The left out rectangles include their far edges: x 1 with
    // width 1 spares columns 1 and 2, and x 5 with width 0 spares column 5, from row 1 to the
    // bottom.
    canvas.fillTransRectButRect_Black(0, 0, 8, 3, 1, 0, 1, 1, 5, 1, 0, 9);
    EXPECT_EQ(letters(canvas), (LetterRows{"1bb11111", "1bb11b11", "11111b11"}));
}

TEST(Canvas, ShowsOnTheSceneAndFollowsItsPixels) {
    struct Host : engine::Node {
        Canvas canvas{64, 40};
        void draw(engine::Renderer&) override { canvas.postScreen(); }
    };
    Stage stage({64, 40});
    auto* host = engine::make<Host>();
    stage.scene().addChild(host);
    host->canvas.fillRect(0, 0, 64, 40);
    host->canvas.setColor_RGB(0xff8000);
    host->canvas.fillRect(0, 0, 10, 5);
    // Stage and canvas have the same size, so one canvas pixel is one stage pixel, with row 0 at
    // the top.
    EXPECT_EQ(stage.pixel({5, 2}), (engine::Color{255, 128, 0, 255}));
    EXPECT_EQ(stage.pixel({5, 37}), engine::Color::black());
    host->canvas.setColor_RGB(0x0000ff);
    host->canvas.fillRect(0, 0, 10, 5);
    // The canvas was already shown once, so its changed pixels have to reach the screen again
    // instead of the earlier picture.
    EXPECT_EQ(stage.pixel({5, 2}), (engine::Color{0, 0, 255, 255}));
}
