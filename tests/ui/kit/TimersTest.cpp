#include "KitStage.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/Gains.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using TimersTest = KitStage;

TEST_F(TimersTest, ACountdownGoesOnInTheBackgroundAndEndsOnce) {
    int ends = 0;
    put(Countdown::create({}, {}))->start(90'061, [&ends] { ++ends; });
    EXPECT_THAT(texts(), ElementsAre("1:01:01:01"));
    Director::instance().pause();
    Deadline::skip(86'400);
    Director::instance().resume();
    frames();
    EXPECT_THAT(texts(), ElementsAre(testing::StartsWith("01:01:0")));
    EXPECT_EQ(ends, 0);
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

TEST(Gains, GoIntoTheGameAndTheBarsAtOnce) {
    struct Bar : EventDelegate {
        virtual ~Bar() = default;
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
