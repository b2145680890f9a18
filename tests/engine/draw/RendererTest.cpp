#include "engine/draw/Renderer.h"

#include <gtest/gtest.h>

#include "engine/draw/Shapes.h"
#include "engine/draw/Sprite.h"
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

/// Covers the whole stage.
Sprite* cover(Texture* texture) {
    Sprite* sprite = Sprite::create(texture);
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
    stage.scene().addChild(rectangle({70, 0, 10, 10}, kWhite));
    stage.frames();
    EXPECT_EQ(stage.pixel({19, 40}), kBlack);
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
        EXPECT_EQ(stage.pixel({15, 25}), c.inside) << c.name;
        EXPECT_EQ(stage.pixel({5, 25}), c.outside) << c.name;
        node->removeFromParent();
    }
}

TEST(Renderer, StencilsNestAndEnd) {
    Stage stage({40, 40});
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
    EXPECT_EQ(stage.pixel({25, 38}), kGreen);
}

TEST(Renderer, AShaderDrawsItsNodeOnlyAndComesBackWithTheContext) {
    Stage stage({40, 40});
    Sprite* parent = Sprite::create(pixel(kRed));
    parent->setScale(20);
    parent->setPosition(20, 20);
    Sprite* child = Sprite::create(pixel(kRed));
    child->setAnchor({0, 0});
    child->setScale(0.5f);
    parent->addChild(child);
    stage.scene().addChild(parent);
    parent->setShader(Shader::create(R"(
        precision mediump float;
        varying vec2 v_uv;
        uniform sampler2D u_texture;
        void main() { gl_FragColor = texture2D(u_texture, v_uv).grba; })"));
    stage.frames();
    EXPECT_EQ(stage.pixel({25, 15}), kGreen);
    EXPECT_EQ(stage.pixel({12, 28}), kRed);

    Director::instance().renderer().contextLost();
    EXPECT_EQ(stage.pixel({25, 15}), kGreen);
    EXPECT_EQ(stage.pixel({12, 28}), kRed);

    parent->setShader(Shader::create("no program"));
    EXPECT_EQ(stage.pixel({25, 15}), kRed) << "a broken one counts as none";
    parent->setShader(nullptr);
    EXPECT_EQ(stage.pixel({25, 15}), kRed);
}
