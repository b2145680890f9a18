/*
 * Sends touches to a small stage to check blocks, bounces, taps and a disabled button. A counter
 * behind the screen tells whether a touch got through, while calls counts the actions that ran.
 * Blocks and bounces belong to nodes, so several tests take the screen away and put it back.
 */
#include "KitStage.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

namespace {

class TouchTest : public KitStage {
protected:
    // Taps off the tile, where nothing takes the touch, so the count behind must rise unless a
    // block is up.
    bool isBlocked() {
        const int before = behind;
        tap({5, 5});
        return behind == before;
    }

    // A reference, so it follows the count as touches arrive.
    const int& behind = countTouchesBehind();
    Ref<Node> screen = put(Node::create());
    Node* tile = addTo(screen, box({100, 100}, {100, 100}));
    int calls = 0;
};

TEST_F(TouchTest, ABlockEndsWithItsNodeAndDoesNotComeBackWithIt) {
    blockTouches(tile);
    blockTouches(tile);
    blockTouches(screen);
    // Lifts the screen's own block; the tile's, set twice, still holds.
    unblockTouches(screen);
    EXPECT_TRUE(isBlocked());
    screen->removeFromParent();
    EXPECT_FALSE(isBlocked());
    put(screen.get());
    EXPECT_FALSE(isBlocked());
}

TEST_F(TouchTest, ABounceBlocksUntilItsOneCall) {
    // Half size proves that the bounce shrinks from the node's own scale and returns to it, not to
    // 1.
    tile->setScale(0.5f);
    for (int i = 0; i < 2; ++i) pressBounce(tile, [this] { ++calls; });
    EXPECT_TRUE(isBlocked());
    EXPECT_LT(tile->scale(), 0.5f);
    frames(20);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(tile->scale(), 0.5f);
    EXPECT_FALSE(isBlocked());
}

TEST_F(TouchTest, ABounceThatIsCutShortLeavesNothing) {
    pressBounce(tile, [this] { ++calls; });
    frames(4);
    screen->removeFromParent();
    put(screen.get());
    frames(20);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(tile->scale(), 1);
    EXPECT_FALSE(isBlocked());
}

TEST_F(TouchTest, OfTwoThatOverlapTheFrontOneIsTapped) {
    std::string tapped;
    Node* const front = addTo(screen, box({150, 150}, {100, 100}));
    onTap(tile, [&tapped] { tapped += 'b'; });
    onTap(front, [&tapped] { tapped += 'f'; });
    // The tile spans 100 to 200 and the front box 150 to 250, so 170 lies in both, 120 in the tile
    // alone and 220 in the front box alone.
    for (const Vec2 point : {Vec2{170, 170}, {120, 120}, {220, 220}}) tap(point);
    EXPECT_EQ(tapped, "fbf");
}

TEST_F(TouchTest, ATapStaysWithinItsReachOnBothAxes) {
    onTap(tile, [this] { ++calls; }, {5, 3});
    const struct {
        Vec2 stray;
        int taps;
    } cases[] = {{{5, 3}, 1}, {{6, 0}, 0}, {{0, -4}, 0}, {{0, 0}, 1}};
    for (const auto& [stray, taps] : cases) {
        calls = 0;
        press({150, 150});
        // The finger comes back before it lifts, so the farthest stray decides. (5, 3) is still
        // within reach, but 4 on the y axis is too far although x would allow 5.
        move(Vec2{150, 150} + stray);
        move({150, 150});
        lift();
        EXPECT_EQ(calls, taps) << stray.x << ' ' << stray.y;
    }
    calls = 0;
    press({150, 150});
    events().cancelTouch();
    tap({20, 20});
    EXPECT_EQ(calls, 0);
}

TEST_F(TouchTest, ADisabledButtonIsGreyAndDead) {
    Button* const button =
        put(pictureButton("new_ui/img_global/close.png", {300, 300}, [this] { ++calls; }, {.grey = true}));
    tap({300, 300});
    EXPECT_EQ(behind, 0);
    button->setEnabled(false);
    tap({300, 300});
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(button->item().disabled()->isVisible());
    EXPECT_NE(button->item().disabled()->shader(), nullptr);
}

}  // namespace
