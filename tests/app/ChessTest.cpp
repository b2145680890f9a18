/*
 * Tests the order in which Chess ticks, paints, removes and deletes its screens, and how a Screen
 * hands presses and keys to its controls. The noting screens and controls write into a log of the
 * test, and their actions let it change the stack in the middle of a call. Removal has two steps:
 * a screen is told at once and no longer painted, but deleted by the next OnTimer, before the
 * active screen ticks. A removed control likewise lives until onSysTimer.
 */
#include "app/canvas/Chess.h"

#include <gmock/gmock.h>

#include "app/canvas/Screen.h"

using testing::ElementsAre;

namespace {

/// Notes what happens to it, and lets a test act inside of it.
struct NotingScreen : Screen {
    NotingScreen(int screenId, std::vector<std::string>& log, std::string ownName)
        : Screen(screenId), notes(log), name(std::move(ownName)) {}
    // Writes to the log of the test, which therefore has to outlive the screen.
    ~NotingScreen() override { notes.push_back(name + " deleted"); }
    void onAppend() override { notes.push_back(name + " appended"); }
    void onRemove() override { notes.push_back(name + " removed"); }
    void onPaint(DBufferGraphics*) override { note("paint"); }
    void handleTimer() override { note("timer"); }
    void note(const std::string& event) {
        // Noted before the action runs, so the log shows the event ahead of what it causes.
        // Appending, removing and deleting don't pass here and can't start an action.
        notes.push_back(name + " " + event);
        if (event == actsOn) action();
    }
    std::vector<std::string>& notes;
    const std::string name;
    std::string actsOn;
    std::function<void()> action;
};

class ChessTest : public testing::Test {
protected:
    // Chess is shared by all tests, so nothing may stay on it. Removed screens are deleted by
    // OnTimer, which has to happen here, while the log they write to still exists.
    ~ChessTest() override {
        chess->removeAllScreen();
        chess->OnTimer();
    }
    // The pointer is good until the first OnTimer after the removal of the screen.
    NotingScreen* push(int id, const std::string& name) {
        auto* screen = new NotingScreen(id, notes, name);
        chess->appendScreen(screen);
        return screen;
    }
    // Clears the log first, so the result holds just what the event caused.
    std::vector<std::string> notesOf(const std::function<void()>& event) {
        notes.clear();
        event();
        return notes;
    }
    std::vector<std::string> frame() {
        return notesOf([this] {
            chess->OnTimer();
            chess->OnPaint();
        });
    }

    Chess* const chess = Chess::getInstance();
    std::vector<std::string> notes;
};

TEST_F(ChessTest, TheTopScreenTicksAndAllArePaintedFromTheBottom) {
    push(2, "story");
    NotingScreen* battle = push(3, "battle");
    EXPECT_THAT(notes, ElementsAre("story appended", "battle appended"));
    EXPECT_THAT(frame(), ElementsAre("battle timer", "story paint", "battle paint"));
    // With 1 the screen below becomes active, so the story ticks in the next frame. With 0, as
    // further down, none does, and the story is only painted.
    EXPECT_THAT(notesOf([&] { chess->removeScreen(battle, 1); }), ElementsAre("battle removed"));
    EXPECT_THAT(frame(), ElementsAre("battle deleted", "story timer", "story paint"));
    push(3, "battle");
    chess->removeScreen(chess->getScreenByID(3), 0);
    EXPECT_THAT(frame(), ElementsAre("battle deleted", "story paint")) << "no screen is active";
}

// Removal goes by the id and not by the pointer: asked to remove the upper screen, Chess takes out
// the lower one, which getScreenByID(3) finds as well. The upper one stays and ticks.
TEST_F(ChessTest, OfTwoScreensWithOneIdTheLowerIsMeant) {
    const NotingScreen* lower = push(3, "lower");
    push(2, "middle");
    NotingScreen* upper = push(3, "upper");
    EXPECT_EQ(chess->getScreenByID(3), lower);
    chess->removeScreen(upper, 1);
    EXPECT_THAT(frame(), ElementsAre("lower deleted", "upper timer", "middle paint", "upper paint"));
    EXPECT_EQ(chess->getScreenByID(15), nullptr);
}

TEST_F(ChessTest, RemovingAllSparesTheActiveScreenOnlyWithAnIdToKeep) {
    push(2, "a");
    push(15, "b");
    push(2, "c");
    push(15, "d");
    push(3, "e");
    // From the top down, all go but those with id 2 and the active one: d and b leave, while a, c
    // and e stay. Without an id the active e goes too.
    EXPECT_THAT(notesOf([this] { chess->removeAllScreen(2); }), ElementsAre("d removed", "b removed"));
    EXPECT_THAT(notesOf([this] { chess->removeAllScreen(); }),
                ElementsAre("e removed", "c removed", "a removed"));
}

TEST_F(ChessTest, AScreenMayRemoveItselfAndOthersAnywhere) {
    NotingScreen* story = push(2, "story");
    NotingScreen* battle = push(3, "battle");
    push(26, "shield");
    story->actsOn = "paint";
    // Runs while the story is being painted. The battle, next in line, is no longer painted, but
    // the shield above it still is, so the painting must bear a stack that shrinks under it. The
    // story itself has to live until its onPaint returns, which is why both are deleted only in
    // the next frame.
    story->action = [&] {
        chess->removeScreen(battle, 0);
        chess->removeScreen(story, 0);
    };
    EXPECT_THAT(frame(), ElementsAre("shield timer", "story paint", "battle removed", "story removed",
                                     "shield paint"));
    EXPECT_THAT(frame(), ElementsAre("story deleted", "battle deleted", "shield timer", "shield paint"));
}

TEST_F(ChessTest, QueuedWorkRunsBeforeThePaintingWithWhatItAdds) {
    struct Work : DRunnable {
        explicit Work(std::function<void()> f) : DRunnable(true), function(std::move(f)) {}
        void run() override { function(); }
        std::function<void()> function;
    };
    push(2, "story");
    notes.clear();
    // The second piece of work is added while the first runs, and still has its turn before the
    // same OnPaint paints the story.
    chess->getThreadRun()->addRunnable(new Work([this] {
        notes.push_back("first");
        chess->getThreadRun()->addRunnable(new Work([this] { notes.push_back("second"); }));
    }));
    chess->OnPaint();
    EXPECT_THAT(notes, ElementsAre("first", "second", "story paint"));
}

struct NotingControl : QmControl {
    NotingControl(std::vector<std::string>& log, std::string ownName)
        : notes(log), name(std::move(ownName)) {}
    ~NotingControl() override { notes.push_back(name + " deleted"); }
    int pointerPressed(int, int) override {
        notes.push_back(name);
        // The action may remove this very control; it stays alive until the next onSysTimer, so
        // returning from here still works.
        if (action) action();
        return takes;
    }
    std::vector<std::string>& notes;
    const std::string name;
    std::function<void()> action;
    // What pointerPressed returns; anything but 0 ends the way of the press.
    int takes = 0;
};

TEST(ScreenTest, APressGoesToTheVisibleControlsUntilOneTakesIt) {
    std::vector<std::string> notes;
    Screen screen(2);
    NotingControl* controls[4];
    const char* const names[] = {"a", "b", "c", "d"};
    for (int i = 0; i < 4; ++i) screen.appendControl(controls[i] = new NotingControl(notes, names[i]));
    // The hidden b is passed over, and c takes the press, so d never hears of it.
    controls[1]->active = false;
    controls[2]->takes = 1;
    EXPECT_EQ(screen.pointerPressed(1, 1), 1);
    EXPECT_THAT(notes, ElementsAre("a", "c"));

    notes.clear();
    // Now a removes c and itself during the press. The press skips c and goes on to d, which
    // doesn't take it, so the result is 0.
    controls[0]->action = [&] {
        screen.removeControl(controls[2]);
        screen.removeControl(controls[0]);
    };
    EXPECT_EQ(screen.pointerPressed(1, 1), 0);
    EXPECT_THAT(notes, ElementsAre("a", "d"));
    notes.clear();
    screen.onSysTimer();
    EXPECT_THAT(notes, ElementsAre("a deleted", "c deleted"));
    // Hidden controls are ticked all the same, and they still belong to the screen.
    EXPECT_EQ(controls[1]->count, 1);
    EXPECT_EQ(controls[1]->owner, &screen);
}

TEST(ScreenTest, KeysGoToTheFocusedControl) {
    struct Field : QmControl {
        void onPressed(int pressed) override { key = pressed; }
        int key = 0;
    };
    Screen screen(2);
    auto *first = new Field, *second = new Field;
    screen.appendActiveControl(first);
    // Takes the focus from the first field.
    screen.appendActiveControl(second);
    EXPECT_FALSE(first->focused);
    EXPECT_EQ(screen.onKeyPressed(5), 0);
    // The result 1 goes with a key that isn't handed on: the field still holds 5 afterwards.
    EXPECT_EQ(screen.onKeyPressed(-1), 1);
    EXPECT_EQ(first->key, 0);
    EXPECT_EQ(second->key, 5);
    // The focus goes with the control and doesn't fall back to the first. The removed field can
    // still be read below, since no onSysTimer has run to delete it.
    screen.removeControl(second);
    EXPECT_EQ(screen.getActiveControl(), nullptr);
    screen.onKeyPressed(6);
    EXPECT_EQ(second->key, 5);
}

}  // namespace
