/*
 * Checks what returnToLogin() clears away: open screens, dialogs and what the singletons know of
 * the last account. Each test first sets up something to be cleared, then looks at what is left.
 */
#include "app/SceneHandler.h"
#include "app/canvas/Screen.h"
#include "model/wars/GuideTool.h"
#include "net/DoneAbove.h"
#include "net/ErrorNotices.h"
#include "net/VIPData.h"
#include "support/StartedGame.h"
#include "ui/account/LogoLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/kit/ChildOfKind.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/scenarios/RewardPanel.h"

namespace {

TEST(ReturnToLogin, LeavesNothingOpenButTheLoginScreen) {
    StartedGame game;
    ASSERT_TRUE(game.started);
    // Held weakly, so that it turns null once the scene lets go of the screen.
    engine::WeakRef<VxLayer> oldScreen = VxLayer::create();
    SceneHandler::getInstance()->addFuncLayer(oldScreen.get());
    Chess::getInstance()->appendScreen(new Screen(ScreenIds::Battle));
    // These values differ from those of a fresh start; otherwise the checks below would pass
    // without any reset.
    GuideTool::getInstance()->setIsOpenGuide(true);
    GuideTool::getInstance()->setbIsInitialization(false);
    VIPData::getInstance()->mVipLv = 3;
    BattleLadder::getInstance()->SetLadderLevelData(1201);

    const engine::WeakRef<VxLayer> login = returnToLogin();
    game.frames();
    EXPECT_FALSE(oldScreen);
    EXPECT_EQ(Chess::getInstance()->getScreenByID(ScreenIds::Battle), nullptr);
    ASSERT_TRUE(dynamic_cast<LogoLayer*>(login.get()));
    EXPECT_TRUE(login->isRunning());
    EXPECT_FALSE(GuideTool::getInstance()->getIsOpenGuide());
    EXPECT_TRUE(GuideTool::getInstance()->getbIsInitialization()) << "or the next account gets these heroes";
    EXPECT_EQ(VIPData::getInstance()->mVipLv, 0);
    EXPECT_TRUE(BattleLadder::getInstance()->GetLadderLevelData().empty());
}

TEST(ReturnToLogin, ClosesWhatLiesBesideTheScreensButNotTheNoticeThatLeadsThere) {
    StartedGame game;
    engine::Scene& scene = *engine::Director::instance().scene();
    // Searches the scene anew at each call, so it also tells when a dialog has gone.
    const auto dialog = [&scene] { return childOfKind<PopLayer>(scene); };
    showWolfCityRewards({{0, {{0, 10001}}}});
    ASSERT_TRUE(dialog());
    returnToLogin();
    EXPECT_FALSE(dialog());

    closeAccount(PopType::SystemNotice, "on another device");
    // Keeps hold of this very notice, so that another dialog in its place wouldn't pass.
    const engine::WeakRef<PopLayer> notice = dialog();
    returnToLogin();
    EXPECT_TRUE(notice && notice->isRunning());
}

}  // namespace
