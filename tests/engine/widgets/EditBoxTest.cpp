/*
 * Drives edit boxes through taps, keys and typed text on a plain stage. Typing is static and goes
 * to whichever box is being edited, so a test first gives a box the focus by a tap or
 * beginEditing. The callbacks record the last text seen and how often editing ended, which shows
 * that the end is reported once. The last test covers the web panel, which hands its address to
 * the platform.
 */
#include "engine/widgets/EditBox.h"

#include <gmock/gmock.h>

#include "engine/services/Platform.h"
#include "engine/widgets/Menu.h"
#include "engine/widgets/WebPanel.h"
#include "support/PlainStage.h"

using namespace engine;

namespace {

class EditBoxTest : public testing::Test {
protected:
    EditBoxTest() {
        box->setPosition(100, 100);
        box->onEnded = [this](EditBox*) { ++ended; };
        box->onChanged = [this](EditBox* changed) { seen = changed->text(); };
        stage.scene().addChild(box);
    }

    PlainStage stage;
    EditBox* box = EditBox::create({120, 30});
    int ended = 0;
    std::string seen;
};

TEST_F(EditBoxTest, TakesWhatItsRulesAllow) {
    // A limit of 0 means none, and control signs are dropped. The limit counts characters, not
    // bytes: three Chinese signs take nine bytes in UTF-8 and still fit a limit of 3. Signs that
    // aren't digits are dropped before counting, so "1a2。34567" with a limit of 4 gives "1234" and
    // not "12".
    const struct {
        int limit;
        bool numeric;
        std::string typed, text;
    } cases[] = {
        {0, false, "石勉 a\n\t1\x7F", "石勉 a1"},
        {3, false, "石勉花辞", "石勉花"},
        {4, true, "1a2。34567", "1234"},
    };
    stage.tap({100, 100});
    ASSERT_TRUE(box->isEditing());
    for (const auto& [limit, numeric, typed, text] : cases) {
        box->setText("");
        box->setMaxLength(limit);
        box->setNumeric(numeric);
        EditBox::typeText(typed);
        EXPECT_EQ(box->text(), text);
        EXPECT_EQ(seen, text);
    }
    box->setText("花辞");
    // Takes away a whole character, here three bytes. The third backspace meets an empty box and
    // must do no harm.
    EditBox::typeBackspace();
    EXPECT_EQ(seen, "花");
    EditBox::typeBackspace();
    EditBox::typeBackspace();
    EXPECT_EQ(seen, "");
}

TEST_F(EditBoxTest, EditingEndsOnceHoweverItEnds) {
    EditBox* other = EditBox::create({120, 30});
    other->setPosition(300, 100);
    stage.scene().addChild(other);
    int exits = 0;
    // Counts the back keys that get past the edit box. While a box is being edited, the key may
    // close the keyboard but must not reach this listener.
    auto* backKey = make<KeyListener>();
    backKey->onReleased = [&](Key) { ++exits; };
    PlainStage::events().add(backKey, 1);
    int presses = 0;
    // Runs in the round that taps the button. Its callback expects onEnded to have run already,
    // since a button such as "send" would otherwise read an unfinished text.
    MenuItem* button = MenuItem::create(nullptr, nullptr, [&](MenuItem*) {
        EXPECT_EQ(ended, presses) << "the text is not complete when the button acts on it";
    });
    button->setContentSize({40, 40});
    button->setPosition(500, 300);
    stage.scene().addChild(Menu::create({button}));

    const std::function<void()> ways[] = {
        [&] { PlainStage::events().keyReleased(Key::Enter); },
        [&] { PlainStage::events().keyReleased(Key::Back); },
        [&] {
            stage.tap({500, 300});
        },
        [&] {
            stage.tap({300, 100});
        },
        [&] { box->setEnabled(false); },
    };
    for (const auto& end : ways) {
        stage.tap({100, 100});
        EXPECT_TRUE(box->isEditing());
        ++presses;
        end();
        EXPECT_FALSE(box->isEditing());
        EXPECT_EQ(ended, presses);
        // Text typed after the end must not reach the box. In the round that tapped the other box,
        // it goes there instead.
        EditBox::typeText("x");
        EXPECT_EQ(box->text(), "");
    }
    EXPECT_EQ(exits, 0) << "the back key closed more than the keyboard";
    stage.tap({300, 100});
    // Removing a box that is being edited ends the editing too, so the next back key is free to
    // reach the listener.
    other->removeFromParent();
    EditBox::typeText("x");
    PlainStage::events().keyReleased(Key::Back);
    EXPECT_EQ(exits, 1);
}

TEST_F(EditBoxTest, ABoxThatTheFormerOneRemovesIsNotEdited) {
    EditBox* const next = EditBox::create({120, 30});
    stage.scene().addChild(next);
    box->beginEditing();
    // Editing moves on by ending the former box first, and its callback can change the scene. Here
    // it takes away the very box that is about to begin, which then must not hold the focus
    // outside the scene.
    box->onEnded = [next](EditBox*) { next->removeFromParent(); };
    next->beginEditing();
    EXPECT_FALSE(box->isEditing() || next->isEditing());

    EditBox* const third = EditBox::create({120, 30});
    stage.scene().addChild(next);
    stage.scene().addChild(third);
    box->beginEditing();
    // The callback gives the focus to a third box in the middle of the change. That later choice
    // wins, and next doesn't take it back.
    box->onEnded = [third](EditBox*) { third->beginEditing(); };
    next->beginEditing();
    EXPECT_TRUE(third->isEditing() && !next->isEditing());
}

TEST(WebPanelTest, ATapOpensTheAddressInTheSystemsBrowser) {
    struct Phone final : Platform {
        std::unique_ptr<View> openView(const std::string&, const SurfaceAttributes&) override {
            return nullptr;
        }
        bool openUrl(const std::string& url) override {
            opened = url;
            return true;
        }
        std::string opened;
    } phone;
    Platform::current = &phone;
    PlainStage stage;
    WebPanel* panel = WebPanel::create({200, 100});
    panel->setPosition(300, 200);
    stage.scene().addChild(panel);
    panel->load("https://game.example/leave?accountset=%E7");
    // The finger travels 100 points, so this is a drag and must not open the browser.
    stage.drag({250, 200}, {350, 200});
    EXPECT_EQ(phone.opened, "");
    stage.tap({390, 240});
    EXPECT_EQ(phone.opened, panel->url());
    // The platform is a local object behind a global pointer, which must not outlive it.
    Platform::current = nullptr;
}

}  // namespace
