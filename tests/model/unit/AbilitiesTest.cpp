/*
 * Checks the five abilities that getRealAbility gives a unit once equipment, traits, buffs, auras
 * and combinations are counted in. The fixture sets up a hero with round numbers, and values()
 * reads all five at once, so a test also notices a factor that leaks into the wrong ability. Cases
 * that share a test call refresh() first to drop what the case before gave the hero. Later tests
 * turn to the scene, the job and the partners, which decide whether a factor counts at all.
 */
#include "model/unit/Neighbours.h"
#include "support/BattleFixture.h"

class AbilitiesTest : public BattleFixture {
protected:
    using Values = std::array<int, 5>;  // power, intelligence, defence, explosion, fortune
    // Current value plus equipment, for example 1000 + 200 for power. It is what the hero has when
    // no other factor applies.
    static constexpr Values kPlain{1200, 900, 550, 440, 330};

    AbilitiesTest() {
        refresh();
        for (const auto& [type, length] : {std::pair{309, 2}, {310, 2}, {740, 2}, {2003, 3}}) {
            SeidType row;
            row.seidClass = 930;
            // Tells how many parameters form one group, so that a trait can list several abilities
            // in a row.
            row.paramCount = length;
            tables.net_seid_add.put(type, row);
        }
    }
    /// The hero fresh, with equipment that adds a tenth or a fifth, at half of its 200 HP.
    void refresh() {
        // Enlisting id 0 again renews the hero alone. Changes to other units stay and have to be
        // undone by the test.
        enlist(0, 0, 2, 5);
        constexpr Values kCurrent{1000, 800, 500, 400, 300};
        for (size_t i = 0; i < kCurrent.size(); ++i) {
            hero.setActorIdAttribute(kAbilityKeys[i].current, kCurrent[i]);
            hero.setActorIdAttribute(kAbilityKeys[i].goods, kPlain[i] - kCurrent[i]);
        }
        hero.setActorIdAttribute("CUR_HP", 100);
        state.actionSide = Sides::Own;
    }
    Values values(bool withBuffs = false) {
        Values result;
        for (int ability = 0; int& value : result)
            value = hero.getRealAbility(ability++, withBuffs, -1, -1, true);
        return result;
    }
};

TEST_F(AbilitiesTest, EveryFactorRaisesItsOwnAbilities) {
    // The bases differ: 512 with 30 adds 30 percent of the value without equipment, 1200 + 300 =
    // 1500, while a turn bonus of 10 raises the whole, 1200 * 1.1 = 1320. Buff 503 with 20 adds 20
    // percent defence and takes 20 / 2 = 10 percent power; a divisor of 4 takes 5 percent, and one
    // below 1 takes nothing.
    const struct {
        const char* name;
        std::function<void()> arrange;
        Values expected;
    } cases[] = {
        {"nothing", [] {}, kPlain},
        {"789 by HP lost",
         [&] {
             give(hero, 789, {400, 10});
         },
         {1212, 900, 550, 440, 330}},
        {"510 without 789", [&] { putOn(hero, 510, 10, 20); }, {1300, 900, 440, 440, 330}},
        {"510 with 789",
         [&] {
             putOn(hero, 510, 10, 20);
             give(hero, 789, {400, 10, 0, 50});
         },
         {1362, 900, 440, 440, 330}},
        {"791", [&] { give(hero, 791, {20}); }, {1400, 900, 550, 440, 330}},
        {"512", [&] { putOn(hero, 512, 0, 30); }, {1500, 1140, 700, 560, 420}},
        {"881 adds power to both",
         [&] {
             // Ten percent of the 1000 power without equipment, 100, is added to power and to
             // defence.
             give(hero, 881, {1, 10});
         },
         {1300, 900, 650, 440, 330}},
        {"turn bonus", [&] { hero.turnBonusPercent = 10; }, {1320, 900, 550, 440, 330}},
        {"turn bonus while the others act",
         [&] {
             hero.turnBonusPercent = 10;
             state.actionSide = Sides::Enemy;
         },
         {1200, 900, 605, 440, 330}},
        {"761", [&] { give(hero, 761, {10}); }, {1320, 990, 550, 440, 330}},
        {"761 while the others act",
         [&] {
             give(hero, 761, {10});
             // The side that acts decides what the trait raises: power and intelligence in the
             // hero's own turn, defence and explosion in this one.
             state.actionSide = Sides::Enemy;
         },
         {1200, 900, 605, 484, 330}},
        {"755",
         [&] {
             give(hero, 755, {30});
             hero.seidCounters[755] = 5;
         },
         {1215, 900, 550, 440, 330}},
        {"760",
         [&] {
             give(hero, 760, {20});
             hero.seidCounters[760] = 5;
         },
         {1200, 900, 605, 440, 330}},
        {"763",
         [&] {
             give(hero, 763, {0, 10});
         },
         {1320, 900, 550, 440, 330}},
        {"759", [&] { give(hero, 759, {10}); }, {1200, 900, 640, 440, 330}},
        {"controlled",
         [&] {
             hero.controlRounds = 1;
             hero.controlBonusPercent = 10;
         },
         {1320, 990, 550, 440, 330}},
        {"774",
         [&] {
             give(hero, 774, {10});
             // Being listed is what counts: the 1 and the 2 don't scale the gain, and both
             // abilities get 10 percent.
             hero.seid774Abilities = {{Ability::Defence, 1}, {Ability::Fortune, 2}};
         },
         {1200, 900, 605, 440, 363}},
        {"808 beside a comrade",
         [&] {
             give(hero, 808, {kBeside + 1, 959, 10});
         },
         kPlain},
        {"808 alone",
         [&] {
             // The trait needs its range free of comrades. The comrade at (3, 5) stands beside the
             // hero but not two cells away, so this range is free.
             give(hero, 808, {kTwoAway + 1, 959, 10});
         },
         {1320, 990, 605, 484, 363}},
        {"384", [&] { hero.maxAbilityMode = 100; }, {1200, 1200, 1200, 1200, 1200}},
        {"309 beside a comrade",
         [&] {
             give(hero, 309, {959, 10});
         },
         kPlain},
        {"740",
         [&] {
             // Read in pairs: 951 raises power by 5 percent to 1260, 952 raises intelligence by 10
             // percent to 990.
             give(hero, 740, {951, 5, 952, 10});
         },
         {1260, 990, 550, 440, 330}},
        {"310",
         [&] {
             // Half HP turns 25 into 12.5, which is cut to 12: 1200 * 1.12 = 1344.
             give(hero, 310, {959, 25});
         },
         {1344, 1008, 616, 492, 369}},
        {"503", [&] { putOn(hero, 503, 20); }, {1080, 900, 660, 440, 330}},
        {"503 with a divisor", [&] { putOn(hero, 503, 20, 4); }, {1140, 900, 660, 440, 330}},
        {"503 with a divisor below 1", [&] { putOn(hero, 503, 20, 0.5f); }, {1200, 900, 660, 440, 330}},
        {"822",
         [&] {
             give(hero, 822, {30, 7});
         },
         {1221, 900, 550, 440, 330}},
        {"883",
         [&] {
             give(hero, 883, {3, 10});
             // The first parameter caps the count, so 3 of the 5 cleanses give 10 percent each:
             // 1200 * 1.3 = 1560.
             hero.cleanseCount = 5;
         },
         {1560, 1170, 715, 572, 429}},
        {"2003",
         [&] {
             // Groups of three: ability, gain, and the HP percentage below which it starts. At 50
             // percent HP a limit of 80 gives 50 * (80 - 50) / 80 = 18.75 percent, and 1200
             // becomes 1425. The limit of 40 isn't undercut, so intelligence stays.
             give(hero, 2003, {951, 50, 80, 952, 50, 40});
         },
         {1425, 900, 550, 440, 330}},
        {"2003 for all",
         [&] {
             give(hero, 2003, {930, 50, 80});
         },
         {1425, 1068, 653, 522, 391}},
    };
    for (const auto& [name, arrange, expected] : cases) {
        refresh();
        arrange();
        EXPECT_EQ(values(), expected) << name;
        comrade.hidden = 1;
        // If values change when the comrade goes, mindsNeighbours has to be true. It may also be
        // true without a change.
        EXPECT_TRUE(values() == expected || mindsNeighbours(hero)) << name;
        comrade.hidden = 0;
    }
}

TEST_F(AbilitiesTest, EachBuffChangesItsAbilitiesInPercent) {
    const struct {
        int buffId;
        std::array<int, 5> percent;
    } cases[] = {{100, {10, 0, 0, 0, 0}},  {101, {-10, 0, 0, 0, 0}},    {102, {0, 10, 0, 0, 0}},
                 {105, {0, 0, -10, 0, 0}}, {106, {0, 0, 0, 10, 0}},     {108, {0, 0, 0, 0, 10}},
                 {523, {10, 0, 0, 0, 0}},  {524, {0, 10, 0, 0, 0}},     {525, {10, 10, 10, 10, 10}},
                 {531, {10, 0, 0, 0, 0}},  {532, {10, 10, 10, 10, 10}}, {533, {-10, 0, 0, 0, 0}},
                 {535, {0, 0, 0, 0, 0}},   {536, {10, 10, 10, 10, 10}}};
    for (const auto& [buffId, percent] : cases) {
        refresh();
        putOn(hero, buffId, 10);
        Values expected = kPlain;
        for (size_t i = 0; i < expected.size(); ++i) expected[i] += expected[i] * percent[i] / 100;
        EXPECT_EQ(values(true), expected) << buffId;
        // These buffs count only on request, whereas 503, 510 and 512 show up in values() without
        // it.
        EXPECT_EQ(values(false), kPlain) << buffId;
    }
}

TEST_F(AbilitiesTest, TraitsReplaceWhatSomeBuffsGive) {
    putOn(hero, 531, 10);
    putOn(hero, 533, 10);
    putOn(hero, 535, 10);
    give(hero, 887, {50});
    give(hero, 889, {0, 20});
    give(hero, 891, {5});
    give(hero, 902, {0, 3});
    hero.seidStacks[902] = 5;
    // Power gains 50 - 20 + 5 + 3 * 5 = 50 percent and reaches 1800. The others gain only the 5 of
    // trait 891, and 550 * 1.05 = 577.5 is cut to 577.
    EXPECT_EQ(values(true), (Values{1800, 945, 577, 462, 346}));
}

TEST_F(AbilitiesTest, AurasReachTheAbilitiesOfTheJob) {
    comrade.rangeEffects.add(Ability::Power, true, {kWholeMap + 1, 10, 100});
    comrade.rangeEffects.add(963, true, {kWholeMap + 1, 20, 100});
    // The two auras multiply instead of adding up: 1200 * 1.1 * 1.2 = 1584. Aura 963 goes by the
    // job, to power here, to intelligence for a strategist and to both for a rider.
    EXPECT_EQ(values(), (Values{1584, 900, 550, 440, 330}));
    hero.setActorIdAttribute("ACTOR_JOBID", kStrategist);
    EXPECT_EQ(values(), (Values{1320, 1080, 550, 440, 330}));
    hero.setActorIdAttribute("ACTOR_JOBID", kRider);
    EXPECT_EQ(values(), (Values{1584, 1080, 550, 440, 330}));
    // The second parameter is a bit mask of abilities. The aura reaches the hero only once its job
    // is marked as a robot.
    give(comrade, 749, {kWholeMap + 1, 1 << Ability::Fortune, 10});
    EXPECT_EQ(values()[4], 330);
    tables.dic_job.row(kRider)->isRobot = 1;
    EXPECT_EQ(values()[4], 363);
}

TEST_F(AbilitiesTest, OutsideOfBattleOnlyTheUnitItselfCounts) {
    comrade.rangeEffects.add(Ability::Power, true, {kWholeMap + 1, 10, 100});
    putOn(hero, 503, 20);
    for (const int type : {761, 791}) give(hero, type, {10});
    give(hero, 881, {1, 10});
    give(hero, 883, {3, 10});
    hero.cleanseCount = 1;
    give(hero, 740, {951, 5});
    state.sceneMode = SceneModes::None;
    EXPECT_EQ(values(), kPlain);
    state.sceneMode = SceneModes::Result;
    // Of everything given above, only trait 740 still counts on the result screen: 1200 * 1.05 =
    // 1260.
    EXPECT_EQ(values(), (Values{1260, 900, 550, 440, 330}));
}

TEST_F(AbilitiesTest, ACompleteCombinationLendsThePartnersStrength) {
    SkillFits row;
    // Ids + 1 again: the ally 10, the hero 0 and the comrade 1. All three have to be within the
    // range row for the combination to hold.
    row.heroes = {11, 1, 2};
    row.fits = 1;
    row.atkid = kAround + 1;
    row.sounds = {5, 6, 7};
    tables.dic_fits.add(row);
    hero.doubleSeidIds = {9, 0};
    comrade.setActorIdAttribute("CUR_POWER", 5000);
    comrade.setActorIdAttribute("CUR_INTELLEGENCE", 5000);
    EXPECT_EQ(hero.GetDoubleSeid(1, false, -1, -1), -1) << "the friend is far away";
    EXPECT_EQ(values(), kPlain);
    ally.cell_x = 2, ally.cell_y = 4;
    // The hero is second in the row, so it gets the second sound.
    EXPECT_EQ(hero.GetDoubleSeid(1, false, -1, -1), 6);
    EXPECT_EQ(hero.GetDoubleSeid(1, true, -1, -1), 2);
    EXPECT_EQ(hero.GetDoubleSeid(2, true, -1, -1), -1);
    EXPECT_EQ(hero.GetDoubleSeid(1, true, 3, 4), 2);
    // The coordinates stand in for the hero's own cell, which -1 keeps. From (1, 5) the comrade at
    // (3, 5) is two columns away and the combination breaks.
    EXPECT_EQ(hero.GetDoubleSeid(1, true, 1, 5), -1);
    // Only power is taken over from the comrade; its 5000 intelligence leaves the hero's 900
    // alone.
    EXPECT_EQ(values(), (Values{5000, 900, 550, 440, 330}));
    EXPECT_EQ(hero.getRealAbility(Ability::Power, true, -1, -1, false), 1200);
    ally.hidden = 1;
    EXPECT_EQ(hero.GetDoubleSeid(1, true, -1, -1), -1);
}

TEST_F(AbilitiesTest, StaleAbilitiesAreRenewedWithoutHealing) {
    hero.setActorIdAttribute("CUR_DEFENCE", 60000);
    EXPECT_EQ(hero.getRealAbility(Ability::Power, false, -1, -1, true), 1200);
    // 60000 is still accepted, and one more makes the stored values stale. Defence is then worked
    // out afresh as 65, plus the 50 from equipment.
    hero.setActorIdAttribute("CUR_DEFENCE", 60001);
    hero.setActorIdAttribute("CUR_MP", 3);
    EXPECT_EQ(hero.getRealAbility(Ability::Defence, false, -1, -1, true), 65 + 50);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 100);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_MP"), 3);
}

TEST_F(AbilitiesTest, OfEqualAbilitiesTheFirstIsNamed) {
    EXPECT_EQ(hero.getMinAbilityId(), Ability::Fortune);
    EXPECT_EQ(hero.getMaxAbilityId(), Ability::Power);
    hero.maxAbilityMode = 100;
    // All five abilities are 1200 now, so the first one is both lowest and highest.
    EXPECT_EQ(hero.getMinAbilityId(), Ability::Power);
    EXPECT_EQ(hero.getMaxAbilityId(), Ability::Power);
}
