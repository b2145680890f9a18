/*
 * Checks what is predicted for one plain attack of the hero on the foe: damage, chance to hit,
 * states, and the HP and MP both sides pay or gain. The larger tests are tables of cases. Each
 * case resets the battle, applies its change, attacks and compares, so its number shows the effect
 * of that change alone. The changes are stored as functions because they have to run after the
 * reset, not when the table is built. The smaller tests at the end combine several traits, and
 * there the totals of the shared action matter too.
 */
#include "EffectsFixture.h"

class AttackPredictionTest : public EffectsFixture {};

// Without anything: 10 + (50 − 40 / 2) / 2 + 25 = 50.
TEST_F(AttackPredictionTest, Damage) {
    // In the plain case attack counts 50 and defence 40 / 2 = 20. Numbers in a case's name replace
    // these: a forest makes it 55 against 20, so 10 + 35 / 2 + 25 = 52 with the half dropped.
    // Percentages work on the resulting 50. The foe has 100 HP and the hero 20 MP.
    const std::tuple<const char*, Change, int> cases[] = {
        {"plain", [] {}, 50},
        {"attacker in a forest: 55 against 20", [&] { setTerrain(hero, kForest); }, 52},
        {"target in a forest: 50 against 22", [&] { setTerrain(foe, kForest); }, 49},
        {"terrain cap", [&] { setTerrain(foe, kForest), hero.terrainCap = 100; }, 50},
        {"suppressed attacker: 40", [&] { foe.terrainSuppress = 20; }, 45},
        {"terrain ignored: 10", [&] { give(hero, Traits::IgnoresTerrain, {50}); }, 55},
        {"intelligence joins in: 70", [&] { hero.crossAbilityPercent = 40; }, 60},
        {"MP joins in: 60", [&] { hero.mpAttackPercent = 50; }, 55},
        {"intelligence instead", [&] { hero.attackByIntelligence = 1, set(hero, "CUR_INTELLEGENCE", 90); },
         70},
        {"mixed defence: 30", [&] { give(foe, Traits::MixedDefence, {40}); }, 45},
        {"weak spot: 10", [&] { give(hero, Traits::StrikesWeakSpot), set(foe, "CUR_FORTUNE", 20); }, 55},
        {"inscrutable: 40 against 25", [&] { putOn(foe, States::Inscrutable); }, 42},
        {"inscrutable no more", [&] { foe.buffs[States::Inscrutable] = {}; }, 50},
        {"the target's insight wins", [&] { putOn(hero, States::Insight), putOn(foe, States::Insight); }, 47},
        {"job bonus, half pierced",
         [&] {
             // The 20 for fighters and the 20 for everybody add up to 40, and the archers' 70
             // doesn't apply. The foe's entry 1 takes half of that away, which leaves 20 percent:
             // 50 becomes 60.
             giveGroups(hero, Traits::JobBonus, {kFighters, 20, kArchers, 70, kEverybody, 20});
             giveGroups(foe, Traits::PiercesJobs, {1, 50, 2, 30});
         },
         60},
        {"job resistance, a quarter pierced",
         [&] {
             // Entry 2 of the piercing trait works against resistance, entry 1 against bonuses. A
             // quarter off 40 leaves 30 percent, and 50 becomes 35.
             giveGroups(foe, Traits::JobResistance, {kFighters, 40});
             giveGroups(hero, Traits::PiercesJobs, {1, 50, 2, 25});
         },
         35},
        {"named jobs",
         [&] {
             giveGroups(hero, Traits::NamedJobBonus, {10, 1, 2, kEverybody});
         },
         60},
        {"first job",
         [&] {
             // The hero holds just the number of the trait's row here, not the trait itself. The
             // row's 30 percent adds 15.
             hero.jobBonusSeid = static_cast<int16_t>(addTrait(367, {30, 5, 0}));
         },
         65},
        {"exploited state",
         [&] {
             // The second number names the state: 30 percent more against a foe that carries state
             // 21.
             give(hero, Traits::ExploitsState, {30, 21}), putOn(foe, 21);
         },
         65},
        {"a state no trait can name",
         [&] {
             give(hero, Traits::ExploitsState, {30, 520}), putOn(foe, 520);
         },
         50},
        {"buffed resistance",
         [&] {
             // Groups of three: class, percentage, and the state the foe must carry. It has state
             // 21 and not 20, so 20 percent counts and the 50 doesn't.
             giveGroups(foe, Traits::BuffedResistance, {kFighters, 20, 21, kFighters, 50, 20}, 3);
             putOn(foe, 21), foe.markedByBuff = true;
         },
         40},
        {"three cells away", [&] { hero.distanceDamagePercent = 10, foe.adjacentGuardPercent = 10; }, 60},
        {"from behind", [&] { give(hero, Traits::Backstab, {20}); }, 60},
        {"from the front", [&] { give(hero, Traits::Backstab, {20}), foe.direction = 2; }, 50},
        {"a tiring approach",
         [&] {
             // Four steps at 5 percent each take 20 percent off.
             give(hero, Traits::TiringApproach, {0, 5}), walk(4);
         },
         40},
        {"defence as damage", [&] { give(hero, Traits::DefenceAsDamage, {25}); }, 60},
        {"at least 1", [&] { set(foe, "CUR_DEFENCE", 5000); }, 1},
        {"fixed weapon",
         [&] { hero.equipSlots[0].setGoods(kSword), hero.fixedAttackDamage = 7, hero.fixedAttackBonus = 2; },
         9},
        {"momentum", [&] { give(hero, Traits::Momentum, {10}), walk(3); }, 65},
        {"one step is no momentum", [&] { give(hero, Traits::Momentum, {10}), walk(1); }, 50},
        {"charging replaces it", [&] { give(hero, Traits::Momentum, {10}), putOn(hero, 508, 4.9f), walk(3); },
         56},
        {"no move list", [&] { give(hero, Traits::Momentum, {10}), give(hero, Traits::DistanceDamage, {9}); },
         50},
        {"distance", [&] { give(hero, Traits::DistanceDamage, {10}), walk(1); }, 65},
        {"speed gap: 14 − 4", [&] { hero.speedGapPercent = 2; }, 60},
        {"extras don't compound",
         [&] {
             // Each extra is worked out from the plain 50: half of it is 25, two kill stacks of 25
             // percent are another 25, and half of the 20 MP is 10. Together that makes 110;
             // multiplying the percentages in turn would give more.
             hero.damagePercent = 50, hero.seidCounters[726] = 2, give(hero, Traits::KillStacks, {25});
             give(hero, Traits::MpAsDamage, {50});
         },
         110},
        {"only running buffs count",
         [&] {
             // The foe has two entries, but the one for state 20 is empty. The single running buff
             // brings 10 + 20 = 30 percent.
             give(hero, Traits::BuffCountBonus, {10, 20}), putOn(foe, 21), foe.buffs[20] = {};
         },
         65},
        {"finisher",
         [&] {
             // Below 50 percent of its HP the foe takes 40 percent more. The next case has it at
             // exactly 50, where the bonus doesn't apply yet.
             give(hero, Traits::Finisher, {50, 40}), set(foe, "CUR_HP", 49);
         },
         70},
        {"finisher too early",
         [&] {
             give(hero, Traits::Finisher, {50, 40}), set(foe, "CUR_HP", 50);
         },
         50},
        {"confused", [&] { putOn(hero, States::Confused); }, 25},
        {"confused, at a chance of exactly 100",
         [&] { putOn(hero, States::Confused), give(hero, Traits::Accuracy, {62}); }, 25},
        {"confused, with accuracy to spare",
         [&] { putOn(hero, States::Confused), give(hero, Traits::Accuracy, {70}); }, 50},
        {"confused at a sleeper", [&] { putOn(hero, States::Confused), putOn(foe, States::Asleep); }, 50},
        {"slays the wounded", [&] { give(hero, Traits::SlaysWounded), set(foe, "CUR_HP", 29); }, 150},
        {"leaves 1 HP", [&] { hero.lastHpStand = 1; }, 99},
        {"invulnerable", [&] { hero.lastHpStand = 1, foe.invulnerableTurns = 1; }, 0},
        {"late steps compound: 57, 62, 46",
         [&] { give(hero, Traits::FinalDamage, {15}), putOn(foe, States::Brittle), putOn(foe, 506, 25); },
         46},
        {"half of the MP missing",
         [&] {
             give(hero, Traits::MissingMpBonus, {0, 30}), set(hero, "CUR_MP", 10);
         },
         60},
        {"no MP at all",
         [&] {
             // With a maximum of 0 no missing share can be worked out, so the bonus is left out
             // instead of dividing by zero.
             give(hero, Traits::MissingMpBonus, {0, 30}), set(hero, "BASE_MP", 0);
         },
         50},
        {"facing it",
         [&] {
             // The second number applies when the two face each other: 40 percent of 50 adds 20,
             // and the 10 isn't added to it.
             give(hero, Traits::FacingBonus, {10, 40});
         },
         70},
        {"alone",
         [&] {
             give(foe, Traits::LoneResistance, {2, 30});
         },
         35},
    };
    for (const auto& [name, change, damage] : cases) {
        // Has to come before the change; otherwise the effects of earlier cases would pile up.
        startAnew();
        change();
        EXPECT_EQ(attack().hpChange, -damage) << name;
    }
}

TEST_F(AttackPredictionTest, TheLastRowOfTwoClassesCounts) {
    // Two rows name the same pair, and the later one wins: 120 percent of 50 is 60. The rows for
    // other classes must not disturb this.
    tables.dic_job_pk.assign({{1, 1, 50}, {1, 1, 120}, {2, 1, 10}, {999, 1, 50}, {kFire, 1, 80}});
    EXPECT_EQ(attack().hpChange, -60);
    // The call's class 0 matches the 1 in the table's row, and the 80 found there comes back
    // halved.
    EXPECT_EQ(GetJobPKHartnum(kFire, 0, true), 40);
    // A pair without a row of its own leaves the damage at 100 percent.
    EXPECT_EQ(GetJobPKHartnum(0, 1, false), 100);
}

TEST_F(AttackPredictionTest, LoneTargetBonusNeedsALineWithOneUnit) {
    give(hero, Traits::LoneTargetBonus, {40});
    // A single unit in the line brings the 40 percent, 50 + 20; with two the bonus is gone.
    EXPECT_EQ(attack(1).hpChange, -70);
    EXPECT_EQ(attack(2).hpChange, -50);
}

TEST_F(AttackPredictionTest, HitChance) {
    // Without changes both have the same explosion and the chance is 90. It is capped at 100 but
    // has no lower limit, as the case at −180 shows: evasion of 300 percent takes 270 away from
    // 90.
    const std::tuple<const char*, Change, int> cases[] = {
        {"equals", [] {}, 90},
        {"quicker", [&] { set(hero, "CUR_EXPLOSION", 75); }, 95},
        {"slower", [&] { set(hero, "CUR_EXPLOSION", 25); }, 60},
        {"a target without explosion", [&] { set(foe, "CUR_EXPLOSION", 0); }, 80},
        {"capped", [&] { give(hero, Traits::Accuracy, {50}); }, 100},
        {"evasions add up",
         [&] {
             // Both evasions are added first, 10 + 10, and then 20 percent of 90 is taken off.
             give(foe, Traits::Parry, {10}), give(foe, Traits::CombatSense, {0, 0, 10});
         },
         72},
        {"far below 0 stays there", [&] { give(foe, Traits::Evasion, {300}); }, -180},
        {"half wounded",
         [&] {
             // Each full 10 percent of HP lost is worth 4 percent of evasion. At half HP that is 5
             // × 4 = 20, and 90 drops to 72.
             give(foe, Traits::WoundedDodge, {10, 0, 4}), set(foe, "CUR_HP", 50);
         },
         72},
        {"no divisor",
         [&] {
             // The first number divides the lost HP, so with 0 the trait has to be skipped, and
             // the chance stays at 90.
             give(foe, Traits::WoundedDodge, {0, 0, 4}), set(foe, "CUR_HP", 50);
         },
         90},
        {"confused", [&] { putOn(hero, States::Confused); }, 45},
        {"marked", [&] { putOn(foe, States::Marked, 5.5f); }, 95},
        {"banished", [&] { putOn(foe, States::Banished); }, 0},
        {"banished and frozen", [&] { putOn(foe, States::Banished), putOn(foe, States::Frozen); }, 100},
        {"aims standing", [&] { give(hero, Traits::SteadyAim, {7}), walk(0), MoveList::move_index = 0; }, 97},
        {"has walked", [&] { give(hero, Traits::SteadyAim, {7}), walk(1); }, 90},
        {"arrows can't hit", [&] { set(hero, "ACTOR_JOBID", kArcher), foe.classHitGuard = 1; }, 0},
    };
    for (const auto& [name, change, chance] : cases) {
        startAnew();
        change();
        EXPECT_EQ(attack().hitRate, chance) << name;
    }
}

TEST_F(AttackPredictionTest, States) {
    // After the change come the dice rolls handed out in order and the marks expected on the foe.
    // A mark of −1 puts a state such as poison on, and 1 takes one such as sleep off. A roll
    // succeeds when it is below the chance: 29 poisons at 30 percent, 30 doesn't. Resisting works
    // the same way, so 49 wards off sleep at 50 percent and 50 lets it through.
    const std::tuple<const char*, Change, std::vector<int>, Marks> cases[] = {
        {"a roll below the chance", [&] { give(hero, Traits::Poisons, {30}); }, {29}, {{21, -1}}},
        {"a roll at the chance", [&] { give(hero, Traits::Poisons, {30}); }, {30}, {}},
        {"immune", [&] { give(hero, Traits::Poisons, {100}), foe.stateImmunity = 933; }, {}, {}},
        {"has it already", [&] { give(hero, Traits::Roots, {100}), putOn(foe, 6); }, {}, {}},
        {"fire is renewed", [&] { give(hero, Traits::Burns, {100}), putOn(foe, 20); }, {}, {{20, -1}}},
        {"fire shares an immunity",
         [&] { give(hero, Traits::Burns, {100}), foe.stateImmunity = 935; },
         {},
         {}},
        {"passes immunity",
         [&] { give(hero, Traits::ExtraSilence, {100}), foe.stateImmunity = 939; },
         {},
         {{3, -1}}},
        {"sleep resisted",
         [&] { give(hero, Traits::Lulls, {100}), give(foe, Traits::Steadfast, {50}); },
         {49},
         {}},
        {"sleep",
         [&] { give(hero, Traits::Lulls, {100}), give(foe, Traits::Steadfast, {50}); },
         {50},
         {{2, -1}}},
        {"a blow wakes",
         [&] { give(hero, Traits::Lulls, {100}), putOn(foe, 2), putOn(foe, 517), putOn(foe, 528); },
         {},
         {{2, 1}, {517, 1}, {528, 1}}},
        {"lowers what isn't immune",
         [&] {
             // Both traits are certain to work, but the immunity stops one of them, and state 110
             // alone remains.
             give(hero, Traits::LowersSpeed, {100}), give(hero, Traits::LowersPower, {100}),
                 foe.weakenImmunity = 951;
         },
         {},
         {{110, -1}}},
        {"one of four", [&] { give(hero, Traits::RandomAilment, {9}); }, {3}, {{3, -1}}},
        {"one of none", [&] { give(hero, Traits::RandomAilment, {-2}); }, {}, {}},
        {"two different abilities",
         [&] {
             // The same roll twice gives 102 and then 104, because an ability already drawn can't
             // be drawn again.
             give(hero, Traits::LowersAtRandom, {2, 100});
         },
         {1, 1},
         {{102, -1}, {104, -1}}},
        {"same gender",
         [&] {
             // The hero takes on id 1 so that both genders come from rows this case sets: its own
             // from row 1 and the foe's from row 20.
             give(hero, Traits::Charm), hero.actorId = 1,
                                        tables.dic_hero.row(1)->gender = tables.dic_hero.row(20)->gender = 1;
         },
         {},
         {{102, -1}}},
        {"no main hero to take a gender from", [&] { give(hero, Traits::Charm); }, {}, {}},
        {"dispel",
         [&] {
             // The foe carries three states, but 101 must come out without a mark.
             giveGroups(hero, Traits::Dispel, {60, 0, 40, 0}), putOn(foe, 104), putOn(foe, 101),
                 putOn(foe, 520);
         },
         {},
         {{104, -1}, {520, 1}}},
    };
    for (const auto& [name, change, rolls, marks] : cases) {
        startAnew();
        change();
        Dice::script(rolls);
        EXPECT_EQ(marksOf(attack()), marks) << name;
        // Every scripted roll must have been used, so a check that is skipped or ends too early
        // fails even if the marks are right.
        EXPECT_EQ(Dice::scriptedLeft(), 0) << name;
    }
}

TEST_F(AttackPredictionTest, BothUnitsPayAndGain) {
    give(hero, Traits::LifeSteal, {30});
    give(hero, Traits::BloodPrice, {4});
    give(hero, Traits::MpOnAttack, {3});
    give(foe, Traits::MpWhenHit, {2});
    // The drain would take half of the 50 damage, 25 MP, and is therefore limited by what the foe
    // has.
    hero.mpDrainPercent = 50;
    set(foe, "CUR_MP", 10);
    // Puts the blow into the action, so that the attack further down counts as another blow of the
    // same action.
    action.targets.push_back(attack());
    EXPECT_EQ(action.targets[0].mpChange, -10) << "all it has, and the 2 it would gain";
    // The drain yields 12, the foe's 10 MP and the 2 it gains from being hit, and attacking adds
    // 3.
    EXPECT_EQ(action.actorMpChange, 12 + 3);
    // Stealing 30 percent of 50 gives 15 HP, and the blood price takes 4.
    EXPECT_EQ(action.actorHpChange, 15 - 4);
    attack();
    EXPECT_EQ(action.actorMpChange, 12 + 3 + 12) << "MP for attacking comes once an action";
}

TEST_F(AttackPredictionTest, AnMpShieldTakesItsWholeShareOrNothing) {
    give(foe, Traits::MpShield, {50, 300});
    const ActionSingleGain shielded = attack();
    // The shield takes 10 MP, and at 300 percent each of them holds off 3 damage: 50 − 30 = 20.
    EXPECT_EQ(std::pair(shielded.hpChange, shielded.mpChange), std::pair(-20, -10));
    set(foe, "CUR_MP", 9);
    // With 9 MP the share of 10 can't be paid in full, so the shield does nothing.
    EXPECT_EQ(attack().hpChange, -50);
}

TEST_F(AttackPredictionTest, ThePreviewKeepsTheLastBonusesSecret) {
    give(hero, Traits::MpStrike, {25, 2});
    putOn(hero, States::Bloodlust, 20);
    const ActionSingleGain entry = attack();
    // The strike spends a quarter of the 20 MP and deals twice those 5 as damage, and Bloodlust
    // adds 20 percent of 50: 50 + 10 + 10. The preview below stays at 50.
    EXPECT_EQ(entry.hpChange, -70);
    EXPECT_EQ(action.actorMpCost, 5);
    EXPECT_EQ(entry.preview.hp, -50);
    EXPECT_EQ(entry.preview.rate, 90);
}

TEST_F(AttackPredictionTest, HugeNumbersStayDamage) {
    // The foe lacks almost all of its two billion HP, so the bonus against the wounded is huge,
    // and the later percentages would carry it past the range of int.
    setHp(foe, 1, 2'000'000'000);
    for (const int trait : {Traits::SlaysWounded, Traits::FinalDamage, Traits::LifeSteal})
        give(hero, trait, {300});
    // The limit is the negated maximum, not the lowest int, so the sign can still be turned
    // without overflow. The HP stolen from such a blow must stay positive as well.
    EXPECT_EQ(attack().hpChange, -std::numeric_limits<int>::max());
    EXPECT_GT(action.actorHpChange, 0);
}
