/*
 * Builds small scenes on a Stage, runs frames and checks either single pixels or the renderer's
 * counts of draw calls, quads and presentations. The pictures are one-pixel textures or plain
 * rectangles, so the colour read back tells which node came out on top. Scene positions count up
 * from the lower left corner, but the rows given to stage.pixel count down from the top: on a
 * stage 64 high, y 32.5 is row 31.
 */
#include "engine/draw/Renderer.h"

#include <gtest/gtest.h>

#include "engine/draw/Shapes.h"
#include "engine/draw/Sprite.h"
#include "host/Window.h"
#include "support/Stage.h"

using namespace engine;

namespace {

constexpr Color kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kWhite{}, kBlack{0, 0, 0, 255},
    kClear{0, 0, 0, 0};

DrawNode* rectangle(const Rect& rect, Color color) {
    DrawNode* node = DrawNode::create();
    node->addRect(rect, color);
    return node;
}

Texture* pixel(Color color) {
    return Texture::create(1, 1, std::array{color.r, color.g, color.b, color.a});
}

/// Counts what reaches the display.
struct CountingView : View {
    explicit CountingView(host::Window& shared) : window(shared) {}
    // Passes on the real window's size, so the scene keeps its layout while present sends nothing
    // anywhere.
    Size frameSize() const override { return window.frameSize(); }
    void present() override { ++presented; }
    void setTextInput(bool) override {}
    host::Window& window;
    int presented = 0;
};

/// Covers the whole stage.
Sprite* cover(Texture* texture) {
    Sprite* sprite = Sprite::create(texture);
    // Sprites are centred on their position, so one pixel at this scale reaches 500 units to each
    // side of the parent's origin.
    sprite->setScale(1000);
    return sprite;
}

}  // namespace

TEST(Renderer, SpritesOfOneTextureGoOutTogether) {
    Stage stage({64, 64});
    Texture *const red = pixel(kRed), *const green = pixel(kGreen);
    const auto add = [&](Texture* texture, int count) {
        for (int i = 0; i < count; ++i) {
            Sprite* sprite = Sprite::create(texture);
            sprite->setPosition(static_cast<float>(i % 64) + 0.5f, 32.5f);
            stage.scene().addChild(sprite);
        }
    };
    // With four corners a quad, 16-bit indices reach 65536 / 4 = 16384 quads, so the red sprites
    // need two draw calls and the green ones a third.
    add(red, 17000);  // more than 16-bit indices reach
    add(green, 100);
    Sprite* outside = Sprite::create(pixel(kWhite));
    outside->setPosition(-10, 10);
    stage.scene().addChild(outside);
    stage.frames();
    const auto [drawCalls, quads] = Director::instance().renderer().statistics();
    EXPECT_EQ(drawCalls, 3);
    EXPECT_EQ(quads, 17100);
    EXPECT_EQ(stage.pixel({63, 31}), kGreen);
}

TEST(Renderer, ClippingFollowsScaledAncestorsAndNests) {
    Stage stage({80, 80});
    Node* scaled = Node::create();
    scaled->setScale(2);
    ClipRectNode* outer = ClipRectNode::create({20, 20});
    outer->setPosition(10, 10);  // 20 to 60 on the stage
    ClipRectNode* inner = ClipRectNode::create({20, 20});
    inner->setPosition(10, 0);  // 40 to 80, of which 60 shows
    stage.scene().addChild(scaled);
    scaled->addChild(outer);
    outer->addChild(cover(pixel(kRed)));
    outer->addChild(inner);
    inner->addChild(cover(pixel(kGreen)));
    // Batching by texture alone would join this one with the rectangle below, so a change of
    // clipping has to end a batch.
    inner->addChild(rectangle({0, 0, 1, 1}, kWhite));  // of the same texture as the one outside
    stage.scene().addChild(rectangle({70, 0, 10, 10}, kWhite));
    stage.frames();
    EXPECT_EQ(stage.pixel({19, 40}), kBlack);
    // Row 59 is y 20, the lowest one inside, and row 20 is y 59, the highest. With columns 19, 20,
    // 59 and 60 this catches an edge that is off by one.
    EXPECT_EQ(stage.pixel({20, 59}), kRed);
    EXPECT_EQ(stage.pixel({40, 20}), kGreen);
    EXPECT_EQ(stage.pixel({59, 40}), kGreen);
    EXPECT_EQ(stage.pixel({60, 40}), kBlack);
    EXPECT_EQ(stage.pixel({75, 75}), kWhite) << "after the clipping";
}

TEST(Renderer, AStencilCountsTheShapeOrTheOpaquePixels) {
    const struct {
        const char* name;
        Color stencil;
        // A pixel counts when its alpha is above this: clear ones do at -1 but not at 0, and 128 /
        // 255 = 0.50 fails against 0.6.
        float threshold;
        bool inverted;
        Color inside, outside;
    } cases[] = {
        {"any drawn shape", kClear, -1, false, kRed, kBlack},
        {"hole in a cover", kWhite, 0, true, kBlack, kRed},
        {"a clear pixel cuts no hole", kClear, 0, true, kRed, kRed},
        {"alpha at the threshold", {0, 0, 0, 128}, 0.6f, false, kBlack, kBlack},
    };
    Stage stage({40, 40});
    for (const auto& c : cases) {
        StencilNode* node = StencilNode::create(rectangle({0, 0, 10, 10}, c.stencil));
        node->setAlphaThreshold(c.threshold);
        node->setInverted(c.inverted);
        node->setPosition(10, 10);
        node->addChild(cover(pixel(kRed)));
        stage.scene().addChild(node);
        stage.frames();
        // Row 25 is y 14, within the stencil's 10 to 20. The white stencil leaves black here, so
        // the shape itself isn't drawn.
        EXPECT_EQ(stage.pixel({15, 25}), c.inside) << c.name;
        EXPECT_EQ(stage.pixel({5, 25}), c.outside) << c.name;
        node->removeFromParent();
    }
}

TEST(Renderer, StencilsNestAndEnd) {
    Stage stage({40, 40});
    // The stencils span 0 to 20 and 10 to 30, so red shows where both agree, from 10 to 20.
    StencilNode* outer = StencilNode::create(rectangle({0, 0, 20, 40}, kWhite));
    StencilNode* inner = StencilNode::create(rectangle({10, 0, 20, 40}, kWhite));
    outer->addChild(inner);
    inner->addChild(cover(pixel(kRed)));
    stage.scene().addChild(outer);
    stage.scene().addChild(rectangle({0, 0, 40, 5}, kGreen));
    stage.frames();
    EXPECT_EQ(stage.pixel({5, 10}), kBlack);
    EXPECT_EQ(stage.pixel({15, 10}), kRed);
    EXPECT_EQ(stage.pixel({25, 10}), kBlack);
    // Column 25 lies outside the outer stencil, so the bar would be missing here if the stencil
    // still applied to later nodes.
    EXPECT_EQ(stage.pixel({25, 38}), kGreen);
}

TEST(Renderer, AShaderDrawsItsNodeOnlyAndComesBackWithTheContext) {
    Stage stage({40, 40});
    Sprite* parent = Sprite::create(pixel(kRed));
    parent->setScale(20);
    parent->setPosition(20, 20);
    Sprite* child = Sprite::create(pixel(kRed));
    // The parent covers 10 to 30 and its children count from its lower left corner, so this one
    // covers 10 to 20.
    child->setAnchor({0, 0});
    child->setScale(0.5f);
    parent->addChild(child);
    stage.scene().addChild(parent);
    // Swaps red and green. The source uses u_texture and v_uv without declaring them, so the
    // engine has to supply the declarations.
    parent->setShader(Shader::create(R"(
        void main() { gl_FragColor = texture2D(u_texture, v_uv).grba; })"));
    stage.frames();
    EXPECT_EQ(stage.pixel({25, 15}), kGreen);
    EXPECT_EQ(stage.pixel({12, 28}), kRed);

    Director::instance().renderer().contextLost();
    // No frame is run between the changes and the reads from here on, so stage.pixel has to show
    // the scene as it is now.
    EXPECT_EQ(stage.pixel({25, 15}), kGreen);
    EXPECT_EQ(stage.pixel({12, 28}), kRed);

    parent->setShader(Shader::create("no program"));
    EXPECT_EQ(stage.pixel({25, 15}), kRed) << "a broken one counts as none";
    parent->setShader(nullptr);
    EXPECT_EQ(stage.pixel({25, 15}), kRed);
}

TEST(Renderer, WhatAnOpaquePictureHidesIsNotDrawn) {
    Stage stage({64, 64});
    const Ref<Texture> red = pixel(kRed), half = pixel({0, 255, 0, 128});
    const auto add = [&](Node* node) {
        stage.scene().addChild(node);
        return node;
    };
    const auto quads = [&] {
        stage.frames();
        return Director::instance().renderer().statistics().quads;
    };
    add(cover(half));
    add(rectangle({0, 0, 10, 10}, kWhite));
    EXPECT_EQ(quads(), 2);
    Node* const opaque = add(cover(red));
    add(rectangle({0, 0, 10, 10}, kWhite));
    EXPECT_EQ(quads(), 2);
    EXPECT_EQ(stage.pixel({30, 30}), kRed);
    EXPECT_EQ(stage.pixel({5, 60}), kWhite) << "in front of it";

    // Each change stops the cover from hiding what is behind it. At 500.6 its left edge is at 0.6
    // and misses the centre of the first column, 0.5. The loop resets position, rotation and
    // opacity but not the shader, so that case has to stay last.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"faded", [&] { opaque->setOpacity(254); }},
        {"tilted", [&] { opaque->setRotation(45); }},
        {"beside a row of pixels", [&] { opaque->setPosition(500.6f, 0); }},
        {"another program",
         [&] { opaque->setShader(Shader::create("void main() { gl_FragColor = vec4(0); }")); }},
    };
    for (const auto& [name, change] : cases) {
        opaque->setPosition(0, 0);
        opaque->setRotation(0);
        opaque->setOpacity(255);
        EXPECT_EQ(quads(), 2) << name;
        change();
        EXPECT_EQ(quads(), 4) << name;
    }
}

TEST(Renderer, AFrameThatShowsAlreadyIsNotSentAgain) {
    Stage stage({64, 64});
    auto counting = std::make_unique<CountingView>(stage.window());
    // Refers into the view on the heap, which the director owns after the move, so it holds as
    // long as the director keeps that view.
    const int& presented = counting->presented;
    Director& director = Director::instance();
    director.setView(std::move(counting));
    const Ref<Texture> texture = pixel(kRed);
    Sprite* const sprite = cover(texture);
    stage.scene().addChild(sprite);
    stage.frames(10);
    EXPECT_EQ(presented, 1);

    // Each change is worth one presentation in three frames. The move leaves the stage as red as
    // before, so a change in what is drawn counts, not one in the resulting pixels.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"a move", [&] { sprite->setPositionX(5); }},
        {"other pixels",
         [&] {
             texture->setPixels(std::array<uint8_t, 4>{0, 255, 0, 255});
         }},
        {"another picture", [&] { sprite->setTexture(pixel(kWhite)); }},
        {"a lost picture", [&] { director.renderer().pictureLost(); }},
        {"a lost context", [&] { director.renderer().contextLost(); }},
    };
    for (int before = presented; const auto& [name, change] : changes) {
        change();
        stage.frames(3);
        EXPECT_EQ(presented, ++before) << name;
    }
    // The texture has held green since the second change. It is shown first, so that writing green
    // again is all that could cause a presentation.
    sprite->setTexture(texture);
    stage.frames();
    const int before = presented;
    texture->setPixels(std::array<uint8_t, 4>{0, 255, 0, 255});
    stage.frames();
    EXPECT_EQ(presented, before) << "the same pixels";
}
