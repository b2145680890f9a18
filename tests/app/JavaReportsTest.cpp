#include "app/JavaReports.h"

#include <gtest/gtest.h>

#include "app/AndroidChannelTool.h"
#include "app/SceneHandler.h"
#include "app/Screen.h"
#include "base/TeskMD5.h"
#include "engine/Layer.h"
#include "support/StartedGame.h"

TEST(JavaReportsTest, ALogoutClosesTheScreensOfTheAccount) {
    StartedGame game(480, 300);
    engine::Layer* const home = engine::Layer::create();
    SceneHandler::getInstance()->addFuncLayer(home);
    Chess::getInstance()->appendScreen(new Screen(3));
    JavaReports().loggedOut();
    EXPECT_FALSE(home->isRunning());
    EXPECT_EQ(Chess::getInstance()->getScreenByID(3), nullptr);
}

TEST(JavaReportsTest, WhatTheChannelCertifiedIsSigned) {
    JavaReports().certified(1, 0);
    const std::string signature =
        TeskMD5().ToMD5("isAdult=1&isRefer=0&gamePackage=org.\"test\"&gameToken=t0ken");
    EXPECT_EQ(
        AndroidChannelTool::getInstance()->certificationBody("org.\"test\"", "t0ken"),
        R"({"isAdult":1,"isRefer":0,"gamePackage":"org.\"test\"","gameToken":"t0ken","validateCode":")" +
            signature + "\"}");
}
