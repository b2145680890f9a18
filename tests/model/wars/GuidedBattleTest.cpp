/*
 * Takes a war from preparation to judgement without a window, then starts one inside a running
 * game. GuideTool fills the battle state with own units, win conditions and script flags. The
 * helpers then do the work of a battle script, and WinConditionTool hears of each blow and of the
 * end before it is asked for results. These tools reach the tables and the state through global
 * pointers, which the fixture sets and clears.
 */
#include "model/wars/GuideTool.h"

#include "app/SceneHandler.h"
#include "app/nodes/VxLayer.h"
#include "battle/rules/ActionGain.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "model/state/ChessInitData.h"
#include "model/state/History.h"
#include "model/wars/WinConditionTool.h"
#include "support/StartedGame.h"

namespace {

/// A new account on the sample game.
class GuidedBattle : public testing::Test {
protected:
    // The order counts: the packaged root and the three globals must be in place before the game
    // data is initialised and the user data loaded.
    GuidedBattle() {
        engine::files().setPackagedRoot(sampleDirectory());
        qmData = &tables;
        modConst = &constants;
        history = &state;
        ChessInitData();
        state.loadUserData();
    }
    // The globals point at members of this fixture and would dangle after it is gone.
    ~GuidedBattle() override {
        qmData = nullptr;
        modConst = nullptr;
        history = nullptr;
    }

    /// What the script of the battle does: puts the own units and so many enemies on the war's map.
    void placeUnits(int enemies) {
        state.sceneMode = SceneModes::Battle;
        // Map numbers in the war table start at 1, while the map array is generated from an index
        // starting at 0.
        state.GenerateMapArray(tables.warMap.row(state.battleWarId)->mapNumber - 1);
        for (HistoryActor* unit : state.ownList) unit->side = Sides::Own;
        for (int i = 0; i < enemies; ++i) {
            HistoryActor& enemy = state.heroes[100 + i];
            enemy.side = Sides::Enemy;
            enemy.InitAbility();
            state.FindNearestBlackPosInit(&enemy, enemy.cell_x, enemy.cell_y);
            state.AddBrushEnemy(enemy.actorId);
        }
        state.SetMaxRound(15, 0);
        state.SetCurRound(1, 0);
        state.changeAir(-1);
        // The conditions start last, when both sides stand on the map and the rounds are set.
        WinConditionTool::getInstance()->StartBattleSetCondition();
    }
    void kill(HistoryActor* killer, HistoryActor* victim) {
        ActionGain action;
        // The blow is reported as a loss of all current HP, and that is how the condition tool
        // learns of the death. The unit's own HP is not changed here; hiding it afterwards is what
        // removes it.
        action.targets.push_back({.actor = victim, .hpChange = -victim->getActorIdAttributeValue("CUR_HP")});
        WinConditionTool::getInstance()->BattleSetCondition(&action, killer);
        victim->hidden = 1;
    }
    /// Whether each condition of the war is reached, in the order of its rows.
    std::vector<int> judged(bool victory) {
        std::vector<int> results;
        for (const auto& [row, reached] : WinConditionTool::getInstance()->ReachConditionResult(victory))
            results.push_back(reached);
        return results;
    }

    const TempDirectory folder;
    ChessData tables;
    ModConst constants;
    History state;
};

TEST_F(GuidedBattle, IsPreparedWithoutAWindow) {
    // Flags under 500 belong to that war, while those under 99999 hold for every war and win for
    // flag 8. Flag 3 and the weather stand for leftovers of an earlier battle that must be wiped.
    state.warFlags = {{500, {{7, 1}, {8, 1}}}, {99999, {{8, 2}, {20000, 1}}}};
    state.scriptFlags.set(3, 1);
    state.weatherByRound = {{1, 5}};
    GuideTool::getInstance()->prepareBattle(500);
    std::vector<int> heroIds;
    for (const HistoryActor* unit : state.ownList) heroIds.push_back(unit->actorId + 1);
    EXPECT_EQ(heroIds, (std::vector{1, 2, 4}));
    EXPECT_GT(state.baseLevel, 0);
    EXPECT_EQ(state.winConditions.size(), 3U);
    EXPECT_EQ(state.scriptFlags[3], 0);
    EXPECT_EQ(state.scriptFlags[7], 1);
    EXPECT_EQ(state.scriptFlags[8], 2) << "what holds for every war wins";
    EXPECT_TRUE(state.weatherByRound.empty());

    // A war that does not exist still clears the units and conditions of the one before.
    GuideTool::getInstance()->prepareBattle(123456);
    EXPECT_TRUE(state.ownList.empty() && state.winConditions.empty());
}

// Win by round 10, lose nobody, defeat five enemies.
TEST_F(GuidedBattle, IsJudgedByWhatHappens) {
    GuideTool::getInstance()->prepareBattle(500);
    placeUnits(6);
    ASSERT_EQ(state.getBattleEnemyNum(), 6);
    // Four defeats are one short of the goal and nobody is lost, so a victory now would meet the
    // second condition alone. The fifth enemy and a lost own unit then turn the last two results
    // around.
    for (int i = 0; i < 4; ++i) kill(state.ownList[0], state.enemyList[static_cast<size_t>(i)]);
    EXPECT_EQ(judged(false), (std::vector{0, 0, 0})) << "lost now";
    EXPECT_EQ(judged(true), (std::vector{0, 1, 0}));
    kill(state.ownList[1], state.getNextEnemy(nullptr));
    kill(state.getNextEnemy(nullptr), state.ownList[2]);
    // Round 10 is the last that still counts. The first condition is met only after the end of the
    // battle has been reported.
    state.SetCurRound(10, 0);
    WinConditionTool::getInstance()->BattleEndSetCondition();
    EXPECT_EQ(judged(true), (std::vector{1, 0, 1}));
}

TEST(GuidedBattleStart, ClosesTheScreensAndBeginsWithTheWarsFirstScene) {
    StartedGame game;
    ChessInitData();
    game.state.loadUserData();
    const std::pair<const char*, int> scenes[] = {{"S_500", SceneModes::Battle},
                                                  {"R_500", SceneModes::Story}};
    for (const auto& [name, mode] : scenes) {
        // The weak reference does not keep the screen alive, so it turns empty once the screen is
        // really gone.
        const engine::WeakRef<VxLayer> screen = VxLayer::create();
        SceneHandler::getInstance()->addFuncLayer(screen.get());
        game.tables.warMap.row(500)->scenes[0] = name;
        GuideTool::getInstance()->initBattle(500);
        // This has to be read before the frames run, because the scene started there sets its own
        // units.
        EXPECT_EQ(game.state.ownList.size(), 3U);  // until the scene names its own
        game.frames();
        EXPECT_FALSE(screen);
        EXPECT_EQ(game.state.sceneMode, mode);
    }
}

}  // namespace
