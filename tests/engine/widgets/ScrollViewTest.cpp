/*
 * Scrolls a view with a simulated finger and reads its offset frame by frame. Offsets run from
 * zero down to the view's size minus the container's scaled size, so scrolling on makes them more
 * negative. A drag moves the content directly; lifting then starts a glide or a spring back, which
 * further frames carry out. Tests that want no glide rest the finger for some frames before
 * lifting it.
 */
#include "engine/widgets/ScrollView.h"

#include <gtest/gtest.h>

#include "support/FrameRates.h"
#include "support/PlainStage.h"

using namespace engine;

namespace {

class ScrollViewTest : public testing::Test {
protected:
    // The view covers 100 to 300 on both axes. With a container of 1000 by 600, offsets range from
    // -800 to 0 across and from -400 to 0 upwards.
    ScrollViewTest() {
        view->setPosition(100, 100);
        view->setContainerSize({1000, 600});
        stage.scene().addChild(view);
    }

    PlainStage stage;
    ScrollView* view = ScrollView::create({200, 200});
};

TEST_F(ScrollViewTest, FollowsTheFingerFromWhereItBeganToScroll) {
    view->setOffset({-400, -200});
    stage.press({150, 150});
    // These 12 points only start the scrolling and don't move the content. The next move counts
    // from here: 20 and 7 points turn (-400, -200) into (-380, -193).
    stage.move({162, 150});
    stage.move({182, 157});
    EXPECT_EQ(view->offset(), (Vec2{-380, -193}));
    view->setDirection(ScrollDirection::Horizontal);
    // Across, 10 more points count; the 33 upwards are ignored.
    stage.move({192, 190});
    EXPECT_EQ(view->offset(), (Vec2{-370, -193}));
}

TEST_F(ScrollViewTest, SpringsBackFromBeyondItsEndsUnlessItMayNotLeaveThem) {
    stage.press({150, 150});
    stage.dragTo({260, 150});
    EXPECT_GT(view->offset().x, 50);
    // Resting lets the finger's speed fade, so what follows the lift is the spring alone.
    PlainStage::frames(20);
    stage.lift();
    PlainStage::frames(10);
    EXPECT_EQ(view->offset(), (Vec2{0, 0}));

    view->setBounces(false);
    stage.press({150, 150});
    stage.dragTo({260, 150});
    // Without bouncing, the offset stops at the end while the finger is still down.
    EXPECT_EQ(view->offset(), (Vec2{0, 0}));
}

TEST_F(ScrollViewTest, GlidesOnAfterAFlickAndStopsUnderANewFinger) {
    view->setOffset({-400, 0});
    stage.press({270, 150});
    stage.dragTo({170, 150}, 5);
    const float released = view->offset().x;
    // Sent without a frame between, so the last move and the lift fall into the same frame. That
    // frame may show the 20 points of the move, but no glide on top of them.
    PlainStage::events().touchMoved(0, PlainStage::inView({150, 150}));
    PlainStage::events().touchEnded(0, PlainStage::inView({150, 150}));
    PlainStage::frames();
    EXPECT_NEAR(view->offset().x, released - 20, 1) << "no further in the frame of the finger's last move";
    PlainStage::frames(5);
    EXPECT_LT(view->offset().x, released - 40);
    stage.press({150, 150});
    const Vec2 stopped = view->offset();
    PlainStage::frames(5);
    EXPECT_EQ(view->offset(), stopped);
}

TEST_F(ScrollViewTest, StaysAtTheEndAgainstWhichItIsFlicked) {
    view->setBounces(false);
    stage.press({110, 150});
    stage.dragTo({260, 150}, 5);
    PlainStage::events().touchMoved(0, PlainStage::inView({290, 150}));
    PlainStage::events().touchEnded(0, PlainStage::inView({290, 150}));
    for (int frame = 0; frame < 5; ++frame) {
        PlainStage::frames();
        // Checked in each frame, since a short jump past the end and back would not show in the
        // last one.
        EXPECT_EQ(view->offset(), (Vec2{0, 0})) << frame;
    }
}

TEST_F(ScrollViewTest, GlidesAsFarAtAnyFrameRate) {
    view->setContainerSize({10000, 600});
    for (const int rate : kFrameRates) {
        view->setOffset({-4000, 0});
        // The finger moves at 600 points a second for a fifth of a second at any rate. At 60
        // frames that is 12 moves of 10 points, from 250 to 130, where the touch ends.
        const float perFrame = 600 / static_cast<float>(rate);
        PlainStage::events().touchBegan(0, {250, 250});
        for (int i = 1; i <= rate / 5; ++i) {
            PlainStage::events().touchMoved(0, {250 - perFrame * static_cast<float>(i), 250});
            Director::instance().frame(1 / static_cast<float>(rate));
        }
        PlainStage::events().touchEnded(0, {130, 250});
        const float released = view->offset().x;
        float before = 0;
        int still = 0;  // a quick display shows some steps twice or thrice
        const int steps = stepsUntil(rate, [&] {
            // Compares the offset with the one of the step before and stores the new one. Three
            // equal readings in a row count as standing still.
            still = std::exchange(before, view->offset().x) == view->offset().x ? still + 1 : 0;
            return still > 2;
        });
        // The finger leaves at another moment of a step.
        EXPECT_NEAR(released - view->offset().x, 120, 40) << rate;
        EXPECT_NEAR(steps, 52, 8) << rate;
    }
}

TEST_F(ScrollViewTest, MovesToAnOffsetInTheGivenTime) {
    view->setOffset({-400, 0}, 0.3f);
    EXPECT_EQ(view->offset(), (Vec2{0, 0}));
    // At 60 frames a second, 0.3 seconds are 18 frames: 9 lead halfway to -200, 17 are not yet
    // enough, and the last one lands exactly on -400.
    PlainStage::frames(9);
    EXPECT_NEAR(view->offset().x, -200, 0.01);
    PlainStage::frames(8);
    EXPECT_NE(view->offset().x, -400);
    PlainStage::frames(1);
    EXPECT_EQ(view->offset().x, -400);
}

TEST_F(ScrollViewTest, TakesNoTouchesWithScrollingOffOrOutOfSight) {
    const int& behind = stage.countTouchesBehind();

    stage.tap({150, 150});
    EXPECT_EQ(behind, 0);
    // Ten points to the right of the view's edge at 300, so the touch passes it by.
    stage.tap({310, 150});
    EXPECT_EQ(behind, 1);
    view->setScrolls(false);
    stage.tap({150, 150});
    EXPECT_EQ(behind, 2);
    view->setScrolls(true);
    view->setVisible(false);
    stage.tap({150, 150});
    EXPECT_EQ(behind, 3);
}

TEST_F(ScrollViewTest, AZoomedMapScrollsToItsEdges) {
    // At half size the container measures 500 by 300, so the far end lies at 200 - 500 = -300 and
    // not at -800. The drag pulls past it, and the view has to spring back to that edge.
    view->container()->setScale(0.5f);
    view->setOffset({-200, 0});
    stage.press({290, 150});
    stage.dragTo({110, 150});
    PlainStage::frames(20);
    stage.lift();
    PlainStage::frames(20);
    EXPECT_EQ(view->offset(), (Vec2{-300, 0}));
}

}  // namespace
