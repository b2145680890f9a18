// The profile and its dialogs, against the stand-in server.
#include "ui/account/PlayerInfoLayer.h"

#include <gtest/gtest.h>

#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/widgets/EditBox.h"
#include "host/Channel.h"
#include "model/state/PlayerInfo.h"
#include "support/OnlineStage.h"
#include "ui/account/LoginLayer.h"
#include "ui/account/LogoutLayer.h"
#include "ui/account/RenameLayer.h"
#include "ui/kit/Button.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

class ProfileTest : public testing::Test {
protected:
    // Offsets from the middle of the screen, as tap() expects them: kRename is touched at {320 +
    // 150, 200 + 85} = {470, 285}.
    static constexpr Vec2 kRename{150, 85}, kDoRename{0, -60}, kBind{-85, -100}, kDoBind{5, -29};

    // The jade is exactly the price of one rename, so taking away a single piece makes it
    // unaffordable.
    ProfileTest() {
        funConst = &configuration;
        login.saveAgreeLogin(true);
        stage.state.playerInfo->Name = "沈砚";
        stage.state.jade = RenameLayer::kPrice;
    }
    // The global pointer aims at a member of this fixture and must not outlast it. This body runs
    // before the members are destroyed, so the stage is torn down with the pointer already null.
    ~ProfileTest() override { funConst = nullptr; }

    static void open() {
        SceneHandler::getInstance()->addFuncLayer(PlayerInfoLayer::create(nullptr));
        for (int frame = 0; frame < 10; ++frame) Director::instance().frame();
    }
    // Returns once no waiting overlay is shown, so a caller can check the outcome of a request
    // straight away. A failed ASSERT leaves only this helper; the calling test goes on.
    static void tap(Vec2 fromMiddle) {
        OnlineStage::tap(Vec2{320, 200} + fromMiddle);
        ASSERT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); }));
    }
    static bool says(const std::string& text) {
        return std::ranges::any_of(OnlineStage::shown<Label>(),
                                   [&](const Label* label) { return label->text() == text; });
    }
    // Writes into the first edit box on the screen, so the rename dialog must be open and no other
    // box may come before it.
    static void renameTo(const std::string& name) {
        OnlineStage::shown<EditBox>().at(0)->setText(name);
        tap(kDoRename);
    }
    // Every box gets the same text, so the order of the fields doesn't matter.
    static void bind() {
        tap(kBind);
        for (EditBox* box : OnlineStage::shown<EditBox>()) box->setText("newcomer");
        tap(kDoBind);
    }
    // Sets the server's reply to one kind of request; a later call for the same request takes over
    // from the earlier one. The handler runs after this method has returned, hence the copy of
    // isTrue.
    void answer(const char* request, const char* fields, int isTrue) {
        stage.server.handle(request, {fields, [isTrue](const Call&) {
                                          Json::Value result;
                                          result["isTrue"] = isTrue;
                                          return result;
                                      }});
    }

    FunctionConst configuration;
    OnlineStage stage;
    // Refers into the state that the stage holds, so it has to be declared after the stage.
    LoginInfo& login = *stage.state.loginInfo;
};

TEST_F(ProfileTest, ARenameNeedsItsPriceAndTheServersWord) {
    open();
    tap(kRename);
    // One piece short: the dialog refuses by itself, and the server hears nothing.
    --stage.state.jade;
    renameTo("石青");
    EXPECT_TRUE(says(LL("gouyubuzu")));
    EXPECT_EQ(stage.server.received("rename"), 0);

    // The dialog is still open after each refusal, so the next attempts type into it without
    // another tap on kRename.
    ++stage.state.jade;
    answer("rename", "gameToken name", 0);
    renameTo("石青");
    EXPECT_EQ(stage.state.playerInfo->Name, "沈砚");

    answer("rename", "gameToken name", 1);
    renameTo("石青");
    EXPECT_EQ(stage.state.playerInfo->Name, "石青");
    EXPECT_EQ(stage.state.jade, RenameLayer::kPrice) << "the reply named no count";
    EXPECT_TRUE(OnlineStage::shown<RenameLayer>().empty());
}

TEST_F(ProfileTest, OnlyABindingThatHappenedIsReported) {
    login.addLoginElem(LoginInfo::kGuest, "guest", "", "", "id");
    open();
    answer("bindingUserWA", "gameToken username password", 0);
    bind();
    // This must hold before the rename below, because renameTo() takes the first box shown and
    // would otherwise type into the binding dialog.
    ASSERT_TRUE(OnlineStage::shown<LoginLayer>().empty());
    tap(kRename);
    renameTo("石青");
    // The new name proves that the profile shows fresh data, and the login beside it is still the
    // guest's.
    EXPECT_TRUE(says("石青") && says("guest"));
    EXPECT_FALSE(says(LL("bindsucceed")));

    answer("bindingUserWA", "gameToken username password", 1);
    bind();
    EXPECT_TRUE(says(LL("bindsucceed")) && says(LL("qimuranyonghu")));
}

TEST_F(ProfileTest, WithoutASavedLoginThereIsNothingToBind) {
    // The id still says guest, but no saved entry stands behind it, so the tap must not open the
    // login dialog.
    login.logins.clear();
    login.loginId = LoginInfo::kGuest;
    open();
    tap(kBind);
    EXPECT_TRUE(OnlineStage::shown<LoginLayer>().empty());
}

TEST_F(ProfileTest, TheContactLineLiesUnderNoButtonAndStaysInThePanel) {
    // Measured in the coordinates of the line's parent, like the bounding box it is compared with.
    constexpr float kPanelEdge = 212;
    const host::Channel phone{{.channel = "oppo"}};
    for (const int type : {LoginInfo::kOwnAccount, LoginInfo::kGuest}) {
        login.addLoginElem(type, "", "", "", "id");
        open();
        const Label* line = nullptr;
        // There is no break, so the last match is the one measured. The second round opens another
        // profile without closing the first, and both may hold such a line.
        for (const Label* label : OnlineStage::shown<Label>())
            if (label->text() == LL("lianxifangs")) line = label;
        ASSERT_TRUE(line);
        EXPECT_LT(line->boundingBox().right(), kPanelEdge);
        for (const auto& other : line->parent()->children())
            if (const auto* button = dynamic_cast<const Button*>(other.get());
                button && button->isVisible()) {
                // The item's box is in the button's own coordinates; toParent() brings it into
                // those of the line.
                const Rect common =
                    line->boundingBox().intersection(button->toParent().apply(button->item().boundingBox()));
                // A shared edge is allowed, since it has no area.
                EXPECT_EQ(common.width * common.height, 0) << type;
            }
    }
}

TEST_F(ProfileTest, AUserNameCantChangeTheQueryOfTheCancellationPage) {
    login.markCode = 7;
    login.addLoginElem(LoginInfo::kOwnAccount, "", "a&game=1 [砚_", "secret", "");
    // The & and = of the name become %26 and %3D, so the page sees one username and not a second
    // game parameter. The Chinese character turns into its three UTF-8 bytes, while the underscore
    // stays as it is.
    EXPECT_EQ(LogoutLayer::pageAddress(),
              "https://fengyuan.example/userLogout?username=a%26game%3D1%20%5B%E7%A0%9A_&game=4&token=907381"
              "&markCode=7");
    // The entry added last is the one the address is built from, and a guest has no user name to
    // give.
    login.addLoginElem(LoginInfo::kGuest, "", "", "", "id");
    EXPECT_NE(LogoutLayer::pageAddress().find("?username=&"), std::string::npos);
}

}  // namespace
