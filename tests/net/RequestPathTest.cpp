#include <gmock/gmock.h>

#include "app/nodes/VxLayer.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "support/OnlineStage.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

class RequestPathTest : public testing::Test {
protected:
    void send(const std::string& name = "getVipLv", const std::string& tag = "", bool keepReply = false) {
        tools.connectingNetwork(name, screen.get(), &Receiver::onHttpRequestCompleted,
                                SignedRequest().addToken().body(), tag, keepReply);
        tools.addWaitLayer(true);
    }
    bool spinnerGoes() {
        return OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); });
    }
    bool gets(size_t replies) {
        return OnlineStage::stepUntil([&] { return screen->replies.size() >= replies; });
    }

    OnlineStage stage;
    ITools& tools = *ITools::getInstance();
    Ref<Receiver> screen = make<Receiver>();
};

TEST_F(RequestPathTest, AReplyComesUnderItsTagAndTakesTheSpinnerAway) {
    send();
    send("getMapInfo", "progress");
    ASSERT_TRUE(gets(2));
    std::map<std::string, std::string> replies;
    for (const HttpResponse& reply : screen->replies) replies[reply.tag] = reply.body;
    EXPECT_THAT(replies["getVipLv"], testing::HasSubstr("sumMoney"));
    EXPECT_THAT(replies["progress"], testing::HasSubstr("MapInfo"));
    EXPECT_TRUE(OnlineStage::shown<WaitingLayer>().empty());
}

TEST_F(RequestPathTest, AForgedReplyShowsTheNoticeThatEndsTheGame) {
    stage.server.misbehave("getVipLv", Fault::SignWrongly);
    send();
    ASSERT_TRUE(spinnerGoes());
    EXPECT_TRUE(screen->replies.empty());
    const auto notices = OnlineStage::shown<ShortcutFunctionLayer>();
    ASSERT_EQ(notices.size(), 1u);
    OnlineStage::confirm(*notices[0]);
    EXPECT_TRUE(Director::instance().hasEnded());
}

TEST_F(RequestPathTest, TheLogTellsOfAGuestWithoutWhatWouldLogIn) {
    testing::internal::CaptureStderr();
    tools.connectingNetwork("register", screen.get(), &Receiver::onHttpRequestCompleted,
                            SignedRequest().add("registerType", 2).body());
    const bool answered = gets(1);
    const std::string log = testing::internal::GetCapturedStderr();
    ASSERT_TRUE(answered);
    const Json::Value guest = readReply(screen->replies[0].body)["result"];
    EXPECT_THAT(log, testing::HasSubstr(guest["markCode"].asString()));
    for (const char* secret : {"gameToken", "openid"})
        EXPECT_THAT(log, testing::Not(testing::HasSubstr(guest[secret].asString()))) << secret;
}

TEST_F(RequestPathTest, ABrokenReplyReachesTheScreen) {
    stage.server.misbehave("getVipLv", Fault::BreakJson);
    send();
    ASSERT_TRUE(gets(1));
}

TEST_F(RequestPathTest, AnErrorReachesTheScreenOnlyWhenItAskedForEveryReply) {
    stage.server.handle("upSkill", {"gameToken", [](const Call&) -> Json::Value {
                                        throw Refusal{8, "short"};
                                    }});
    send("upSkill");
    ASSERT_TRUE(spinnerGoes());
    EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), 1u);
    EXPECT_TRUE(screen->replies.empty());
    send("upSkill", "", true);
    ASSERT_TRUE(gets(1));
    EXPECT_EQ(screen->replies[0].status, 400);
}

TEST_F(RequestPathTest, AReplyForAClosedScreenOnlyTakesItsOverlaysAway) {
    tools.addLoading();
    send();
    const WeakRef<Receiver> closed = screen.get();
    screen = nullptr;
    drainAutoreleasePool();
    ASSERT_FALSE(closed);
    ASSERT_TRUE(spinnerGoes());
    EXPECT_TRUE(OnlineStage::shown<LoadingLayer>().empty());
}

TEST_F(RequestPathTest, ALostConnectionAsksOnceATagAndSendsAgain) {
    stage.server.misbehave("getVipLv", Fault::CloseConnection, 3);
    send();
    send();
    send("getVipLv", "other");
    ASSERT_TRUE(spinnerGoes());
    auto boxes = OnlineStage::shown<PopLayer>();
    ASSERT_EQ(boxes.size(), 2u);
    EXPECT_TRUE(screen->replies.empty());
    OnlineStage::confirm(*boxes[1]);
    EXPECT_EQ(OnlineStage::shown<WaitingLayer>().size(), 1u);
    OnlineStage::confirm(*OnlineStage::shown<PopLayer>()[0]);
    ASSERT_TRUE(gets(2));
    EXPECT_EQ(stage.server.received("getVipLv"), 5);
    EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
}

TEST_F(RequestPathTest, ASecondTryGoesToTheOldServerWithTheNewKeys) {
    stage.server.misbehave("getVipLv", Fault::CloseConnection);
    send("getVipLv", "", true);
    ASSERT_TRUE(spinnerGoes());
    ServerPartition& other = qmData->partitions.require(1000).require(9);
    other.appAddress = "http://127.0.0.1:1/";
    other.appId = "nobody";
    qmData->currentGameId = 1000;
    qmData->currentServerId = 9;
    tools.updateSerViceP();
    OnlineStage::confirm(*OnlineStage::shown<PopLayer>().at(0));
    ASSERT_TRUE(gets(1));
    EXPECT_EQ(screen->replies[0].status, 403);
    EXPECT_THAT(screen->replies[0].body, testing::HasSubstr("unknown client"));
}

}  // namespace
