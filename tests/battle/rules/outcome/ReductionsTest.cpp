/*
 * Covers what lies between the strength of a blow or heal and the HP and MP that really change.
 * Reductions and caps come first, shields and barriers take their part, and the result is fitted
 * to what the unit has or can still hold. Exchanges for the acting unit depend on these fitted
 * amounts, so a change in the limits also shifts what stands after the bar. HP are 100 when full;
 * the comrade starts at 50.
 */
#include "Duel.h"

TEST(Reductions, OfTheTarget) {
    expectOutcomes({
        {"add up",
         [](Duel& d) {
             d.give(d.foe, Traits::ToxicArmour, {5});
             d.give(d.foe, Traits::DamageReduction, {10});
             d.give(d.foe, Traits::Entrenched, {15});
             d.putOn(d.foe, States::Provoking, 20.9f);
             // The percentages are added before they are applied: 5 + 10 + 15 + 20 + 25 = 75, with
             // 20.9 counting as 20, which leaves 10 of 40. Applied one after another they would
             // leave 17.
             d.putOn(d.foe, States::Fortress, 25);
         },
         "foe -10"},
        {"no trench after a move",
         [](Duel& d) {
             d.give(d.foe, Traits::Entrenched, {50});
             d.foe.movedThisRound = true;
         },
         "foe -40"},
        {"a trait replaces the fortress",
         [](Duel& d) {
             d.putOn(d.foe, States::Fortress, 25);
             // Only the trait's 50 percent counts. Together with the state's 25 it would leave 10
             // instead of 20.
             d.give(d.foe, Traits::MobileFortress, {0, 50});
         },
         "foe -20"},
        {"never heal",
         [](Duel& d) {
             d.setHp(d.foe, 50);
             d.give(d.foe, Traits::Dampening, {150});
             d.setHp(d.archer, 50);
             // A reduction of 150 percent would turn the 40 into a gain of 20. Both units are
             // below full HP so that such a gain would show.
             d.give(d.archer, Traits::DamageReduction, {150});
             d.addEntry(d.archer, -40);
         },
         "foe 0, archer 0"},
        {"dampened heals",
         [](Duel& d) {
             d.heal(20);
             d.give(d.comrade, Traits::Dampening, {25});
         },
         "comrade +15"},
        {"a cap",
         [](Duel& d) {
             d.give(d.foe, Traits::DamageCap, {15});
             // The value 1 doesn't lift the cap for an attack; the 2 in the next case does.
             d.give(d.hero, Traits::IgnoresDamageCap, {1});
         },
         "foe -15"},
        {"a cap ignored",
         [](Duel& d) {
             d.give(d.foe, Traits::DamageCap, {15});
             d.give(d.hero, Traits::IgnoresDamageCap, {2});
         },
         "foe -40"},
        {"no cap in the arena",
         [](Duel& d) {
             d.give(d.foe, Traits::DamageCap, {15});
             d.state.BattleMode = BattleModes::Arena;
         },
         "foe -40"},
        {"a bomb can die",
         [](Duel& d) {
             d.setFullHp(d.foe, 1);
             // The cap is a percentage of full HP, and 15 percent of a single HP is less than one
             // point. With DeathCast the last HP can be taken all the same.
             d.give(d.foe, Traits::DamageCap, {15});
             d.give(d.foe, Traits::DeathCast);
         },
         "foe -1"},
        {"only heavy blows are softened",
         [](Duel& d) {
             d.give(d.foe, Traits::SoftensHeavyBlows, {39, 50});
             // The first value must be exceeded: 40 is above 39 and gets halved, but it isn't
             // above 40.
             d.give(d.archer, Traits::SoftensHeavyBlows, {40, 50});
             d.addEntry(d.archer, -40);
         },
         "foe -20, archer -40"},
        {"a heal stops at full HP", [](Duel& d) { d.heal(80); }, "comrade +50"},
        {"unless it fortifies",
         [](Duel& d) {
             d.heal(80);
             // A quarter of the heal, 80 * 25 / 100 = 20, is added to the full HP. The comrade at
             // 50 can then rise to 120, a gain of 70.
             d.give(d.hero, Traits::FortifyingHeal, {25});
         },
         "comrade +70 [514-]"},
        {"but never lowers what a greater one gave",
         [](Duel& d) {
             d.heal(20);
             d.putOn(d.comrade, States::Fortified);
             // This heal would add only 5, so the 30 from before stay.
             d.comrade.hpAdded = 30;
             d.give(d.hero, Traits::FortifyingHeal, {25});
         },
         "comrade +20 [514-]", [](Duel& d) { return d.comrade.hpAdded == 30; }},
    });
}

TEST(Reductions, AndExchanges) {
    expectOutcomes({
        {"an item is shared",
         [](Duel& d) {
             d.useItem(30);
             d.setHp(d.hero, 50);
             // The hero gets half of the 30 HP after the bar, while the state is copied in an
             // entry of its own.
             d.give(d.hero, Traits::SharesItems, {50});
             d.entry().marks.set(States::Power, 1);
         },
         "comrade +30 [100+], hero 0 [100+] | self +15"},
        {"a strong blow gives MP",
         [](Duel& d) {
             // The row holds a threshold, a price and a reward. A blow of 40 meets the threshold
             // of 40 and earns 3 MP.
             d.hero.mpExchangeSeid = static_cast<int16_t>(d.addTrait(396, {40, 8, 3}));
             d.setMp(d.hero, 5);
         },
         "foe -40 | self 0 mp+3"},
        {"a weak one costs MP, then HP",
         [](Duel& d) {
             // Below the threshold of 41 the price is 8: the 5 MP at hand go first and the missing
             // 3 are taken from HP. The right to counter is lost too.
             d.hero.mpExchangeSeid = static_cast<int16_t>(d.addTrait(396, {41, 8, 3}));
             d.setMp(d.hero, 5);
             d.action().canCounter = true;
         },
         "foe -40 | self -3 mp-5", [](Duel& d) { return !d.action().canCounter; }},
        {"counter damage, even of a miss",
         [](Duel& d) {
             d.foe.nextHit.counterDamage = 12;
             d.entry().hitRate = 0;
         },
         "foe miss 0, hero -12"},
        {"a drain gets only what is there",
         [](Duel& d) {
             d.entry().mpChange = -30;
             d.action().actorMpChange = 30;
             // The hero's gain follows the 6 MP really taken, not the planned 30.
             d.setMp(d.foe, 6);
             d.setMp(d.hero, 0);
         },
         "foe -40 mp-6 | self 0 mp+6"},
        {"a refill costs only what fits",
         [](Duel& d) {
             d.heal(0);
             d.entry().mpChange = 30;
             d.action().actorHpLoss = 30;
             // Only 4 MP fit, and the price in HP drops from 30 to the same 4.
             d.setMp(d.comrade, 16);
         },
         "comrade 0 mp+4 | self -4"},
    });
}

TEST(Reductions, ByShields) {
    expectOutcomes({
        {"the first blow feeds a shield",
         [](Duel& d) {
             d.hero.damageToShield = 50;
             // Two blows land, but only the first is converted: half of 40 is 20, not 40.
             d.addEntry(d.archer, -40);
         },
         "foe -40, archer -40", [](Duel& d) { return d.hero.shieldPoints == 20; }},
        {"a shield holds or breaks",
         [](Duel& d) {
             d.foe.shieldPoints = 50;
             // 50 - 40 leaves 10 and no wound. 15 points break and let 40 - 15 = 25 through.
             d.archer.shieldPoints = 15;
             d.addEntry(d.archer, -40);
         },
         "foe 0, archer -25", [](Duel& d) { return d.foe.shieldPoints == 10 && d.archer.shieldPoints == 0; }},
        {"not in its own turn",
         [](Duel& d) {
             d.foe.shieldPoints = 50;
             // While its own side acts, the foe's shield doesn't protect it.
             d.state.actionSide = Sides::Enemy;
         },
         "foe -40"},
        {"attacks feed a barrier",
         [](Duel& d) {
             // Of the pairs, those with 1 and 99 count here and the one with 2 doesn't: 50 + 10 =
             // 60 percent of 40 makes 24.
             d.give(d.hero, Traits::Barrier, {1, 50, 2, 30, 99, 10});
         },
         "foe -40", [](Duel& d) { return d.hero.barrierPoints == 24 && d.hero.barrierChanged == 1; }},
        {"up to full HP",
         [](Duel& d) {
             d.give(d.hero, Traits::Barrier, {99, 50});
             // Half of the blow would bring 20 more, but the barrier stops at the 100 of full HP.
             d.hero.barrierPoints = 90;
         },
         "foe -40", [](Duel& d) { return d.hero.barrierPoints == 100; }},
        {"a barrier breaks", [](Duel& d) { d.foe.barrierPoints = 15; }, "foe -25",
         [](Duel& d) {
             return d.foe.barrierPoints == 0 && d.foe.barrierAbsorbed == 15 && d.foe.barrierChanged == 1;
         }},
        {"a heal feeds it",
         [](Duel& d) {
             d.heal(20);
             // The barrier takes the whole heal although the comrade is wounded: 50 + 20 = 70, and
             // no HP are gained.
             d.comrade.barrierPoints = 50;
         },
         "comrade 0", [](Duel& d) { return d.comrade.barrierPoints == 70; }},
        {"a last stand, once",
         [](Duel& d) {
             d.give(d.foe, Traits::LastStand, {1, 100});
             d.setHp(d.foe, 30);
             // The first entry leaves one HP, the second may kill. Its 30 is measured against the
             // HP before the action, since entries don't lower them while being settled.
             d.addEntry(d.foe, -40);
         },
         "foe -29, foe -30"},
    });
}
