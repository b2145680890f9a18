// Battles that end at an awkward moment, or can't start.
#include "battle/screen/OpenBattle.h"
#include "battle/story/SceneLists.h"
#include "model/wars/WinConditionTool.h"

namespace {

class EndsTest : public OpenBattle {
protected:
    static constexpr int kEndBattle = 13;

    BattleControler& controler() { return screen->controler; }
    /// The lines are the start section and the event checks.
    void loadScene(const std::vector<Line>& lines) {
        loadLines(controler().scripts, lines);
        // The front section is copied to serve as the second, so the same lines run at the start
        // and at the event checks.
        controler().scripts.sections.push_back(controler().scripts.sections.front());
    }
};

TEST_F(EndsTest, ADefeatInTheStartSectionStartsNoRound) {
    // With this flag at 0 the end-battle line below counts as a defeat.
    screen->winFlag = 0;
    loadScene({{kEndBattle}});
    controler().state = ControlerState::StartSection;
    controler().Ontimer();
    EXPECT_EQ(stateNow(), ControlerState::Defeat);
}

TEST_F(EndsTest, ADefeatAfterTheLastEnemyStartsNoRound) {
    screen->winFlag = 0;
    loadScene({{kEndBattle}});
    state.actionSide = Sides::Enemy;
    // Once the whole enemy side has finished, a new round is due. The event checks must end the
    // battle first, so the round is still 1 below.
    for (HistoryActor* enemy : state.enemyList) enemy->setActorIdAttribute("ACTION_FINISHED", 1);
    controler().Ontimer();
    controler().Ontimer();
    EXPECT_EQ(stateNow(), ControlerState::Defeat);
    EXPECT_EQ(state.GetCurRound(), 1);
}

TEST_F(EndsTest, ASceneThatNeverEntersTheBattleIsLeft) {
    // Without lines the start section runs out before anything has entered the battle.
    loadScene({});
    controler().state = ControlerState::StartSection;
    controler().Ontimer();
    EXPECT_EQ(stateNow(), ControlerState::Abandoned);
}

TEST_F(EndsTest, ABattleThatIsBrokenOffGivesItsItemsBack) {
    constexpr int kWine = 2011;
    WinConditionTool& tool = *WinConditionTool::getInstance();
    tool.InitBattleCondition();
    state.consumables[kWine] = 1;
    // Records two as used: with the one still in stock, breaking off must leave 1 + 2 = 3.
    tool.AddBattleConsumes(kWine, 2);
    // No victory or defeat comes first; the items must return merely because the screen goes.
    Chess::getInstance()->removeAllScreen();
    frames();
    EXPECT_EQ(state.consumables[kWine], 3);
}

TEST_F(EndsTest, AWarWithoutItsSceneOrMapIsLeft) {
    NetWarInfo& war = *tables.warMap.row(kWar);
    const NetWarInfo whole = war;
    const std::function<void()> damages[] = {[&] {
                                                 war.scenes = {{0, "S99999"}};
                                             },
                                             [&] { war.scenes = {}; }, [&] { war.mapNumber = 99999; }};
    for (const auto& damage : damages) {
        // Undoes the previous damage, so that just one thing is wrong at a time: the scene's name,
        // the list of scenes or the map.
        war = whole;
        damage();
        Chess::getInstance()->removeScreen(screen, 0);
        state.battleWarId = kWar;
        // Also redirects the fixture's pointer, so that stateNow() asks the new screen and not the
        // removed one.
        Chess::getInstance()->appendScreen(screen = new BattleScreen);
        EXPECT_EQ(stateNow(), ControlerState::Abandoned);
    }
}

}  // namespace
