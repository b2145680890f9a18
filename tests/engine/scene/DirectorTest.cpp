/*
 * Drives the director with frames of chosen lengths and checks how many fixed steps each one turns
 * into. Counter, a layer, counts its updates and asks the director during each whether the step is
 * a shown or a painted one. Other tests cover the real-time clock, the mapping of touches to the
 * design area, and the replacement of a scene from within its own timer. The director is a
 * singleton, so a time scale or a remainder of time carries over from one frame() call to the
 * next.
 */
#include "engine/scene/Director.h"

#include <gtest/gtest.h>

#include "engine/scene/Action.h"
#include "engine/scene/Layer.h"
#include "engine/services/Tasks.h"
#include "support/FrameRates.h"

using namespace engine;

namespace {

struct FixedView : View {
    explicit FixedView(Size frame) : size(frame) {}
    Size frameSize() const override { return size; }
    void present() override {}
    void setTextInput(bool) override {}
    Size size;
};

class Counter : public Layer {
public:
    void update(float) override {
        ++updates;
        if (Director::instance().isShownStep()) ++shown;
        if (Director::instance().isPaintedStep()) ++painted;
    }
    void paint() override { ++paints; }
    int updates = 0, shown = 0, painted = 0, paints = 0;
};

}  // namespace

TEST(Director, RunsWholeStepsAtAHigherTimeScale) {
    const Ref<Counter> node = makeInit<Counter>();
    const Ref<Scene> scene = Scene::create();
    scene->addChild(node);
    Director& director = Director::instance();
    director.runScene(scene);
    node->scheduleUpdate();
    node->setPaints(true);
    int game = 0, real = 0;
    node->schedule(
        "game", [&](float) { ++game; }, 1);
    node->schedule(
        "real", [&](float) { ++real; }, 1, Clock::Real);
    // Sixty frames of ten steps make 600 updates. Game time passes ten seconds, while the real
    // clock counts just the 60 shown steps, which is one second.
    director.setTimeScale(10);
    for (int i = 0; i < 60; ++i) director.frame();
    EXPECT_EQ(node->updates, 600);
    EXPECT_EQ(node->paints, 600);
    EXPECT_EQ(node->shown, 60);
    EXPECT_EQ(game, 10);
    EXPECT_EQ(real, 1);
    // A hidden node is still updated but no longer painted.
    node->setVisible(false);
    director.frame();
    EXPECT_EQ(node->updates, 610);
    EXPECT_EQ(node->paints, 600);
}

TEST(Director, TimeIsTheSameAtAnyFrameRate) {
    for (const int rate : kFrameRates) {
        Director& director = Director::instance();
        director.runScene(Scene::create());
        Node& node = *director.scene();
        int heartbeats = 0;
        node.schedule(
            "heartbeat", [&](float) { ++heartbeats; }, 1, Clock::Real);
        // The move covers 630 units in 10.5 s, or 630 steps, so one unit a step, and the heartbeat
        // fits in ten times.
        node.runAction(moveBy(10.5f, {630, 0}));
        EXPECT_EQ(stepsUntil(rate, [&] { return node.position().x == 630; }), 630) << rate;
        EXPECT_EQ(heartbeats, 10) << rate;
        // Time left over at one frame rate must not count for the next, so each rate gets the
        // director anew.
        Director::shutDown();
    }
}

TEST(Director, AQuickDisplayShowsStepsAtAnEvenPace) {
    Director& director = Director::instance();
    const Ref<Counter> node = makeInit<Counter>();
    director.runScene(Scene::create());
    director.scene()->addChild(node);
    node->scheduleUpdate();
    const auto stepsIn = [&](float length) {
        const int before = node->updates;
        director.frame(length * Director::kStep);
        return node->updates - before;
    };
    // The clock is read a little early or late.
    constexpr float kTremble[] = {0.02f, -0.03f, -0.01f, 0.04f, 0.01f, -0.02f, 0.03f};
    float read = 0;
    std::string steps;
    for (int i = 0; i < 40; ++i) {
        // Readings lie half a step apart, give or take the tremble. Just rounding down would turn
        // the first four, 0.52, 0.97, 1.49 and 2.04, into 0, 0, 1 and 1 steps, which is the uneven
        // pace ruled out below.
        const float now = 0.5f * static_cast<float>(i + 1) + kTremble[static_cast<size_t>(i) % 7];
        steps += std::to_string(stepsIn(now - std::exchange(read, now)));
    }
    // The search begins at the fifth frame, which leaves the director four frames to settle.
    EXPECT_EQ(steps.find("11", 4), std::string::npos) << steps;
    EXPECT_EQ(steps.find("00", 4), std::string::npos) << steps;
    Director::shutDown();
}

TEST(Director, ASlowFrameTakesTheStepsThatItLasted) {
    const Ref<Counter> node = makeInit<Counter>();
    const Ref<Scene> scene = Scene::create();
    scene->addChild(node);
    Director& director = Director::instance();
    director.runScene(scene);
    node->scheduleUpdate();
    const auto stepsIn = [&](std::initializer_list<float> frames) {
        // The counters start from zero for each row, so a later look at shown concerns the last
        // row alone.
        node->updates = node->shown = node->painted = 0;
        for (const float length : frames) director.frame(length * Director::kStep);
        EXPECT_EQ(node->painted, static_cast<int>(frames.size()));
        return node->updates;
    };
    EXPECT_EQ(stepsIn({1.5f, 1.5f, 1.5f, 1.5f}), 6) << "what is left over counts for the next one";
    // Three updates with three painted steps mean that no step of this row went unpainted,
    // although the frames differ in length.
    EXPECT_EQ(stepsIn({0.3f, 1.7f, 1}), 3);
    EXPECT_EQ(stepsIn({600}), 4) << "a long stop isn't made up for";
    director.setTimeScale(5);
    // Five steps of frame time and one left from before are six, and each runs five times at this
    // scale. Only six of the 30 are shown.
    EXPECT_EQ(stepsIn({1, 2, 2}), 30) << "with the one that was still due";
    EXPECT_EQ(node->shown, 6);
    director.setTimeScale(1);
}

TEST(Director, ThePauseDoesNotCount) {
    const Ref<Scene> scene = Scene::create();
    Director& director = Director::instance();
    director.runScene(scene);
    int seconds = 0;
    scene->schedule(
        "countdown", [&](float) { ++seconds; }, 1, Clock::Real);
    director.frame(0.9f);
    director.pause();
    director.frame(5);
    director.resume();
    // The first frame after resume() still spans the pause, so its length is dropped like that of
    // the frame within it.
    director.frame(30);
    EXPECT_EQ(seconds, 0);
    // The 0.9 s from before the pause and these 2.1 s make three whole seconds. The real clock
    // gets the full length of a frame, even where the number of steps is capped.
    director.frame(2.1f);
    EXPECT_EQ(seconds, 3);
}

TEST(Director, MapsTouchesOntoTheDesignAreaShownWhole) {
    const struct {
        Size frame, design;
        Vec2 pixel, view;
    } cases[] = {
        {{1280, 800}, {640, 400}, {1280, 800}, {640, 400}},
        {{1280, 1000}, {640, 400}, {0, 100}, {0, 0}},
        {{2000, 800}, {640, 400}, {1000, 400}, {320, 200}},
    };
    for (const auto& c : cases) {
        Director::instance().setView(std::make_unique<FixedView>(c.frame));
        Director::instance().setDesignSize(c.design);
        EXPECT_EQ(Director::instance().frameToView(c.pixel), c.view);
    }
    // The view counts y from the top and the scene from the bottom, so 30 becomes 400 - 30.
    EXPECT_EQ(Director::instance().viewToScene({10, 30}), (Vec2{10, 370}));
}

TEST(Director, ReplacingTheSceneInsideItsOwnTimerIsSafe) {
    Director& director = Director::instance();
    const size_t before = Object::liveCount();
    director.runScene(Scene::create());
    director.scene()->scheduleOnce(
        "next",
        [&](float) {
            Scene* old = director.scene();
            director.runScene(Scene::create());
            // The replaced scene is still read here, so it must outlive the callback of its own
            // timer.
            EXPECT_FALSE(old->isRunning());
            EXPECT_TRUE(director.scene()->isRunning());
        },
        0);
    director.frame();
    // One more object than before is the new scene, so the old one is gone by the end of the
    // frame.
    EXPECT_EQ(Object::liveCount(), before + 1);
}
