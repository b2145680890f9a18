/*
 * Tests the grey shader twice: by the colour of a drawn pixel, and by which nodes of a small tree
 * carry it.
 */
#include "app/nodes/GreyNode.h"

#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "support/Stage.h"

using namespace engine;

TEST(GreyNodeTest, GreyKeepsTheLightOfAColour) {
    Stage stage({8, 8});
    const uint8_t orange[] = {200, 100, 0, 255};
    Sprite* sprite = Sprite::create(Texture::create(1, 1, orange));
    // Enlarges the single pixel enough to cover the point that is read.
    sprite->setScale(16);
    stage.scene().addChild(sprite);
    addSpriteGray(sprite);
    const Color grey = stage.pixel({4, 4});
    // 59.8 from red and 58.7 from green make 118.5; blue is 0 and adds nothing.
    EXPECT_NEAR(grey.r, 200 * 0.299 + 100 * 0.587, 1.5);
    EXPECT_EQ(grey.g, grey.r);
    EXPECT_EQ(grey.b, grey.r);
    removeSpriteGray(sprite);
    EXPECT_EQ(stage.pixel({4, 4}), (Color{200, 100, 0, 255}));
}

TEST(GreyNodeTest, OneChildCanKeepItsColour) {
    Node* panel = Node::create();
    std::vector<Node*> nodes{panel};
    for (int i = 0; i < 4; ++i) {
        nodes.push_back(Node::create());
        panel->addChild(nodes.back());
    }
    for (int i = 0; i < 2; ++i) {
        nodes.push_back(Node::create());
        // Both hang below the panel's child 1, which is nodes[2].
        nodes[2]->addChild(nodes.back());
    }
    const auto grey = [&] {
        std::string marks;
        for (const Node* node : nodes) marks += node->shader() ? 'g' : '.';
        return marks;
    };
    // Child 2 is nodes[3], the one dot. Next, child 1 keeps its grey together with its own two
    // children, and -1 spares none.
    addSpriteGrayAndChild(panel, 2);
    EXPECT_EQ(grey(), "ggg.ggg");
    removeSpriteGrayAndChild(panel, 1);
    EXPECT_EQ(grey(), "..g..gg");
    addSpriteGrayAndChild(panel, -1);
    EXPECT_EQ(grey(), "ggggggg");
}
