/*
 * Follows single requests through the game's network path when the server misbehaves: a wrong
 * signature, a closed connection, or a page that isn't a proper reply. The fixture puts a screen
 * on the stage and counts how each request sent through Ask ends, by success or by failure. A
 * request of this kind covers the screen with a waiting layer, and its disappearance is the sign
 * that the request is over; a heartbeat has no such layer, so its test watches the server and the
 * receiver instead.
 */
#include <gmock/gmock.h>

#include "app/nodes/VxLayer.h"
#include "net/Ask.h"
#include "net/ServerReply.h"
#include "support/OnlineStage.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

class RequestPathTest : public testing::Test {
protected:
    RequestPathTest() { SceneHandler::getInstance()->addFuncLayer(screen); }
    // Requests may still hold callbacks that count in this object, so they are dropped before its
    // members go.
    ~RequestPathTest() override { Ask::forgetAll(); }

    void send() {
        Ask(screen, "getVipLv").orElse([this] { ++failures; }).then([this](const Json::Value&) {
            ++replies;
        });
    }
    bool settles() {
        return OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); });
    }

    OnlineStage stage;
    Ref<VxLayer> screen = VxLayer::create();
    int replies = 0, failures = 0;
};

TEST_F(RequestPathTest, AForgedReplyShowsTheNoticeThatEndsTheGame) {
    stage.server.misbehave("getVipLv", Fault::SignWrongly);
    send();
    ASSERT_TRUE(settles());
    EXPECT_EQ(failures, 1);
    const auto notices = OnlineStage::shown<ShortcutFunctionLayer>();
    ASSERT_EQ(notices.size(), 1u);
    OnlineStage::confirm(*notices[0]);
    EXPECT_TRUE(Director::instance().hasEnded());
}

TEST_F(RequestPathTest, TheLogTellsOfAGuestWithoutWhatWouldLogIn) {
    testing::internal::CaptureStderr();
    Json::Value guest;
    Ask(screen, "register", SignedRequest().add("registerType", 2)).then([&](const Json::Value& result) {
        guest = result;
    });
    // Kept for later instead of asserted here, because an assertion leaves the test at once and
    // stderr would stay captured.
    const bool answered = settles();
    const std::string log = testing::internal::GetCapturedStderr();
    ASSERT_TRUE(answered);
    // The harmless code must be in the log, otherwise the absence of the other two would prove
    // nothing.
    EXPECT_THAT(log, testing::HasSubstr(guest["markCode"].asString()));
    for (const char* secret : {"gameToken", "openid"})
        EXPECT_THAT(log, testing::Not(testing::HasSubstr(guest[secret].asString()))) << secret;
}

TEST_F(RequestPathTest, ASecondTryGoesToTheOldServerWithTheNewKeys) {
    stage.server.misbehave("getVipLv", Fault::CloseConnection);
    send();
    ASSERT_TRUE(settles());
    ServerPartition& other = qmData->partitions.require(1000).require(9);
    other.appAddress = "http://127.0.0.1:1/";
    other.appId = "nobody";
    qmData->currentGameId = 1000;
    qmData->currentServerId = 9;
    ITools::getInstance()->updateSerViceP();
    OnlineStage::confirm(*OnlineStage::shown<PopLayer>().at(0));
    ASSERT_TRUE(settles());
    EXPECT_EQ(stage.server.received("getVipLv"), 2);
    EXPECT_EQ(failures, 1) << "the stand-in doesn't know that client";
}

TEST_F(RequestPathTest, AHeartbeatHoldsNoTouchesAndBearsAWebPage) {
    const Ref<Receiver> clock = make<Receiver>();
    const auto beat = [&] {
        ITools::getInstance()->connectingNetwork("getVipLv", clock.get(), &Receiver::onHttpRequestCompleted,
                                                 SignedRequest().addToken().body());
        EXPECT_TRUE(OnlineStage::shown<WaitingLayer>().empty());
    };
    int beats = 0;
    for (const Fault::Kind page : {Fault::BreakJson, Fault::UnknownRequest, Fault::BadGateway}) {
        stage.server.misbehave("getVipLv", page);
        beat();
        ++beats;
        // The next fault may only be set when this request has reached the server, or it could hit
        // the wrong one.
        ASSERT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("getVipLv") == beats; }));
    }
    beat();
    // Exactly one reply: the three bad pages were dropped without reaching the receiver.
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return clock->replies.size() == 1; }));
    EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
}

}  // namespace
