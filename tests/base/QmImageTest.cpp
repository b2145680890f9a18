#include "base/canvas/QmImage.h"

#include <gtest/gtest.h>

#include <climits>

#include "base/ChessFile.h"
#include "base/DMemoryWriter.h"
#include "engine/draw/Image.h"
#include "support/TempDirectory.h"

namespace {

/// A BMP file; the pixels start after a palette of three colours.
std::string bmp(int width, int height, int bits, std::string_view rows) {
    DMemoryWriter file;
    file.writeCharArray("BM", 2);
    for (const int number : {0, 0, 66, 40, width, height}) file.writeInt(number);
    file.writeShort(1);
    file.writeShort(static_cast<short>(bits));
    for (int i = 0; i < 6; ++i) file.writeInt(0);
    file.writeCharArray("\x01\x02\x03\0\x0a\x14\x1e\0\xfa\0\xfa\0", 12);
    return std::string(file.bytes()) + std::string(rows);
}

std::unique_ptr<QmImage> decoded(const std::string& file) {
    return std::unique_ptr<QmImage>(QmImage::DecodeBMP32(file.data(), file.size()));
}

}  // namespace

TEST(CanvasImage, ReadsEveryDepthOfBmp) {
    const struct {
        int bits;
        std::string_view rows;  // two of three pixels, the upper one first; two bytes of padding are missing
        std::array<Pixel, 2> starts;
    } cases[] = {
        {8, {"\0\0\0\0\1\1\1", 7}, {makePixel(3, 2, 1), makePixel(30, 20, 10)}},
        {16, {"\x1f\x7c......\xe0\x03....", 14}, {makePixel(255, 0, 255), makePixel(0, 255, 0)}},
        {24, {"\x01\x02\x03.........\x0a\x14\x1e......", 21}, {makePixel(3, 2, 1), makePixel(30, 20, 10)}},
        {32,
         {"\x01\x02\x03\x04........\x0a\x14\x1e\x28........", 24},
         {makePixel(1, 2, 3), makePixel(10, 20, 30)}},
        {4, "", {0, 0}},
    };
    for (const auto& one : cases) {
        const auto downwards = decoded(bmp(3, -2, one.bits, one.rows));
        const auto upwards = decoded(bmp(3, 2, one.bits, one.rows));
        ASSERT_TRUE(downwards && upwards) << one.bits;
        EXPECT_EQ(downwards->width, 3);
        EXPECT_EQ(upwards->height, 2);
        EXPECT_FALSE(upwards->engineDecoded);
        for (const int y : {0, 1}) {
            EXPECT_EQ(*downwards->row(y), one.starts[static_cast<size_t>(y)]) << one.bits;
            EXPECT_EQ(*upwards->row(1 - y), one.starts[static_cast<size_t>(y)]) << one.bits;
        }
    }
}

TEST(CanvasImage, OneMagentaPixelMakesABmpTransparent) {
    EXPECT_TRUE(decoded(bmp(3, 1, 8, {"\0\1\2", 3}))->hasTransparency);
    EXPECT_FALSE(decoded(bmp(3, 1, 8, {"\0\1\0", 3}))->hasTransparency);
}

TEST(CanvasImage, RefusesBmpFilesThatLie) {
    const std::string row(12, 'x'), good = bmp(3, 1, 24, row);
    ASSERT_TRUE(decoded(good));
    for (const auto& [width, height] :
         {std::pair{0, 1}, {3, 0}, {3, 2}, {40000, 1}, {1, -40000}, {INT_MIN, 1}})
        EXPECT_FALSE(decoded(bmp(width, height, 24, row))) << width << " × " << height;
    EXPECT_FALSE(decoded(good.substr(0, 40)));
    std::string elsewhere = good;
    elsewhere[13] = '\x7f';
    EXPECT_FALSE(decoded(elsewhere));
    elsewhere[13] = '\xff';
    EXPECT_FALSE(decoded(elsewhere));
}

TEST(CanvasImage, EnginePicturesKeepTheirAlpha) {
    const auto convert = [](const engine::Image& image) {
        return std::unique_ptr<QmImage>(QmImage::DecodeCCImage(image));
    };
    const auto plain = convert({2, 1, false, false, {1, 2, 3, 4, 5, 6}});
    EXPECT_EQ(plain->pixels[1], makePixel(4, 5, 6));
    EXPECT_FALSE(plain->hasTransparency);
    EXPECT_TRUE(plain->engineDecoded);
    EXPECT_FALSE(convert({1, 1, true, false, {1, 2, 3, 255}})->hasTransparency);
    EXPECT_EQ(convert({1, 1, true, false, {1, 2, 3, 100}})->pixels[0], makePixel(1, 2, 3, 100));
    const auto premultiplied = convert({2, 1, true, true, {50, 100, 0, 100, 0, 0, 0, 0}});
    EXPECT_EQ(premultiplied->pixels[0], makePixel(127, 255, 0, 100));
    EXPECT_EQ(premultiplied->pixels[1], 0u);
    EXPECT_TRUE(premultiplied->hasTransparency);
}

TEST(CanvasImage, LoadsAndResizesFilesOfTheGame) {
    const TempDirectory directory;
    ChessFile::configure("game", false);
    engine::Image image{4, 2, false, false, {}};
    for (uint8_t i = 0; i < 24; ++i) image.pixels.push_back(i / 3);
    std::filesystem::create_directories(directory.path() + "packaged/game/img");
    std::filesystem::create_directories(directory.path() + "packaged/globalres");
    for (const char* name : {"game/img/a.png", "globalres/a.png"})
        ASSERT_TRUE(image.savePng(directory.path() + "packaged/" + name));
    for (const char* name : {"game/b.bmp", "globalres/b.bmp"})
        directory.put(std::string("packaged/") + name, bmp(4, 2, 8, {"\0\1\2\0\1\1\1\1", 8}));

    const auto shape = [](QmImage* made) {
        const std::unique_ptr<QmImage> owned(made);
        if (!owned) return std::string("none");
        std::string text = std::to_string(owned->width) + "x" + std::to_string(owned->height);
        for (int i = 0; i < owned->width; ++i) text += " " + std::to_string(red(owned->pixels[i]));
        return text;
    };
    EXPECT_EQ(shape(QmImage::CreateByFileName("img/a.png", 0)), "4x2 0 1 2 3");
    EXPECT_EQ(shape(CreateLocalImageFile("a.png")), "4x2 0 1 2 3");
    EXPECT_EQ(shape(CreateScaleImage("img/a.png", 0.5f, 0)), "2x1 0 2");
    EXPECT_EQ(shape(QmImage::CreateBMPShrinkImageByFileName("img/a.png", 2, 1)), "2x1 0 2");
    EXPECT_EQ(shape(QmImage::CreateShrinkImageByFileName("img/a.png", 1, 1, 2, 1, 4, 1)), "4x1 5 5 6 6");
    EXPECT_EQ(shape(QmImage::CreateShrinkImageByFileName("img/a.png", 3, 0, 2, 1, 4, 1)), "none");
    EXPECT_EQ(shape(CreateLocalImage("b")), "4x2 30 30 30 30");
    EXPECT_EQ(shape(CreateImage("b", 0)), "4x2 30 30 30 30");
    EXPECT_EQ(shape(QmImage::CreateBMPShrinkImageByFileName("b.bmp", 2, 0)), "2x1 30 30");
    for (const float factor : {0.f, 1e9f, -1.f})
        EXPECT_EQ(shape(QmImage::CreateBMPShrinkImageByFileName("b.bmp", factor, 0)), "none");
    EXPECT_EQ(shape(CreateImage("b", 1)), "none");
    EXPECT_EQ(shape(QmImage::CreateByFileName("b.png", 0)), "none");
    EXPECT_EQ(DelImage(nullptr), nullptr);
    ChessFile::configure("", false);
}
