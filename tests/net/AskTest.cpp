/*
 * Sends requests through Ask to a test server that can be told to refuse, answer late, lose
 * replies or send broken ones, and checks who hears of it. exchange() builds a question in one of
 * two ways, a test adds marks such as spends() or insists(), and then() or one of its kin takes
 * the reply. Replies and failures are noted in heard, while the boxes and overlays on the stage
 * show what the player sees. Time passes only in the frames that stepUntil() or the director runs.
 * Whether a lost request is sent again, fails or loads the player anew depends on its marks and on
 * the kind of fault.
 */
#include "net/Ask.h"

#include <gmock/gmock.h>

#include "app/start/Session.h"
#include "support/OnlineStage.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// Each test asks in both ways: with fields and with an HttpData.
class AskTest : public testing::TestWithParam<bool> {
protected:
    AskTest() {
        // The codes "wrong" and "lost" are turned down, the second with number 124 and status 500;
        // other codes are sent back with a list.
        stage.server.handle("duihuan", {"code gameToken", [](const Call& call) {
                                            if (call.text("code") == "wrong")
                                                throw Refusal{5, "no such code"};
                                            if (call.text("code") == "lost") throw Refusal{124, "lost", 500};
                                            Json::Value result;
                                            result["code"] = call.text("code");
                                            result["list"].append(7);
                                            return result;
                                        }});
        qmData->currentGameId = 1000;
        qmData->currentServerId = 1;
        // Loading the player would go on to open the city. With a late answer the tests can see
        // that the request arrived and end before that.
        stage.server.misbehave("getInfo", Fault::AnswerLate, 100);
        SceneHandler::getInstance()->addFuncLayer(screen);
    }
    // Requests still open hold functions that write to this fixture, so they are dropped before it
    // goes.
    ~AskTest() override { Ask::forgetAll(); }

    Ask exchange(const std::string& code) {
        Ask question = GetParam() ? Ask(screen, HttpData::create("duihuan", code))
                                  : Ask(screen, "duihuan", SignedRequest().add("code", code).addToken());
        // Each question notes its failure unless a test sets another function with orElse().
        return std::move(question).orElse([this] { heard.push_back("failed"); });
    }
    /// Notes what was sent and what came.
    Ask::Take note(const std::string& sent) {
        return [this, sent](const Json::Value& result) {
            // Name and reply are noted together, so a reply that reached the wrong request would
            // read "a=b".
            heard.push_back(sent + '=' + result["code"].asString());
        };
    }
    void settle() {
        // Waits for this screen's requests of that name; one with an open retry box counts as
        // under way and would keep it waiting.
        EXPECT_TRUE(OnlineStage::stepUntil([&] { return !Ask::isUnderWay(screen, "duihuan"); }));
    }
    static PopLayer& retryBox() {
        // Runs frames until a box is there, then insists that it is the only one. A function with
        // a result can't use ASSERT, so at() stops the test when there is none.
        OnlineStage::stepUntil([] { return !OnlineStage::shown<PopLayer>().empty(); });
        EXPECT_EQ(OnlineStage::shown<PopLayer>().size(), 1u);
        return *OnlineStage::shown<PopLayer>().at(0);
    }
    void answerAnother() {
        // A reply to another request shows that the server can be reached, which decides how a
        // repeated error page is taken.
        Ask(screen, "getVipLv").then([](const Json::Value&) {});
        EXPECT_TRUE(OnlineStage::stepUntil([] { return !Ask::isUnderWay("getVipLv"); }));
    }
    /// That the city opens then is left to the play scripts.
    bool loadsThePlayer() {
        // The server's count runs on through a test, so it is compared with the loads already
        // seen, and each call expects one more.
        const int before = std::exchange(loads, loads + 1);
        return OnlineStage::stepUntil([&] { return stage.server.received("getInfo") > before; });
    }
    static bool isCovered() {
        return !OnlineStage::shown<WaitingLayer>().empty() || !OnlineStage::shown<LoadingLayer>().empty();
    }

    // Declared before the screen, so the stage is set up when the layer is created and is still
    // there when it is released.
    OnlineStage stage;
    Ref<VxLayer> screen = VxLayer::create();
    std::vector<std::string> heard;
    int loads = 0;
};
INSTANTIATE_TEST_SUITE_P(BothPaths, AskTest, testing::Bool());

TEST_P(AskTest, RequestsThatOverlapGetTheirOwnReplies) {
    exchange("a").then(note("a"));
    exchange("b").then(note("b"));
    EXPECT_TRUE(isCovered());
    settle();
    // Both requests have the same name, and the order of the replies is left open.
    EXPECT_THAT(heard, testing::UnorderedElementsAre("a=a", "b=b"));
    EXPECT_FALSE(isCovered());
}

TEST_P(AskTest, AnAnsweredRequestHoldsNothingAlive) {
    for (const char* code : {"a", "wrong"}) {
        const auto pane = std::make_shared<int>();
        exchange(code).orElse([pane] {}).then([pane](const Json::Value&) {});
        settle();
        // After a success or a refusal both functions are released, the one that ran and the one
        // that didn't; only the local pointer is left.
        EXPECT_EQ(pane.use_count(), 1) << code;
    }
}

TEST_P(AskTest, EveryFailureReachesTheSecondFunctionAndLeavesNoOverlay) {
    for (const Fault::Kind fault : {Fault::Refuse, Fault::SignWrongly}) {
        heard.clear();
        // The loading picture is put up by hand, as a failure has to take away that one too.
        ITools::getInstance()->addLoading();
        stage.server.misbehave("duihuan", fault);
        // Even a payment fails plainly here, with no retry box to confirm.
        exchange("a").spends().then(note("a"));
        settle();
        EXPECT_THAT(heard, ElementsAre("failed")) << fault;
        EXPECT_FALSE(isCovered()) << fault;
    }
}

TEST_P(AskTest, ARefusalLeavesTheLoadingPictureToWhatIsStillUnderWay) {
    ITools::getInstance()->addLoading();
    stage.server.misbehave("duihuan", Fault::CloseConnection);
    stage.server.misbehave("getVipLv", Fault::Refuse);
    exchange("a").then(note("a"));
    Ask(screen, "getVipLv").then([](const Json::Value&) {});
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return !Ask::isUnderWay("getVipLv"); }));
    // The refused request is over, but the other waits behind its retry box, so the picture must
    // stay.
    EXPECT_TRUE(isCovered());
    OnlineStage::confirm(retryBox());
    settle();
    EXPECT_THAT(heard, ElementsAre("a=a"));
    EXPECT_FALSE(isCovered()) << "nobody is left to open what it covers";
}

TEST_P(AskTest, ARefusalShowsItsMessageAndCanBeRead) {
    int code = 0;
    // This function replaces the one from exchange() and may take the reply to read its number.
    exchange("wrong").orElse([&](const Json::Value& reply) { code = reply["code"].asInt(); }).then(note(""));
    settle();
    EXPECT_EQ(code, 5);
    EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), 1u);

    exchange("wrong").thenReply(
        [&](const Json::Value& reply) { heard.push_back(reply["error"].asString()); });
    settle();
    // thenReply() gets the refusal itself, and the function for failures isn't called.
    EXPECT_THAT(heard, ElementsAre("no such code"));
}

TEST_P(AskTest, AListIsHandedOverOnlyWhenItIsOne) {
    for (const char* member : {"list", "code", ""}) {
        exchange("a").thenList(member, [&](const Json::Value& list) { heard.push_back(list[0].asString()); });
        settle();
    }
    // The list starts with 7. The member "code" is a text, which counts as a failure.
    EXPECT_THAT(heard, ElementsAre("7", "failed", "failed"));
}

TEST_P(AskTest, WhatMayHaveBeenPaidIsNeverSentAgain) {
    const std::pair<const char*, std::optional<Fault>> cases[] = {
        {"a", Fault::LoseAnswer}, {"a", Fault::BreakJson}, {"a", Fault::BadGateway}, {"lost", {}}};
    for (const auto& [code, fault] : cases) {
        const int before = stage.server.received("duihuan");
        if (fault) stage.server.misbehave("duihuan", *fault);
        EXPECT_TRUE(exchange(code).spends().then(note(code)));
        // then() tells whether the request was accepted. One turned away here reaches neither
        // function, so heard stays empty to the end.
        EXPECT_FALSE(exchange("b").spends().then(note("b"))) << "the first is unanswered";
        retryBox();
        EXPECT_FALSE(exchange("c").spends().then(note("c"))) << "the first is in doubt";
        // Confirming doesn't send the payment again but loads the player, whose data shows what
        // was really paid.
        OnlineStage::confirm(retryBox());
        EXPECT_TRUE(loadsThePlayer());
        EXPECT_EQ(stage.server.received("duihuan"), before + 1);
        EXPECT_TRUE(heard.empty());
        // Clears the doubt, or the first payment of the next case would be turned away.
        Ask::forgetAll();
    }
}

TEST_P(AskTest, NothingMoreIsPaidWhileAPaymentIsInDoubt) {
    // A tag of its own sets the second payment apart from the first, so it isn't refused as a
    // repetition.
    const auto pay = [&](const char* code) { exchange(code).tag(code).spends().then(note(code)); };
    for (const int doubts : {1, 2}) {
        stage.server.misbehave("duihuan", Fault::LoseAnswer);
        pay("a");
        if (doubts == 1) pay("b");
        PopLayer& box = retryBox();
        if (doubts == 2) pay("b");
        answerAnother();
        // The count runs on through both passes, and each adds the first payment alone: 1, then 2.
        // The second payment isn't sent, neither when asked before the box nor after it, even once
        // another request got its answer.
        EXPECT_EQ(stage.server.received("duihuan"), doubts);
        OnlineStage::confirm(box);
        EXPECT_TRUE(loadsThePlayer());
        Ask::forgetAll();
    }
}

TEST_P(AskTest, WhatAlwaysGetsAnErrorPageFailsWhileAllElseWorks) {
    for (const Fault::Kind page : {Fault::UnknownRequest, Fault::BadGateway, Fault::BreakJson}) {
        heard.clear();
        stage.server.misbehave("duihuan", page, 2);
        // An unknown request was surely not carried out, so even a payment may fail at once. The
        // other pages would leave a payment in doubt.
        exchange("a").spends(page == Fault::UnknownRequest).then(note("a"));
        if (page != Fault::UnknownRequest) {
            PopLayer& box = retryBox();
            // The other answer makes the difference: with the server plainly working, the second
            // error page counts as a failure and brings no new box.
            answerAnother();
            OnlineStage::confirm(box);
        }
        settle();
        EXPECT_THAT(heard, ElementsAre("failed")) << page;
        EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty()) << page;
        // The unknown request used up one of its two faults, and the other must not hit the next
        // pass.
        stage.server.control("fault duihuan=none");
    }
}

TEST_P(AskTest, WhatIsGivenUpSaysSoUnlessItWasAskedQuietly) {
    // The quiet case comes first, as a message left by the other one would be counted in its 0.
    for (const auto& [page, isQuiet] : {std::pair{Fault::BadGateway, true}, {Fault::UnknownRequest, false}}) {
        heard.clear();
        stage.server.misbehave("duihuan", page);
        (isQuiet ? exchange("a").quietly() : exchange("a")).then(note("a"));
        EXPECT_TRUE(isCovered());
        settle();
        EXPECT_THAT(heard, ElementsAre("failed"));
        // Asked quietly, even a bad gateway is given up at once, with neither a box nor a message.
        EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), isQuiet ? 0u : 1u);
        EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
    }
}

TEST_P(AskTest, WhatIsGivenUpTogetherSaysSoOnce) {
    const auto toastsAfter = [this](int requests) {
        stage.server.misbehave("duihuan", Fault::UnknownRequest, requests);
        for (; requests > 0; --requests) exchange("a").then(note("a"));
        settle();
        return OnlineStage::shown<GlobalPrompt>().size();
    };
    EXPECT_EQ(toastsAfter(3), 1u);
    for (int frame = 0; frame < 50; ++frame) Director::instance().frame();
    EXPECT_EQ(toastsAfter(1), 1u);
    // Long enough for the earlier message to go. The one that is left belongs to the second
    // failure, which would have none if it had relied on the fading one.
    for (int frame = 0; frame < 50; ++frame) Director::instance().frame();
    EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), 1u) << "the one before was fading by then";
}

TEST_P(AskTest, AnOutageIsNoFailure) {
    // Both requests fail three times, so no answer tells that the server works, and neither is
    // given up. The fourth attempt succeeds.
    for (const char* name : {"duihuan", "getVipLv"}) stage.server.misbehave(name, Fault::BadGateway, 3);
    exchange("a").then(note("a"));
    Ask(screen, "getVipLv").then([&](const Json::Value&) { heard.push_back("level"); });
    for (int again = 0; again < 3; ++again) {
        // Waits until both have failed again, so that one box stands for the two and one
        // confirmation sends both.
        ASSERT_TRUE(OnlineStage::stepUntil([] { return !isCovered(); }));
        OnlineStage::confirm(retryBox());
    }
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !isCovered(); }));
    EXPECT_THAT(heard, testing::UnorderedElementsAre("a=a", "level"));
}

TEST_P(AskTest, WhatCannotHaveArrivedIsSentAgain) {
    ServerPartition& server = qmData->partitions.require(qmData->currentGameId).require(1);
    // Nothing answers at this address, so the payment can't have reached a server. The real one is
    // put back as soon as the question is asked.
    const std::string address = std::exchange(server.appAddress, "http://127.0.0.1:1/");
    exchange("a").spends().then(note("a"));
    server.appAddress = address;
    OnlineStage::confirm(retryBox());
    retryBox();
    // A payment that never arrived isn't in doubt, so confirming doesn't load the player.
    EXPECT_EQ(stage.server.received("getInfo"), 0);
}

TEST_P(AskTest, AResultIsSentAgainAndARefusalThenIsNoDefeat) {
    for (const Fault::Kind fault : {Fault::LoseAnswer, Fault::UnknownRequest}) {
        heard.clear();
        stage.server.misbehave("duihuan", fault);
        // Marked this way, a request is repeated even after a lost answer or an unknown request,
        // where a payment would not be.
        exchange("a").insists().then(note("a"));
        OnlineStage::confirm(retryBox());
        settle();
        EXPECT_THAT(heard, ElementsAre("a=a")) << fault;
    }

    heard.clear();
    stage.server.misbehave("duihuan", Fault::LoseAnswer);
    exchange("a").insists().then(note("a"));
    PopLayer& box = retryBox();
    // Set only now, so that it meets the second attempt and not the first.
    stage.server.misbehave("duihuan", Fault::Refuse);
    OnlineStage::confirm(box);
    // The first attempt may have been booked before its answer was lost, so the refusal of the
    // second proves nothing. The player is loaded, and no failure is noted.
    EXPECT_TRUE(loadsThePlayer());
    EXPECT_TRUE(heard.empty());
}

TEST_P(AskTest, AResultArrivesBeforeAPaymentInDoubtLoadsThePlayer) {
    // The three lost answers are one for the payment and two for the result, whose third attempt
    // gets through.
    stage.server.misbehave("duihuan", Fault::LoseAnswer, 3);
    exchange("a").spends().then(note("a"));
    exchange("b").tag("result").insists().then(note("b"));
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !isCovered(); }));
    for (int again = 0; again < 2; ++again) OnlineStage::confirm(retryBox());
    // As long as the result is still to be delivered, the load must wait, even after two
    // confirmations.
    EXPECT_EQ(stage.server.received("getInfo"), 0);
    EXPECT_TRUE(loadsThePlayer());
    // One payment and three attempts at the result.
    EXPECT_EQ(stage.server.received("duihuan"), 4) << "the payment once";
}

TEST_P(AskTest, OneBoxStandsForAllThatWasLost) {
    stage.server.misbehave("duihuan", Fault::CloseConnection, 3);
    for (const char* code : {"a", "b", "c"}) exchange(code).then(note(code));
    // All three must have failed before the box is confirmed, or a late one would need a box of
    // its own.
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !isCovered(); }));
    OnlineStage::confirm(retryBox());
    settle();
    EXPECT_THAT(heard, testing::UnorderedElementsAre("a=a", "b=b", "c=c"));
}

TEST_P(AskTest, TouchesAreHeldBackUntilTheLastReplyWhateverElseArrives) {
    stage.server.misbehave("duihuan", Fault::AnswerLate);
    exchange("a").then(note("a"));
    const Ref<Receiver> clock = make<Receiver>();
    // A request made past Ask, whose reply must not take away the cover either.
    ITools::getInstance()->connectingNetwork("heartbeatWA", clock.get(), &Receiver::onHttpRequestCompleted,
                                             SignedRequest().addToken().body());
    Ask(screen, "getVipLv").then([](const Json::Value&) {});
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return !Ask::isUnderWay("getVipLv"); }));
    // Two other replies may be in by now, but the late one still holds the cover.
    EXPECT_TRUE(isCovered());
    settle();
    EXPECT_FALSE(isCovered());
}

TEST_P(AskTest, AConnectionThatTheServerCallsLostIsNoFailureYet) {
    exchange("lost").then(note(""));
    retryBox();
    // The number 124 is an answer, yet it is treated like a broken connection: the request stays
    // open behind its box, and no failure is noted.
    EXPECT_TRUE(Ask::isUnderWay(screen, "duihuan"));
    EXPECT_TRUE(heard.empty());
}

TEST_P(AskTest, WhatWasPaidIsBookedByAClosedScreen) {
    exchange("a").spends().then(note("a"));
    screen->removeFromParent();
    settle();
    // A payment has taken effect on the server, so its reply is handled even though the screen is
    // gone.
    EXPECT_THAT(heard, ElementsAre("a=a"));
}

TEST_P(AskTest, AClosedScreenHearsNothing) {
    ITools::getInstance()->addLoading();
    exchange("a").then(note("a"));
    exchange("wrong").then(note(""));
    screen->removeFromParent();
    settle();
    // Without spends() neither the reply nor the refusal reaches a screen that was removed, but
    // the overlays go all the same.
    EXPECT_TRUE(heard.empty());
    EXPECT_FALSE(isCovered());
}

TEST_P(AskTest, LeavingTheAccountClosesTheRetryBoxesAndDropsLateReplies) {
    stage.server.misbehave("duihuan", Fault::CloseConnection, 2);
    exchange("a").then(note("a"));
    retryBox();
    exchange("b").then(note("b"));
    // At this point one request waits behind a box and the other is still on its way.
    clearUserData();
    EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
    EXPECT_FALSE(isCovered());

    // Waits until the second request has reached the server, whose broken connection must then
    // bring no box.
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("duihuan") == 2; }));
    // The screen is put back so that the new request has a live one to answer to.
    SceneHandler::getInstance()->addFuncLayer(screen);
    // Nothing from before may block a new payment, and the earlier requests leave no trace in
    // heard.
    EXPECT_TRUE(exchange("c").spends().then(note("c")));
    settle();
    EXPECT_THAT(heard, ElementsAre("c=c"));
    EXPECT_TRUE(OnlineStage::shown<PopLayer>().empty());
}

}  // namespace
