/*
 * Checks how the range effects that units exert reach others. A test fills the rangeEffects of the
 * fixture's units through exert, then asks the affected unit for the sum, the strongest value or
 * the source. Side, distance, hiding and scene mode decide what counts, so the order of changes
 * within a test matters.
 */
#include "support/BattleFixture.h"

class AurasTest : public BattleFixture {
protected:
    static constexpr int kWholeMapId = kWholeMap + 1, kBesideId = kBeside + 1;

    static void exert(HistoryActor& owner, int type, bool allies, int value, int rangeId = kWholeMapId,
                      int chance = 100) {
        // The flag picks one of two lists: effects for the owner's own side, or for its opponents.
        owner.rangeEffects.add(type, allies, {rangeId, value, chance});
    }
};

TEST_F(AurasTest, ListsForAlliesAndFoesReachTheRightUnits) {
    exert(comrade, Ability::Power, true, 10);
    exert(comrade, Ability::Power, false, -5);
    exert(foe, Ability::Power, true, 40);
    exert(foe, Ability::Power, false, -20, kBesideId);
    const auto gain = [](const HistoryActor& unit) { return unit.addRealAbility(Ability::Power, 200); };
    EXPECT_EQ(gain(hero), 20);
    EXPECT_EQ(gain(comrade), 20) << "its own aura counts";
    EXPECT_EQ(gain(ally), 20);
    // For archer, foe's 40 percent and comrade's -5 make 35 percent of 200, which is 70.
    EXPECT_EQ(gain(archer), 70);
    hero.cell_x = 2, hero.cell_y = 3;
    // Now foe's -20 is in reach as well: 10 - 20 = -10 percent of 200.
    EXPECT_EQ(gain(hero), -20);
    foe.hidden = 1;
    EXPECT_EQ(gain(hero), 20);
    exert(comrade, Ability::Power, true, 1200);
    // The percentages sum to 1210 but are held at 900, so 200 gives 1800; the next check meets the
    // lower limit of -90.
    EXPECT_EQ(gain(hero), 1800);
    exert(comrade, Ability::Power, true, -5000);
    EXPECT_EQ(gain(hero), -180);
}

TEST_F(AurasTest, ChanceDecidesWhetherAnAuraCounts) {
    exert(hero, 961, true, 1, kWholeMapId, 0);
    for (int i = 0; i < 50; ++i) EXPECT_EQ(hero.getTotalRangeEffect(961, true, 0, 0), 0);
    exert(hero, 962, true, 1, kWholeMapId, 50);
    std::set<int> seen;
    // The chance is rolled at each query, so 50 tries all but surely show both outcomes.
    for (int i = 0; i < 50; ++i) seen.insert(hero.getTotalRangeEffect(962, true, 0, 0));
    EXPECT_EQ(seen, (std::set{0, 1}));
}

TEST_F(AurasTest, StateAurasAreAddedByState) {
    exert(foe, 931, false, 10);
    exert(foe, 936, false, 30);
    exert(foe, 936, false, 5);
    HistoryActor::StateRangeEffects totals{1, 2};
    foe.accumulateTotalStateRangeEffects(&totals, false, 0, 0);
    // Totals are added to what the caller passes in: 1 + 10 in the first field, 30 + 5 in the
    // sixth.
    EXPECT_EQ(totals, (HistoryActor::StateRangeEffects{11, 2, 0, 0, 0, 35}));
}

TEST_F(AurasTest, OfTheOtherSidesAurasTheStrongestCounts) {
    exert(foe, 959, true, -3);
    // A negative strongest value is reported as 0.
    EXPECT_EQ(hero.getEnemyRangeEffect(959, true), 0);
    exert(archer, 959, true, 2);
    exert(comrade, 959, true, 7);
    exert(ally, 959, true, 9);
    EXPECT_EQ(hero.getEnemyRangeEffect(959, true), 2);
    // The greater of 7 and 9 is taken, not their sum.
    EXPECT_EQ(foe.getEnemyRangeEffect(959, true), 9);
    state.sceneMode = SceneModes::Story;
    EXPECT_EQ(foe.getEnemyRangeEffect(959, true), 0);
}

TEST_F(AurasTest, RangeBuffsAreSummedOrTheGreatestIsTaken) {
    EXPECT_EQ(hero.getRangeBuffActorId(961, true), -1);
    EXPECT_EQ(hero.getRangeBuffActorAndNum(961, true), (IntMap{{0, 0}, {1, 0}}));
    exert(hero, 961, true, -8);
    exert(comrade, 961, true, -3);
    EXPECT_EQ(hero.GetRangeBuffEffect(961, true, false), 0) << "the friend's, who has none";
    EXPECT_EQ(hero.getRangeBuffActorAndNum(961, true), (IntMap{{0, 0}, {1, 0}}));
    exert(ally, 961, true, 6);
    // With the last argument true the values are summed, -8 - 3 + 6; with false the greatest is
    // taken.
    EXPECT_EQ(hero.GetRangeBuffEffect(961, true, true), -5);
    EXPECT_EQ(hero.GetRangeBuffEffect(961, true, false), 6);
    EXPECT_EQ(hero.getRangeBuffActorId(961, true), 0);
    EXPECT_EQ(hero.getRangeBuffActorAndNum(961, true), (IntMap{{0, 11}, {1, 6}}));
    EXPECT_EQ(foe.GetRangeBuffEffect(961, false, true), -5);
    EXPECT_EQ(foe.GetRangeBuffEffect(961, true, true), 0);
}

TEST_F(AurasTest, Trait749ServesTheAbilitiesOfItsSet) {
    give(comrade, 749, {kBesideId, 1 << Ability::Power | 1 << Ability::Fortune, 30, kWholeMapId, 1, 5});
    // Both halves of the trait apply to power, 30 + 5 = 35 percent of 200; ally is out of reach of
    // the first half and gets only the 5 percent.
    EXPECT_EQ(hero.GetRange965FiveAbilityEffect(Ability::Power, 200), 70);
    EXPECT_EQ(hero.GetRange965FiveAbilityEffect(Ability::Fortune, 200), 60);
    EXPECT_EQ(hero.GetRange965FiveAbilityEffect(Ability::Defence, 200), 0);
    EXPECT_EQ(ally.GetRange965FiveAbilityEffect(Ability::Power, 200), 10);
    EXPECT_EQ(foe.GetRange965FiveAbilityEffect(Ability::Power, 200), 0);
}
