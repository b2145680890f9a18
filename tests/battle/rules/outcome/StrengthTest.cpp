/*
 * Follows a blow from its planned amount to its strength, before the target's defences are the
 * main concern. The kind of attack or cast picks a percentage, then critical hits, a small random
 * spread and the bonuses of traits and states change it further. Steps that multiply drop the
 * fraction each time, so their order shows in the result, and several cases name the intermediate
 * amounts. One-time bonuses are used up on the way, which the added checks confirm.
 */
#include "Duel.h"

TEST(Strength, FollowsTheAttackKind) {
    expectOutcomes({
        {"second strike",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Second;
             // A second strike has 80 percent, and the trait adds its 5 to that percentage: 40 *
             // 85 / 100 = 34.
             d.give(d.hero, Traits::StrongSecondStrike, {5});
         },
         "foe -34"},
        {"second strike dodged",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Second;
             d.give(d.foe, Traits::DodgeSecondStrike, {100});
         },
         "foe miss 0"},
        {"halved",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Halved;
             // Half of 7 is 3.5, and the fraction is dropped towards zero.
             d.entry().hpChange = -7;
         },
         "foe -3"},
        {"counter: 32, 48, 52",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Counter;
             d.ai.followUpBonus = 50;
             d.hero.dodgeBonus = 10;
             // The steps are 80 percent for a counter, 50 percent more, then 10 percent more: 32,
             // 48 and 52.8, cut to 52. The resistance doesn't count here because the foe's side
             // isn't the one acting. Both bonuses are spent afterwards.
             d.give(d.foe, Traits::CounterResistance, {50});
         },
         "foe -52", [](Duel& d) { return d.ai.followUpBonus == 0 && d.hero.dodgeBonus == 0; }},
        {"counter at the acting side",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::CounterToCounter;
             d.state.actionSide = Sides::Enemy;
             // Now the foe belongs to the acting side and its resistance applies: 32 less 25
             // percent is 24.
             d.give(d.foe, Traits::CounterResistance, {25});
         },
         "foe -24"},
        {"guard strike",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::GuardStrike;
             d.give(d.hero, Traits::GuardStrike, {60});
         },
         "foe -24"},
        {"after a kill",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::AfterKill;
             d.give(d.hero, Traits::AttackAfterKill, {70});
         },
         "foe -28"},
        {"an execution passes reductions",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Execution;
             // All 100 HP are taken; the reduction, which would halve an ordinary blow, is passed
             // over.
             d.give(d.foe, Traits::DamageReduction, {50});
         },
         "foe -100"},
        {"a dying strike always lands and heals nothing",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::DyingStrike;
             d.give(d.hero, Traits::Revenge, {150});
             // The strike comes from a unit with no HP left. It lands in spite of the hit rate of
             // 0 at 150 percent, and the planned gain of 9 HP is dropped so that it can't bring
             // the hero back.
             d.entry().hitRate = 0;
             d.setHp(d.hero, 0);
             d.action().actorHpChange = 9;
         },
         "foe -60"},
        {"a repeat is of the kind before",
         [](Duel& d) {
             d.ai.actionKind = AttackKinds::Repeat;
             // The repeat takes over the kind stored here, so it gets the counter's 80 percent.
             d.hero.repeatKind = AttackKinds::Counter;
         },
         "foe -32"},
        {"merged strikes",
         [](Duel& d) {
             d.ai.attackTwice = 1;
             d.give(d.hero, Traits::MergedStrikes, {70});
             // Both strikes land as one: 100 percent for the first plus 70 + 5 for the second make
             // 175, and 40 * 175 / 100 = 70. Clearing attackTwice keeps a separate second strike
             // from following.
             d.give(d.hero, Traits::StrongSecondStrike, {5});
         },
         "foe -70", [](Duel& d) { return d.ai.attackTwice == 0; }},
    });
}

TEST(Strength, OfCriticalHits) {
    expectOutcomes({
        {"half as much again",
         [](Duel& d) {
             d.critical();
             // One and a half times 7 is 10.5, cut to 10.
             d.entry().hpChange = -7;
         },
         "foe -10", [](Duel& d) { return d.action().deadlyBlow; }},
        {"own factor, bonus, resistance: 80, 100, 75",
         [](Duel& d) {
             d.critical();
             // The second value replaces the usual 150 percent: 40 becomes 80, the bonus of 25
             // percent makes it 100, and the resistance takes it down to 75.
             d.give(d.hero, Traits::MergedStrikes, {0, 200});
             d.hero.criticalDamageBonus = 25;
             d.give(d.foe, Traits::CriticalResistance, {25});
         },
         "foe -75"},
        {"dodged",
         [](Duel& d) {
             d.critical();
             d.give(d.foe, Traits::DodgeCritical, {30});
             // 29 is the last roll below the chance of 30. The whole blow is avoided, not just the
             // critical part.
             d.rolls({29});
         },
         "foe miss 0"},
        {"a promise of 150 doubles",
         [](Duel& d) {
             d.entry().hpChange = -20;
             // The critical makes 30 of 20, and so large a promise doubles that to 60. The next
             // case with 99 gets no more than the ordinary 40 * 1.5 = 60. Either promise is reset
             // to 0 once used.
             d.hero.nextHit.sureCritical = 150;
         },
         "foe -60", [](Duel& d) { return d.hero.nextHit.sureCritical == 0; }},
        {"a promise of 99 is only spent", [](Duel& d) { d.hero.nextHit.sureCritical2 = 99; }, "foe -60",
         [](Duel& d) { return d.hero.nextHit.sureCritical2 == 0; }},
    });
}

TEST(Strength, FollowsTheCastKind) {
    expectOutcomes({
        {"a second cast is free",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Repeat;
             d.hero.castPercent = 50;
             // The cost is waived for a repeat, so no part for the acting unit appears in the
             // result.
             d.action().actorMpCost = 8;
         },
         "foe -20"},
        {"repeated casts need no castPercent",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Repeat;
             d.ai.proc815 = 1;
             // With proc815 set the percentage comes from the row's second value, 30 percent of
             // 40, and the unset castPercent must not reduce it to nothing.
             d.give(d.hero, Traits::RepeatedCast, {2, 30, 100});
         },
         "foe -12"},
        {"a bounce keeps its strength",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Repeat;
             d.hero.castPercent = 50;
             // For this effect a repeat is a bounce, which ignores the castPercent of 50.
             d.ai.effectSeventeen = 1;
         },
         "foe -40"},
        {"support",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Support;
             d.give(d.hero, Traits::SupportCast, {45});
             // The SupportCast row decides with its 45 percent, 18 of 40. The 10 of the other
             // trait is neither added nor used instead.
             d.give(d.hero, Traits::FollowingCast, {0, 0, 10});
         },
         "foe -18"},
        {"support by a trait's row",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Support;
             // The unit holds the number of a row, and that row's second value is the percentage:
             // 55 percent of 40 is 22.
             d.hero.kind8Seid = static_cast<int16_t>(d.addTrait(307, {7, 55}));
         },
         "foe -22"},
        {"strike back",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::StrikeBack;
             // The third value is the percentage, 65 percent of 40 being 26.
             d.give(d.hero, Traits::SkillStrikeBack, {0, 0, 65});
         },
         "foe -26"},
        {"strike back without a row",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::StrikeBack;
             // No row is set up for this number. The lookup has to cope with that and leave the
             // strength as it is.
             d.hero.type308Seid = 77;
         },
         "foe -40"},
        {"a chain is free",
         [](Duel& d) {
             d.cast();
             d.ai.skillKind = CastKinds::Chain;
             d.action().actorMpCost = 8;
         },
         "foe -40"},
        {"a percentage for the first entry only",
         [](Duel& d) {
             d.cast();
             d.ai.skillPercentOnce = 1;
             d.hero.skillDamagePercent = 150;
             // The percentage is used up by the foe's entry, so the archer takes the plain 40.
             d.addEntry(d.archer, -40);
         },
         "foe -60, archer -40"},
    });
}

TEST(Strength, IsSpread) {
    expectOutcomes({
        {"and so is the drain",
         [](Duel& d) {
             d.cast();
             d.setHp(d.hero, 50);
             d.action().actorHpChange = 10;
             // The spread is the roll minus 2, added to the HP change: -40 becomes -42. The drain
             // moves by the same 2 in the hero's favour, and the hero is wounded so that all 12
             // fit.
             d.rolls({0});
         },
         "foe -42 | self +12"},
        {"damage stays damage",
         [](Duel& d) {
             d.cast();
             d.entry().hpChange = -1;
             // Roll 4 adds 2, which would make a gain of 1 out of a loss of 1. It is held at -1
             // instead.
             d.rolls({4});
         },
         "foe -1"},
        {"a small heal may hurt",
         [](Duel& d) {
             d.heal(1);
             // Heals have no such limit: 1 - 2 = -1 takes HP from the comrade.
             d.rolls({0});
         },
         "comrade -1"},
        {"not for items",
         [](Duel& d) {
             d.useItem(20);
             // An item restores exactly its 20, whatever the dice hold.
             Dice::script({}, 0);
         },
         "comrade +20"},
        {"not for a frenzy",
         [](Duel& d) {
             d.cast(SkillKinds::Frenzy);
             Dice::script({}, 0);
         },
         "foe -40"},
    });
}

TEST(Strength, OfTraitsAndStates) {
    expectOutcomes({
        {"untouchable, even by heals",
         [](Duel& d) {
             d.heal(20);
             // The state refuses good and bad alike; the comrade is wounded, so a heal that got
             // through would show.
             d.putOn(d.comrade, States::Untouchable);
         },
         "comrade 0"},
        {"a weapon of fixed damage, critical",
         [](Duel& d) {
             // The fixed amount replaces the planned 40: 10 + 5 = 15, and the critical makes it
             // 22.5, cut to 22.
             d.hero.equipSlots[0].setGoods(Duel::kSword);
             d.hero.fixedAttackDamage = 10;
             d.hero.fixedAttackBonus = 5;
             d.critical();
         },
         "foe -22"},
        {"a failed assault, first entry only",
         [](Duel& d) {
             d.hero.assaultSeid = static_cast<int16_t>(d.addTrait(116, {50}));
             // A cleared request is what tells that the assault failed. The row's 50 percent then
             // raises the first entry to 60 and no other.
             d.ai.assaultRequest.kind = AssaultRequest::kCleared;
             d.addEntry(d.archer, -40);
         },
         "foe -60, archer -40"},
        {"failed step back, two cells of push, exchange: 44, 61, 91",
         [](Duel& d) {
             d.hero.firstHitBonusSeid = static_cast<int16_t>(d.addTrait(411, {10}));
             d.ai.stepBackState = -1;
             d.give(d.hero, Traits::PushBack, {20});
             d.ai.assaultCount = 2;
             d.hero.firstHitBonus = 50;
             // Each step is cut before the next: 40 plus 10 percent is 44, plus 2 * 20 percent is
             // 61.6, cut to 61, and plus 50 percent is 91.5, cut to 91. A single multiplication at
             // the end would give 92.
             d.ai.firstAssault3 = 1;
         },
         "foe -91"},
        {"a trance stops attacks", [](Duel& d) { d.putOn(d.foe, States::SoberTrance); }, "foe 0"},
        {"but no skills",
         [](Duel& d) {
             d.cast();
             d.putOn(d.foe, States::Trance);
         },
         "foe -40"},
        {"double damage, unless resisted",
         [](Duel& d) {
             d.give(d.hero, Traits::DoubleDamage, {100});
             d.give(d.archer, Traits::NoDoubleDamage, {1});
             // The doubling is decided for each target, so the archer's resistance leaves the
             // foe's 80 alone.
             d.addEntry(d.archer, -40);
         },
         "foe -80, archer -40"},
        {"bonuses against running states",
         [](Duel& d) {
             d.give(d.hero, Traits::StateBonus, {States::Poisoned, 20, States::Rooted, 50, Duel::kEvery, 5});
             d.putOn(d.foe, States::Poisoned);
             // An empty record for Rooted exists but the state isn't running, so its 50 doesn't
             // count. Poisoned gives 20 and the row for every target 5 more: 25 percent on 40 is
             // 10.
             d.foe.buffs[States::Rooted] = {};
         },
         "foe -50"},
        {"general bonuses add up",
         [](Duel& d) {
             d.give(d.hero, Traits::DamageBonus, {10});
             d.give(d.hero, Traits::Comeback, {0, 0, 15});
             d.putOn(d.hero, States::Risen);
             d.comrade.rangeEffects.add(Auras::Ward, true, {4, 5, 100});
             // The bonuses are summed first, 10 + 15 + 25 = 50 percent. Multiplied one by one they
             // would give 63 instead of 60.
             d.give(d.comrade, Traits::WardAuraBonus, {States::WardAura, 25});
         },
         "foe -60"},
        {"exposed and exhausted multiply",
         [](Duel& d) {
             d.putOn(d.foe, States::Exposed);
             d.putOn(d.foe, States::Exhausted);
             // These two are applied one after the other: 40 * 1.5 * 1.5 = 90, where adding them
             // would give 80.
             d.foe.state4DamagePercent = d.foe.buff526DamagePercent = 50;
         },
         "foe -90"},
        {"a boss of 50 million",
         [](Duel& d) {
             d.setFullHp(d.foe, 50'000'000);
             d.entry().hpChange = -30'000'000;
             d.critical();
             d.give(d.hero, Traits::TargetHpAsDamage, {5});
             // The critical makes 45 million, 5 percent of the foe's HP add 2.5 million, and the
             // cap of 90 percent brings it back to 45 million. Multiplying such amounts by a
             // percentage passes 4 billion, more than a 32-bit int holds, so the steps need a
             // wider type.
             d.give(d.foe, Traits::DamageCap, {90});
         },
         "foe -45000000"},
    });
}
