/*
 * Opens the shared dialogs on a bare stage, presses their buttons by index and compares what their
 * owner was told. A recording owner turns each callback into a piece of text, so a single string
 * shows which calls came and in which order. Tables pair a dialog type and a button with the
 * expected text. Dialogs are expected to close after a press, except the one for cancelling the
 * account, which has its own test.
 */
#include <gmock/gmock.h>

#include "data/TextLookup.h"
#include "support/OnlineStage.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

// Writes each call into one string. The word for filling ends in a space because another call may
// follow it, as in "fill run 1".
struct DialogOwner : EventDelegate {
    virtual ~DialogOwner() = default;
    void SetPopLayerElement(Sprite*) override { heard += "fill "; }
    void callBackConfirm() override { heard += "confirm"; }
    void RunFunction(int number) override { heard += "run " + std::to_string(number); }
    void ChildCloseLayer(int number) override { heard += "close " + std::to_string(number); }
    void updateRTDate(int number) override { heard += "leave " + std::to_string(number); }
    void updateRTDate(int all, int type) override {
        heard += std::to_string(all) + " of " + std::to_string(type);
    }
    std::string heard;
};

class SharedDialogsTest : public testing::Test {
protected:
    // The frames let the dialog finish opening before a button is looked up or pressed.
    static void open(Layer* dialog) {
        SceneHandler::getInstance()->addFuncLayer(dialog);
        for (int i = 0; i < 8; ++i) Director::instance().frame();
    }
    /// In the order in which they were added.
    static void press(size_t button) {
        // Buttons are looked up among all those on the stage, so a dialog left open would shift
        // the index. at() throws if there are too few.
        OnlineStage::tap(OnlineStage::shown<Button>().at(button)->nodeToWorld({}));
    }
    static std::vector<std::string> texts() {
        std::vector<std::string> found;
        for (const Label* label : OnlineStage::shown<Label>())
            if (label->isShown()) found.push_back(label->text());
        return found;
    }

    OnlineStage stage;
    DialogOwner owner;
};

TEST_F(SharedDialogsTest, EachButtonOfAConfirmDialogReportsWhatItsTypeSays) {
    // The value can change what a button means: in type 12 the first button reports "run 1" with
    // value 1 and nothing with 0. Type -1 stands for a number that no case handles; its dialog
    // must still close.
    const struct {
        int type, value;
        size_t button;
        const char* heard;
    } cases[] = {
        {0, 0, 0, "fill close 0"},
        {0, 0, 1, "fill run 0"},
        {1, 0, 0, "fill "},
        {1, 0, 1, "fill run 1"},
        {2, 9, 1, "confirm"},
        {9, 0, 0, "fill "},
        {12, 1, 0, "fill run 1"},
        {12, 0, 0, "fill "},
        {15, 0, 1, "fill run 15"},
        {17, 0, 0, "close 17"},
        {24, 0, 0, "fill confirm"},
        {24, 1, 1, "fill "},
        {26, 0, 0, ""},
        {41, 0, 1, ""},
        {-1, 0, 0, ""},
    };
    for (const auto& [type, value, button, heard] : cases) {
        // Cleared before opening, not before the press, so that calls made while the dialog is set
        // up are part of the comparison.
        owner.heard.clear();
        open(PopLayer::create(static_cast<PopType>(type), &owner, value));
        press(button);
        EXPECT_EQ(owner.heard, heard) << type;
        EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty()) << type;
    }
}

TEST_F(SharedDialogsTest, TheQuestionToCancelTheAccountStaysOpenAndIsConfirmedOnce) {
    open(PopLayer::create(PopType::CancelAccount, &owner));
    press(1);
    // The dialog is still there after the first press, so the second one reaches the same button
    // and must not confirm again.
    press(1);
    EXPECT_EQ(owner.heard, "confirm");
    OnlineStage::shown<PopLayer>().at(0)->setTitle("changed");
    // The new title must not appear; the only text shown remains the fixed explanation.
    EXPECT_THAT(texts(), testing::ElementsAre(LL("zhanghaozhuxiaoInfo")));
    press(0);
    EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
}

TEST_F(SharedDialogsTest, AFunctionIsNotCalledForAnAskerThatIsGone) {
    // Nothing keeps this node, so it is gone by the time of the press and the function must not
    // run. The second asker is held by a Ref and gets its call.
    PopLayer::open(PopType::Recast, Node::create(), {.confirmed = [] { ADD_FAILURE(); }});
    press(1);
    bool confirmed = false;
    const Ref<Node> asker = Node::create();
    PopLayer::open(PopType::Recast, asker, {.confirmed = [&] { confirmed = true; }});
    press(1);
    EXPECT_TRUE(confirmed);
}

TEST_F(SharedDialogsTest, EachButtonOfACostDialogReportsWhatItsTypeSays) {
    // The indices follow the order in which the dialog adds its buttons.
    enum { kClose, kLeft, kRight };
    const struct {
        int type;
        size_t button;
        const char* heard;
    } cases[] = {
        {0, kClose, ""},        {0, kLeft, "0 of 0"}, {1, kRight, "1 of 1"}, {4, kLeft, "0 of 4"},
        {5, kClose, "run 0"},   {5, kLeft, "run 0"},  {5, kRight, "run 1"},  {6, kLeft, ""},
        {6, kRight, "leave 1"}, {8, kRight, ""},
    };
    for (const auto& [type, button, heard] : cases) {
        owner.heard.clear();
        open(ShortcutFunctionLayer::create(&owner, static_cast<ShortcutType>(type), 5, 3));
        press(button);
        EXPECT_EQ(owner.heard, heard) << type;
        EXPECT_TRUE(OnlineStage::shown<ShortcutFunctionLayer>().empty()) << type;
    }
}

TEST_F(SharedDialogsTest, JadePaysForTheTicketsThatAreMissing) {
    const std::string sweep = LL("saodang"), enough = LL("syzsgky"), tooFew = LL("sdjbzsygysdzc");
    // Three tickets are needed. With one in hand the dialog names the 1 that is used and the 2
    // that jade must replace; with three or none, a single number is enough.
    const std::map<int, std::vector<std::string>> byTickets{
        {3, {sweep, enough, "3"}}, {1, {sweep, tooFew, "1", "2"}}, {0, {sweep, tooFew, "3"}}};
    for (const auto& [tickets, expected] : byTickets) {
        stage.state.consumables[2018] = tickets;
        open(ShortcutFunctionLayer::create(nullptr, ShortcutType::StageSweep, 1, 3));
        EXPECT_EQ(texts(), expected);
        // Closes the dialog, since texts() reads the whole stage and would otherwise include this
        // one in the next round.
        press(0);
    }
}

}  // namespace
