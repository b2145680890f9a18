#include "ui/account/GuestLayer.h"

#include <gmock/gmock.h>

#include "support/OnlineStage.h"
#include "ui/kit/overlays/GlobalPrompt.h"

using namespace engine;

namespace {

// Keeps both callbacks in one list, so that their order can be checked; "state" marks updateState,
// which carries no value.
struct StartScreen : EventDelegate {
    virtual ~StartScreen() = default;
    void updateSerVerValue(Json::Value result) override { reports.push_back(result["openid"].asString()); }
    void updateState() override { reports.push_back("state"); }
    std::vector<std::string> reports;
};

TEST(GuestLayerTest, AGuestWhoAgreesGetsAnAccountThatIsKept) {
    OnlineStage stage;
    StartScreen owner;
    SceneHandler::getInstance()->addFuncLayer(GuestLayer::create(&owner));
    const Vec2 enter{320, 170}, consent{160, 66};
    OnlineStage::tap(enter);
    EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), 1u);
    EXPECT_EQ(stage.server.received("register"), 0);

    OnlineStage::tap(consent);
    EXPECT_TRUE(stage.state.loginInfo->loadMiAgreeLogin());
    OnlineStage::tap(enter);
    EXPECT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<GuestLayer>().empty(); }));
    const LoginElem* const saved = stage.state.loginInfo->getLoginElem(LoginInfo::kGuest);
    ASSERT_TRUE(saved);
    // The id has to come before the state change, and neither may come twice.
    EXPECT_THAT(owner.reports, testing::ElementsAre(saved->openId, "state"));
    EXPECT_EQ(stage.state.loginInfo->loginId, LoginInfo::kGuest);
}

}  // namespace
