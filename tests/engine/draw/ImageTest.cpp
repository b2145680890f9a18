/*
 * Saves small pictures as PNG, reads them back, and feeds the decoder damaged or partial bytes.
 * Image::decode gives nothing for half a file, whereas TextureCache still hands out a blank
 * texture of the right size. Image::sizeOf needs no more than the header.
 */
#include "engine/draw/Image.h"

#include <gtest/gtest.h>

#include "engine/draw/Texture.h"
#include "support/TempDirectory.h"

using namespace engine;

TEST(Image, DecodesWhatItSavedAndTellsTheTruthAboutAlpha) {
    const TempDirectory directory;
    const Image opaque{2, 1, false, false, {255, 0, 0, 1, 2, 3}};
    const Image clear{2, 2, true, false, {255, 0, 0, 128, 9, 9, 9, 0, 0, 0, 255, 255, 7, 8, 9, 1}};
    ASSERT_TRUE(opaque.savePng(directory.path() + "opaque.png"));
    ASSERT_TRUE(clear.savePng(directory.path() + "clear.png"));

    const auto rgb = Image::load(directory.path() + "opaque.png");
    ASSERT_TRUE(rgb);
    EXPECT_FALSE(rgb->hasAlpha);
    EXPECT_EQ(rgb->pixels, opaque.pixels);

    const auto rgba = Image::load(directory.path() + "clear.png");
    ASSERT_TRUE(rgba);
    EXPECT_TRUE(rgba->hasAlpha);
    EXPECT_FALSE(rgba->premultiplied);
    // The transparent pixel lost its colour, the nearly transparent one kept it.
    EXPECT_EQ(rgba->pixels, (std::vector<uint8_t>{255, 0, 0, 128, 0, 0, 0, 0, 0, 0, 255, 255, 7, 8, 9, 1}));
}

TEST(Image, BrokenBytesAreNoPicture) {
    const TempDirectory directory;
    const Image image{64, 64, false, false, std::vector<uint8_t>(64 * 64 * 3, 77)};
    ASSERT_TRUE(image.savePng(directory.path() + "whole.png"));
    const std::string bytes = directory.stored("whole.png");
    EXPECT_TRUE(Image::decode(bytes));
    EXPECT_FALSE(Image::decode(""));
    EXPECT_FALSE(Image::decode("no picture at all"));
    EXPECT_FALSE(Image::decode(bytes.substr(0, bytes.size() / 2)));

    // The first half still holds the PNG header, so the size is known although the pixels cannot
    // be decoded.
    Texture* const half =
        TextureCache::instance().get(directory.put("half.png", bytes.substr(0, bytes.size() / 2)));
    ASSERT_TRUE(half);
    EXPECT_EQ(half->size(), (Size{64, 64}));
    EXPECT_FALSE(half->isOpaque()) << "it shows nothing";
    std::string huge = bytes.substr(0, 100);
    // Bytes 16 to 23 of a PNG are its width and height; 0x7f in each makes both 2139062143, which
    // the cache must reject.
    huge.replace(16, 8, 8, '\x7f');
    EXPECT_FALSE(TextureCache::instance().get(directory.put("huge.png", huge)));
}

TEST(Image, TellsItsSizeBeforeItIsDecoded) {
    // A segment with two bytes, a table, and the one that begins the picture.
    const std::string jpeg(
        "\xff\xd8"
        "\xff\xe0\0\x04zz"
        "\xff\xc4\0\x02"
        "\xff\xc2\0\x11\x08\x01\x02\x03\x04\x03",
        22);
    // The frame header stores the height before the width. The 0xc4 segment has to be skipped
    // although its marker lies among those of frame headers.
    EXPECT_EQ(Image::sizeOf(jpeg), std::pair(0x304, 0x102));
    // The width ends with the 21st byte, so every shorter beginning must give no size.
    for (size_t length = 0; length < 21; ++length)
        EXPECT_FALSE(Image::sizeOf(jpeg.substr(0, length))) << length;
}
