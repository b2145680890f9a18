/*
 * Checks the predictions for one skill cast: damage and healing, the caster's costs and gains,
 * states, the hit chance, recruiting, limits on targets and guarding. Most tests are tables whose
 * cases alter the units, the skill or the ground after startAnew and then compare the entry that
 * cast() returns. Values that concern the caster are read from the shared action instead, because
 * cast() writes them there. The hand-worked amounts rest on integer division, so fractions are
 * dropped at each step.
 */
#include "EffectsFixture.h"

class SkillPredictionTest : public EffectsFixture {
protected:
    // Both numbers fall back to 0 when they are left out, so a case can't inherit them from an
    // earlier kind.
    void become(int kind, int num = 0, int per = 0) {
        skill.seid = kind;
        skill.propNum = num;
        skill.propPer = per;
    }
};
using Kind = SkillKinds;

// Without anything: 10 + (50 − 50) / 3 + 25 = 35. A heal of power 100 gives the intelligence, 50.
TEST_F(SkillPredictionTest, HpChange) {
    // Weather 1, which the loop sets, uses the 100, weather 2 the 50 and weather 3 the 0. The case
    // for weather 3 expects the full 35, so a 0 here means no change rather than no damage.
    tables.map_weather[kFire] = {{0, 100}, {1, 50}, {2, 0}};
    tables.map_terrain.row(kWater)->atkUp[kFire] = 120;
    // Damage is limited to 110 against the foe's 100 HP: a power of 1000 would give 350 but ends
    // at 110. Flat damage is added after the power, 35 * 150 % = 52 and then 8 more, and it counts
    // for nothing when the power is 0.
    const std::tuple<const char*, Change, int> cases[] = {
        {"plain", [] {}, -35},
        {"martial: 35 + (50 − 12 − 10) / 3", [&] { skill.type = SkillTypes::Martial; }, -44},
        {"power and flat damage", [&] { skill.power = 150, skill.hurtNum = 8; }, -60},
        {"no power, no flat damage", [&] { skill.power = 0, skill.hurtNum = 8; }, 0},
        {"deadly", [&] { skill.power = 1000; }, -110},
        {"at least 1", [&] { set(foe, "CUR_INTELLEGENCE", 900); }, -1},
        {"mixed defence: 50 against 80",
         [&] {
             // The defence is the intelligence of 50 plus 75 % of the defence of 40, which makes
             // 80. That gives 10 - 30 / 3 + 25 = 25.
             give(foe, Traits::MixedDefence, {0, 75});
         },
         -25},
        {"percentages add up",
         [&] {
             // The sum is 30 + 20 + 80 - 10 - 20 = 100, so 35 doubles to 70. The 500 belongs to
             // another element and must not count.
             giveGroups(hero, Traits::ElementBonus, {kFire, 30, 901, 500});
             giveGroups(hero, Traits::SkillTypeBonus, {2, 20});
             give(hero, Traits::Potency, {80}), foe.skillDamageCut = 10;
             foe.skillGuardSeid = static_cast<int16_t>(addTrait(304, {999, 20}));
         },
         -70},
        {"ground that guards, with a pair left open",
         [&] {
             // The last 999 has no value after it and is ignored. The pair for kFire halves 35 to
             // 17.
             tables.map_terrain.row(kForest)->seids = {
                 static_cast<int16_t>(addTrait(304, {901, 90, kFire, 50, 999})), 77};
             setTerrain(foe, kForest);
         },
         -17},
        {"rain", [&] { state.curWeather = 2; }, -17},
        {"a weather of 0", [&] { state.curWeather = 3; }, -35},
        {"mastered rain and good ground: 28, 130 %",
         [&] {
             // Mastery raises the weather's 50 % to 80 %, so 35 becomes 28. The ground's 120 %
             // gains the 10, and 130 % of 28 is 36.
             state.curWeather = 2, setTerrain(foe, kWater),
             giveGroups(hero, Traits::WeatherMastery, {kFire, 80, 10}, 3);
         },
         -36},
        {"stored damage",
         [&] {
             // The stored 9 is added to the 35.
             giveGroups(hero, Traits::StoresSkillDamage, {1, 0}), hero.seidCounters[724] = 9;
         },
         -44},
        {"full MP strengthens magic",
         [&] {
             // 15 of 20 MP are left, so three quarters of the 40 count: 30 % on top of 35 gives
             // 45.
             give(hero, Traits::MissingMpBonus, {0, 40}), set(hero, "CUR_MP", 15);
         },
         -45},
        {"MP as damage is martial", [&] { give(hero, Traits::MpAsDamage, {50}); }, -35},
        {"cuts compound: 28, 14, 10", [&] { putOn(foe, 501, 20), putOn(foe, 505, 50), putOn(foe, 506, 25); },
         -10},
        {"resistance leaves a hundredth",
         [&] {
             // A power of 900 gives 315, and a hundredth of that is 3. The limit of 110 has to
             // come after the resistance, since a hundredth of 110 would leave just 1.
             giveGroups(foe, Traits::SkillResistance, {2, 150}), skill.power = 900;
         },
         -3},
        {"an element that isn't listed",
         [&] {
             // Fire isn't on the list, so nothing gets through, not even the minimum damage of 1.
             giveGroups(foe, Traits::SelectiveImmunity, {901, 0});
         },
         0},
        {"a listed element",
         [&] {
             // Fire is on the list, so the skill gets through, and the 100 doubles its 35.
             giveGroups(foe, Traits::SelectiveImmunity, {kFire, 0, kFire, 100});
         },
         -70},
        {"from afar",
         [&] {
             // walk(1) gives the hero a step taken before the cast. The 40 then comes off as a
             // percentage: 35 - 14 = 21.
             give(foe, Traits::DistantSkillResistance, {99, 40}), walk(1);
         },
         -21},
        {"named skill",
         [&] {
             // The group for 2 doesn't apply to this skill. The group for 1 adds 100 %.
             giveGroups(hero, Traits::NamedSkillBonus, {1, 100, 2, 50});
         },
         -70},

        {"heal", [&] { become(Kind::Heal, 30, 10); }, 85},
        {"heal with potency and a receptive target",
         [&] { become(Kind::Heal), give(hero, Traits::Potency, {20}), give(foe, Traits::Receptive, {50}); },
         90},
        {"only one ward cuts heals", [&] { become(Kind::Heal), putOn(foe, 501, 20), putOn(foe, 505, 50); },
         25},
        {"a heal from afar, from the side, to a loner",
         [&] {
             // These three resistances weaken damage. The heal keeps its full 50.
             become(Kind::Heal), walk(1), give(foe, Traits::DistantSkillResistance, {99, 40});
             give(foe, Traits::FacingResistance, {10, 20, 30});
             give(foe, Traits::LoneResistance, {0, 50});
         },
         50},
        {"small heal", [&] { become(Kind::SmallHeal); }, 95},
        {"full restore of a boss", [&] { become(Kind::FullRestore), setHp(foe, 1, 50'000'000); },
         std::numeric_limits<int>::max()},
        {"fixed damage ignores the weather", [&] { become(Kind::FixedDamage), state.curWeather = 2; }, -100},
        {"level damage", [&] { become(Kind::LevelDamage); }, -1000},
        {"on a burning unit", [&] { become(Kind::FanFlames), putOn(foe, States::Burning); }, -52},
        {"finishes off", [&] { become(Kind::FinishOff, 31, 100), set(foe, "CUR_HP", 30); }, -70},
        {"in the centre", [&] { become(Kind::StrongCentre, 0, 20); }, -42},
        {"charged twice", [&] { become(Kind::ChargedStrike, 0, 10), hero.chargeStage = 2; }, -57},
        {"charged thrice", [&] { become(Kind::ChargedStrike, 0, 10), hero.chargeStage = 3; }, -77},
        {"overcharged", [&] { become(Kind::ChargedStrike, 0, 10), hero.chargeStage = 4; }, -35},
        {"power strike", [&] { become(Kind::PowerStrike, 0, 20); }, -102},
        {"a ram that pushes", [&] { become(Kind::Ram, 0, 20), foe.cell_y = 4; }, -42},
        {"a ram at a firm unit",
         [&] { become(Kind::Ram, 0, 20), foe.cell_y = 4, give(foe, Traits::Unshakable); }, -28},
        {"a share of the new maximum", [&] { become(Kind::ScaleMaxHp, 50, 140); }, 70},
        {"a summoning", [&] { become(Kind::Summon); }, 0},
        {"an assembling", [&] { become(Kind::Assemble); }, 0},
        {"a summoning by terrain", [&] { become(Kind::SummonByTerrain); }, 0},
        {"no row to borrow from", [&] { become(Kind::BorrowedAilment); }, -35},
        {"rally of another", [&] { become(Kind::Rally, 0, 30); }, 15},
    };
    for (const auto& [name, change, hp] : cases) {
        startAnew();
        // startAnew doesn't touch the weather, so the rain of one case would otherwise fall on the
        // next.
        state.curWeather = 1;
        change();
        const ActionSingleGain entry = cast();
        EXPECT_EQ(entry.hpChange, hp) << name;
        // The preview has to show the same amount as the entry, even where it exceeds the HP that
        // the foe has.
        EXPECT_EQ(entry.preview.hp, hp) << name;
    }
}

// A drain of MP takes 120 % of 35 plus 5, which is 47, even though the power is 0 and the foe has
// just 20 MP. The blood strike pays 10 % of 100 HP and adds 200 % of that, 20, to its 35, and
// costs no MP.
TEST_F(SkillPredictionTest, WhatTheCasterPaysAndGains) {
    // The target's HP and MP; the caster's HP and MP, its loss of HP and its cost.
    using Result = std::array<int, 6>;
    // Burning MP starts from 35 + 20 = 55. The 20 MP go first, and a third of the remaining 35
    // reaches the HP, which is 11. The skill drain gives half of the 20 HP that are there, not
    // half of the 35. The heal of 50 wastes 40, so four fifths of the 8 MP come back, which is 6.
    const std::tuple<const char*, Change, Result> cases[] = {
        {"plain", [] {}, {-35, 0, 0, 0, 0, 8}},
        {"drains MP", [&] { become(Kind::DrainMp, 5, 20), skill.power = 0; }, {0, -47, 0, 47, 0, 8}},
        {"drains HP", [&] { become(Kind::DrainHp, 2, 20); }, {-35, 0, 40, 0, 0, 8}},
        {"burns MP first", [&] { become(Kind::BurnMpThenHp), skill.hurtNum = 20; }, {-11, -20, 0, 0, 0, 8}},
        {"paid in blood", [&] { become(Kind::BloodStrike, 200, 10); }, {-55, 0, 0, 0, 10, 0}},
        {"all MP", [&] { become(Kind::SpendAllMp); }, {-35, 0, 0, 0, 0, 20}},
        {"berserk", [&] { become(Kind::Berserk); }, {-35, 0, 0, 0, 50, 8}},
        {"frenzy", [&] { become(Kind::Frenzy); }, {-8, 0, 0, 0, 0, 0}},
        {"drains what is there",
         [&] { give(hero, Traits::SkillDrain, {50}), set(foe, "CUR_HP", 20); },
         {-35, 0, 10, 0, 0, 8}},
        {"four fifths wasted",
         [&] { become(Kind::Heal), give(hero, Traits::OverhealRefund, {100}), set(foe, "CUR_HP", 90); },
         {50, 0, 0, 6, 0, 8}},
    };
    for (const auto& [name, change, result] : cases) {
        startAnew();
        change();
        const ActionSingleGain entry = cast();
        // Four of the six values lie in action, so a case depends on startAnew having replaced it.
        EXPECT_EQ((Result{entry.hpChange, entry.mpChange, action.actorHpChange, action.actorMpChange,
                          action.actorHpLoss, action.actorMpCost}),
                  result)
            << name;
    }
}

TEST_F(SkillPredictionTest, States) {
    // For a pair of abilities 1 raises and -1 lowers, listed under the even id: giving buff 105
    // shows as -1 at 104. For ailments -1 brings the state and 1 removes it. A chance of 40
    // succeeds on a roll of 39 and fails on 40, and the roll of 4 before it chose the ailment.
    const std::tuple<const char*, Change, std::vector<int>, Marks> cases[] = {
        {"raises all", [&] { become(Kind::RaiseAll); }, {}, {{100, 1}, {104, 1}, {106, 1}, {108, 1}}},
        {"raises the mind",
         [&] { become(Kind::RaiseMain), set(foe, "ACTOR_JOBID", kStrategist); },
         {},
         {{102, 1}}},
        {"lowers both",
         [&] { become(Kind::LowerAttack), set(foe, "ACTOR_JOBID", kRider); },
         {},
         {{100, -1}, {102, -1}}},
        {"cures what is there", [&] { become(Kind::Cure), putOn(foe, 21), putOn(foe, 101); }, {}, {{21, 1}}},
        {"wakes", [&] { putOn(foe, 2); }, {}, {{2, 1}}},
        {"keeps asleep", [&] { become(Kind::SleepAndWeaken), putOn(foe, 2); }, {}, {{2, -1}}},
        {"more abilities than there are",
         [&] { become(Kind::LowerAtRandom, 9), foe.weakenImmunity = 953; },
         {},
         {{100, -1}, {102, -1}, {106, -1}, {108, -1}, {110, -1}}},
        {"random ailment", [&] { become(Kind::RandomAilment, 0, 40); }, {4, 39}, {{20, -1}}},
        {"no random ailment", [&] { become(Kind::RandomAilment, 0, 40); }, {4, 40}, {}},
        {"slows", [&] { become(Kind::Freeze), foe.buffs[111] = {}; }, {}, {{110, -1}}},
        {"freezes the slowed", [&] { become(Kind::Freeze), putOn(foe, 111); }, {}, {{517, -1}}},
        {"frenzy begins", [&] { become(Kind::Frenzy); }, {}, {{110, 1}, {510, -1}}},
        {"frenzy ends", [&] { become(Kind::Frenzy), putOn(hero, 510); }, {}, {{110, -1}, {510, 1}}},
        {"gives a lowering", [&] { become(Kind::GiveBuff, 105); }, {}, {{104, -1}}},
        {"gives a buff", [&] { become(Kind::GiveBuff, 1531); }, {}, {{1531, 1}}},
        {"can't give that", [&] { become(Kind::GiveBuff, 511); }, {}, {}},
        {"lulls", [&] { give(hero, Traits::LullsAlways, {100}); }, {}, {{2, -1}}},
        {"lulls no comrade, but rolls",
         [&] {
             // On his own side nobody is put to sleep, so state 2 stays unmarked. The third roll
             // is still used up, which keeps later rolls in step.
             foe.side = Sides::Own, become(Kind::RandomAilment, 0, 40), give(hero, Traits::LullsAlways, {50});
         },
         {4, 39, 0},
         {{20, -1}}},
        {"a purifying heal",
         [&] { become(Kind::HealOverTime), give(hero, Traits::PurifyingHeal); },
         {},
         {{30, 1}, {520, -1}}},
    };
    for (const auto& [name, change, rolls, marks] : cases) {
        startAnew();
        change();
        // The script is laid down right before the cast, so the cast alone draws on it.
        Dice::script(rolls);
        EXPECT_EQ(marksOf(cast()), marks) << name;
        // A roll left over means that the cast rolled less often than it should.
        EXPECT_EQ(Dice::scriptedLeft(), 0) << name;
    }
}

TEST_F(SkillPredictionTest, HitChance) {
    // Evasion counts for the skill's type, here magic, and is subtracted from 100.
    const auto evade = [&](int percent) {
        giveGroups(foe, Traits::SkillEvasion, {SkillTypes::Magic, percent});
    };
    // The result stays between 0 and 100. A mark adds to a chance that is already reduced, 70 + 12
    // = 82, while a mark of -12 doesn't lower a full 100.
    const std::tuple<const char*, Change, int> cases[] = {
        {"the row has no say", [&] { skill.hitPer = 10; }, 100},
        {"evaded",
         [&] {
             // 100 - 30 + 5 = 75.
             evade(30), give(hero, Traits::CombatSense, {0, 5});
         },
         75},
        {"nobody evades a heal", [&] { evade(30), become(Kind::Heal); }, 100},
        {"far below 0", [&] { evade(260); }, 0},
        {"far above 100",
         [&] {
             giveGroups(hero, Traits::SkillAccuracy, {kEverybody, 90});
         },
         100},
        {"marked", [&] { evade(30), putOn(foe, States::Marked, 12); }, 82},
        {"a mark leaves 100 alone", [&] { putOn(foe, States::Marked, -12); }, 100},
        {"buffed against fire",
         [&] {
             // The parameters come in threes: element, percentage, buff. The foe carries buff 30,
             // so the three for kFire take 40 from 100.
             give(foe, Traits::BuffedSkillEvasion, {901, 9, 30, kFire, 40, 30}), putOn(foe, 30),
                 foe.seid851Ready = true;
         },
         60},
    };
    for (const auto& [name, change, chance] : cases) {
        startAnew();
        change();
        EXPECT_EQ(cast().hitRate, chance) << name;
    }
}

TEST_F(SkillPredictionTest, Recruiting) {
    const std::tuple<const char*, Change, bool> cases[] = {
        {"wounded and no better", [] {}, true},
        {"too healthy", [&] { set(foe, "CUR_HP", 30); }, false},
        {"too experienced", [&] { set(foe, "ACTOR_LEVEL", 11); }, false},
        {"by a master", [&] { set(foe, "ACTOR_LEVEL", 120), hero.curSkillLevels[1] = 100; }, true},
        {"by a friend", [&] { hero.side = Sides::Friendly; }, false},
        {"no beast", [&] { become(Kind::Tame); }, false},
        {"a beast", [&] { become(Kind::Tame), tables.dic_hero.row(20)->jobId = 19; }, true},
        {"a great hero", [&] { tables.dic_hero.row(20)->heroGrade = 2; }, false},
    };
    for (const auto& [name, change, joins] : cases) {
        startAnew();
        // These defaults come before change(), so a case can override any of them. 29 of 100 HP
        // lies just under the skill's 30, and a foe with exactly 30 refuses.
        become(Kind::RecruitWounded);
        skill.power = 30;
        // The foe's level of 10 may equal this value but not exceed it: level 11 fails here, while
        // a value of 100 wins over a foe of level 120.
        hero.curSkillLevels[1] = 10;
        set(foe, "CUR_HP", 29);
        change();
        const ActionSingleGain entry = cast();
        EXPECT_EQ(entry.recruitUnitId, joins ? 21 : 0) << name;
        // A failed attempt is blocked, and neither outcome costs the foe HP.
        EXPECT_EQ(entry.blocked, !joins) << name;
        EXPECT_EQ(entry.hpChange, 0) << name;
    }
}

TEST_F(SkillPredictionTest, ASummonNamesItsUnitInOneByte) {
    become(Kind::Summon);
    skill.power = 902;
    EXPECT_EQ(castOn(hero).scriptEffect, 2);
}

TEST_F(SkillPredictionTest, ATargetCanBeOutOfBounds) {
    skill.heroTimes = 2;
    // The foe's own uses have reached the limit of 2, but what counts is how often the skill has
    // hit it.
    foe.skillUses[0] = 2;
    EXPECT_FALSE(cast().blocked);
    foe.skillHits[0] = 2;
    EXPECT_TRUE(cast().blocked);

    give(foe, Traits::NamedSkillImmunity, {7, 1});
    state.victoryUnitId = foe.actorId;
    // A power of 1000 carries the damage past the foe's 100 HP, and the foe is the unit that
    // victory depends on.
    skill.power = 1000;
    EXPECT_TRUE(cast().seid810Mark);
    EXPECT_TRUE(cast().hitProtectedUnit);
}

TEST_F(SkillPredictionTest, AGuardTakesSkillsThatAreAimedAtOneUnit) {
    HistoryActor& guard = enlist(22, 2, 3, 2);
    giveGroups(guard, Traits::GuardAura, {0, 2, 1, SkillTypes::Magic}, 4);
    // The guard stores 20 % of the magic damage it takes: 7 of the 35 are absorbed and 28 remain.
    giveGroups(guard, Traits::StoresSkillDamage, {SkillTypes::Magic, 20});
    guard.rangeEffects.add(Auras::Guard, true, {2, 20, 100});
    guard.coverCount = 1;
    const ActionSingleGain entry = cast();
    EXPECT_EQ(entry.guardUnit, &guard);
    EXPECT_EQ(std::pair(entry.hpChange, entry.valueMap.absorbed), std::pair(-28, 7));

    // With an effect on the surroundings the skill is no longer aimed at one unit, so the guard
    // doesn't step in.
    skill.setSkillEffectId(kAround);
    EXPECT_EQ(cast().guardUnit, nullptr);
}
