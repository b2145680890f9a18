#include <gmock/gmock.h>

#include "app/nodes/VxLayer.h"
#include "net/screens/GetNetDateTool.h"
#include "net/screens/HttpReqTools.h"
#include "support/OnlineStage.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

// Keeps the latest result for each kind. The two senders report through different methods, and
// both end up in the same map.
struct Asker : EventDelegate {
    virtual ~Asker() = default;
    void SendNetDateResult(bool, Json::Value result, int kind) override { results[kind] = result; }
    void onHttpReqSucceed(int kind, Json::Value result) override { results[kind] = result; }
    std::map<int, Json::Value> results;
};

// The stream operator of jsoncpp throws on malformed text, so a mistake in a test's answer shows
// at once and not as a strange reply.
Json::Value parsed(const char* text) {
    std::istringstream stream(text);
    Json::Value value;
    stream >> value;
    return value;
}

class SharedSendersTest : public testing::Test {
protected:
    /// Has the server answer a request with the result.
    void answer(const std::string& name, const char* signedFields, const char* result) {
        stage.server.handle(name, {signedFields, [value = parsed(result)](const Call&) { return value; }});
    }
    // Fits only requests that show the waiting layer; the tests with several receivers wait for
    // the results themselves.
    static void settle() {
        EXPECT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<WaitingLayer>().empty(); }));
    }

    OnlineStage stage;
    GetNetDateTool& sender = *GetNetDateTool::getInstance();
};

// The first request runs with no hub set as the home page and must still fill in the progress.
// Only the second one finds the hub, hence a count of 1.
TEST_F(SharedSendersTest, TheHomeHubHearsOfNewProgress) {
    struct Hub : VxLayer {
        void previousItem() override { ++told; }
        int told = 0;
    };
    sender.GetMapStarInfo();
    settle();
    EXPECT_EQ(stage.state.mapProgress->heroicWars.size(), 3u) << "without a war table";
    Hub* const hub = makeInit<Hub>();
    Director::instance().scene()->addChild(hub);
    stage.state.homePage = hub;
    sender.GetMapStarInfo();
    settle();
    EXPECT_EQ(hub->told, 1);
}

// The entry 9 has to vanish, as the reply replaces the whole map. From "3" the numbers 1 and 4 are
// taken and "x" is skipped; the empty list of 7 and the bare number of 8 leave no entry.
TEST_F(SharedSendersTest, TheOpenedScenariosReplaceTheOldOnes) {
    stage.state.scenarioProgress[9][9] = 1;
    answer("getUserPlotScript", "gameToken", R"({"maps":{"3":[1,4,"x"],"7":[],"8":5}})");
    sender.SendRomanceOpenData();
    settle();
    EXPECT_EQ(stage.state.scenarioProgress, (std::map<int, std::map<int, int>>{{3, {{1, 1}, {4, 1}}}}));
}

// The three requests are sent without waiting in between, so a sender that remembered just one
// receiver would mix them up. The kinds 0, 1 and 2 stand for the sweep, the refresh and the count.
TEST_F(SharedSendersTest, EachAskerGetsItsOwnResults) {
    answer("warSweep", "warID type gameToken", R"({"gold":5})");
    answer("refreshWarCount", "warID gameToken", R"({"jade":6})");
    answer("getWarRefCount", "gameToken warID", R"({"num":7})");
    Asker first, second;
    sender.SendSweepDate(500, 1, &first);
    sender.SendRefWarCount(500, &first);
    sender.SendUpdataWarRefNum(500, &second);
    ASSERT_TRUE(
        OnlineStage::stepUntil([&] { return first.results.size() == 2 && second.results.size() == 1; }));
    EXPECT_EQ(first.results[0]["gold"], 5);
    EXPECT_EQ(first.results[1]["jade"], 6);
    EXPECT_EQ(second.results[2]["num"], 7);
}

TEST_F(SharedSendersTest, APlayerWithoutAClanIsShownTheClans) {
    answer("selectGuildByUser", "gameToken", R"({"isTrue":0})");
    answer("selectGuildList", "curPage pageSize gameToken", R"({"guildList":[]})");
    sender.SendClanInfoData();
    // The test never asks for the list itself: the reply that names no clan has to trigger this
    // second request.
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("selectGuildList") == 1; }));
}

TEST_F(SharedSendersTest, TheCountryMapHearsOfItsOwnRequests) {
    answer("getSomeUsers", "gameToken", R"({"users":[1]})");
    answer("getMyPosition", "gameToken", R"({"cityID":4})");
    Asker map;
    HttpReqTools::getInstance()->onHttpRequest(3, "", &map);
    HttpReqTools::getInstance()->onHttpRequest(0, "", &map);
    ASSERT_TRUE(OnlineStage::stepUntil(
        [&] { return !map.results.empty() && stage.server.received("getMyPosition") == 1; }));
    // Request 0 has reached the server by now, yet only the result of request 3 is with the map.
    EXPECT_EQ(map.results.size(), 1u);
    EXPECT_EQ(map.results[3]["users"][0], 1);
}

}  // namespace
