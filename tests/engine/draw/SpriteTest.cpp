/*
 * Checks what sprites, nine patches and animations show and how large they are, with small
 * pictures built in memory or saved to a temporary directory. A sprite's size follows from its
 * frame, a texture with a cut rectangle, and from whether that frame stands for the whole picture;
 * several tests change this and put it back. Cut rectangles and picture rows count from the top,
 * scene positions from the bottom.
 */
#include "engine/draw/Sprite.h"

#include <gtest/gtest.h>

#include "engine/scene/Action.h"
#include "support/Stage.h"
#include "support/TempDirectory.h"

using namespace engine;

namespace {

constexpr Color kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kWhite{},
    kBlack{0, 0, 0, 255};

/// Rows from the top.
Texture* picture(int width, const std::vector<Color>& pixels) {
    std::vector<uint8_t> rgba;
    for (const Color& pixel : pixels) rgba.insert(rgba.end(), {pixel.r, pixel.g, pixel.b, pixel.a});
    // The height follows from the count, which has to be a multiple of the width.
    return Texture::create(width, static_cast<int>(pixels.size()) / width, rgba);
}

Texture* plain(int width, int height, Color color = kWhite) {
    return picture(width, std::vector<Color>(static_cast<size_t>(width * height), color));
}

}  // namespace

TEST(Sprite, ANewTextureKeepsACutRectangleAndReplacesAWholePicture) {
    Texture *const small = plain(4, 8), *const large = plain(20, 10);
    Sprite* whole = Sprite::create(small);
    EXPECT_EQ(whole->contentSize(), (Size{4, 8}));
    whole->setTexture(large);
    EXPECT_EQ(whole->contentSize(), (Size{20, 10}));

    // Also when the rectangle happens to be the whole of the first picture.
    Sprite* cut = Sprite::create(small, {0, 0, 4, 8});
    cut->setTexture(large);
    EXPECT_EQ(cut->cut(), (Rect{0, 0, 4, 8}));
    EXPECT_EQ(cut->contentSize(), (Size{4, 8}));

    // The frame has to carry more than a rectangle: put back, it still means the whole picture, so
    // the small texture then makes the sprite 4 x 8 instead of leaving a cut of 20 x 10.
    const SpriteFrame before = whole->frame();
    whole->setFrame({large, {0, 0, 5, 5}});
    EXPECT_EQ(whole->contentSize(), (Size{5, 5}));
    whole->setFrame(before);
    whole->setTexture(small);
    EXPECT_EQ(whole->contentSize(), (Size{4, 8}));
}

TEST(Sprite, AMissingPictureIsNullToTheCacheAndAnEmptySprite) {
    const TempDirectory directory;
    directory.put("packaged/broken.png", "no picture");
    for (const char* path : {"missing.png", "broken.png", ""}) {
        EXPECT_EQ(TextureCache::instance().get(path), nullptr) << path;
        // Where the cache gives null, create still gives a sprite, only one without a size.
        Sprite* sprite = Sprite::create(path);
        ASSERT_NE(sprite, nullptr) << path;
        EXPECT_EQ(sprite->contentSize(), Size{}) << path;
    }
}

TEST(Sprite, PicturesWithoutAUserGoByAgeOrAllAtOnce) {
    const TempDirectory directory;
    // Has to be so large that a fourth picture exceeds the cache's room; otherwise nothing would
    // be thrown out.
    constexpr int kSide = 1600;  // three find room
    const Image image{kSide, kSide, false, false, std::vector<uint8_t>(kSide * kSide * 3)};
    for (const char* name : {"a.png", "b.png", "c.png", "d.png"})
        ASSERT_TRUE(image.savePng(directory.path() + name));
    TextureCache& cache = TextureCache::instance();
    cache.clear();
    const auto get = [&](const char* name) {
        // The pool is drained while just a weak reference is held, so the result tells whether the
        // cache or a user still keeps the picture.
        const WeakRef<Texture> texture = cache.get(directory.path() + name);
        drainAutoreleasePool();
        return texture;
    };
    const auto a = get("a.png"), b = get("b.png"), c = get("c.png");
    const Ref<Texture> used = a.get();
    get("b.png");
    // Asking for b again made it younger than c. The oldest, a, is in use, so d pushes out c.
    const auto d = get("d.png");
    EXPECT_TRUE(a && b && d && !c);
    cache.removeUnused();
    EXPECT_TRUE(a && !b && !d);

    cache.clear();
}

TEST(Sprite, ShowsItsPictureUprightCutMirroredAndBlended) {
    Stage stage({40, 40});
    // Red and green above blue and white, 4 pixels each.
    std::vector<Color> pixels;
    for (int i = 0; i < 64; ++i)
        pixels.push_back(i < 32 ? (i % 8 < 4 ? kRed : kGreen) : (i % 8 < 4 ? kBlue : kWhite));
    Texture* texture = picture(8, pixels);
    // Sprites at y 0 fill rows 32 to 39, and those 4 units high at y 20 fill rows 16 to 19. An
    // empty cut stands for the whole picture.
    const auto add = [&](float x, float y, const Rect& cut) {
        Sprite* sprite = Sprite::create(texture, cut);
        sprite->setAnchor({0, 0});
        sprite->setPosition(x, y);
        stage.scene().addChild(sprite);
        return sprite;
    };
    add(0, 0, {});
    add(10, 0, {})->setFlippedX(true);
    add(20, 0, {})->setFlippedY(true);
    add(30, 0, {4, 0, 4, 4});
    Sprite* faded = add(0, 20, {0, 0, 4, 4});
    faded->setOpacity(128);
    Sprite* tinted = add(10, 20, {4, 4, 4, 4});
    tinted->setColor({255, 128, 0, 255});
    Texture* half = plain(4, 4, {255, 255, 255, 128});
    Sprite* clear = add(20, 20, {});
    clear->setTexture(half);
    stage.frames();

    // Over black, 128 of 255 remains of a full channel, whether the alpha comes from the sprite's
    // opacity or from the picture. The tint multiplies the white picture channel by channel.
    const struct {
        const char* name;
        Vec2 point;
        Color color;
    } cases[] = {
        {"upper left", {0, 32}, kRed},
        {"lower right", {7, 39}, kWhite},
        {"mirrored sideways", {10, 32}, kGreen},
        {"mirrored upside down", {20, 32}, kBlue},
        {"cut from the top", {31, 37}, kGreen},
        {"half opaque", {1, 17}, {128, 0, 0, 255}},
        {"tinted", {11, 17}, {255, 128, 0, 255}},
        {"half transparent", {21, 17}, {128, 128, 128, 255}},
    };
    for (const auto& c : cases) EXPECT_EQ(stage.pixel(c.point), c.color) << c.name;

    std::vector<uint8_t> blue;
    for (int i = 0; i < 16; ++i) blue.insert(blue.end(), {0, 0, 255, 255});
    half->setPixels(blue);
    EXPECT_EQ(stage.pixel({21, 17}), kBlue) << "new pixels in the same texture";
}

TEST(Sprite, AnEnlargedFrameShowsNothingOfItsNeighbours) {
    Stage stage({40, 40});
    std::vector<Color> pixels(4 * 12, kGreen);
    // Rows 4 to 7 of 12 are red. Enlarged 5 times, the outermost stage row samples 0.1 pixel
    // inside the cut, where linear filtering would take 0.4 of its colour from the green row
    // beside it.
    std::fill(pixels.begin() + 16, pixels.begin() + 32, kRed);
    Sprite* sprite = Sprite::create(picture(4, pixels), {0, 4, 4, 4});
    sprite->setScale(5);
    sprite->setPosition(20, 20);
    stage.scene().addChild(sprite);
    stage.frames();
    for (const float y : {10.f, 20.f, 29.f}) EXPECT_EQ(stage.pixel({20, y}), kRed) << y;
}

TEST(Sprite, ANinePatchKeepsItsBorders) {
    const TempDirectory directory;
    // A red frame of 4 pixels around a green middle.
    Image image{12, 12, false, false, {}};
    for (int i = 0; i < 144; ++i) {
        // 48 pixels are four rows, so this holds for rows 4 to 7 and columns 4 to 7.
        const bool middle = i / 48 == 1 && i % 12 / 4 == 1;
        image.pixels.insert(image.pixels.end(), {uint8_t(middle ? 0 : 255), uint8_t(middle ? 255 : 0), 0});
    }
    ASSERT_TRUE(image.savePng(directory.path() + "patch.png"));

    Stage stage({40, 40});
    NinePatch* patch = NinePatch::create(directory.path() + "patch.png", {4, 4, 4, 4});
    EXPECT_EQ(patch->contentSize(), (Size{12, 12}));
    patch->setContentSize({30, 20});
    patch->setPosition(20, 20);
    stage.scene().addChild(patch);
    stage.frames();
    // Centred at 20, the patch spans columns 5 to 34 and rows 10 to 29.
    EXPECT_EQ(stage.pixel({5, 10}), kRed);
    EXPECT_EQ(stage.pixel({34, 29}), kRed);
    EXPECT_EQ(stage.pixel({20, 20}), kGreen);
    EXPECT_EQ(stage.pixel({7, 12}), kRed);
    // 9 columns and 8 rows from the corner: past a border of 4, but still within the 10 columns it
    // would have if the picture were stretched as a whole.
    EXPECT_EQ(stage.pixel({14, 18}), kGreen);
    EXPECT_EQ(stage.pixel({4, 20}), kBlack);
}

TEST(Sprite, AnAnimationShowsItsFramesInTurnAndGivesThePictureBack) {
    Director::instance().runScene(Scene::create());
    Texture *const sheet = plain(4, 12), *const portrait = plain(20, 10);
    const Ref<Animation> walk = make<Animation>();
    for (const float y : {0.f, 4.f, 8.f}) walk->frames.push_back({sheet, {0, y, 4, 4}});
    walk->secondsPerFrame = 2 * Director::kStep;
    walk->loops = 2;
    walk->restoresFirst = true;
    Sprite* sprite = Sprite::create(portrait);
    Director::instance().scene()->addChild(sprite);
    sprite->runAction(animate(walk));
    std::string shown;
    // The frame is looked at after each step, so step n shows frame n / 2 modulo 3: step 1 gives
    // 0, steps 2 and 3 give 1, step 6 gives 0 again. Step 12 ends the second loop and brings the
    // portrait back.
    for (int i = 0; i < 11; ++i) {
        Director::instance().frame();
        shown += std::to_string(static_cast<int>(sprite->cut().y) / 4);
    }
    EXPECT_EQ(shown, "01122001122");
    Director::instance().frame();
    EXPECT_EQ(sprite->contentSize(), (Size{20, 10}));
    sprite->setTexture(sheet);
    EXPECT_EQ(sprite->contentSize(), (Size{4, 12})) << "the whole picture again, not a rectangle";
}

TEST(Sprite, ReadsTheFramesOfAPropertyList) {
    const TempDirectory directory;
    const Image image{64, 32, false, false, std::vector<uint8_t>(64 * 32 * 3)};
    // The list names its picture relative to its own folder, and its numbers come with and without
    // spaces.
    directory.put("packaged/water/list.plist", R"(<plist version="1.0"><dict>
        <key>frames</key><dict>
            <key>water_01.png</key><dict><key>frame</key><string>{{0,0},{32,16}}</string></dict>
            <key>water_02.png</key><dict><key>frame</key><string>{{32, 8}, {16, 24}}</string></dict>
        </dict>
        <key>metadata</key><dict><key>textureFileName</key><string>water.png</string></dict>
    </dict></plist>)");
    // This failure must not be remembered, as the same list is read again once its picture exists.
    EXPECT_TRUE(readSpriteFrames("water/list.plist").empty()) << "without its picture";
    ASSERT_TRUE(image.savePng(directory.path() + "packaged/water/water.png"));
    const auto frames = readSpriteFrames("water/list.plist");
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames.at("water_02.png").cut, (Rect{32, 8, 16, 24}));
    EXPECT_EQ(frames.at("water_01.png").texture->width(), 64);
}
