/*
 * Starts the whole game, leaves a layer, a battle screen and an open guide behind, and checks that
 * returnToLogin clears them away and shows the login.
 */
#include "app/SceneHandler.h"
#include "app/canvas/Screen.h"
#include "model/wars/GuideTool.h"
#include "support/StartedGame.h"
#include "ui/account/LogoLayer.h"

namespace {

TEST(ReturnToLogin, LeavesNothingOpenButTheLoginScreen) {
    StartedGame game;
    ASSERT_TRUE(game.started);
    // A weak reference, so the test doesn't keep the layer alive and can see it go.
    engine::WeakRef<VxLayer> oldScreen = VxLayer::create();
    SceneHandler::getInstance()->addFuncLayer(oldScreen.get());
    Chess::getInstance()->appendScreen(new Screen(ScreenIds::Battle));
    GuideTool::getInstance()->setIsOpenGuide(true);
    GuideTool::getInstance()->setbIsInitialization(false);

    const engine::WeakRef<VxLayer> login = game.state.returnToLogin();
    // The old layer is released and the new one entered by the time these frames have run.
    game.frames();
    EXPECT_FALSE(oldScreen);
    EXPECT_EQ(Chess::getInstance()->getScreenByID(ScreenIds::Battle), nullptr);
    ASSERT_TRUE(dynamic_cast<LogoLayer*>(login.get()));
    EXPECT_TRUE(login->isRunning());
    EXPECT_FALSE(GuideTool::getInstance()->getIsOpenGuide());
    EXPECT_TRUE(GuideTool::getInstance()->getbIsInitialization()) << "or the next account gets these heroes";
}

}  // namespace
