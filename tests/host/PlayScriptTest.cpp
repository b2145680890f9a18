/*
 * Runs short play scripts against a small stage and checks taps, failures and timing. A script is
 * parsed when it is built and then played in a session; mistakes in its text and failed checks
 * both arrive as a ScriptFailure that names file and line. The fixture turns that into a string,
 * so an empty result means the script passed, and its buttons add a letter each to a log that
 * shows the order of taps. The remaining tests cover the count of living objects, replies that are
 * held back and the guard against endless loops.
 */
#include "host/play/PlayScript.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <sstream>

#include "app/nodes/VxLayer.h"
#include "base/Deadline.h"
#include "data/FunctionConst.h"
#include "engine/draw/Label.h"
#include "engine/draw/Shapes.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Event.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Menu.h"
#include "host/play/Watchdog.h"
#include "net/ITools.h"
#include "support/Stage.h"

using namespace engine;
using testing::HasSubstr;

namespace {

// Parsing happens here, so a mistake in the text throws before anything is played.
host::PlayScript script(const std::string& text) {
    std::istringstream stream(text);
    return {stream, "test.play"};
}

/// A screen with buttons that note their taps.
class Played : public testing::Test {
protected:
    Played() { stage.scene().addChild(screen); }
    // A failed check leaves this picture in the working directory. Removing a file that isn't
    // there is no error.
    ~Played() override { std::filesystem::remove("failed.png"); }

    /// The failure; empty when there is none.
    std::string play(const std::string& text) try {
        // Building the script inside the try block turns mistakes in its text into a returned
        // message as well.
        host::Session session;
        session.begin(stage.window());
        script(text).play(session);
        return "";
    } catch (const host::ScriptFailure& failure) {
        return failure.what();
    }

    Menu* addButton(const std::string& text, Vec2 position, char note, Node* parent = nullptr) {
        Menu* const menu = Menu::create(
            {MenuItem::create(Label::create(text, 20), nullptr, [this, note](MenuItem*) { taps += note; })});
        menu->setPosition(position);
        (parent ? parent : screen)->addChild(menu);
        return menu;
    }

    Stage stage;
    // Created after the stage, since members are set up in the order of their declaration.
    VxLayer* const screen = VxLayer::create();
    std::string taps;
};

}  // namespace

TEST(PlayScript, MistakesNameTheirLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"wait 3\n\n# note\njump 3\n", "test.play:4: unknown command \"jump\""},
        {"tap 3", "test.play:1: expected X and Y"},
        {"tap 3 x", "test.play:1: expected X and Y"},
        {"wait -1", "test.play:1: expected a number of frames"},
        {"wait 1 2", "test.play:1: too much after \"wait\""},
        {"key home", "test.play:1: the only key is \"back\""},
        {"wait 1\nshot", "test.play:2: expected a file"},
        {"see \"open", "test.play:1: expected a closing quote"},
        {"gone LogoLayr", "test.play:1: no header of the game has a class LogoLayr"},
        {"open Narnia", "test.play:1: there is no door \"Narnia\""},
        {"include nowhere.play", "test.play:1: can't read nowhere.play"},
        {"each n 1 2\nwait $n", "test.play:1: \"each\" lacks its \"end\""},
        {"try\neach n 1\nend", "test.play:1: \"try\" lacks its \"end\""},
        {"each n 1 x\nwait $n\nend", "test.play:2 (n x): expected a number of frames"},
    };
    for (const auto& [text, message] : cases) {
        try {
            script(text);
            // Reached only if no mistake was found; the remaining cases still run.
            ADD_FAILURE() << text;
        } catch (const host::ScriptFailure& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST_F(Played, TargetsAreTheFrontMostTheNthOrTheNearest) {
    addButton("buy", {400, 303}, 'b');
    addButton("buy", {100, 100}, 'c');
    addButton("buy", {100, 300}, 'a');
    addButton("buy", {400, 100}, 'd');
    addButton("sword", {40, 100}, 's');
    addButton("buy", {250, 200}, 'x')->setVisible(false);
    // The plain tap hits d, added last among the visible ones. Numbers follow reading order, top
    // row first and from the left: a, b, c, d, where heights 300 and 303 count as one row. The one
    // nearest to the sword is c. The hidden button is never counted, so there is no number 5.
    EXPECT_EQ(
        play("tap \"buy\"\neach n 1 2 3 4\ntap \"buy\" $n\nend\ntap \"buy\" near \"sw*\"\ngone \"buy\" 5"),
        "");
    EXPECT_EQ(taps, "dabcdc");
}

TEST_F(Played, ACoveredButtonStaysDead) {
    addButton("buy", {100, 100}, 'a');
    stage.scene().addChild(VxLayer::create());
    // The upper layer takes the touch. The script still passes, because the button shows and a tap
    // only touches the place where it is.
    EXPECT_EQ(play("tap \"buy\""), "");
    EXPECT_EQ(taps, "");
}

TEST_F(Played, WhatNobodyCouldSeeIsGone) {
    Node* const window = ClipRectNode::create({100, 100});
    screen->addChild(window);
    addButton("inside", {50, 50}, 'a', window);
    addButton("clipped", {200, 50}, 'b', window);
    addButton("outside", {900, 50}, 'c');
    addButton("behind", {500, 300}, 'd');
    Node* const backdrop = ColorLayer::create(Color::black(), {300, 200});
    backdrop->setPosition(340, 200);
    stage.scene().addChild(backdrop);
    // Each text is gone for its own reason: clipped lies outside the 100 × 100 window, outside is
    // beyond the stage, behind is under the backdrop, and in is only a part of inside, which is no
    // match. With within 0 the check does not wait.
    EXPECT_EQ(play("see \"inside\"\neach text clipped outside behind in\ngone \"$text\" within 0\nend"), "");
}

TEST_F(Played, ATapWaitsForBlocksToEndAndForItsTargetToRest) {
    // The block ends after 1 second, when the button has been moving for 0.1 and is near x = 100 +
    // 400 × 0.2 = 180. It comes to rest at 500 after 1.4 seconds, and only then may the tap come.
    addButton("buy", {100, 100}, 'a')->runAction(sequence({delay(0.9f), moveBy(0.5f, {400, 0})}));
    ITools::getInstance()->setTouchEnabled(false);
    screen->scheduleOnce(
        "free", [](float) { ITools::getInstance()->setTouchEnabled(true); }, 1);
    screen->schedule("moving", [this](float) {
        // The or binds tighter than the question mark: a frame adds the exclamation mark only when
        // a tap is noted while the button is still short of its goal.
        taps += taps.empty() || screen->children()[0]->position().x > 499 ? "" : "!";
    });
    EXPECT_EQ(play("tap \"buy\""), "");
    EXPECT_EQ(taps, "a");
}

TEST_F(Played, AFailedCheckTellsWhereAndWhatShows) {
    addButton("buy", {100, 100}, 'a');
    EXPECT_THAT(play("see \"buy\"\nsee \"sell\"\ntap \"buy\""),
                HasSubstr("test.play:2: \"sell\" doesn't show\nshown:\n  VxLayer: \"buy\"\npicture: "));
    EXPECT_TRUE(std::filesystem::exists("failed.png"));
    EXPECT_THAT(play("gone \"buy\""), HasSubstr("test.play:1: \"buy\" still shows"));
    EXPECT_EQ(taps, "");
}

TEST_F(Played, AScriptFailsByItself) {
    const auto askInVain = [this] {
        screen->scheduleOnce(
            "ask",
            [](float) {
                Sprite::create("ui/nothing.png");
                Skeleton::create("nobody");
            },
            0);
    };
    askInVain();
    EXPECT_EQ(play("wait 0\nwait 2"),
              "test.play:2: the game found no animation nobody\n"
              "test.play:2: the game found no picture ui/nothing.png\n");
    // The timer fires once, so it has to be set again for the second script.
    askInVain();
    EXPECT_EQ(play("maylack no*\nwait 2"), "");

    ITools::getInstance()->addWaitLayer(true);
    // Excusing every missing thing does not excuse an overlay that is left up.
    EXPECT_THAT(play("maylack *\nwait 1"), HasSubstr("test.play:2: the wait layer stays up"));
}

TEST_F(Played, TheMonkeyFindsButtonsAndRepeatsItself) {
    FunctionConst configuration;  // for the back key
    funConst = &configuration;
    addButton("a", {100, 100}, 'a');
    addButton("b", {500, 300}, 'b');
    ASSERT_EQ(play("maylack *\nmonkey 7 20"), "");
    // Taking the log also empties it, so the second run starts clean and can be compared with the
    // first.
    const std::string first = std::exchange(taps, "");
    EXPECT_GE(first.size(), 4u);
    ASSERT_EQ(play("maylack *\nmonkey 7 20"), "");
    EXPECT_EQ(taps, first);

    // Ending the director in the middle of a run has to stop the script without a failure.
    screen->addChild(Menu::create({MenuItem::create(Label::create("quit", 20), nullptr,
                                                    [](MenuItem*) { Director::instance().end(); })}));
    EXPECT_EQ(play("maylack *\nmonkey 7 20\nwait 1"), "");
    funConst = nullptr;
}

TEST_F(Played, TheMonkeyComplainsOfADeadEndAndOfAnOverlayThatStays) {
    FunctionConst configuration;
    funConst = &configuration;
    EXPECT_THAT(play("maylack *\nmonkey 1 200"), HasSubstr("test.play:2: nothing answers the monkey"));
    ITools::getInstance()->addLoading();
    EXPECT_THAT(play("maylack *\nmonkey 1 20\nwait 1"),
                HasSubstr("test.play:2: the loading overlay stays up"));
    funConst = nullptr;
}

TEST_F(Played, TryGivesUpWhatDoesNotShowButNoOtherFailure) {
    addButton("buy", {100, 100}, 'a');
    EXPECT_EQ(play("try\ntry\nsee \"sell\" within 0\ntap \"buy\"\nend\ntap \"buy\"\nend"), "");
    EXPECT_EQ(taps, "a");
    ITools::getInstance()->setTouchEnabled(false);
    EXPECT_THAT(play("try\ntap \"buy\"\nend\nwait 1"), HasSubstr("test.play:2: a touch block stays up"));
}

TEST(Census, NamesWhatOutlivesItsScreen) {
    const Stage stage;
    host::Census census;
    const Ref<Node> old = Node::create();
    // The first call sets the level to compare with, so this node is not named later.
    EXPECT_EQ(census.growth(), "");
    std::vector<Ref<Object>> kept{Label::create("left", 20), Node::create(), delay(1), delay(2), delay(3)};
    // Nothing but the pool holds this sprite, so draining the pool destroys it and it must not be
    // counted.
    Sprite::create();
    drainAutoreleasePool();
    EXPECT_EQ(census.growth(), "\n  1 Label\n  1 Node\n  2 Wait");
    kept.clear();
    EXPECT_EQ(census.growth(), "");
}

TEST(Census, NamesWhatPilesUpUnderAndInAScreen) {
    const Stage stage;
    host::Census census;
    const Ref<Node> scene = Node::create();
    Node *const screen = Node::create(), *const ticker = Sprite::create();
    for (Node* node : {screen, ticker}) scene->addChild(node);
    const auto growth = [&] { return census.growthAround(*screen, typeid(Sprite)); };
    EXPECT_EQ(growth(), "");
    for (Node* node : {screen, ticker}) node->addChild(Node::create());
    EXPECT_EQ(growth(), "");
    scene->addChild(Label::create("under it", 20), -1);
    // With the child added before, the screen now has 101, and 61 are named: 40 pass without a
    // word.
    for (int i = 0; i < 100; ++i) screen->addChild(Node::create());
    EXPECT_EQ(growth(), "\n  1 Label\n  61 in Node");
}

TEST(SlowLine, HoldsTheSameRepliesBackForTheSameSeed) {
    const Stage stage;
    const auto arrivals = [](int seed) {
        host::Session session;
        session.slowLine.start(seed);
        std::vector<int> frames(12, -1);
        int frame = 0;
        for (int& arrival : frames)
            httpPost({"no address"}, [&arrival, &frame](const HttpResponse&) { arrival = frame; });
        // The callbacks write into locals of this function, so it must not return before the last
        // reply is in. A reply during the first frame notes 0, because the count is raised
        // afterwards.
        for (; session.awaitsReply(); ++frame) session.frames(1);
        return frames;
    };
    const std::vector<int> frames = arrivals(1);
    EXPECT_EQ(std::ranges::min(frames), 0);
    EXPECT_GT(std::ranges::max(frames), 60);
    EXPECT_EQ(arrivals(1), frames);
    EXPECT_NE(arrivals(2), frames);
}

TEST(SlowLine, LateRepliesTakeFramesAndTheGamesClockGoesWithThem) {
    const Stage stage;
    host::Session session;
    // With 1, the first matching reply comes at once and the second is held back.
    session.slowLine.delay("late", 1);
    std::vector<std::string> order;
    for (const char* name : {"late", "late", "soon"})
        httpPost({std::string("no address/") + name},
                 [&order, name](const HttpResponse&) { order.emplace_back(name); });
    const Deadline deadline = Deadline::in(10);
    session.frames(1);
    EXPECT_THAT(order, testing::ElementsAre("late", "soon"));
    // The held reply needs 180 frames, 3 seconds at 60 a second. After 1 + 178 = 179 frames about
    // 7.02 seconds are left, given as 8; one more frame makes it 7 and brings the reply.
    session.frames(178);
    EXPECT_EQ(order.size(), 2);
    EXPECT_EQ(deadline.secondsLeft(), 8);
    session.frames(1);
    EXPECT_EQ(order.size(), 3);
    EXPECT_EQ(deadline.secondsLeft(), 7);
}

TEST(WatchdogDeathTest, EndsAnEndlessLoop) {
    const auto spin = [] {
        host::abortAfterProcessorSeconds(1);
        // The volatile flag keeps the compiler from dropping or assuming away the empty loop.
        for (volatile bool forever = true; forever;) {
        }
    };
    // This style runs the test program anew for the child process, and it must be chosen before
    // the death test starts.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_DEATH(spin(), "the game hangs");
}

TEST(PlayScript, PlaysThePersonInFrontOfTheScreen) {
    Stage stage;
    std::ostringstream log;
    int frame = 0;
    const auto note = [&](const char* what) {
        return [&, what](const Touch& touch) {
            log << what << touch.inView.x << ',' << touch.inView.y << '@' << frame << ' ';
        };
    };
    TouchListener* touches = make<TouchListener>();
    touches->onBegan = [&](const Touch& touch) {
        note("down")(touch);
        return true;
    };
    touches->onMoved = note("move");
    touches->onEnded = note("up");
    Director::instance().events().add(touches, &stage.scene());
    KeyListener* keys = make<KeyListener>();
    keys->onReleased = [&](Key key) { log << "key" << static_cast<int>(key) << '@' << frame; };
    Director::instance().events().add(keys, 1);
    stage.scene().schedule("count", [&](float) { ++frame; });

    const std::string picture = testing::TempDir() + "/shot.png";
    host::Session session;
    session.begin(stage.window());
    // A tap lasts one frame and one more passes before the next gesture: down at 10, up at 11,
    // next down at 12. The drag covers half its way in each of its 2 frames. quit ends the script,
    // so wait 9 adds nothing to the 38 frames.
    script("wait 10\ntap 5 7\nhold 1 2 20\ndrag 0 0 10 20 2\nkey back\nshot \"" + picture +
           "\"\nquit\nwait 9")
        .play(session);
    EXPECT_EQ(
        log.str(),
        "down5,7@10 up5,7@11 down1,2@12 up1,2@32 down0,0@33 move5,10@34 move10,20@35 up10,20@35 key6@37");
    EXPECT_EQ(frame, 38);
    // Removing succeeds only if the shot was really written.
    EXPECT_TRUE(std::filesystem::remove(picture));
}
