/*
 * Checks what is cleared when an account is loaded and when a battle ends. The first test fills
 * many parts of the state with leftovers, loads twice and expects the values of the tables each
 * time. The second ends a battle and expects the own units to stay while the enemies and the
 * battle's counters go. Items that a screen still holds must outlive the loading.
 */
#include "support/BattleFixture.h"

namespace {

class GameState : public BattleFixture {
protected:
    GameState() { state.mapProgress = std::make_shared<MapDateInfo>(); }
};

TEST_F(GameState, AnotherAccountStartsFromTheTables) {
    state.mapProgress->campaignWars[500] = std::make_shared<MapDateElem>();
    state.mapProgress->maxWarId = state.mapProgress->maxCityWarId = 500;
    state.mapProgress->GetBattleGreatData()->isOpen = true;
    state.opponentNames[5].unit = "foe";
    state.gold = state.glory = state.vipLevel = 9;
    state.consumables[kHerb] = state.ratioList[1] = 5;
    state.bag.push_back(std::make_shared<HistoryGoods>(kSword));
    state.mapElems.push_back({2, 2, 0});
    state.scriptFlags.set(9999, 1);
    state.seasonBattle = state.guideRunning = true;
    state.battleWarId = 500;
    hero.setActorIdAttribute("ACTOR_LEVEL", 77);
    hero.equipSlots[0].setGoods(kSword);
    tables.killIdTable.resize(40);
    tables.dic_turn.assign(std::vector<HeroTurn>(40));
    // Overwrites the table row of hero 5 with another hero, so loading has to bring back the row
    // itself and not just copy it into the heroes.
    tables.CopyActor2toActor1(tables.dic_hero.row(5), tables.dic_hero.row(21));
    // Both references share ownership, one of a bag item and one of a slot inside a hero's record,
    // so they stay valid when the state lets go of the bag and the heroes.
    const History::GoodsRef onScreen = state.bag[0], worn = state.heroes.share(hero.equipSlots[0]);

    // A second round shows that loading gives the same result when it starts from a state that has
    // just been loaded.
    for (int login = 0; login < 2; ++login) {
        state.loadUserData();
        // The lines below index heroes 0 and 5, so a wrong size has to end the test here.
        ASSERT_EQ(state.heroes.size(), tables.dic_hero.size());
        EXPECT_EQ(state.heroes[0].getActorIdAttributeValue("ACTOR_LEVEL"), 10);
        EXPECT_FALSE(state.heroes[0].equipSlots[0].isGoods());
        EXPECT_EQ(state.heroes[5].getActorIdAttributeValue("ACTOR_JOBID"), kFighter) << "not the opponent's";
        EXPECT_TRUE(state.army.empty() && state.ownList.empty() && state.enemyList.empty());
        EXPECT_TRUE(state.bag.empty() && state.consumables.empty() && state.mapElems.empty());
        EXPECT_EQ(state.getRatioList(1), 0);
        EXPECT_TRUE(state.mapProgress->campaignWars.empty());
        EXPECT_EQ(state.mapProgress->getMaxWarId(0) + state.mapProgress->getMaxCityWarId(), 0);
        EXPECT_FALSE(state.mapProgress->GetBattleGreatData()->GreatBattleIsOpen());
        EXPECT_TRUE(state.opponentNames.empty());
        EXPECT_EQ(state.gold + state.glory + state.vipLevel + state.battleWarId + state.scriptFlags[9999], 0);
        EXPECT_FALSE(state.seasonBattle || state.guideRunning);
        EXPECT_EQ(state.sceneMode, SceneModes::None);
    }
    EXPECT_EQ(onScreen->getGoodsId() + worn->getGoodsId(), 2 * kSword) << "a screen may still show them";
}

TEST_F(GameState, ABattleEndsButItsOwnUnitsStay) {
    NetEliteSoldiers soldiers;
    soldiers.hid = 13;
    tables.net_elite_soldiers.add(soldiers);
    state.loadUserData();
    state.ownList = {&state.heroes[0]};
    state.enemyList = {&state.heroes[1]};
    // Both hold plain pointers to an enemy of this battle, so they must not remain once the enemy
    // list is emptied.
    state.curActor = state.eliteUnitsByType[13][1] = &state.heroes[1];
    state.curRound = state.curWeather = 3;
    state.commandMemory.forcedScene = 4;
    state.clearSceneData();
    EXPECT_EQ(state.ownList.size(), 1U);
    EXPECT_TRUE(state.enemyList.empty() && !state.curActor);
    EXPECT_EQ(state.curRound + state.curWeather, 0);
    // -1 stands for no forced scene, since 0 would be a value like any other.
    EXPECT_EQ(state.commandMemory.forcedScene, -1);
    // The key for type 13 has to stay and only its units go.
    ASSERT_TRUE(state.eliteUnitsByType.contains(13)) << "or no reinforcements come";
    EXPECT_TRUE(state.eliteUnitsByType[13].empty());
}

}  // namespace
