/*
 * Plays reports that come from the Java side and checks their effect: a logout closes the
 * account's screens, and a certification reaches the server with its check code.
 */
#include "app/start/JavaReports.h"

#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "app/canvas/Screen.h"
#include "base/TeskMD5.h"
#include "data/ChessData.h"
#include "engine/scene/Layer.h"
#include "engine/services/Tasks.h"
#include "host/Channel.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/AndroidChannelTool.h"
#include "standin/LocalServer.h"
#include "support/StartedGame.h"

TEST(JavaReportsTest, ALogoutClosesTheScreensOfTheAccount) {
    StartedGame game(480, 300);
    engine::Layer* const home = engine::Layer::create();
    SceneHandler::getInstance()->addFuncLayer(home);
    Chess::getInstance()->appendScreen(new Screen(3));
    // Without login data a logout is ignored, so the same call is made twice, before and after the
    // data is back.
    const auto login = std::exchange(game.state.loginInfo, nullptr);
    JavaReports().loggedOut();
    EXPECT_TRUE(home->isRunning()) << "nobody can have logged in";
    game.state.loginInfo = login;
    JavaReports().loggedOut();
    EXPECT_FALSE(home->isRunning());
    EXPECT_EQ(Chess::getInstance()->getScreenByID(3), nullptr);
}

TEST(JavaReportsTest, TheServerHearsWhatTheChannelCertified) {
    StartedGame game(480, 300);
    LocalServer server;
    std::string received;
    server->Post("/channelReferCardWA", [&](const httplib::Request& request, httplib::Response& response) {
        received = request.body;
        response.set_content("{}", "application/json");
    });
    server.start();
    // Points the current game server at the local one, so that the request arrives there.
    qmData->partitions.require(qmData->currentGameId).require(qmData->currentServerId).appAddress =
        server.url("/");
    history->loginInfo->gameToken = "t0ken";
    const host::Channel channel({.package = "org.test"});

    JavaReports().certified(1, 0);
    // The request runs beside the frames, so frames are stepped until no work is pending; only
    // then is the body complete.
    AndroidChannelTool::getInstance()->sendCertInfoRequest();
    while (engine::isWorkPending()) StartedGame::frames();
    // The check code is the MD5 of the four fields before it, joined as name=value with & in the
    // order in which they are sent.
    EXPECT_EQ(received,
              R"({"isAdult":1,"isRefer":0,"gamePackage":"org.test","gameToken":"t0ken","validateCode":")" +
                  TeskMD5().ToMD5("isAdult=1&isRefer=0&gamePackage=org.test&gameToken=t0ken") + "\"}");
}
