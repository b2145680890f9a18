#include "host/PlayScript.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <sstream>

#include "engine/input/Event.h"
#include "support/Stage.h"

using namespace engine;

namespace {

host::PlayScript script(const std::string& text) {
    std::istringstream stream(text);
    return {stream, "test.play"};
}

}  // namespace

TEST(PlayScript, MistakesNameTheirLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"wait 3\n\n# note\njump 3\n", "test.play:4: unknown command \"jump\""},
        {"tap 3", "test.play:1: \"tap\" needs 2 whole numbers from 0"},
        {"tap 3 x", "test.play:1: \"tap\" needs 2 whole numbers from 0"},
        {"wait -1", "test.play:1: \"wait\" needs 1 whole numbers from 0"},
        {"wait 1 2", "test.play:1: too much after \"wait\""},
        {"key home", "test.play:1: unknown key \"home\""},
        {"wait 1\nshot", "test.play:2: \"shot\" needs a file"},
    };
    for (const auto& [text, message] : cases) {
        try {
            script(text);
            ADD_FAILURE() << text;
        } catch (const std::runtime_error& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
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
    script("wait 10\ntap 5 7\nhold 1 2 20\ndrag 0 0 10 20 2\nkey back\nshot " + picture + "\nquit\nwait 9")
        .play(stage.window());
    EXPECT_EQ(
        log.str(),
        "down5,7@10 up5,7@11 down1,2@12 up1,2@32 down0,0@33 move5,10@34 move10,20@35 up10,20@35 key6@37");
    EXPECT_TRUE(Director::instance().hasEnded());
    EXPECT_EQ(frame, 38);
    EXPECT_TRUE(std::filesystem::remove(picture));
}
