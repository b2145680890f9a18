/*
 * Sends touches through a started game to a painted Board and compares the events it notes, and
 * the picture on the screen, with the canvas pixels that were meant. start() makes the game and
 * the board and works out the scale by which on() turns canvas pixels into device points, so it
 * comes before any touch. events() empties the log as it reads it, so each expectation sees just
 * what came since the last one.
 */
#include "app/canvas/ChessLayer.h"

#include <gmock/gmock.h>

#include "app/SceneHandler.h"
#include "app/canvas/Screen.h"
#include "base/canvas/DBufferGraphics.h"
#include "support/FrameRates.h"
#include "support/StartedGame.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// A painted screen with one square that tells which events it gets.
class Board : public Screen {
public:
    Board() : Screen(2) {}
    void onPaint(DBufferGraphics* canvas) override {
        ++paintings;
        canvas->setColor_RGB(0x204060);
        canvas->fillRect(0, 0, canvas->width, canvas->height);
        canvas->setColor_RGB(0xff8000);
        canvas->fillRect(100, 100, 50, 50);
    }
    int pointerPressed(int x, int y) override { return note("press", x, y); }
    // The event is noted even when the release is taken, because note() stands first and returns
    // 0.
    int pointerReleased(int x, int y) override { return note("release", x, y) || takesRelease; }
    int pointerPressDragged(int x, int y) override { return note("drag", x, y); }
    int RpointerPressed(int x, int y) override { return note("long press", x, y); }
    int pointerClicked(int x, int y) override { return note("click", x, y); }

    std::vector<std::string> events;
    bool takesRelease = false;
    int paintings = 0;

private:
    int note(const std::string& event, int x, int y) {
        events.push_back(event + " " + std::to_string(x) + "," + std::to_string(y));
        return 0;
    }
};

class ChessLayerTest : public testing::Test {
protected:
    void start(int width, int height) {
        game = std::make_unique<StartedGame>(width, height);
        // The start opens a screen of its own, which would lie over the board.
        SceneHandler::getInstance()->removeFuncLayer();
        // Chess deletes a screen after its removal, so the fixture just borrows this pointer.
        board = new Board;
        Chess::getInstance()->appendScreen(board);
        const Size full = Director::instance().designSize();
        scale = static_cast<float>(width) / full.width;
    }
    /// The middle of a canvas pixel, on the device.
    Vec2 on(float x, float y) const { return Vec2{x + 0.5f, y + 0.5f} * scale; }
    std::vector<std::string> events() { return std::exchange(board->events, {}); }

    std::unique_ptr<StartedGame> game;
    Board* board = nullptr;
    float scale = 1;
};

TEST_F(ChessLayerTest, TouchesAndPicturesMeetAtAnyWindowSize) {
    // The design size follows the shape of the window: 640 by 400 has scale 1, 320 by 240 is
    // designed as 640 by 480 and has 0.5, and 960 by 432 as about 889 by 400 and has 1.08.
    const std::pair<int, int> sizes[] = {{640, 400}, {960, 432}, {320, 240}, {1300, 700}};
    for (const auto& [width, height] : sizes) {
        start(width, height);
        StartedGame::frames();
        game->press(on(110, 120));
        game->lift(on(110, 120));
        EXPECT_THAT(events(), ElementsAre("press 110,120", "release 110,120", "click 110,120")) << width;

        game->save(::testing::TempDir() + "board.png");
        const auto picture = Image::load(::testing::TempDir() + "board.png");
        ASSERT_TRUE(picture);
        const auto colour = [&](float x, float y) {
            const Vec2 pixel = on(x, y);
            // The picture has three bytes to a pixel, row after row, hence the factor 3 below.
            const size_t index = static_cast<size_t>(pixel.y) * static_cast<size_t>(picture->width) +
                                 static_cast<size_t>(pixel.x);
            return std::vector<int>(&picture->pixels[index * 3], &picture->pixels[index * 3 + 3]);
        };
        // The square covers the canvas pixels 100 to 149 both ways. 103 and 146 lie inside, 96 and
        // 153 outside, each a few pixels from the edge, where scaling may mix the colours.
        EXPECT_THAT(colour(103, 103), ElementsAre(0xff, 0x80, 0)) << width;
        EXPECT_THAT(colour(146, 146), ElementsAre(0xff, 0x80, 0)) << width;
        EXPECT_THAT(colour(96, 103), ElementsAre(0x20, 0x40, 0x60)) << width;
        EXPECT_THAT(colour(146, 153), ElementsAre(0x20, 0x40, 0x60)) << width;
        // Ends this game before start() makes the next; the assignment there would free it only
        // after the new one was built.
        game = nullptr;
    }
}

TEST_F(ChessLayerTest, AFingerHeldStillIsALongPressAfterNineteenFrames) {
    start(640, 400);
    game->press(on(50, 60));
    StartedGame::frames(18);
    EXPECT_THAT(events(), ElementsAre("press 50,60"));
    // 19 pixels aside and 19 up still count as holding still: no drag is noted, and the long press
    // names the place of the press.
    game->move(on(69, 41));
    StartedGame::frames(1);
    EXPECT_THAT(events(), ElementsAre("long press 50,60"));
    // Holding on brings no second long press, and the lift still makes a click.
    StartedGame::frames(50);
    game->lift(on(50, 60));
    EXPECT_THAT(events(), ElementsAre("release 50,60", "click 50,60"));

    Director::instance().setTimeScale(10);  // a quick battle doesn't make fingers quicker
    game->press(on(50, 60));
    StartedGame::frames(18);
    EXPECT_THAT(events(), ElementsAre("press 50,60"));
    StartedGame::frames(1);
    EXPECT_THAT(events(), ElementsAre("long press 50,60"));
    Director::instance().setTimeScale(1);

    for (const int rate : kFrameRates) {
        game->press(on(50, 60));
        // Drops the press from the log, so that the wait below ends with the long press.
        events();
        EXPECT_NEAR(stepsUntil(rate, [this] { return !events().empty(); }), 19, stepsOfFrame(rate)) << rate;
    }
}

// Twenty pixels down make a drag, while the one pixel back is too little for another event. Once
// dragged, the touch gets no long press in 30 frames and no click, though it is lifted where it
// began.
TEST_F(ChessLayerTest, ADragIsNeitherALongPressNorAClick) {
    start(640, 400);
    game->press(on(50, 60));
    game->move(on(50, 80));
    game->move(on(50, 79));
    StartedGame::frames(30);
    game->lift(on(50, 60));
    EXPECT_THAT(events(), ElementsAre("press 50,60", "drag 50,80", "release 50,60"));

    // A release that the screen takes is not followed by a click.
    board->takesRelease = true;
    game->press(on(50, 60));
    game->lift(on(50, 60));
    EXPECT_THAT(events(), ElementsAre("press 50,60", "release 50,60"));
}

// Forty frames are more than twice what a long press needs, so a touch still remembered would
// show.
TEST_F(ChessLayerTest, ACancelledTouchLeavesNothingBehind) {
    start(640, 400);
    game->press(on(50, 60));
    events();
    StartedGame::events().touchCancelled(0);
    StartedGame::frames(40);
    EXPECT_THAT(events(), IsEmpty());
}

// Two frames at a time scale of 5 make ten steps, and each of them both ticks and paints the
// screen.
TEST_F(ChessLayerTest, EveryStepIsPainted) {
    start(640, 400);
    Director::instance().setTimeScale(5);
    StartedGame::frames(2);
    EXPECT_EQ(board->paintings, 10);
    EXPECT_EQ(board->count, 10);
}

}  // namespace
