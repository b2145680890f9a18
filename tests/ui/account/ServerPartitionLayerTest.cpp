/*
 * Shows lists of servers given as JSON and taps on them at fixed places. A tap on a running server
 * first reports the choice to the owner, then fetches the player, reports again and closes. A
 * closed server, an empty place or a finger that slides must lead to no report.
 */
#include "ui/account/ServerPartitionLayer.h"

#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "engine/draw/Label.h"
#include "model/state/PlayerInfo.h"
#include "support/OnlineStage.h"
#include "ui/kit/overlays/GlobalPrompt.h"

using namespace engine;

namespace {

struct StartScreen : EventDelegate {
    virtual ~StartScreen() = default;
    // Joins the three values with spaces, giving "1 1 new" for example, and stores the chosen ids
    // as part of the same call.
    void updateShow(int server, int status, std::string name) override {
        reports.push_back(std::to_string(server) + ' ' + std::to_string(status) + ' ' + name);
        qmData->currentGameId = 1000;
        qmData->currentServerId = server;
    }
    // Records whether the heroes are already there at the moment of the call, so "player" proves
    // that the data came first.
    void updateState() override {
        reports.push_back(history->playerInfo->heroMap.empty() ? "no player" : "player");
    }
    std::vector<std::string> reports;
};

TEST(ServerPartitionLayerTest, ATapOnAServerThatRunsChoosesItAndFetchesThePlayer) {
    OnlineStage stage;
    StartScreen owner;
    Json::Value list;
    // The null entry takes up no place: server 1 follows the closed one directly and starts the
    // second row.
    readJson(R"({"recentServer":[],"serverList":[{"id":8,"status":2,"name":"smooth"},
                 {"id":9,"status":4,"name":"closed"},null,{"id":1,"status":1,"name":"new"}]})",
             list);
    SceneHandler::getInstance()->addFuncLayer(ServerPartitionLayer::create(&owner, list));
    const auto isOpen = [] { return !OnlineStage::shown<ServerPartitionLayer>().empty(); };

    // Two columns; the second row has one server.
    const Vec2 closed{447, 282}, newest{262, 227}, nothing{447, 227};
    OnlineStage::tap(closed);
    EXPECT_EQ(OnlineStage::shown<GlobalPrompt>().size(), 1u);
    OnlineStage::tap(nothing);
    EventDispatcher& events = Director::instance().events();
    // Raw touches count their height from the top, unlike tap(): 400 - 227 = 173. The finger then
    // slides by 12, too far for a tap.
    events.touchBegan(0, {newest.x, 400 - newest.y});
    events.touchMoved(0, {newest.x, 400 - newest.y + 12});
    events.touchEnded(0, {newest.x, 400 - newest.y + 12});
    EXPECT_THAT(owner.reports, testing::IsEmpty());

    OnlineStage::tap(newest);
    // The choice is reported during the tap itself; the player follows only after the server has
    // answered.
    EXPECT_THAT(owner.reports, testing::ElementsAre("1 1 new"));
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return !isOpen(); }));
    EXPECT_THAT(owner.reports, testing::ElementsAre("1 1 new", "player"));
}

TEST(ServerPartitionLayerTest, TheRecentServersShowFirstAndATabShowsAll) {
    OnlineStage stage;
    Json::Value list;
    readJson(R"({"recentServer":[{"name":"recent"}],"serverList":[{"name":"one"},{"name":"two"}]})", list);
    // No owner is needed, since this test taps a tab and never a server.
    SceneHandler::getInstance()->addFuncLayer(ServerPartitionLayer::create(nullptr, list));
    const auto names = [] {
        std::vector<std::string> found;
        // Server names are told from the other labels by their font size of 16, and those of the
        // hidden list are left out.
        for (const Label* label : OnlineStage::shown<Label>())
            if (label->isShown() && label->fontSize() == 16) found.push_back(label->text());
        return found;
    };
    EXPECT_THAT(names(), testing::ElementsAre("recent"));
    OnlineStage::tap({100, 215});
    EXPECT_THAT(names(), testing::ElementsAre("one", "two"));
}

}  // namespace
