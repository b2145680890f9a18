/*
 * Lists what an action does to its own doer when it is closed: drains, healing, costs, death,
 * rewards for a kill and energy. Each case has a name, a change to a prepared duel and the
 * expected outcome as text, and some add a check of marks or counters that the text doesn't show.
 * Unless a case alters it, the blow takes 40 HP from the foe, and the part after the bar is what
 * happens to the hero.
 */
#include "Duel.h"

TEST(Closing, SettlesHp) {
    expectOutcomes({
        {"a drain is capped",
         [](Duel& d) {
             // The gain of 25 includes the 20 drained. Capping the drain at 12 leaves 5 + 12 = 17.
             d.cast();
             d.setHp(d.hero, 50);
             d.give(d.hero, Traits::SkillDrain, {50, 12});
             d.action().actorHpDrain = 20;
             d.action().actorHpChange = 25;
         },
         "foe -40 | self +17"},
        {"healing is raised after the loss",
         [](Duel& d) {
             // The loss comes off first: 30 - 10 = 20, and half as much again makes 30. Raising
             // before the loss would give 45 - 10 = 35.
             d.setHp(d.hero, 50);
             d.give(d.hero, Traits::Receptive, {50});
             d.action().actorHpChange = 30;
             d.action().actorHpLoss = 10;
         },
         "foe -40 | self +30"},
        {"and stops at full HP",
         [](Duel& d) {
             d.setHp(d.hero, 95);
             d.action().actorHpChange = 30;
         },
         "foe -40 | self +5"},
        {"the invulnerable pay nothing",
         [](Duel& d) {
             // The turn of invulnerability isn't used up by the loss it prevents, as the check
             // shows.
             d.hero.invulnerableTurns = 1;
             d.action().actorHpLoss = 10;
         },
         "foe -40", [](Duel& d) { return d.hero.invulnerableTurns == 1; }},
        {"until they gain",
         [](Duel& d) {
             // A net gain ends the invulnerability and cures the poison along with it.
             d.setHp(d.hero, 1);
             d.hero.invulnerableTurns = 1;
             d.putOn(d.hero, States::Poisoned);
             d.action().actorHpChange = 10;
         },
         "foe -40 | self +10",
         [](Duel& d) { return d.hero.invulnerableTurns == 0 && !d.hero.isBuff(States::Poisoned); }},
        {"death by its own action",
         [](Duel& d) {
             // The loss takes all 100 HP. Key 0 in the marks is the hero, and 20 is the foe.
             d.action().actorHpLoss = 100;
             d.give(d.hero, Traits::DeathCast);
             d.give(d.hero, Traits::Revenge);
         },
         "foe -40 | self -100",
         [](Duel& d) {
             return d.ai.seid745Marks.contains(0) && d.ai.seid838Marks == IntMap{{0, 20}};
         }},
        {"an explosion isn't repeated",
         [](Duel& d) {
             // Same death as above, but caused by an exploding skill, so the hero must not be
             // marked for another cast.
             d.cast(SkillKinds::Explode);
             d.action().actorHpLoss = 100;
             d.give(d.hero, Traits::DeathCast);
         },
         "foe -40 | self -100", [](Duel& d) { return d.ai.seid745Marks.empty(); }},
        {"recovery after a kill",
         [](Duel& d) {
             // The foe has just the 40 HP that the blow takes, so it falls. MP rise only by 2,
             // from 18 to the full 20, and the round is noted.
             d.setHp(d.hero, 50);
             d.setMp(d.hero, 18);
             d.setHp(d.foe, 40);
             d.give(d.hero, Traits::KillRecovery, {10, 50});
         },
         "foe -40 | self +10 mp+2", [](Duel& d) { return d.hero.seid809Round == 1; }},
        {"no kill, whatever was predicted",
         [](Duel& d) {
             d.setHp(d.hero, 50);
             d.setHp(d.foe, 40);
             // The prediction claims a kill, but a hit rate of 0 makes the blow miss. Recovery
             // goes by what really happened.
             d.action().killCount = 1;
             d.entry().hitRate = 0;
             d.give(d.hero, Traits::KillRecovery, {10, 50});
         },
         "foe miss 0"},
        {"nor is it one when a comrade falls by a diverted blow",
         [](Duel& d) {
             d.setHp(d.hero, 50);
             // A quarter of the 40 is diverted, and those 10 are all that the comrade has left.
             // His death earns nothing.
             d.setHp(d.enlist(1, 0, 1, 2), 10);
             d.foe.divertPercent = 25;
             d.give(d.hero, Traits::KillRecovery, {10, 50});
         },
         "foe -30, comrade -10"},
        {"but it is when the hero strikes him down himself",
         [](Duel& d) {
             d.setHp(d.hero, 50);
             d.setHp(d.enlist(1, 0, 1, 2), 10);
             // Here the comrade is a target in his own right, so the same loss of 10 counts as a
             // kill.
             d.addEntry(d.comrade, -10);
             d.give(d.hero, Traits::KillRecovery, {10, 50});
         },
         "foe -40, comrade -10 | self +10"},
        {"once a round",
         [](Duel& d) {
             d.setHp(d.hero, 50);
             // The note left by an earlier recovery in round 1 blocks a second one, though the foe
             // falls.
             d.hero.seid809Round = 1;
             d.setHp(d.foe, 40);
             d.give(d.hero, Traits::KillRecovery, {10, 50});
         },
         "foe -40"},
    });
}

TEST(Closing, SettlesEnergy) {
    expectOutcomes({
        {"an attack gains it",
         [](Duel& d) {
             d.hero.setHadEnergy(true);
             d.give(d.hero, Traits::Energy, {8});
         },
         "foe -40 | self 0 mp+8", [](Duel& d) { return d.ai.energyFullSkill.empty(); }},
        {"a full bar casts",
         [](Duel& d) {
             d.hero.setHadEnergy(true);
             d.give(d.hero, Traits::Energy, {8});
             // The bar holds 20, so from 15 only 5 of the 8 fit. Being full, it sets a skill to be
             // cast for the hero.
             d.hero.setActorIdAttribute("ACTOR_CUR_ENERGY", 15);
         },
         "foe -40 | self 0 mp+5",
         [](Duel& d) {
             return d.ai.energyFullSkill == IntMap{{0, 96}};
         }},
        {"a skill spends it all",
         [](Duel& d) {
             d.cast();
             d.hero.setRaiseShield(true);
             // The cost of 3 is overruled, and the outcome shows 20 gone.
             d.action().actorMpCost = 3;
         },
         "foe -40 | self 0 mp-20"},
        {"a struck shield fills too",
         [](Duel& d) {
             d.foe.setRaiseShield(true);
             // Being struck fills the foe's bar at once. The trait names skill 5, and the check
             // finds 4, one less, under the foe's key.
             d.give(d.foe, Traits::ShieldEnergy, {20, 5});
         },
         "foe -40",
         [](Duel& d) {
             return d.ai.energyFullSkill == IntMap{{20, 4}};
         }},
        {"for no skill that isn't there",
         [](Duel& d) {
             d.hero.setRaiseShield(true);
             // The bar still fills by 20, but no skill answers to 500 and none is set to be cast.
             d.give(d.hero, Traits::ShieldEnergy, {20, 500});
         },
         "foe -40 | self 0 mp+20", [](Duel& d) { return d.ai.energyFullSkill.empty(); }},
    });
}

// The three cells charged are handed from the action to the hero, where the next strike can read
// them.
TEST(Closing, KeepsTheLengthOfACharge) {
    expectOutcomes({
        {"for the second strike", [](Duel& d) { d.action().chargeCells = 3; }, "foe -40",
         [](Duel& d) { return d.hero.chargeLength == 3; }},
    });
}
