/*
 * Loads a small effect file from a temporary directory and plays its movements frame by frame. The
 * tests check which movement events arrive on which step, that a handler may replace itself, play
 * on or remove its own skeleton, and how a part looks between two keys. The fixture's constructor
 * loads the file first, since skeletons are created by the name inside it.
 */
#include "engine/draw/Skeleton.h"

#include <gtest/gtest.h>

#include "support/Stage.h"
#include "support/TempDirectory.h"

using namespace engine;

namespace {

// At 60 steps a second burst takes 6 steps and glow 3. The second key has no tint, yet the part is
// expected to be red at the end, so a tint lasts until another key sets one.
constexpr const char* kEffect = R"({"skeletons": [{"name": "effect", "movements": [
    {"name": "burst", "duration": 0.1, "parts": [{"picture": "white.png", "keys": [
        {"time": 0, "at": [-10, 0], "tint": [255, 0, 0]},
        {"time": 0.1, "at": [10, 0], "scale": [2, 2]}]}]},
    {"name": "glow", "duration": 0.05, "loop": true, "parts": []}]}]})";

class SkeletonTest : public testing::Test {
protected:
    SkeletonTest() {
        const Image white{4, 4, false, false, std::vector<uint8_t>(48, 255)};
        directory.put("packaged/fx/effect.ExportJson", kEffect);
        white.savePng(directory.path() + "packaged/fx/white.png");
        // An EXPECT, because an ASSERT returns from its function and does not compile in a
        // constructor.
        EXPECT_TRUE(Skeleton::load("fx/effect.ExportJson"));
        Director::instance().setDesignSize({40, 40});
        Director::instance().runScene(Scene::create());
    }

    /// Plays for some steps and gives the events with their steps, "S1 C6" for a start in the first.
    std::string events(const std::string& skeleton, const std::string& movement, Skeleton::Loop loop,
                       int steps) {
        int step = 0;
        std::string log;
        Skeleton* node = Skeleton::create(skeleton);
        node->setVisible(false);  // hidden ones run on
        node->play(movement, loop);
        node->onMovement = [&](Skeleton*, MovementEvent event, const std::string& name) {
            EXPECT_EQ(name, movement);
            // Indexes by the enum's value, so the letters have to follow its order.
            log += (log.empty() ? "" : " ") + std::string(1, "SCL"[static_cast<int>(event)]) +
                   std::to_string(step);
        };
        Director::instance().scene()->addChild(node);
        for (step = 1; step <= steps; ++step) Director::instance().frame();
        // The handler refers to locals of this call, so the node has to leave the scene before
        // they are gone.
        node->removeFromParent();
        return log;
    }

    const TempDirectory directory;
};

}  // namespace

TEST_F(SkeletonTest, ReportsStartLoopsAndEnd) {
    using enum Skeleton::Loop;
    // What cannot be found completes on the first step without a start, even when asked to loop
    // forever, so whoever waits for the end gets it. Otherwise Once and Forever override the file.
    const struct {
        const char *skeleton, *movement;
        Skeleton::Loop loop;
        int steps;
        const char* events;
    } cases[] = {
        {"effect", "burst", AsInFile, 20, "S1 C6"},  {"effect", "burst", Forever, 13, "S1 L6 L12"},
        {"effect", "glow", AsInFile, 7, "S1 L3 L6"}, {"effect", "glow", Once, 9, "S1 C3"},
        {"effect", "unknown", Forever, 9, "C1"},     {"unknown", "burst", AsInFile, 9, "C1"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(events(c.skeleton, c.movement, c.loop, c.steps), c.events)
            << c.skeleton << " " << c.movement;
}

TEST_F(SkeletonTest, MayBeRemovedAndPlayAgainInItsOwnEvent) {
    const WeakRef<Skeleton> node = Skeleton::create("effect");
    int completions = 0;
    node->play("burst");
    node->onMovement = [&](Skeleton* self, MovementEvent event, const std::string&) {
        if (event != MovementEvent::Complete) return;
        // Drops the callable that is running and then goes on using its capture, so the skeleton
        // has to keep it alive until the call returns.
        self->onMovement = nullptr;
        if (++completions == 1) {
            // Takes any event, so the start of glow brings completions to 2, and one more event
            // after the removal would make it 3.
            self->onMovement = [&](Skeleton* again, MovementEvent, const std::string&) {
                ++completions;
                again->removeFromParent();
            };
            self->play("glow");
        }
    };
    Director::instance().scene()->addChild(node.get());
    for (int i = 0; i < 20; ++i) Director::instance().frame();
    EXPECT_EQ(completions, 2) << "and silence after its removal";
    EXPECT_FALSE(node);
}

TEST_F(SkeletonTest, BrokenFilesAreNotLoaded) {
    directory.put("packaged/cut.ExportJson", std::string(kEffect).substr(0, 100));
    // Valid JSON, but with an object for a name and a number in place of a list.
    directory.put("packaged/odd.ExportJson", R"({"skeletons": [{"name": {}, "movements": 3}]})");
    EXPECT_FALSE(Skeleton::load("cut.ExportJson"));
    EXPECT_FALSE(Skeleton::load("odd.ExportJson"));
    EXPECT_FALSE(Skeleton::load("missing.ExportJson"));
    EXPECT_TRUE(Skeleton::load("fx/effect.ExportJson"));
}

TEST_F(SkeletonTest, DrawsItsPartsBetweenTheirKeys) {
    Stage stage({40, 40});
    Skeleton* node = Skeleton::create("effect");
    node->play("burst");
    EXPECT_EQ(node->contentSize(), (Size{28, 8}));  // the last pose reaches 14 to the right of the middle
    node->setPosition(20, 20);
    stage.scene().addChild(node);
    stage.frames(3);  // half way: in the middle, 6 units large
    EXPECT_EQ(stage.pixel({20, 20}), (Color{255, 0, 0, 255}));
    EXPECT_EQ(stage.pixel({22, 18}), (Color{255, 0, 0, 255}));
    // Six units around 20 end at 23, so this column is just outside.
    EXPECT_EQ(stage.pixel({24, 20}), Color::black());
    node->setScaleX(-1);
    stage.frames(3);
    // Mirrored, the part ends 10 to the left of 20 and is 8 wide, so it covers 6 to 14; otherwise
    // it would be at 26 to 34.
    EXPECT_EQ(stage.pixel({9, 20}), (Color{255, 0, 0, 255})) << "mirrored, at the end";
}
