/*
 * Draws two nested colour layers on a small stage and reads single pixels back, to show when a
 * parent's colour and opacity reach its child.
 */
#include <gtest/gtest.h>

#include "engine/scene/Layer.h"
#include "support/Stage.h"

using namespace engine;

TEST(Drawing, ColourAndOpacityReachChildrenOnlyWhenSwitchedOn) {
    Stage stage({64, 32});
    ColorLayer* parent = ColorLayer::create({255, 0, 0, 255}, {32, 32});
    ColorLayer* child = ColorLayer::create({255, 255, 255, 255}, {16, 16});
    stage.scene().addChild(parent);
    parent->addChild(child);
    // pixel counts y from the top, so (4, 28) lies in the child at the bottom left.
    EXPECT_EQ(stage.pixel({4, 28}), (Color{255, 255, 255, 255}));
    EXPECT_EQ(stage.pixel({24, 4}), (Color{255, 0, 0, 255}));
    EXPECT_EQ(stage.pixel({40, 4}), Color::black());
    parent->setCascades(true);
    EXPECT_EQ(stage.pixel({4, 28}), (Color{255, 0, 0, 255}));
    parent->setOpacity(0);
    EXPECT_EQ(stage.pixel({4, 28}), Color::black());
    // With cascading off the child would show white; red proves that a negative z puts it behind
    // its parent.
    child->setZ(-1);
    parent->setCascades(false);
    parent->setOpacity(255);
    EXPECT_EQ(stage.pixel({4, 28}), (Color{255, 0, 0, 255}));
}
