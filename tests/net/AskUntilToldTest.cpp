#include "net/AskUntilTold.h"

#include <gtest/gtest.h>

#include "base/Deadline.h"
#include "support/OnlineStage.h"
#include "ui/kit/overlays/GlobalPrompt.h"

namespace {

constexpr int kSeconds = 10;

void reply(const char* request = "news") {
    EXPECT_TRUE(OnlineStage::stepUntil([=] { return !Ask::isUnderWay(request); }));
}

TEST(AskUntilTold, AsksInQuietUntilAReplyFindsTheSameScreenInFront) {
    OnlineStage stage;
    stage.server.handle("news", {"gameToken", [](const Call&) { return Json::Value(Json::objectValue); }});
    stage.server.misbehave("news", Fault::UnknownRequest, 2);
    const engine::Ref<VxLayer> city = VxLayer::create(), other = VxLayer::create();
    SceneHandler::getInstance()->addFuncLayer(city);
    int told = 0;
    const Ask::Take take = [&told](const Json::Value&) { ++told; };

    askUntilTold(Ask(city, "news"), take, kSeconds);
    reply();
    askUntold();
    EXPECT_FALSE(Ask::isUnderWay("news")) << "too early";
    for (const bool isCovered : {false, true, false}) {
        EXPECT_EQ(told, 0);
        Deadline::skip(kSeconds);
        askUntold();
        if (isCovered) SceneHandler::getInstance()->addFuncLayer(other);
        reply();
        if (isCovered) other->removeFromParent();
    }
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(OnlineStage::shown<GlobalPrompt>().empty());

    Deadline::skip(kSeconds);
    askUntold();
    EXPECT_FALSE(Ask::isUnderWay("news"));
    EXPECT_EQ(stage.server.received("news"), 4);
}

TEST(AskUntilTold, ARefusalIsShownOnce) {
    constexpr const char* kLists = "getAllActivities";
    const auto toasts = [] { return OnlineStage::shown<GlobalPrompt>().size(); };
    OnlineStage stage;
    stage.server.misbehave(kLists, Fault::Refuse, 2);
    const engine::Ref<VxLayer> city = VxLayer::create();
    SceneHandler::getInstance()->addFuncLayer(city);
    askUntilTold(Ask(city, HttpData::create(kLists)), {}, kSeconds);
    reply(kLists);
    EXPECT_EQ(toasts(), 1u);
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return toasts() == 0; }));
    Deadline::skip(kSeconds);
    askUntold();
    reply(kLists);
    EXPECT_EQ(stage.server.received(kLists), 2);
    EXPECT_EQ(toasts(), 0u);
}

TEST(AskUntilTold, EachFurtherRefusalDoublesTheWaitAndAnErrorPageDoesNot) {
    constexpr std::pair<Fault::Kind, int> kWaits[] = {{Fault::Refuse, 10},         {Fault::Refuse, 20},
                                                      {Fault::UnknownRequest, 20}, {Fault::Refuse, 40},
                                                      {Fault::Refuse, 50},         {Fault::Refuse, 50}};
    OnlineStage stage;
    stage.server.handle("news", {"gameToken", [](const Call&) { return Json::Value(Json::objectValue); }});
    const engine::Ref<VxLayer> city = VxLayer::create();
    SceneHandler::getInstance()->addFuncLayer(city);
    for (int asked = 0; const auto& [answer, wait] : kWaits) {
        stage.server.misbehave("news", answer);
        if (asked == 0) askUntilTold(Ask(city, "news"), {}, kSeconds);
        askUntold();
        reply();
        EXPECT_EQ(stage.server.received("news"), ++asked);
        Deadline::skip(wait - 5);
        askUntold();
        EXPECT_FALSE(Ask::isUnderWay("news")) << "after question " << asked;
        Deadline::skip(5);
    }
}

}  // namespace
