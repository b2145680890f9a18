#include "support/SampleSession.h"

#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "app/start/Session.h"
#include "base/Deadline.h"
#include "engine/services/Base64.h"
#include "engine/services/Tasks.h"
#include "host/play/Session.h"
#include "host/play/Sight.h"
#include "model/state/ChessInitData.h"
#include "net/Ask.h"
#include "net/ITools.h"
#include "net/screens/GetNetDateTool.h"
#include "support/MainThread.h"

using namespace engine;

std::vector<Vec2> SampleSession::pointsOf(const std::string& target) {
    const host::Sight sight;
    std::vector<Vec2> points;
    // A picture matches by its whole last path part: "x.png" finds "ui/x.png" but not
    // "ui/max.png".
    for (const host::Sight::Thing& thing : sight.things())
        if (thing.text == target || thing.picture.ends_with('/' + target))
            if (const auto point = sight.pointOf(thing)) points.push_back(*point);
    return points;
}

/// That of the play scripts, for the game too: offers, seasons and midnights come when a test wants them.
static ::Clock stoppedClock() {
    // This runs while the server member is built, which comes before game, so the game already
    // starts at the stopped time that the server's clock has.
    Deadline::stopTime(host::Session::kStart);
    return ::Clock(host::Session::kStart);
}

SampleSession::SampleSession(const std::string& account)
    : server(sampleDirectory(), 0, stoppedClock()), game(320, 200) {
    StartedGame::frames();
    SceneHandler::getInstance()->removeFuncLayer();
    ChessInitData();
    ServerPartition& partition = game.tables.partitions.require(0).require(0);
    partition.appAddress = server.address();
    partition.appId = partition.appKey = "sample-1";
    ITools::getInstance()->updateSerViceP();
    logIn(account);
}

void SampleSession::logIn(const std::string& account) {
    clearUserData();
    history->loadUserData();
    const std::string word = base64Encode(account);
    Ask(Director::instance().scene(), "loginWA", SignedRequest().add("username", word).add("password", word))
        .then([](const Json::Value& result) {
            // The token is stored before the calls below, which load the rest of the player's
            // data.
            history->loginInfo->gameToken = result["gameToken"].asString();
            history->playerInfo->loadJson(result["playerInfo"]);
            history->initNetDate();
            GetNetDateTool::getInstance()->GetMapStarInfo();
        });
    settle();
}

void SampleSession::settle() {
    EXPECT_TRUE(stepUntil([] { return !isWorkPending(); }));
    StartedGame::frames(2);
}

int SampleSession::count(const std::string& target) {
    return static_cast<int>(pointsOf(target).size());
}

void SampleSession::press(const std::string& target) {
    std::vector<Vec2> points = pointsOf(target);
    // The points are looked up anew after each frame, as the target may move or vanish while a
    // touch there is still stray; when none is left, the assertion below reports it.
    for (; !points.empty() && StartedGame::events().isStray(points.back()); points = pointsOf(target))
        StartedGame::frames();
    ASSERT_FALSE(points.empty()) << target << " isn't among\n" << host::Sight().describe(true);
    StartedGame::events().touchBegan(0, points.back());
    StartedGame::frames();
    StartedGame::events().touchEnded(0, points.back());
}

void SampleSession::tap(const std::string& target) {
    press(target);
    settle();
}
