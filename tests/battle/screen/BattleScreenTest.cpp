/*
 * Steps a battle screen frame by frame and checks what it shows, whether it waits and which state
 * its controller reaches. The tests start from the fixture's player turn, change the shared state,
 * call the screen or tap it, and then let frames pass. Pictures are compared as the pixels of a
 * cell, so both looks must be taken under the same view.
 */
#include "base/Dice.h"
#include "battle/panels/ActionGainSprite.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LabelSprite.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/screen/MiniMap.h"
#include "battle/screen/OpenBattle.h"
#include "model/DoneAbove.h"
#include "model/unit/Traits.h"
#include "net/ThinkingAnalyTool.h"
#include "net/screens/NetPromptTool.h"
#include "script/commands/ScriptDelaySet.h"

namespace {

using engine::Director;

class BattleScreenTest : public OpenBattle {
protected:
    // Counts the frames until the screen stops waiting, without painting them. The count ends at
    // 300, so a screen that waits for ever fails by its number instead of hanging the test.
    int framesOfWaiting() {
        int waited = 0;
        for (; screen->isWaiting() && waited < 300; ++waited)
            Director::instance().advance(Director::kStep, false);
        return waited;
    }
};

TEST_F(BattleScreenTest, TheControllerRestsWhileSomethingShows) {
    const std::pair<std::function<void()>, int> cases[] = {
        {[&] { screen->showRoundBanner(0); }, 81},
        {[&] {
             screen->highlight({8, 8, 9, 9});
         },
         59},
        {[&] { screen->gainPanel->updateSprite(foe, -5, 0); }, 22},
        {[&] { screen->updateNotice("no"); }, 48}};
    for (const auto& [show, length] : cases) {
        show();
        // Read once the show has begun: the counter may rise by at most 1 over the whole wait, say
        // from 7 to 8 in 81 frames, and must be past that two frames later. So the controller is
        // seen to resume, too.
        const int ticks = BattleActor::normal_frame;
        EXPECT_NEAR(framesOfWaiting(), length, 1);
        EXPECT_LE(BattleActor::normal_frame, ticks + 1);
        frames(2);
        EXPECT_GT(BattleActor::normal_frame, ticks + 1);
    }
}

TEST_F(BattleScreenTest, TheFirstPictureOfABattleShowsTheHeroes) {
    const auto viewAfterEntry = [&](std::vector<int> delays) {
        ScriptHandler& scripts = screen->controler.scripts;
        // A fresh list, read from its start, replaces whatever ran before, and the view goes back
        // to 0, 0. A view that equals onSpear afterwards was therefore set in the one frame below.
        scripts.curList = std::make_shared<ScriptList>();
        scripts.position = 0;
        for (const int delay : delays) scripts.curList->push_back(std::make_unique<ScriptDelaySet>(delay));
        state.viewX = state.viewY = 0;
        screen->controler.state = ControlerState::Entering;
        screen->controler.counter = 1;
        frames();
        return DPoint{state.viewX, state.viewY};
    };
    CenterActor(spear);
    const DPoint onSpear{state.viewX, state.viewY};
    // The helper resets the view to 0, 0, so a spear centred there would let the checks below pass
    // without the map turning.
    ASSERT_NE(onSpear, DPoint{});
    EXPECT_EQ(viewAfterEntry({30}), onSpear) << "the scene waits before it turns the map";
    EXPECT_EQ(viewAfterEntry({}), onSpear) << "the scene is over";
    EXPECT_EQ(stateNow(), ControlerState::OwnTurnStart);
}

TEST_F(BattleScreenTest, AfterTheLastRoundNoOtherIsAnnounced) {
    state.curRound = state.maxRound;
    screen->showRoundBanner(0);
    EXPECT_TRUE(screen->isWaiting());
    ++state.curRound;
    screen->showRoundBanner(0);
    EXPECT_FALSE(screen->isWaiting());
}

TEST_F(BattleScreenTest, WhomTheSceneFellsInTheLastCheckOfARoundStaysDown) {
    sage->specials[Traits::Revival] = TraitParams({1});
    // With both enemies marked as done nobody on their side is left to act, so a single frame
    // leads to the event checks.
    for (HistoryActor* const enemy : {foe, farFoe}) enemy->setActorIdAttribute("ACTION_FINISHED", 1);
    state.actionSide = Sides::Enemy;
    frames();
    ASSERT_EQ(stateNow(), ControlerState::EventChecks);
    sage->setActorIdAttribute("CUR_HP", 0);
    for (int waited = 0; waited < 600 && stateNow() != ControlerState::ChooseUnit; ++waited) frames();
    EXPECT_EQ(state.curRound, 2);
    EXPECT_TRUE(sage->withdrawn);
}

TEST_F(BattleScreenTest, NewsWaitUntilTheBattleIsOver) {
    const auto isRunning = [] {
        const auto nodes = Director::instance().scene()->children();
        return std::ranges::any_of(nodes, [](const engine::Ref<engine::Node>& node) {
            return dynamic_cast<NetPromptLayer*>(node.get()) && node->children().front()->isVisible();
        });
    };
    NetPromptTool::getInstance()->AddNetPrompt(Deeds::Recruited, 2);
    frames(10);
    EXPECT_FALSE(isRunning());
    SceneHandler::getInstance()->removeFuncLayer();
    frames(10);
    EXPECT_TRUE(isRunning());
}

TEST_F(BattleScreenTest, AHighlightEndsThoughTheMapDoesNotShow) {
    state.battleWindowState = 0;
    screen->highlight({8, 8, 8, 8}, spear);
    EXPECT_TRUE(screen->unitPanel->isVisible());
    EXPECT_EQ(framesOfWaiting(), 59);
    EXPECT_FALSE(screen->unitPanel->isVisible());
}

TEST_F(BattleScreenTest, ADialogThatIsRemovedInAnyWayLetsTheBattleGoOn) {
    screen->nextRound();
    ASSERT_TRUE(screen->isWaiting());
    screen->modalLayer.get()->removeFromParent();
    EXPECT_FALSE(screen->isWaiting());
}

TEST_F(BattleScreenTest, LeavingWaitsForNoDialog) {
    screen->tipBox->updateSprite("stays", LabelSprite::kParagraph, 0);
    screen->updateRTDate(1);
    ASSERT_EQ(stateNow(), ControlerState::Abandoned);
    frames(5);
    EXPECT_EQ(BattleScreen::current(), nullptr);
}

TEST_F(BattleScreenTest, WhoLeavesAFightForTheCitiesHasLostIt) {
    for (const int mode : {BattleModes::CityWarStronghold, BattleModes::EliteArmy, BattleModes::RandomWar}) {
        // The pass before left Defeat, which would satisfy the check without the call doing
        // anything.
        screen->controler.state = ControlerState::ChooseUnit;
        state.BattleMode = mode;
        screen->updateRTDate(1);
        EXPECT_EQ(stateNow(), ControlerState::Defeat) << mode;
    }
}

TEST_F(BattleScreenTest, LateAnswersChangeNoOutcome) {
    state.BattleMode = BattleModes::EliteArmy;
    screen->updateRTDate(0);
    EXPECT_EQ(stateNow(), ControlerState::ChooseUnit);
    screen->updateRTDate(1);
    screen->RunFunction(1);
    EXPECT_EQ(stateNow(), ControlerState::Defeat);
    screen->controler.state = ControlerState::Victory;
    screen->updateRTDate(1);
    EXPECT_EQ(stateNow(), ControlerState::Victory);
}

TEST_F(BattleScreenTest, ABuffEffectEndsWhateverBecomesOfItsRecordOrFile) {
    constexpr int kPoison = 21;
    const auto poison = [&] {
        // Each call writes a new record marked as begun, since playing the effect uses the mark
        // up.
        foe->buffs[kPoison] = {.buffId = kPoison, .roundsLeft = 2, .changeMark = ActorBuff::kBegun};
        showBuffChange(*foe, kPoison);
        ASSERT_TRUE(screen->isWaiting());
    };
    poison();
    EXPECT_LT(framesOfWaiting(), 100);
    EXPECT_TRUE(foe->buffDisplay.nodes);
    showBuffChange(*foe, kPoison);
    EXPECT_FALSE(screen->isWaiting()) << "it plays once";

    poison();
    // The record vanishes while its effect plays. The effect must still end and must not put an
    // entry back, as a lookup with [] would.
    foe->buffs.clear();
    EXPECT_LT(framesOfWaiting(), 100);
    EXPECT_TRUE(foe->buffs.empty());

    // Without a file to play the wait must end within two frames instead of lasting for a picture
    // that doesn't come.
    tables.net_buff.row(kPoison)->animation1 = "lost";
    poison();
    EXPECT_LT(framesOfWaiting(), 3);
}

TEST_F(BattleScreenTest, TenStepsInAFrameMoveFiguresTenTimesAndTheClockOnce) {
    int& seconds = ThinkingAnalyTool::getInstance()->battletime = 0;
    Director::instance().setTimeScale(10);
    figureOf(foe).setState(Pose::Fall, 0);
    // Five frames at scale 10 are 50 steps, and the figure still shows; the sixth brings 60 and it
    // is gone. By the end the clock has run for 66 frames and counts one second, where 660 counted
    // steps would give far more.
    frames(5);
    EXPECT_EQ(foe->hidden, 0);
    frames();
    EXPECT_EQ(foe->hidden, 1);
    frames(60);
    EXPECT_EQ(seconds, 1);
}

TEST_F(BattleScreenTest, WarnedCellsShowButNotOnTheRim) {
    state.viewX = state.viewY = 0;
    frames();
    const auto rim = pixelsOf({1, 3}), land = pixelsOf({3, 3});
    state.unitPositions = {{0, {1, 3}}, {1, {3, 3}}, {2, {-5, 900}}};
    frames();
    EXPECT_EQ(pixelsOf({1, 3}), rim);
    EXPECT_NE(pixelsOf({3, 3}), land);
}

TEST_F(BattleScreenTest, OnlyEnemiesOfTheEntryWearABadge) {
    const auto overFoe = pixelsOf({9, 5}), overSpear = pixelsOf({8, 7});
    // The first numbers are actor ids plus 1. The spear has an entry too, but stands on the
    // player's side. Each cell looked at lies one above its unit: 9, 5 for the foe on 9, 6.
    state.bossUnits = {{foe->actorId + 1, 2}, {spear->actorId + 1, 2}, {99999, 1}};
    frames();
    EXPECT_NE(pixelsOf({9, 5}), overFoe);
    EXPECT_EQ(pixelsOf({8, 7}), overSpear);
}

TEST_F(BattleScreenTest, MapElementsKnowTheirPicturesAndBlink) {
    for (const auto& [type, exists] :
         {std::pair{1, 1}, {3, 0}, {5, 1}, {27, 1}, {38, 1}, {999, 0}, {-1, 0}}) {
        int ok = -1;
        MapElem(0, 0, type, 0, 0, ok);
        EXPECT_EQ(ok, exists) << type;
    }
    state.mapElems.emplace_back(6, 6);
    // The looks fall on frames 9, 10 and 40 after the element appears: the picture changes between
    // the first two and is back at the third.
    frames(9);
    const auto first = pixelsOf({6, 6});
    frames();
    EXPECT_NE(pixelsOf({6, 6}), first);
    frames(30);
    EXPECT_EQ(pixelsOf({6, 6}), first);
}

TEST_F(BattleScreenTest, NothingFlashesWhileTheComputerPlays) {
    Dice::seed(1);
    state.autoBattle = true;
    frames();
    const auto look = [this] {  // the cursor comes to rest on the foe who is struck
        return std::vector{pixelsOf({7, 8}), pixelsOf({8, 7}), pixelsOf({8, 10}),
                           pixelsOf(standingCell(*foe))};
    };
    auto before = look(), now = before;
    constexpr int kUntilTheNextUnit = 200;
    for (int frame = 0; frame < kUntilTheNextUnit; ++frame) {
        frames();
        EXPECT_FALSE(screen->menuBar->getMenuEnabled()) << frame;
        const auto next = look();
        // A flash is a cell that changes for one frame and then returns: looks A, B, A fail, while
        // A, B, B and A, B, C pass. That takes three looks in a row, hence before, now and next.
        for (size_t cell = 0; cell < next.size(); ++cell)
            EXPECT_FALSE(now[cell] != before[cell] && next[cell] == before[cell]) << frame << ' ' << cell;
        before = std::exchange(now, next);
    }
}

TEST_F(BattleScreenTest, ABannerLeavesTheCanvasThoughNobodyLooks) {
    const auto land = pixelsOf({9, 7});
    screen->showRoundBanner(1);
    frames();
    ASSERT_NE(pixelsOf({9, 7}), land);
    // These frames aren't painted, so the land can be back only if the end of the banner clears
    // the canvas itself.
    framesOfWaiting();
    EXPECT_EQ(pixelsOf({9, 7}), land) << "it would stay over a battle that is won before the next look";
}

TEST_F(BattleScreenTest, TheTabSlidesTheMiniMapInAndOut) {
    const MiniMap& map = *screen->miniMap;
    tap({630, 30});
    frames(30);
    EXPECT_EQ(map.x, 640 - map.w);
    const engine::Vec2 tab{static_cast<float>(map.x - 10), 30};
    press(tab);
    // The finger comes up on the tab again, but having been 60 pixels away it no longer counts as
    // a press.
    move({tab.x - 60, 30});
    lift(tab);
    frames(30);
    EXPECT_LT(map.x, 640) << "a finger that slid off doesn't press";
    tap(tab);
    frames(30);
    EXPECT_EQ(map.x, 640);
}

TEST_F(BattleScreenTest, TheSignOfAUnitHidesBeneathMiniMapAndBanner) {
    constexpr int kPoison = 21;
    foe->buffs = {{kPoison, {.buffId = kPoison, .roundsLeft = 2}}};
    foe->updateBuffDisplay(screen->nodeLayer);
    // Moves the foe to the cell beneath a pixel and lets one frame pass, which places or hides its
    // sign. The foe alone is given a buff here, so any visible sprite in the layer counts as that
    // sign.
    const auto isShownAt = [this](DPoint pixel) {
        const DPoint cell = mapview::cellAt(pixel);
        foe->cell_x = static_cast<uint16_t>(cell.x);
        foe->cell_y = static_cast<uint16_t>(cell.y);
        frames();
        return std::ranges::any_of(screen->nodeLayer->children(), [](const engine::Ref<engine::Node>& node) {
            return dynamic_cast<engine::Sprite*>(node.get()) && node->isVisible();
        });
    };
    constexpr DPoint kCorner{620, 30}, kMiddle{320, 200};
    EXPECT_TRUE(isShownAt(kCorner));
    screen->toggleMiniMap();
    frames(30);
    EXPECT_FALSE(isShownAt(kCorner));

    EXPECT_TRUE(isShownAt(kMiddle));
    screen->showRoundBanner(1);
    EXPECT_FALSE(isShownAt(kMiddle));
    framesOfWaiting();
    EXPECT_TRUE(isShownAt(kMiddle));
}

}  // namespace
