/*
 * Drives countdowns, toasts, closing at the day's end and gains with a clock and frames that the
 * tests move themselves. Deadline::skip lets time pass without drawing, so a check after it first
 * needs frames in which the nodes notice. What is on screen is read back as label texts.
 */
#include "KitStage.h"
#include "app/nodes/VxLayer.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Gains.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using TimersTest = KitStage;

TEST_F(TimersTest, ACountdownGoesOnInTheBackgroundAndEndsOnce) {
    int ends = 0;
    // 90061 is 86400 + 3600 + 60 + 1; a day less leaves 3661, which is shown without the part for
    // days.
    put(Countdown::create({}, {}))->start(90'061, [&ends] { ++ends; });
    EXPECT_THAT(texts(), ElementsAre("1:01:01:01"));
    Director::instance().pause();
    Deadline::skip(86'400);
    Director::instance().resume();
    frames();
    EXPECT_THAT(texts(), ElementsAre(testing::StartsWith("01:01:0")));
    EXPECT_EQ(ends, 0);
    // More than what is left, so the display must stop at zero, and the extra frames would reveal
    // a second end.
    Deadline::skip(10'000);
    frames(3);
    EXPECT_THAT(texts(), ElementsAre("00:00:00"));
    EXPECT_EQ(ends, 1);
}

TEST_F(TimersTest, ToastsComeABeatApartAndQueueBehindEachOther) {
    Node* const screen = put(Node::create());
    bool ended = false;
    playGainToasts(screen, {"a"});
    playGainToasts(screen, {"b"}, [&ended] { ended = true; });
    // A beat is about 48 frames: "a" is there by 50, "b" by 98, and the end comes one beat after
    // the last toast.
    frames(46);
    EXPECT_TRUE(texts().empty());
    frames(4);
    EXPECT_THAT(texts(), ElementsAre("a"));
    frames(48);
    EXPECT_THAT(texts(), ElementsAre("a", "b"));
    EXPECT_FALSE(ended);
    frames(48);
    EXPECT_TRUE(ended);
}

TEST_F(TimersTest, ToastsEndWithTheirScreen) {
    Node* const screen = put(Node::create());
    playGainToasts(screen, {"a"}, [] { ADD_FAILURE(); });
    screen->removeFromParent();
    frames(100);
    EXPECT_TRUE(texts().empty());
}

TEST_F(TimersTest, AScreenClosesWithTheDayOnceNothingLiesOnItOrOverIt) {
    constexpr int kMidnight = (24 + 16) * 3600;  // at the server
    Deadline::stopTime(kMidnight - 1);
    Node* const screen = put(VxLayer::create());
    int ends = 0;
    atDayEnd(screen, [&ends] { ++ends; });
    frames(2);
    EXPECT_EQ(ends, 0);
    Deadline::skip(1);

    Node* const editor = addTo(screen, VxLayer::create());
    frames(2);
    // No frame runs between removing one cover and adding the next, since a single uncovered frame
    // would already close the screen.
    editor->removeFromParent();
    Node* const above = put(VxLayer::create());
    frames(2);
    above->removeFromParent();
    addWaitLayer(true);
    frames(2);
    EXPECT_EQ(ends, 0);
    removeWaitLayer();
    frames(2);
    EXPECT_EQ(ends, 1);

    // Now the day has ended for a server whose clock is late, too.
    Deadline::skip(300);
    frames(2);
    EXPECT_EQ(ends, 2);
    // 300 + 86000 stays 100 seconds short of the next midnight; the 400 further down pass it by
    // 300.
    Deadline::skip(86'000);
    frames(2);
    EXPECT_EQ(ends, 2);

    const Ref<Node> another = put(VxLayer::create());
    atDayEnd(another);
    Deadline::skip(400);
    frames(2);
    EXPECT_FALSE(another->isRunning());
}

TEST(Gains, GoIntoTheGameAndTheBarsAtOnce) {
    struct Bar : EventDelegate {
        virtual ~Bar() = default;
        // Copies the gold at the moment of the call, so the test fails if the bars are told before
        // history is updated.
        void updateShow(int) override { gold = history->gold; }
        int gold = 0;
    } bar;
    const OnlineStage stage;
    ITools::getInstance()->addTitleBar(0, &bar);
    Json::Value result;
    result["gold"] = 300;
    applyGains(nullptr, result);
    EXPECT_EQ(bar.gold, 300);
    PlainStage::frames(50);
    EXPECT_EQ(OnlineStage::shown<Label>().size(), 1u);
}

}  // namespace
