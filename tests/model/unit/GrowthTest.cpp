/*
 * Checks how level, practice, summoners and elite bonuses add up to a unit's abilities. The
 * numbers rest on the fixture's base of 50 power and 100 HP, growing by 2.5 and 10 per level at
 * level 10. Changes to growth show in the attributes after InitAbility or UpdataGoodEffect, while
 * getGrownValue answers at once.
 */
#include "support/BattleFixture.h"

class GrowthTest : public BattleFixture {
protected:
    GrownAbilityInfo& growth() { return *tables.net_hero_grown.row(1)->row(1); }
    static int power(const HistoryActor& unit) { return unit.getActorIdAttributeValue("CUR_POWER"); }
};

TEST_F(GrowthTest, EnemiesGrowOneLevelLess) {
    EXPECT_EQ(power(hero), 50 + 25);
    // Nine levels of 2.5 make 22.5, and the fraction is cut off.
    EXPECT_EQ(power(foe), 50 + 22);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 100 + 100);
    EXPECT_EQ(foe.getActorIdAttributeValue("BASE_HP"), 100 + 90);
}

TEST_F(GrowthTest, ProductsAreOfSinglePrecision) {
    // 2.8f is slightly below 2.8. Multiplied as double it gives 279.99999 and is cut to 279, while
    // the float product rounds to exactly 280.
    growth().atk = 2.8f;
    hero.setActorIdAttribute("ACTOR_LEVEL", 100);
    hero.InitAbility();
    EXPECT_EQ(power(hero), 50 + 280);
}

TEST_F(GrowthTest, PracticeCountsPerLevelButOnceForHp) {
    hero.setPracGrown(Ability::Power, 1.5f, false);
    hero.setPracGrown(Ability::Hp, 1, false);
    // The flag adds to the stored practice, making 1.5. HP takes 500 for each point regardless of
    // level, hence 750, while power gets (2.5 + 1.5) * 10 = 40.
    hero.setPracGrown(Ability::Hp, 0.5f, true);
    hero.UpdataGoodEffect();
    EXPECT_EQ(power(hero), 50 + 40);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 200 + 750);
    hero.scriptSeids = {{0, addTrait(800, {GrowthKind::Hp, 5})}, {1, addTrait(800, {GrowthKind::Power, 5})}};
    hero.UpdataGoodEffect();
    EXPECT_EQ(power(hero), 50 + 45);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 205 + 750);
}

TEST_F(GrowthTest, ASummonedUnitTakesAShareOfItsSummonersGrowth) {
    comrade.setPracGrown(Ability::Power, 3, false);
    comrade.summonerId = foe.actorId;
    give(foe, 834, {50});
    // Half of the summoner's 2.5 takes the place of the unit's own practice of 3.
    EXPECT_FLOAT_EQ(comrade.getGrownValue(Ability::Power, true), 2.5f + 1.25f);
    foe.specials.clear();
    EXPECT_FLOAT_EQ(comrade.getGrownValue(Ability::Power, true), 2.5f + 3);
    give(comrade, 834, {50});
    // A unit that is its own summoner must fall back on its practice, or the lookup would call
    // itself without end.
    comrade.summonerId = comrade.actorId;
    EXPECT_FLOAT_EQ(comrade.getGrownValue(Ability::Power, true), 2.5f + 3);
}

TEST_F(GrowthTest, EliteBonusesComeFromTheUnitAndTheBattle) {
    const auto strengthened = [](HistoryActor& unit) {
        unit.isPlain = false;
        unit.UpdataGoodEffect();
        return std::pair(power(unit), unit.getActorIdAttributeValue("CUR_MP"));
    };
    ally.eliteSettings = {{0, 1}, {1, 20}};
    EXPECT_EQ(strengthened(ally), std::pair(90, 30)) << "mode 1 raises all but MP";
    ally.eliteSettings = {{0, 3}, {2, 10}, {3, 40}};
    EXPECT_EQ(strengthened(ally), std::pair(105, 33)) << "mode 3 has a value for each";
    state.eliteBonus = {{0, {{3, 100}}}, {21, {{3, 20}}}};
    // 90 is 75 * 1.2: the unit's own 20 percent replaces the general 100, and an enemy that is no
    // longer plain grows by its full level.
    EXPECT_EQ(strengthened(foe).first, 90) << "its own entry";
    EXPECT_EQ(strengthened(archer).first, 150) << "that of all enemies";
    EXPECT_EQ(strengthened(hero).first, 75);
}

TEST_F(GrowthTest, LostHpStaysLostWhenBonusesAreAdded) {
    hero.setActorIdAttribute("CUR_HP", -150, true);
    hero.addBaseAbility({{EliteAbility::Hp, 50}}, 1);
    EXPECT_EQ(hero.getTotalAbility(Ability::Hp), 300);
    // The 150 lost points are kept, not the share: 300 - 150 = 150, where a quarter of 300 would
    // be 75.
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 150);
    hero.addBaseAbility({{EliteAbility::Hp, 50}}, 7);
    EXPECT_EQ(hero.getTotalAbility(Ability::Hp), 300) << "an unknown kind adds nothing";
}
