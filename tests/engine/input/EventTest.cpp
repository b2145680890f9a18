/*
 * Sends touches, keys and custom events through the dispatcher and compares who heard them, and in
 * which order. Listeners made by the fixture write their name to heard; press clears that list
 * first and leaves the finger down, while tap also lifts it and gives the first hearer, or nothing
 * if the tap was held back. Ears take a touch wherever it lands, but buttons check their own area.
 * Several tests pin down when a quick second tap is held back because something else has come
 * under the finger.
 */
#include "engine/input/Event.h"

#include <gmock/gmock.h>

#include "engine/draw/Shapes.h"
#include "support/PlainStage.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class EventTest : public testing::Test {
protected:
    /// A node that writes down what it hears.
    Node* ear(Node* parent, std::string name, int z = 0, bool swallows = false, bool claims = true) {
        Node* node = Node::create();
        parent->addChild(node, z);
        auto* listener = make<TouchListener>();
        // The handlers capture copies, since name and claims are gone by the time a touch comes.
        listener->onBegan = [=, this](Touch&) {
            heard.push_back(name);
            return claims;
        };
        listener->onMoved = [=, this](Touch&) { heard.push_back(name + " moved"); };
        listener->onEnded = [=, this](Touch&) { heard.push_back(name + " ended"); };
        listener->onCancelled = [=, this](Touch&) { heard.push_back(name + " cancelled"); };
        listener->setSwallow(swallows);
        PlainStage::events().add(listener, node);
        // Lets a test adjust the listener just made; the next ear replaces it.
        lastListener = listener;
        return node;
    }
    std::vector<std::string> press(Vec2 point = {100, 100}) {
        heard.clear();
        stage.press(point);
        return heard;
    }

    /// An ear as large as the scene, in front of all others.
    Node* screen(std::string name, TouchListener::Cover cover = TouchListener::Cover::Screen) {
        Node* node = ear(&stage.scene(), std::move(name), 0, true);
        node->setContentSize(stage.scene().contentSize());
        lastListener->setCover(cover);
        return node;
    }
    /// 40 units wide and high, in front of all screens.
    Node* button(const std::string& name, Vec2 corner) {
        Node* node = ear(&stage.scene(), name, 1, true);
        node->setContentSize({40, 40});
        node->setPosition(corner);
        lastListener->onBegan = [=, this](Touch& touch) {
            // The dispatcher minds hidden ancestors but not a hidden node itself, so the handler
            // has to check that.
            if (!node->isVisible() || !touch.isOn(*node)) return false;
            heard.push_back(name);
            return true;
        };
        return node;
    }
    /// Who hears a tap now.
    std::string tap(Vec2 point = {100, 100}) {
        // A copy from before the lift, which adds the ended entries to heard.
        const auto hearers = press(point);
        stage.lift();
        return hearers.empty() ? "" : hearers.front();
    }

    PlainStage stage;
    std::vector<std::string> heard;
    TouchListener* lastListener = nullptr;
};

TEST_F(EventTest, FrontMostListenersComeFirstUpToOneThatSwallows) {
    Node* parent = ear(&stage.scene(), "parent");
    ear(parent, "behind parent", -1);
    ear(parent, "child");
    ear(parent, "later child");
    ear(parent, "raised child", 1);
    // It would swallow, but it claims nothing, so the touch goes on to the others and its end is
    // not reported here.
    ear(&stage.scene(), "refuses", 2, true, false);
    EXPECT_THAT(press(),
                ElementsAre("refuses", "raised child", "later child", "child", "parent", "behind parent"));
    heard.clear();
    stage.lift();
    EXPECT_THAT(heard, ElementsAre("raised child ended", "later child ended", "child ended", "parent ended",
                                   "behind parent ended"));

    // It has the same z as the later child but was added after it, so it comes right behind the
    // raised one and shuts out the rest.
    ear(parent, "wall", 0, true);
    EXPECT_THAT(press(), ElementsAre("refuses", "raised child", "wall"));
    stage.lift();
    lastListener->setSwallow(false);
    EXPECT_THAT(press(), testing::Contains("parent"));
}

TEST_F(EventTest, HiddenAncestorsAndClippingKeepTouchesOut) {
    Node* hidden = ear(&stage.scene(), "hidden");
    hidden->setVisible(false);
    ear(hidden, "below hidden");
    Node* window = ClipRectNode::create({50, 50});
    window->setPosition(100, 100);
    stage.scene().addChild(window);
    ear(window, "clipped");

    EXPECT_THAT(press({120, 120}), ElementsAre("clipped", "hidden"));
    heard.clear();
    stage.move({300, 300});  // a claimed touch may leave
    stage.lift();
    EXPECT_THAT(heard, ElementsAre("clipped moved", "hidden moved", "clipped ended", "hidden ended"));
    // The clip rectangle begins at 100, so this point is one unit outside.
    EXPECT_THAT(press({99, 120}), ElementsAre("hidden"));
}

TEST_F(EventTest, ANewFingerTakesOver) {
    ear(&stage.scene(), "ear");
    press();
    auto& events = PlainStage::events();
    // The stage presses with finger 0. Finger 7 cancels that touch, and what finger 0 does
    // afterwards reaches nobody.
    events.touchBegan(7, {});
    EXPECT_THAT(heard, ElementsAre("ear", "ear cancelled", "ear"));
    heard.clear();
    stage.move({110, 100});
    stage.lift();
    events.touchCancelled(0);
    EXPECT_THAT(heard, ElementsAre()) << "the first one is no longer heard";
    events.touchMoved(7, {1, 1});
    events.touchEnded(7, {});
    EXPECT_THAT(heard, ElementsAre("ear moved", "ear ended"));
    heard.clear();
    press();
    events.touchCancelled(0);
    stage.lift();
    EXPECT_THAT(heard, ElementsAre("ear", "ear cancelled"));
}

TEST_F(EventTest, AListenerAddedDuringATouchGetsNothingOfIt) {
    Node* opener = ear(&stage.scene(), "opener");
    lastListener->onMoved = nullptr;
    lastListener->onBegan = [&](Touch&) {
        ear(&stage.scene(), "opened by press", 1);
        return true;
    };
    lastListener->onEnded = [&](Touch&) { ear(&stage.scene(), "opened by release", 2); };
    press();
    stage.move({110, 100});
    stage.lift();
    EXPECT_THAT(heard, ElementsAre());
    opener->removeFromParent();
    EXPECT_THAT(press(), ElementsAre("opened by release", "opened by press"));
}

TEST_F(EventTest, ARemovedNodeFallsSilentAndHearsAgainWhenItIsBack) {
    // The reference keeps the node alive off the scene. Its listener stays with it, so adding the
    // node back is enough to hear again.
    const Ref<Node> node = ear(&stage.scene(), "ear");
    press();
    heard.clear();
    node->removeFromParent();
    stage.move({110, 100});
    EXPECT_THAT(heard, ElementsAre());
    stage.lift();
    EXPECT_THAT(heard, ElementsAre("ear cancelled")) << "else it would take the next touch for this one";
    EXPECT_THAT(press(), ElementsAre());
    stage.lift();
    stage.scene().addChild(node);
    EXPECT_THAT(press(), ElementsAre("ear"));
}

TEST_F(EventTest, AScreenThatClosesInItsOwnHandlerStillClaimsTheTouch) {
    ear(&stage.scene(), "behind");
    Node* screen = ear(&stage.scene(), "screen", 0, true);
    // The name is captured by value and too long to be stored in the string object itself, so
    // reading it after the callable's destruction would touch freed memory.
    lastListener->onBegan = [&, name = std::string("a name long enough to live on the heap")](Touch&) {
        PlainStage::events().remove(lastListener);
        lastListener->onBegan = nullptr;
        screen->removeFromParent();
        heard.push_back(name);  // the callable is still there
        return true;
    };
    EXPECT_THAT(press(), ElementsAre("a name long enough to live on the heap"));
    // A frame passes with the finger still down, so the touch has to survive whatever that frame
    // lets go of.
    PlainStage::frames();
    stage.lift();
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_THAT(press(), ElementsAre("behind"));
}

TEST_F(EventTest, AQuickSecondTapPressesNothingThatTheFirstBroughtToTheFront) {
    // Still too few to see what has come up, while 2 more are enough below, so the wait ends at 16
    // or 17 frames.
    constexpr int kFramesToSee = 15;
    const Ref<Node> city = screen("city");
    EXPECT_EQ(tap(), "city");
    PlainStage::frames(200);  // a slow reply
    Node* shop = screen("shop");
    EXPECT_EQ(tap(), "") << "it has yet to be drawn";
    PlainStage::frames();
    // 120 is 20 away from the tap that counted, at 100, and 140 is 40 away; the distance that
    // makes another place lies between.
    EXPECT_EQ(tap({120, 100}), "");
    EXPECT_EQ(tap({140, 100}), "shop") << "nobody means the old place there";
    EXPECT_EQ(tap({140, 100}), "shop") << "one tap has been meant for it";

    shop->removeFromParent();
    Director::instance().setTimeScale(4);
    PlainStage::frames(kFramesToSee);
    EXPECT_EQ(tap({140, 100}), "")
        << "the city is uncovered, and a fast battle leaves no less time to see it";
    PlainStage::frames(2);
    EXPECT_EQ(tap({140, 100}), "city");
    // The director is shared, so the scale has to go back for the tests that follow.
    Director::instance().setTimeScale(1);
}

TEST_F(EventTest, AnArrowTurnsPagesAsQuicklyAsItIsTapped) {
    button("arrow", {80, 80});
    for (int i = 0; i < 3; ++i) {
        // Each page is new, but the arrow in front of it stays, and the tap is judged by what it
        // hits.
        Node* page = screen("page");
        PlainStage::frames();
        EXPECT_EQ(tap(), "arrow");
        page->removeFromParent();
    }
}

TEST_F(EventTest, AQuickSecondTapPressesNoButtonThatCameUnderTheFinger) {
    constexpr int kFramesToSee = 16;
    screen("map");
    Node* wait = button("wait", {80, 80});
    wait->setVisible(false);
    EXPECT_EQ(tap(), "map");
    wait->setVisible(true);
    PlainStage::frames();
    EXPECT_EQ(tap(), "");
    EXPECT_EQ(tap({75, 100}), "map") << "beside it nothing has changed";
    PlainStage::frames(kFramesToSee);
    EXPECT_EQ(tap(), "wait");
    wait->setVisible(false);
    EXPECT_EQ(tap(), "map") << "it was there, all around the button";
}

TEST_F(EventTest, NeighboursArePressedInQuickSuccession) {
    screen("shop");
    button("minus", {80, 80});
    button("plus", {120, 80});
    for (int i = 0; i < 2; ++i) {
        // The points are just 10 apart, but both buttons were there before the first tap, so
        // closeness alone holds nothing back.
        EXPECT_EQ(tap({115, 100}), "minus");
        PlainStage::frames();
        EXPECT_EQ(tap({125, 100}), "plus");
        PlainStage::frames();
    }
}

TEST_F(EventTest, AFingerThatMovedMadeNoTap) {
    screen("page");
    press();
    // 60 away and back to 10: the farthest point counts and not the place of the lift, so no tap
    // is noted and the next page hears a press even before it is drawn.
    stage.move({160, 100});
    stage.move({110, 100});
    stage.lift();
    screen("next page");
    EXPECT_THAT(press(), ElementsAre("next page")) << "the next stroke turns it, too";
}

TEST_F(EventTest, PagesAreTappedAwayAtOnceAndVeilsDontCount) {
    screen("battle");
    tap();
    for (const char* line : {"line", "next line"}) {
        // A page takes a tap as soon as it has been drawn, where an ordinary screen would still
        // hold it back.
        Node* talk = screen(line, TouchListener::Cover::Page);
        PlainStage::frames();
        EXPECT_EQ(tap(), line);
        talk->removeFromParent();
        // 12 frames are too few, so the battle still counts as newly uncovered when the loop ends.
        PlainStage::frames(12);  // the battle shows for a moment
    }
    EXPECT_EQ(tap(), "") << "a tap too many doesn't get into the battle";
    PlainStage::frames(20);
    EXPECT_EQ(tap(), "battle");

    Node* wait = screen("wait", TouchListener::Cover::Veil);
    PlainStage::frames();
    EXPECT_EQ(tap(), "wait");
    wait->removeFromParent();
    EXPECT_EQ(tap(), "battle") << "the player has seen it all the time";
}

TEST_F(EventTest, ExitsArePressedAtOnceAfterOneAnotherOnly) {
    const auto exit = [this](const std::string& name) {
        Node* const arrow = button(name, {80, 80});
        lastListener->setCover(TouchListener::Cover::Exit);
        return arrow;
    };
    const auto cover = [this](const std::string& name) {
        // It has the same z as the exits but is added later, so it lies in front of the arrow that
        // is already there.
        Node* const node = ear(&stage.scene(), name, 1, true);
        node->setContentSize(stage.scene().contentSize());
        return node;
    };
    exit("leave map");
    Node* dialog = cover("dialog");
    EXPECT_EQ(tap(), "dialog");
    dialog->removeFromParent();
    PlainStage::frames();
    EXPECT_EQ(tap(), "") << "the tap was meant to close the dialog";

    Node* stages = cover("stages");
    Node* arrow = exit("leave stages");
    PlainStage::frames(20);
    // This tap hits an exit, which is why the exit uncovered next may be pressed without a wait;
    // after the tap on the dialog it was refused.
    EXPECT_EQ(tap(), "leave stages");
    stages->removeFromParent();
    arrow->removeFromParent();
    PlainStage::frames();
    EXPECT_EQ(tap(), "leave map");
}

TEST_F(EventTest, ATouchKnowsItsPlaceInViewSceneAndNode) {
    Node* node = ear(&stage.scene(), "ear");
    node->setPosition(50, 20);
    node->setScale(2);
    lastListener->onEnded = [&](Touch& touch) {
        // View rows count down from the top of a height of 400, so 340 is 60 in the scene. In the
        // node that makes (90 - 50) / 2 and (60 - 20) / 2, both 20.
        EXPECT_EQ(touch.inView, (Vec2{90, 340}));
        EXPECT_EQ(touch.location(), (Vec2{90, 60}));
        EXPECT_EQ(touch.locationIn(*node), (Vec2{20, 20}));
        EXPECT_EQ(touch.previous(), (Vec2{80, 60}));
        EXPECT_EQ(touch.start(), (Vec2{70, 60}));
        heard.push_back("checked");
    };
    press({70, 60});
    stage.move({80, 60});
    PlainStage::events().touchEnded(0, {90, 340});
    // Without this the test would pass even if the handler and its checks did not run.
    EXPECT_EQ(heard.back(), "checked");
}

TEST_F(EventTest, KeysGoByPriorityThenOrderAndMayChangeTheListeners) {
    auto& events = PlainStage::events();
    const auto listen = [&](std::string name, int priority) {
        auto* listener = make<KeyListener>();
        listener->onReleased = [=, this](Key) { heard.push_back(name); };
        events.add(listener, priority);
        return listener;
    };
    KeyListener* first = listen("first", 1);
    KeyListener* second = listen("second", 1);
    listen("urgent", -1);
    events.keyReleased(Key::Back);
    EXPECT_THAT(heard, ElementsAre("urgent", "first", "second"));

    heard.clear();
    // Changes the list in the middle of a key: second falls silent at once, while new waits for
    // the next key. On that key second is removed once more, which has to do no harm.
    first->onReleased = [&](Key) {
        events.remove(second);
        listen("new", 5);
    };
    events.keyReleased(Key::Back);
    EXPECT_THAT(heard, ElementsAre("urgent"));
    events.keyReleased(Key::Back);
    EXPECT_THAT(heard, ElementsAre("urgent", "urgent", "new"));
}

TEST_F(EventTest, CustomEventsCarryTheirPayloadByName) {
    auto& events = PlainStage::events();
    int sum = 0;
    // Captured by reference, because the number is known only after the first handler has been
    // added.
    int second = 0;
    events.addCustom("paid", [&](void* payload) {
        sum += *static_cast<int*>(payload);
        events.removeCustom(second);
        events.addCustom("paid", [&](void*) { sum += 1000; });
    });
    second = events.addCustom("paid", [&](void*) { sum += 100; });
    events.addCustom("other", [&](void*) { sum += 10000; });
    int five = 5;
    events.dispatchCustom("paid", &five);
    // Just the 5 arrives: second was removed before its turn, the 1000 was added too late for this
    // dispatch, and the 10000 belongs to another name.
    EXPECT_EQ(sum, 5);
}

}  // namespace
