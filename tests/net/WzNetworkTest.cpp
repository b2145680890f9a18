/*
 * Checks how the network layer delivers answers and shows failures, with a simulated server on the
 * other side. The fixture registers a handler whose reply depends on the code sent; send issues
 * the request and steps the stage until the waiting layer is gone, after which the screen's
 * records and the layers on show can be examined.
 */
#include "net/WzNetwork.h"

#include <gmock/gmock.h>

#include "support/OnlineStage.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

// Records its callbacks: the tags by outcome, but just the latest result or error.
class Screen : public VxLayer {
public:
    void onHttpReqSucceed(std::string tag, Json::Value result) override {
        succeeded.push_back(tag);
        last = result;
    }
    void onHttpReqFailed(std::string tag, Json::Value error) override {
        failed.push_back(tag);
        last = error;
    }

    std::vector<std::string> succeeded, failed;
    Json::Value last;
};

class WzNetworkTest : public testing::Test {
protected:
    WzNetworkTest() { stage.server.handle("duihuan", {"code gameToken", exchange}); }

    /// Answers as the code asks for it.
    static Json::Value exchange(const Call& call) {
        const std::string code = call.text("code");
        if (code == "wrong") throw Refusal{1, "no such code"};
        if (code == "busy") throw Refusal{5, "busy", 500};
        if (code == "deep") {
            Json::Value error;
            error["error"]["code"] = 99999;
            throw Refusal{5, error, 500};
        }
        if (code == "silent") throw Refusal{0, "nothing", 500};
        if (code == "lost") throw Refusal{124, "lost", 500};
        Json::Value result;
        result["code"] = code;
        return result;
    }
    // With an empty tag the callback bears the request's own name, duihuan.
    void send(const std::string& code, const std::string& tag = "") {
        network.request(HttpData::create("duihuan", code), screen.get(), tag);
        EXPECT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); }));
    }

    OnlineStage stage;
    WzNetwork& network = *WzNetwork::getInstance();
    Ref<Screen> screen = makeInit<Screen>();
};

TEST_F(WzNetworkTest, TheServerReadsTheSameTextThatWasSigned) {
    send("a\"\\b&c=中");
    EXPECT_THAT(screen->succeeded, testing::ElementsAre("duihuan"));
    EXPECT_EQ(screen->last["code"], "a\"\\b&c=中");
}

TEST_F(WzNetworkTest, EachFailureIsToldInItsOwnWay) {
    // The refusal that sets no status of its own reaches the screen and gives a toast. Those with
    // 500 don't reach it: code 5 gives a toast, code 0 nothing, and 124 opens a box.
    const struct {
        const char* code;
        bool reported;
        size_t toasts, boxes;
    } cases[] = {{"wrong", true, 1, 0},
                 {"busy", false, 1, 0},
                 {"deep", false, 1, 0},
                 {"silent", false, 0, 0},
                 {"lost", false, 0, 1}};
    for (const auto& [code, reported, toasts, boxes] : cases) {
        screen->failed.clear();
        send(code);
        EXPECT_EQ(screen->failed.size(), reported) << code;
        EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), toasts) << code;
        EXPECT_EQ(OnlineStage::shown<PopLayer>().size(), boxes) << code;
        // Toasts go so that the next case counts from zero; the box comes with the last case and
        // is confirmed below.
        for (GlobalPrompt* toast : OnlineStage::shown<GlobalPrompt>()) toast->removeFromParent();
    }
    EXPECT_TRUE(screen->succeeded.empty());
    OnlineStage::confirm(*OnlineStage::shown<PopLayer>().at(0));
}

TEST_F(WzNetworkTest, AScreenThatIsGoneGetsNothing) {
    network.request(HttpData::create("getVipLv"), screen.get());
    // Drops the screen before the stage has stepped to an answer. The answer must not touch it,
    // yet the waiting layer still has to go.
    screen = nullptr;
    drainAutoreleasePool();
    EXPECT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); }));
    EXPECT_EQ(stage.server.received("getVipLv"), 1);
}

}  // namespace
