/*
 * Checks how the battle state finds, counts and steps through units. The scene mode decides which
 * list is searched, and the lookups then filter by camp and by marks such as hidden, held,
 * finished or out of HP. The tests set these marks one after another on the fixture's units, so
 * later expectations in a test rest on the earlier changes.
 */
#include "support/BattleFixture.h"

namespace {

using UnitLists = BattleFixture;

TEST_F(UnitLists, EachSceneHasItsOwnUnits) {
    state.storyActors = {&unit(30)};
    const struct {
        int mode;
        HistoryActor *hero, *storyHero;
    } scenes[] = {{SceneModes::Battle, &hero, nullptr},
                  {SceneModes::Story, nullptr, &unit(30)},
                  {SceneModes::Result, &hero, &unit(30)}};
    for (const auto& scene : scenes) {
        state.sceneMode = scene.mode;
        EXPECT_EQ(state.FindActor(0), scene.hero) << scene.mode;
        EXPECT_EQ(state.FindActor(30), scene.storyHero) << scene.mode;
        EXPECT_EQ(state.FindActor(-1), nullptr);
        EXPECT_EQ(state.FindActor(40), nullptr);
    }
}

TEST_F(UnitLists, CellsAreSearchedByCamp) {
    EXPECT_EQ(state.FindOppoActorPosition(&foe, 5, 5), &ally);
    EXPECT_EQ(state.FindOppoActorPosition(&ally, 5, 5), nullptr);
    // The ally belongs to the hero's side in these searches, though it has a count of its own in
    // getBattleFriendNum.
    EXPECT_EQ(state.FindOwnActorPosition(&hero, 5, 5), &ally);
    EXPECT_EQ(state.FindOwnActorPosition(&archer, 2, 2), &foe);
    EXPECT_EQ(state.FindBattleRelationActor(&hero, 10), &ally);
    EXPECT_EQ(state.FindBattleRelationActor(&hero, 20), nullptr);
    ally.hidden = 1;
    EXPECT_EQ(state.FindOppoActorPosition(&foe, 5, 5), nullptr) << "it has fallen";
    EXPECT_EQ(state.FindBattleActor(10), &ally) << "but it is still listed";
}

TEST_F(UnitLists, CountsWhoStandsOnTheFieldOrInARectangle) {
    archer.assist = 1;
    EXPECT_EQ(state.getBattleOwnNum(), 2);
    EXPECT_EQ(state.getBattleEnemyNum(), 1);
    EXPECT_EQ(state.getBattleAssistNum(), 1);
    // Edges belong to the rectangle: the comrade at (3, 5) is counted, the hero at (2, 5) is not.
    EXPECT_EQ(state.getBattleOwnNum(1, 3, 0, 7, 5), 1);
    EXPECT_EQ(state.getBattleOwnNum(1, 7, 0, 3, 5), 0) << "corners aren't sorted";
    EXPECT_EQ(state.getBattleFriendNum(1, 5, 5, 5, 5), 1);

    EXPECT_EQ(state.getActiveOwnNum(), 2);
    hero.buffFlags.set(1, 1);
    state.autoBattleAll = true;
    EXPECT_EQ(state.getActiveOwnNum(), 1) << "held units never count";
    // Auto battle alone doesn't take the comrade out of the count, but a finished action does.
    comrade.setActorIdAttribute("ACTION_FINISHED", 1);
    EXPECT_EQ(state.getActiveOwnNum(), 0);
}

TEST_F(UnitLists, StepsRoundTheListPastTheFallen) {
    HistoryActor& third = enlist(2, 0, 0, 0);
    comrade.hidden = 1;
    EXPECT_EQ(state.getNextOwn(&hero), &third);
    EXPECT_EQ(state.getNextOwn(&third), &hero);
    EXPECT_EQ(state.getPreOwn(&hero), &third);
    EXPECT_EQ(state.getPreOwn(&third), &hero);
    // The comrade is hidden and thus as unknown as null. Both directions then answer with the
    // first unit, even the step back.
    for (const HistoryActor* unknown : {static_cast<HistoryActor*>(nullptr), &comrade}) {
        EXPECT_EQ(state.getNextOwn(unknown), &hero);
        EXPECT_EQ(state.getPreOwn(unknown), &hero);
    }
    third.hidden = 1;
    EXPECT_EQ(state.getNextOwn(&hero), &hero) << "the last one comes next after itself";
    EXPECT_EQ(state.getPreOwn(&hero), nullptr) << "but never before itself";
    hero.hidden = 1;
    EXPECT_EQ(state.getNextOwn(nullptr), nullptr);
}

TEST_F(UnitLists, InTheCampTheArmyIsTheList) {
    state.sceneMode = SceneModes::Story;
    state.army = {5, 7, 9};
    EXPECT_EQ(state.getNextOwn(&unit(5)), &unit(7));
    EXPECT_EQ(state.getNextOwn(&unit(9)), &unit(5));
    EXPECT_EQ(state.getNextOwn(&unit(1)), &unit(5));
    EXPECT_EQ(state.getPreOwn(&unit(7)), &unit(5));
    EXPECT_EQ(state.getPreOwn(&unit(5)), &unit(9));
    // Unlike in battle, a step back from an unknown unit starts at the end of the army.
    EXPECT_EQ(state.getPreOwn(nullptr), &unit(9));
    state.army.clear();
    EXPECT_EQ(state.getNextOwn(nullptr), nullptr);
}

TEST_F(UnitLists, TheTurnPassesToWhoCanStillAct) {
    HistoryActor& third = enlist(2, 0, 0, 0);
    state.curActor = &hero;
    comrade.setActorIdAttribute("ACTION_FINISHED", 1);
    EXPECT_EQ(state.getNextActiveOwn(), &third);
    third.buffFlags.set(1, 1);
    // With nobody else able to act, the search wraps round to the current unit itself.
    EXPECT_EQ(state.getNextActiveOwn(), &hero);
    state.curActor = nullptr;
    EXPECT_EQ(state.getNextActiveEnemy(), &foe);

    EXPECT_EQ(state.getNextTauntActor(), nullptr);
    third.buffFlags.set(511, 1);
    EXPECT_EQ(state.getNextTauntActor(), nullptr);  // it is held
    third.buffFlags.set(1, 0);
    EXPECT_EQ(state.getNextTauntActor(), &third);
    EXPECT_EQ(state.getNextDeadActor(), nullptr);
    // HP of 0 is enough here: the archer isn't hidden yet, and the search covers enemies too.
    archer.setActorIdAttribute("CUR_HP", 0);
    EXPECT_EQ(state.getNextDeadActor(), &archer);
}

}  // namespace
