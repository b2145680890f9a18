/*
 * Checks what a blow does once it lands: how far a loss can go, who steps in when it would kill,
 * what comes back to the attacker and which states it leaves. Limits come after the reductions, so
 * the numbers show in which order the steps are applied. Later entries see what earlier ones have
 * used up or added.
 */
#include "Duel.h"

/// With a comrade, and tells when it falls.
static void foeSharesLosses(Duel& d, int hp) {
    d.setHp(d.foe, hp);
    d.give(d.foe, Traits::SharedLosses);
    // Makes a death visible, since it then leaves a mark in seid745Marks.
    d.give(d.foe, Traits::DeathCast, {1});
    d.foe.summonedIds = {d.comrade.actorId};
}

// Shared by two, a blow of 40 costs each 20, which 30 HP survive even though the text shows the
// whole 40. With 1 HP the whole is cut to 2, and the foe falls.
TEST(Impact, OfALethalBlow) {
    expectOutcomes({
        {"stops at no HP", [](Duel& d) { d.setHp(d.foe, 30); }, "foe -30"},
        {"who shares it lives", [](Duel& d) { foeSharesLosses(d, 30); }, "foe -40",
         [](Duel& d) { return d.ai.seid745Marks.empty(); }},
        {"or falls when even the share is too much", [](Duel& d) { foeSharesLosses(d, 1); }, "foe -2",
         [](Duel& d) { return !d.ai.seid745Marks.empty(); }},
        {"a bodyguard, half pierced: 32, 24",
         [](Duel& d) {
             d.setHp(d.foe, 30);
             // The guard takes 80 percent of 40, which is 32. Half of its 50 percent resistance is
             // pierced, so 25 percent come off and leave 24.
             d.give(d.archer, Traits::Bodyguard, {80, 1, 1});
             d.give(d.archer, Traits::JobResistance, {921, 50});
             d.give(d.hero, Traits::PiercesJobs, {2, 50});
         },
         "foe>archer -24", [](Duel& d) { return d.archer.guardCount == 1; }},
        {"a bodyguard against a skill stops at its own HP",
         [](Duel& d) {
             d.cast();
             d.setHp(d.foe, 10);
             d.setHp(d.archer, 25);
             d.give(d.archer, Traits::Bodyguard, {100, 1, 1});
             // Resistance leaves 36 of 40, and the archer's 25 HP cap that.
             d.give(d.archer, Traits::SkillResistance, {2, 10});
         },
         "foe>archer -25"},
        {"a bodyguard is never healed",
         [](Duel& d) {
             d.setHp(d.foe, 30);
             d.give(d.archer, Traits::Bodyguard, {100, 1, 1});
             // The two add up to 140 percent, which must end at 0 and not turn into a gain.
             d.give(d.archer, Traits::JobResistance, {921, 70, Duel::kEvery, 70});
         },
         "foe>archer 0"},
        {"a spent bodyguard",
         [](Duel& d) {
             d.setHp(d.foe, 30);
             d.give(d.archer, Traits::Bodyguard, {80, 1, 1});
             // The one use this trait allows is gone.
             d.archer.guardCount = 1;
         },
         "foe -30"},
        {"no bodyguard for a wound",
         [](Duel& d) {
             // The foe has 100 HP and would survive, so nobody steps in.
             d.give(d.archer, Traits::Bodyguard, {80, 1, 1});
         },
         "foe -40"},
        {"nullified, once",
         [](Duel& d) {
             d.give(d.foe, Traits::NullifyHits, {1});
             // The nullified hit loses its MP change too. The second entry finds the single use
             // spent.
             d.entry().mpChange = -5;
             d.addEntry(d.foe, -7);
         },
         "foe 0, foe -7"},
        {"the guard aura falls below its limit",
         [](Duel& d) {
             // Both units end at 60 HP. That is below 61 but not below 60, so only the foe's aura
             // is marked as lost.
             d.give(d.foe, Traits::GuardAura, {61});
             d.give(d.archer, Traits::GuardAura, {60});
             d.addEntry(d.archer, -40);
         },
         "foe -40, archer -40",
         [](Duel& d) { return d.entry(0).seid731Mark == -1 && d.entry(1).seid731Mark == 1; }},
    });
}

TEST(Impact, IsReflected) {
    expectOutcomes({
        {"by traits and thorns",
         [](Duel& d) {
             d.foe.reflectPercent = 25;
             d.putOn(d.archer, States::Thorns, 12.5f);
             // 25 percent of 40 is 10, and 12.5 percent of 20 is 2 after rounding down. Both add
             // up to 12 over the two targets.
             d.addEntry(d.archer, -20);
         },
         "foe -40, archer -20 | self -12"},
        {"only thorns can't be ignored",
         [](Duel& d) {
             d.foe.reflectPercent = 25;
             d.putOn(d.foe, States::Thorns, 10);
             // The trait's 10 are ignored, while the thorns still return 4.
             d.give(d.hero, Traits::IgnoresReflection);
         },
         "foe -40 | self -4"},
        {"never to death",
         [](Duel& d) {
             d.foe.reflectPercent = 100;
             // All 40 would come back, but the hero keeps 1 of 9 HP.
             d.setHp(d.hero, 9);
         },
         "foe -40 | self -8"},
        {"a heal leaves no debt",
         [](Duel& d) {
             d.heal(20);
             // Nothing is reflected from the healing of 20. Only the foe's half of 10 counts.
             d.comrade.reflectPercent = d.foe.reflectPercent = 50;
             d.addEntry(d.foe, -10);
         },
         "comrade +20, foe -10 | self -5"},
    });
}

TEST(Impact, LeavesStates) {
    expectOutcomes({
        {"a patron keeps harm off",
         [](Duel& d) {
             // 22 is the archer's id plus one. The harmful mark goes and the positive one stays.
             d.give(d.foe, Traits::PatronShield, {0, 22});
             d.entry().marks.set(States::Rooted, -1);
             d.entry().marks.set(States::Asleep, 1);
         },
         "foe -40 [2+]"},
        {"not from the other side",
         [](Duel& d) {
             // 1 is the hero's id plus one, and he fights on the other side.
             d.give(d.foe, Traits::PatronShield, {0, 1});
             d.entry().marks.set(States::Rooted, -1);
         },
         "foe -40 [6-]"},
        {"a primed attack",
         [](Duel& d) {
             // The blow grows by half to 60 and leaves the state. The mark 513 shows only in rows
             // where the primed strike has fired.
             d.give(d.hero, Traits::PrimedStrike, {States::DefenceDown, 2, 1, 50});
             d.putOn(d.hero, States::Primed);
         },
         "foe -60 [104-] [513+]"},
        {"primed for skills only",
         [](Duel& d) {
             // The third value is 0 here instead of 1, which rules out plain attacks.
             d.give(d.hero, Traits::PrimedStrike, {States::Stunned, 2, 0, 50, 7});
             d.putOn(d.hero, States::Primed);
         },
         "foe -40"},
        {"a listed skill, and a state that can't be inflicted",
         [](Duel& d) {
             d.cast();
             // Skills are listed from the fifth value on, by index plus one, so 7 is the one being
             // cast.
             d.give(d.hero, Traits::PrimedStrike, {States::Defence, 2, 0, 50, 3, 7});
             d.putOn(d.hero, States::Primed);
         },
         "foe -60 [513+]"},
        {"an unlisted skill",
         [](Duel& d) {
             d.cast();
             // The 7 in second place isn't part of that list.
             d.give(d.hero, Traits::PrimedStrike, {States::Stunned, 7, 1, 50, 3});
             d.putOn(d.hero, States::Primed);
         },
         "foe -40"},
    });
}
