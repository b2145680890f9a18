/*
 * Checks who belongs to the army and to a battle, and the levels derived from them. Most tests
 * fill state.army and the unit lists, call one method of the state and compare levels, lists and
 * equipment. Being in the army and standing in the own list are separate things: a hero must be in
 * the army before AddBattleOwn accepts it.
 */
#include "support/BattleFixture.h"

namespace {

class Army : public BattleFixture {
protected:
    /// Gives the army and the own list heroes of these levels.
    void setLevels(const std::vector<int>& levels) {
        state.army.clear();
        state.ownList.clear();
        for (const int level : levels) {
            // The size before the push is the next free index, so the heroes are 0, 1, 2 and so on
            // in the order of the levels.
            const int heroIndex = static_cast<int>(state.army.size());
            state.army.push_back(heroIndex);
            enlist(heroIndex, 0, 0, 0).setActorIdAttribute("ACTOR_LEVEL", level);
        }
    }
};

TEST_F(Army, WhoJoinsTakesTheLevelOfTheLeaders) {
    const struct {
        std::vector<int> levels;
        // An empty army gives 1. 9 and 4 average 6.5, which is cut to 6, but 10, 50, 10, 10 gives
        // 43, far above its average of 20, so one strong hero lifts the result.
        int joining;
    } armies[] = {{{}, 1}, {{9, 4}, 6}, {{10, 50, 10, 10}, 43}, {{30, 5, 20, 20}, 23}, {{9, 1, 1, 1}, 3}};
    for (const auto& army : armies) {
        setLevels(army.levels);
        EXPECT_EQ(state.GetArmyAveLevelDq(), army.joining);
    }
}

TEST_F(Army, TheBaseLevelOfABattleFollowsItsUnitsOrAScript) {
    const struct {
        std::vector<int> levels;
        int counted;  // script variable 5012
        // Of five units the four highest count: (10 + 20 + 30 + 40) / 4 = 25. With 2 in the
        // variable it is the two highest, (20 + 60) / 2 = 40.
        int expected;
    } battles[] = {{{1, 10, 20, 30, 40}, 0, 25},
                   {{10, 20, 60}, 2, 40},
                   {{10, 20, 60}, 3, 30},
                   {{10, 50, 10, 10}, 0, 43}};
    for (const auto& battle : battles) {
        setLevels(battle.levels);
        state.scriptVars.set(5012, battle.counted);
        state.CalcBaseLevel();
        EXPECT_EQ(state.baseLevel, battle.expected);
    }
    // With these variables set the units no longer decide: the same four that just gave 43 now
    // give 10.
    state.scriptVars.set(4050, 1);
    state.scriptVars.set(4051, 9);
    state.CalcBaseLevel();
    EXPECT_EQ(state.baseLevel, 10);
}

TEST_F(Army, OnlyArmyHeroesFightAndEachOnce) {
    // The result is the number of units added, so 0 means refused, here because hero 5 isn't in
    // the army yet.
    EXPECT_EQ(state.AddBattleOwn(5), 0);
    EXPECT_EQ(state.AddBattleOwn(1), 0) << "it is there";
    state.army.push_back(5);
    EXPECT_EQ(state.AddBattleOwn(5), 1);
    EXPECT_EQ(state.ownList.back(), &unit(5));
    EXPECT_EQ(state.AddBrushEnemy(30), 1);
    EXPECT_EQ(state.AddBrushEnemy(30), 0);
    EXPECT_EQ(state.AddBrushEnemy(4000), 0);
}

TEST_F(Army, WhoeverJoinsIsEquippedAndReady) {
    setLevels({10, 21});
    // The fan stands first but is barred to fighters by the next line, so the recruit must end up
    // with the sword.
    tables.plainType1Items = {kSpiritFan, kSword};
    tables.dic_jobItem.set(kFighter, kSpiritFan, 0);
    HistoryActor& recruit = unit(5);
    // Job, robe and side are set wrongly on purpose, since joining has to put each of them right.
    recruit.setActorIdAttribute("ACTOR_JOBID", kRider);
    recruit.equipSlots[3].setGoods(kRobe);
    recruit.side = Sides::Enemy;
    state.DealActorJoin(5, 0, false);
    EXPECT_EQ(state.army, (std::vector{0, 1, 5}));
    // The average of 10 and 21, cut to a whole number, plus the 0 passed to DealActorJoin.
    EXPECT_EQ(recruit.getActorIdAttributeValue("ACTOR_LEVEL"), 15);
    EXPECT_EQ(recruit.getActorIdAttributeValue("ACTOR_JOBID"), kFighter) << "the job of its row";
    EXPECT_EQ(recruit.unitImageId, tables.dic_job.row(kFighter)->imageId);
    EXPECT_EQ(recruit.side, 0);
    EXPECT_EQ(recruit.equipSlots[0].getGoodsId(), kSword);
    EXPECT_FALSE(recruit.equipSlots[3].isGoods());
    EXPECT_EQ(recruit.getActorIdAttributeValue("GOODS_ADD_POWER"), 20);

    state.DealActorJoin(5, 40, false);
    EXPECT_EQ(recruit.getActorIdAttributeValue("ACTOR_LEVEL"), 15) << "it has joined";
    unit(6).setActorIdAttribute("ACTOR_JOBID", kRider);
    // The lock keeps the job that joining would otherwise reset to that of the hero's row.
    unit(6).jobLock = 1;
    // The second argument is added to the army's level, and the sum doesn't fall below 1.
    state.ArmyCome(6, -100, false);
    EXPECT_EQ(unit(6).getActorIdAttributeValue("ACTOR_LEVEL"), 1);
    EXPECT_EQ(unit(6).getActorIdAttributeValue("ACTOR_JOBID"), kRider);
    // An unknown hero is ignored, and one who comes twice stands in the army once.
    state.DealActorJoin(4000, 1, false);
    state.ArmyComeReturnToLeave(7);
    state.ArmyComeReturnToLeave(7);
    EXPECT_EQ(state.army, (std::vector{0, 1, 5, 6, 7}));
}

TEST_F(Army, WhoLeavesMayHandInItsEquipment) {
    hero.equipSlots[0].setGoods(kSword);
    hero.equipSlots[3].setGoods(kRobe);
    comrade.equipSlots[0].setGoods(kSword);
    // With 0 the hero goes but keeps its equipment; with 1, as below, the items move to the bag in
    // the order of the slots.
    state.ArmyLeave(1, 0);
    EXPECT_TRUE(state.bag.empty());
    EXPECT_TRUE(comrade.equipSlots[0].isGoods());
    state.ArmyLeave(0, 1);
    ASSERT_EQ(state.bag.size(), 2U);
    EXPECT_EQ(state.bag[1]->getGoodsId(), kRobe);
    EXPECT_FALSE(hero.equipSlots[0].isGoods());
    EXPECT_TRUE(state.army.empty());
    // The comrade still wears a sword, but as it is out of the army nothing is handed in.
    state.ArmyLeave(1, 1);
    EXPECT_EQ(state.bag.size(), 2U) << "it had left before";
}

}  // namespace
