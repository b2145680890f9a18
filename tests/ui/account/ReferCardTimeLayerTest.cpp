/*
 * Logs in with an account that has no real name, which brings up the dialog asking for one, and
 * answers it through its fields and buttons. Each test starts with exactly one dialog open. The
 * requests counted at the server tell whether the login is held back or goes on: getServerList
 * must not arrive while a name is lacking, and getInfo arrives once it is accepted.
 */
#include "ui/account/consent/ReferCardTimeLayer.h"

#include <gtest/gtest.h>

#include "data/FunctionConst.h"
#include "engine/services/Base64.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "support/OnlineStage.h"
#include "ui/account/LogoLayer.h"
#include "ui/kit/overlays/GlobalPrompt.h"

using namespace engine;

namespace {

/// On the start screen, after the login of an account without a real name.
class RealNameTest : public testing::Test {
protected:
    // The channel and the account are in place before the start screen is created. EXPECT is used
    // because ASSERT contains a return that a constructor doesn't allow.
    RealNameTest() {
        configuration.SDKChannelId = "official";
        funConst = &configuration;
        login.addLoginElem(LoginInfo::kOwnAccount, "", "wuming", "wuming", "");
        SceneHandler::getInstance()->addFuncLayer(LogoLayer::create(false));
        EXPECT_TRUE(OnlineStage::stepUntil([] { return dialogs().size() == 1; }));
    }
    ~RealNameTest() override { funConst = nullptr; }

    static std::vector<ReferCardTimeLayer*> dialogs() { return OnlineStage::shown<ReferCardTimeLayer>(); }
    static std::vector<EditBox*> fields() { return OnlineStage::shown<EditBox>(); }
    // Relies on the order on the screen: name first, number second, and the sending button last.
    static void send(const std::string& name, const std::string& number) {
        fields().at(0)->setText(name);
        fields().at(1)->setText(number);
        buttons().back()->activate();
    }
    /// One to empty each field, and the one that sends.
    static std::vector<MenuItem*> buttons() {
        std::vector<MenuItem*> all = OnlineStage::shown<MenuItem>();
        // Climbs from each button towards the root. Reaching null means that the button lies
        // outside the newest dialog, on the start screen for example, and it is dropped. A dialog
        // must be open, as back() needs an element.
        std::erase_if(all, [](const MenuItem* button) {
            const Node* node = button;
            while (node && node != dialogs().back()) node = node->parent();
            return !node;
        });
        return all;
    }

    FunctionConst configuration;
    OnlineStage stage;
    LoginInfo& login = *stage.state.loginInfo;
};

TEST_F(RealNameTest, ARefusalKeepsWhatWasTypedAndTheNameLetsTheLoginGoOn) {
    send("沈砚", "123");
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<GlobalPrompt>().empty(); }));
    ASSERT_EQ(dialogs().size(), 1u);
    EXPECT_EQ(fields()[0]->text(), "沈砚");
    EXPECT_EQ(fields()[1]->text(), "123");
    EXPECT_EQ(stage.server.received("getServerList"), 0);

    // Seventeen digits and an X: a number of full length is accepted where "123" was refused.
    send("沈砚", "12345678901234567X");
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("getInfo") == 1; }));
    EXPECT_TRUE(dialogs().empty());
    EXPECT_EQ(login.isReferCardID, 1);
}

TEST_F(RealNameTest, AnAccountThatStaysWithoutANameIsAskedAgain) {
    // Starts with a text that the handler can't produce from empty fields, so an empty string
    // afterwards proves that the request arrived.
    std::string name = "-";
    stage.server.handle("referCardWA", {"name cardno gamePackage gameToken", [&](const Call& call) {
                                            // The name travels as Base64, the number as plain
                                            // text.
                                            name = base64Decode(call.text("name")) + call.text("cardno");
                                            Json::Value result;
                                            result["isReferCardID"] = 0;
                                            return result;
                                        }});
    // Becomes empty when the first dialog is destroyed. The count alone would not do, because it
    // is 1 both before and after the replacement.
    const WeakRef<ReferCardTimeLayer> first = dialogs()[0];
    send("", "");
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return !first; }));
    EXPECT_EQ(name, "");
    EXPECT_EQ(dialogs().size(), 1u);
    EXPECT_EQ(stage.server.received("getServerList"), 0);
}

TEST_F(RealNameTest, AFieldWithTextCanBeEmptied) {
    const std::vector<MenuItem*> all = buttons();
    ASSERT_EQ(all.size(), 3u);
    EXPECT_FALSE(all[1]->isShown());
    // Goes through real editing instead of setText(). typeText() names no field; the text reaches
    // the one being edited.
    fields()[1]->beginEditing();
    EditBox::typeText("123");
    fields()[1]->endEditing();
    // Only the filled field offers its button; the empty one keeps its own hidden.
    EXPECT_FALSE(all[0]->isShown());
    ASSERT_TRUE(all[1]->isShown());
    all[1]->activate();
    EXPECT_EQ(fields()[1]->text(), "");
    EXPECT_FALSE(all[1]->isShown());
}

}  // namespace
