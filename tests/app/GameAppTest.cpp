/*
 * Starts, pauses and ends the whole application and checks what stands on the scene afterwards.
 * The tests raise the time scale to get through the splash in few frames, and read the open
 * screens from the last layer of the scene. Ending is tried in the middle of a battle and in both
 * orders of teardown, because the next start in the same process must find nothing of the old
 * game.
 */
#include "app/start/GameApp.h"

#include <gmock/gmock.h>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "app/canvas/ChessLayer.h"
#include "app/canvas/Screen.h"
#include "app/start/Session.h"
#include "base/Security.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "model/DoneAbove.h"
#include "net/Ask.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/account/consent/AntiAddictionLayer.h"
#include "ui/battle/overlays/ActionLayer.h"

using namespace engine;

namespace {

// The last child of the scene holds the open screens, so this needs a scene whose layers are all
// in place.
std::vector<Ref<Node>> openScreens() {
    return Director::instance().scene()->children().back()->children();
}

// The design is at least 640 by 400 and grows in one direction only. 2400 by 1080 is wider than 8
// to 5, so the height stays 400 and the width becomes 2400 × 400 / 1080 = 888.9. 1024 by 768 is
// narrower, so the width stays 640 and the height becomes 480.
TEST(ChessViewToolTest, TheDesignSizeIsWidenedToTheShapeOfTheDevice) {
    const struct {
        Size frame, full;
    } cases[] = {
        {{1280, 800}, {640, 400}},        {{2400, 1080}, {888.8889f, 400}}, {{2340, 1080}, {866.6666f, 400}},
        {{1920, 1080}, {711.1111f, 400}}, {{1024, 768}, {640, 480}},        {{1080, 2400}, {640, 1422.2223f}},
    };
    ChessViewTool tool;
    for (const auto& [frame, full] : cases) {
        tool.computeFullSize(frame.width, frame.height);
        EXPECT_FLOAT_EQ(tool.getFullSize().width, full.width);
        EXPECT_FLOAT_EQ(tool.getFullSize().height, full.height);
    }
}

TEST(GameAppTest, TheStartSetsUpTheWholeScreenAndShowsTheSplash) {
    StartedGame game(480, 216);
    ASSERT_TRUE(game.started);
    EXPECT_TRUE(files().searchPaths().front().ends_with("/writable/patch_dir/GameResources/"));
    EXPECT_EQ(funConst->GamePath, "game");
    const DBufferGraphics& canvas = *Chess::getInstance()->getGraphics();
    // 480 × 400 / 216 is 888.9; the canvas has whole pixels and drops the rest.
    EXPECT_EQ(canvas.width, 888);
    EXPECT_EQ(canvas.height, 400);
    EXPECT_EQ(ChessViewTool::getInstance()->getScreenSize(), Director::instance().designSize());

    const auto layers = Director::instance().scene()->children();
    ASSERT_EQ(layers.size(), 3u);
    EXPECT_EQ(layers[0], SceneHandler::getInstance()->getChessLayer());
    EXPECT_EQ(layers[1], SceneHandler::getInstance()->getActionLayer());

    ASSERT_EQ(openScreens().size(), 1u);
    EXPECT_TRUE(dynamic_cast<AntiAddictionLayer*>(openScreens()[0].get()));
    const Ref<Node> notice = openScreens()[0]->children().back();
    // The notice fades in: first it is about half of 255, then full with the splash still open,
    // and a few steps later the next screen has replaced it.
    Director::instance().setTimeScale(75);
    StartedGame::frames();
    EXPECT_NEAR(notice->opacity(), 128, 2);
    Director::instance().setTimeScale(163);
    StartedGame::frames();
    EXPECT_EQ(notice->opacity(), 255);
    EXPECT_TRUE(dynamic_cast<AntiAddictionLayer*>(openScreens()[0].get()));
    Director::instance().setTimeScale(4);
    StartedGame::frames();
    ASSERT_EQ(openScreens().size(), 1u) << "the next screen takes the splash's place";
    EXPECT_FALSE(dynamic_cast<AntiAddictionLayer*>(openScreens()[0].get()));

    SceneHandler::getInstance()->removeFuncLayer();
    EXPECT_TRUE(openScreens().empty());
    // With a painted screen on Chess, openFirstScreen() adds nothing to the layer that was just
    // emptied.
    Chess::getInstance()->appendScreen(new Screen(2));
    openFirstScreen();
    EXPECT_TRUE(openScreens().empty()) << "a painted screen needs no splash";
}

TEST(GameAppTest, ABattleEndsWithTheGameAlsoWhereTheProcessLivesOn) {
    constexpr int kWar = 1629;  // without a story before it
    SampleSession session("laojiang");
    // A host may free the scene before the application or after it.
    for (const bool isSceneFirst : {false, true}) {
        history->BattleMode = BattleModes::Campaign;
        history->battleWarId = kWar;
        // The army has to be in the battle before prepareBattle() and enterBattle() are called.
        for (const int index : history->army) history->AddBattleOwn(index);
        history->prepareBattle(false);
        enterBattle();
        // The battle has to be under way, or there would be no map whose end could be checked.
        ASSERT_TRUE(OnlineStage::stepUntil([] { return history->battleWindowState == 1; }));
        // A weak reference, since a strong one would itself keep the map alive past the end.
        const WeakRef<Node> map = BattleScreen::current()->nodeLayer.get();
        // Leaves a request open at the end, which the next start must not take for one of its own.
        Ask(Director::instance().scene(), "buyGold").spends().then({});

        // In this order shutDown() runs twice, the second time with the application already gone.
        if (isSceneFirst) Director::shutDown();
        session.game.app.reset();
        Director::shutDown();
        session.game.app.emplace().didFinishLaunching();
        EXPECT_FALSE(map);
        EXPECT_FALSE(Ask::isUnderWay("buyGold"));
        ASSERT_EQ(openScreens().size(), 1u);
        EXPECT_TRUE(dynamic_cast<AntiAddictionLayer*>(openScreens()[0].get()));
        // The next round needs fresh data and a logged-in player again, as the restart stops at
        // the splash.
        history->loadInitialData();
        session.logIn("laojiang");
    }
}

TEST(GameAppTest, NothingMovesInTheBackground) {
    StartedGame game(320, 200);
    const Ref<Node> notice = openScreens()[0]->children().back();
    StartedGame::frames(20);
    // Taken partway through the fade, so that both standing still and going on can be told from
    // it.
    const int opacity = notice->opacity();
    game.app->didEnterBackground();
    StartedGame::frames(20);
    EXPECT_EQ(notice->opacity(), opacity);
    game.app->willEnterForeground();
    StartedGame::frames(20);
    EXPECT_GT(notice->opacity(), opacity);

    // The old application goes while in the background. If its pause outlived it, the new notice
    // would stay at opacity 0.
    game.app->didEnterBackground();
    game.app.emplace().didFinishLaunching();
    StartedGame::frames(20);
    EXPECT_GT(openScreens()[0]->children().back()->opacity(), 0) << "a new start is in the foreground";
}

TEST(GameAppTest, WithoutItsKeysTheGameDoesNotStart) {
    const TempDirectory empty;
    GameApp app;
    EXPECT_FALSE(app.didFinishLaunching());
    // The keys are shared by the whole process, so the sample's are loaded again for whatever runs
    // after this test.
    ASSERT_TRUE(Security::load(files().read(sourceDirectory() + "/sample/data/security.json")));
}

}  // namespace
