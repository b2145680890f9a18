/*
 * Checks when a picture button counts as pressed and when it calls back. The fixture centres a
 * picture of 40 x 20 on (100, 100), inside a screen node that tests can hide or take away. Tests
 * send presses, moves and lifts through the stage, then compare the number of clicks and the
 * picture's scale, which is 0.9 while a press lasts.
 */
#include "app/nodes/VxMenuSprite.h"

#include <gtest/gtest.h>

#include "support/PlainStage.h"

using namespace engine;

namespace {

class VxMenuSpriteTest : public testing::Test {
protected:
    VxMenuSpriteTest() {
        picture->setContentSize({40, 20});
        button->setPosition(100, 100);
        screen->addChild(button);
        stage.scene().addChild(screen);
    }

    PlainStage stage;
    int clicks = 0;
    Node* screen = Node::create();
    Sprite* picture = Sprite::create();
    // The picture has to be declared before the button that takes it. The callback reads button
    // only when it runs, after the member has been set.
    VxMenuSprite* button = VxMenuSprite::create(
        picture,
        [this](Object* sender) {
            EXPECT_EQ(sender, button);
            ++clicks;
        },
        0.9f);
};

TEST_F(VxMenuSpriteTest, APressLastsWhileTheFingerStaysNearAndOnThePicture) {
    // The picture covers x from 80 to 120. A finger that leaves it, as at 130, loses the press for
    // good, even if it comes back. With a greatest offset of 5, going from y 92 to 97 keeps the
    // press and going to 98 ends it.
    const struct {
        std::vector<Vec2> way;
        bool clicked;
    } cases[] = {
        {{{83, 100}}, true},
        {{{121, 100}}, false},
        {{{85, 100}, {115, 100}}, true},
        {{{85, 100}, {130, 100}, {85, 100}}, false},
        {{{85, 92}, {85, 97}}, true},
        {{{85, 92}, {85, 98}, {85, 92}}, false},
    };
    button->setMaxOffsetY(5);
    for (const auto& [way, clicked] : cases) {
        clicks = 0;
        stage.press(way.front());
        for (const Vec2 point : way) stage.move(point);
        // Checked before the finger lifts, as the scale returns to 1 afterwards in either case.
        EXPECT_EQ(picture->scale(), clicked ? 0.9f : 1.f);
        stage.lift();
        EXPECT_EQ(clicks, clicked) << way.front().x << ", " << way.front().y;
        EXPECT_EQ(picture->scale(), 1);
    }
}

TEST_F(VxMenuSpriteTest, AnInterruptedPressDoesNotFireLater) {
    const std::function<void()> interruptions[] = {
        [] { PlainStage::events().touchCancelled(0); },
        [this] {  // a cell that the list uses again
            // Without this reference the screen could be freed on leaving its parent, before it is
            // added again.
            const Ref<Node> kept = screen;
            screen->removeFromParent();
            // The finger lifts while the button is outside the scene, so the button can't learn of
            // it from this event.
            stage.lift();
            stage.scene().addChild(screen);
        },
    };
    for (const auto& interrupt : interruptions) {
        stage.press({100, 100});
        interrupt();
        EXPECT_EQ(picture->scale(), 1);
        stage.tap({400, 300});
        EXPECT_EQ(clicks, 0);
        stage.tap({100, 100});
        // Resets the count for the next interruption while checking that a fresh press works
        // again.
        EXPECT_EQ(std::exchange(clicks, 0), 1);
    }
    screen->setVisible(false);
    stage.tap({100, 100});
    EXPECT_EQ(clicks, 0);
}

TEST_F(VxMenuSpriteTest, TheCallbackMayCloseTheScreen) {
    const size_t before = Object::liveCount();
    std::string after;
    VxMenuSprite* closer = VxMenuSprite::create(Sprite::create(), nullptr, 1);
    Node* dialog = Node::create();
    // The callback removes the dialog that holds its own button and then replaces itself, yet
    // still reads its captured text. The button must keep both alive until the call returns. Forty
    // characters are too many for a string's inner buffer in the usual libraries, so the text lies
    // on the heap.
    closer->setCallback([&, text = std::string(40, 'x')](Object*) {
        dialog->removeFromParent();
        closer->setCallback(nullptr);
        after = text;
    });
    closer->setPosition(300, 300);
    dialog->addChild(closer);
    stage.scene().addChild(dialog);
    stage.tap({300, 300});
    EXPECT_EQ(after, std::string(40, 'x'));
    // Objects that are let go only at the end of a frame are gone after this, so the count can be
    // compared.
    PlainStage::frames();
    EXPECT_EQ(Object::liveCount(), before);
}

TEST_F(VxMenuSpriteTest, AButtonWithoutAPictureIsPressedItself) {
    auto* plain = make<VxMenuSprite>();
    plain->setContentSize({60, 60});
    plain->setAnchor({0.5f, 0.5f});
    plain->setPosition(300, 200);
    plain->setCallback([this](Object*) { ++clicks; });
    stage.scene().addChild(plain);
    // The button covers 270 to 330 by 170 to 230, so this point hits it and x 335 below misses.
    // Having no picture, it keeps its scale while pressed.
    stage.press({325, 225});
    EXPECT_EQ(plain->scaleX(), 1);
    stage.lift();
    stage.tap({335, 225});
    EXPECT_EQ(clicks, 1);
}

}  // namespace
