/*
 * Registers a new guest, opens the role creation screen and sends names through it, with small
 * tables that fix the drawn name and the skills. A name is first judged on the spot; one that
 * passes goes to the server as initInfo. A usable reply fills the player's state, closes the
 * screen and tells the owner, while a refusal or an incomplete reply leaves the screen open for
 * another try.
 */
#include "ui/account/RoleCreateLayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/widgets/EditBox.h"
#include "model/goods/ChipSoulDate.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/GuideTool.h"
#include "net/Ask.h"
#include "net/screens/NetPromptTool.h"
#include "support/OnlineStage.h"
#include "ui/account/Nickname.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

// Counts how often the screen reports that it is done; one finished creation must give exactly one
// call.
struct StartScreen : EventDelegate {
    virtual ~StartScreen() = default;
    void closeLayer(Object*) override { ++closings; }
    int closings = 0;
};

class RoleCreationTest : public testing::Test {
protected:
    RoleCreationTest() {
        stage.state.chipSouls = std::make_shared<ChipSoulDate>();
        // A reference into the login state, so the reply below writes to the state itself and
        // stays valid after the constructor has returned.
        std::string& token = stage.state.loginInfo->gameToken;
        token.clear();  // only somebody new may create a role
        Ask(Director::instance().scene(), "register", SignedRequest().add("registerType", LoginInfo::kGuest))
            .then([&token](const Json::Value& result) { token = result["gameToken"].asString(); });
        // The screen is opened only after the token has arrived, because initInfo carries it.
        EXPECT_TRUE(OnlineStage::stepUntil([&token] { return !token.empty(); }));
        SceneHandler::getInstance()->addFuncLayer(RoleCreateLayer::create(&owner));
    }
    // The prompt tool is a single instance that outlives the test, so it is stopped while the
    // stage still exists.
    ~RoleCreationTest() override { NetPromptTool::getInstance()->StopGetNetPrompt(); }

    /// Buttons stand around the middle of the panel at the right edge.
    static void tap(Vec2 fromPanel) { OnlineStage::tap(Vec2{640 - 134, 200} + fromPanel); }
    static std::vector<std::string> texts() {
        std::vector<std::string> found;
        for (const Label* label : OnlineStage::shown<Label>()) found.push_back(label->text());
        return found;
    }
    // The offset leads to {506 + 20, 200 - 156} = {526, 44} on the screen.
    static void create(const std::string& name) {
        OnlineStage::shown<EditBox>().at(0)->setText(name);
        tap({20, -156});
    }

    // The two name parts join to "晏如晦". The job lists skill 2 before skill 1, so B is the one
    // described at first and A needs a tap.
    OnlineStage stage{{
        {"net_hero_name", R"([{"id":1,"name":"晏"},{"id":2,"name":"如晦"}])"},
        {"net_hero_name_forbid", R"(["官方"])"},
        {"net_job_info", R"([{"skill":"2,1"}])"},
        {"dic_skill",
         R"([{"skid":1,"imgid":1,"name":"A","info":"a"},{"skid":2,"imgid":2,"name":"B","info":"b"}])"},
    }};
    StartScreen owner;
};

TEST_F(RoleCreationTest, ShowsADrawnNameAndTheSkillThatIsTapped) {
    EXPECT_EQ(OnlineStage::shown<EditBox>().at(0)->text(), "晏如晦");
    EXPECT_THAT(texts(), testing::IsSupersetOf({"B", "b"}));
    tap({15, 25});
    EXPECT_THAT(texts(), testing::IsSupersetOf({"A", "a"}));
}

TEST_F(RoleCreationTest, ANameMustBeFit) {
    // The fault is the key of a text, and null means that the name is fit. Five Chinese characters
    // just pass, and one more letter is too much. The name with sixteen letters and a space breaks
    // two rules and is reported as too long, so the length is judged before the characters. The
    // last case contains the word forbidden by the table above.
    const struct {
        const char *name, *fault;
    } cases[] = {
        {"", "nichengcuowu"},
        {"a", "nichengcuowu"},
        {"ab", nullptr},
        {"一二三四五", nullptr},
        {"一二三四五a", "nichengguochang"},
        {"abcdefgh ijklmnop", "nichengguochang"},
        {"a b", "feifanicheng"},
        {"我是官方", "feifanicheng"},
    };
    // EXPECT_STREQ accepts null and finds it equal only to another null.
    for (const auto& [name, fault] : cases) EXPECT_STREQ(nicknameFault(name), fault) << name;

    create("a b");
    EXPECT_THAT(texts(), testing::Contains(LL("feifanicheng")));
    // An unfit name stops at the screen and costs no request.
    EXPECT_EQ(stage.server.received("initInfo"), 0);
}

TEST_F(RoleCreationTest, TheNewRoleIsThePlayersState) {
    // Not a value the screen sends, so the 1 expected below must come from the request. No gender
    // is tapped, which makes 1 the preset choice.
    int gender = -1;
    stage.server.handle("initInfo", {"saveId name gender gameToken", [&](const Call& call) {
                                         gender = call.number("gender");
                                         Json::Value result;
                                         result["playerInfo"]["name"] = call.text("name");
                                         result["playerInfo"]["gold"] = 2000;
                                         result["playerInfo"]["hero"][0]["heroID"] = 1;
                                         return result;
                                     }});
    // A quote and a backslash both need escaping in JSON; the name has to survive the way to the
    // server and back unchanged.
    create("\"晏\\");
    ASSERT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<RoleCreateLayer>().empty(); }));
    EXPECT_EQ(gender, 1);
    EXPECT_EQ(stage.state.playerInfo->Name, "\"晏\\");
    EXPECT_EQ(stage.state.gold, 2000);
    // The reply has no such field: the value is set on this side when the role is taken over, and
    // stays 0 when it is not.
    EXPECT_EQ(stage.state.battleWarId, 500);
    EXPECT_TRUE(GuideTool::getInstance()->getIsOpenGuide());
    EXPECT_EQ(owner.closings, 1);
}

TEST_F(RoleCreationTest, AReplyWithoutTheLordChangesNothing) {
    // Unlike the reply in the test before, this one lists no hero. Its name must not be taken over
    // either, so the state is changed completely or not at all.
    stage.server.handle("initInfo", {"saveId name gender gameToken", [](const Call&) {
                                         Json::Value result;
                                         result["playerInfo"]["name"] = "nobody";
                                         return result;
                                     }});
    create("晏如晦");
    ASSERT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); }));
    // Shows that a request did go out, so the wait above can't pass merely because nothing
    // happened.
    EXPECT_EQ(stage.server.received("initInfo"), 1);
    EXPECT_EQ(OnlineStage::shown<RoleCreateLayer>().size(), 1u);
    EXPECT_EQ(stage.state.playerInfo->Name, "");
    EXPECT_EQ(stage.state.battleWarId, 0);
}

TEST_F(RoleCreationTest, ATakenNameLeavesTheScreenForAnother) {
    create("沈砚");
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<GlobalPrompt>().empty(); }));
    // The same open screen is used again, and this time the owner is told.
    create("晏如晦");
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return owner.closings == 1; }));
}

}  // namespace
