/*
 * Runs actions on a node in a running scene and checks what they leave behind. The fixture puts
 * one node into a scene, and steps() drives the director frame by frame, which advances the
 * actions. Sixty steps make a second, so a move of 0.5 s ends in step 30. Results are compared
 * exactly, except for the restarted press effect, because an action has to land on its end value
 * and not just near it.
 */
#include "engine/scene/Action.h"

#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

using namespace engine;

namespace {

class ActionTest : public testing::Test {
protected:
    void SetUp() override {
        // The local Ref ends with SetUp(), so the director has to hold the scene for the rest of
        // the test.
        const Ref<Scene> scene = Scene::create();
        scene->addChild(node);
        Director::instance().runScene(scene);
    }
    void steps(int count) {
        for (int i = 0; i < count; ++i) Director::instance().frame();
    }

    Ref<Node> node = Node::create();
};

}  // namespace

TEST_F(ActionTest, EndExactlyAndInTime) {
    const struct {
        const char* name;
        std::function<Action*()> action;
        int steps;  ///< the last one in which it runs
        Vec2 position;
        float scale;
        int opacity;
    } cases[] = {
        {"move",
         [] {
             return moveBy(0.5f, {30, -7});
         },
         30,
         {40, 3},
         1,
         200},
        {"move to",
         [] {
             return moveTo(0.3f, {0.1f, 0.7f});
         },
         18,
         {0.1f, 0.7f},
         1,
         200},
        {"no length",
         [] {
             return moveTo(0, {5, 5});
         },
         1,
         {5, 5},
         1,
         200},
        {"there and back",
         [] {
             return sequence({moveBy(0.1f, {1, 1}), moveBy(0.1f, {1, 1})->reversed()});
         },
         12,
         {10, 10},
         1,
         200},
        {"press effect",
         [] {
             // Two parts of 0.08 s make 9.6 steps, so the action ends in the tenth.
             return sequence({scaleBy(0.08f, 0.9f), scaleBy(0.08f, 0.9f)->reversed()});
         },
         10,
         {10, 10},
         1,
         200},
        {"fade out", [] { return fadeOut(0.2f); }, 12, {10, 10}, 1, 0},
        {"fade in", [] { return fadeIn(0.2f); }, 12, {10, 10}, 1, 255},
        {"parts shorter than a step",
         [] {
             // A round lasts 0.01 s, less than a step. Time left over by one part must pass on to
             // the next, so that ten rounds fill 0.1 s, or six steps.
             return repeat(sequence({moveBy(0.005f, {1, 0}), delay(0.005f)}), 10);
         },
         6,
         {20, 10},
         1,
         200},
        {"together",
         [] {
             // The longest part sets the end, 0.2 s or 12 steps, and the move without length still
             // adds its 1 to y.
             return together({moveBy(0.1f, {3, 0}), scaleTo(0.2f, 3), moveBy(0, {0, 1})});
         },
         12,
         {13, 11},
         3,
         200},
    };
    for (const auto& c : cases) {
        node->setPosition(10, 10);
        node->setScale(1);
        node->setOpacity(200);
        node->runAction(c.action());
        steps(c.steps - 1);
        EXPECT_EQ(node->runningActions(), 1) << c.name;
        steps(1);
        EXPECT_EQ(node->runningActions(), 0) << c.name;
        EXPECT_EQ(node->position(), c.position) << c.name;
        EXPECT_EQ(node->scale(), c.scale) << c.name;
        EXPECT_EQ(node->opacity(), c.opacity) << c.name;
    }
}

TEST_F(ActionTest, OverlappingMovesAddUpExactly) {
    node->setPosition(100, 50);
    // A round nets 7 - 7 + 1 in x and -3 in y, so 20 rounds lead from (100, 50) to (120, -10). The
    // moves overlap, so each must add its share to the current position.
    for (int i = 0; i < 20; ++i) {
        node->runAction(moveBy(0.37f, {7, -3}));
        node->runAction(moveBy(0.11f, {-7, 0}));
        steps(3);
        node->setPosition(node->position() + Vec2{1, 0});
    }
    steps(30);
    EXPECT_EQ(node->position(), (Vec2{120, -10}));
}

TEST_F(ActionTest, APressEffectStartedAgainLeavesTheSize) {
    for (int i = 0; i < 5; ++i) {
        // The effect lasts ten steps but is started again every three, so each run must undo its
        // own factor and not restore a size it saw at its start.
        node->runAction(sequence({scaleBy(0.08f, 0.9f), scaleBy(0.08f, 0.9f)->reversed()}));
        steps(3);
    }
    steps(20);
    EXPECT_NEAR(node->scale(), 1, 1e-5);
}

TEST_F(ActionTest, NothingOfASequenceRunsAfterItsCallbackStoppedIt) {
    std::string log;
    const std::pair<const char*, std::function<void()>> enders[] = {
        {"stop all", [&] { node->stopAllActions(); }},
        {"stop by tag", [&] { node->stopActionByTag(3); }},
        {"remove", [&] { node->removeFromParent(); }},
    };
    for (const auto& [name, end] : enders) {
        log.clear();
        node->runAction(
            sequence({call([&] { log += "a"; }), call(end), call([&] { log += "b"; })})->setTag(3));
        steps(3);
        EXPECT_EQ(log, "a") << name;
        EXPECT_EQ(node->runningActions(), 0) << name;
    }
}

TEST_F(ActionTest, EndlessActionsWithoutLengthRunOnceAStep) {
    int calls = 0;
    // No part takes time, so a round has to end the step, or the loop would never leave it.
    node->runAction(repeatForever(sequence({call([&] { ++calls; }), delay(0)})));
    steps(4);
    EXPECT_EQ(calls, 4);
}

TEST_F(ActionTest, AnActionCanRunOnSeveralNodesAndAgain) {
    const Ref<Node> other = Node::create();
    node->parent()->addChild(other);
    const Ref<Action> move = moveBy(0.1f, {5, 0});
    node->runAction(move);
    other->runAction(move);
    steps(6);
    node->runAction(move);
    steps(6);
    EXPECT_EQ(node->position().x, 10);
    EXPECT_EQ(other->position().x, 5);
}
