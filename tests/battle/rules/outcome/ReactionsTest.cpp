/*
 * Covers what a unit does in answer to being struck or helped, and the changes made last to the
 * damage. The answers appear in three places: as further entries behind the planned one, as
 * counters and flags on the units, and as requests in the ai that name the unit for a later strike
 * or flight. Several cases let the blow miss or turn it into a heal, because some answers need
 * only the attempt while others need a real blow.
 */
#include "Duel.h"

namespace {

// Puts one state of each kind on the entry, so that a case shows which of them goes back: Rooted
// is printed as 6 and counts as an ailment, Power with a negative sign is printed as 100 and
// counts as a lowering.
void markAilmentAndLowering(Duel& d) {
    d.entry().marks.set(States::Rooted, -1);
    d.entry().marks.set(States::Power, -1);
}

}  // namespace

TEST(Reactions, SendStatesBack) {
    expectOutcomes({
        {"ailments",
         [](Duel& d) {
             markAilmentAndLowering(d);
             // The field works as a set of bits: 1 returns ailments, 2 lowerings, 3 both. A
             // returned state leaves the foe's entry and arrives in a new entry for the hero.
             d.foe.bounceStates = 1;
         },
         "foe -40 [100-], hero 0 [6-]"},
        {"lowerings",
         [](Duel& d) {
             markAilmentAndLowering(d);
             d.foe.bounceStates = 2;
         },
         "foe -40 [6-], hero 0 [100-]"},
        {"a provocation only ends",
         [](Duel& d) {
             d.cast();
             // Unlike other ailments, a provocation isn't handed on: the mark goes from the foe's
             // entry, and the hero's new entry stays without one.
             d.entry().marks.set(States::Provoked, -1);
             d.give(d.foe, Traits::BouncesStates, {1});
         },
         "foe -40, hero 0"},
        {"only of attacks",
         [](Duel& d) {
             d.cast();
             markAilmentAndLowering(d);
             // The trait's value selects the kind of action, not the kind of state. With 2 a cast
             // keeps both marks on the foe, while the cases with 1 and 3 do answer a cast.
             d.give(d.foe, Traits::BouncesStates, {2});
         },
         "foe -40 [6-] [100-]"},
        {"not by the dying",
         [](Duel& d) {
             markAilmentAndLowering(d);
             d.foe.bounceStates = 3;
             // The blow of 40 takes exactly the last HP. A dying foe returns nothing, and the
             // marks vanish from its own entry as well.
             d.setHp(d.foe, 40);
         },
         "foe -40"},
        {"without the skill's fixed damage",
         [](Duel& d) {
             // The fixed 30 replaces the planned 40 for the foe only; the hero's entry carries the
             // states with a change of 0.
             d.cast(SkillKinds::FixedDamage);
             markAilmentAndLowering(d);
             d.give(d.foe, Traits::BouncesStates, {3});
         },
         "foe -30, hero 0 [6-] [100-]"},
    });
}

TEST(Reactions, SpreadStates) {
    expectOutcomes({
        {"around each planned hit",
         [](Duel& d) {
             // The first value chooses the occasion: 0 spreads with a planned hit, 1 only with a
             // kill. The third is the state that is spread, printed as 20 for Burning.
             d.give(d.hero, Traits::SpreadsState, {0, 2, States::Burning});
         },
         "foe -40, archer 0 [20-]"},
        {"only around a kill",
         [](Duel& d) {
             // The foe survives with 60 of 100 HP, so nothing spreads.
             d.give(d.hero, Traits::SpreadsState, {1, 2, States::Burning});
         },
         "foe -40"},
        {"without the execution",
         [](Duel& d) {
             d.give(d.hero, Traits::SpreadsState, {1, 2, States::SpeedDown});
             // An execution takes all 100 HP and thus counts as a kill. The archer receives the
             // state but none of that damage.
             d.ai.actionKind = AttackKinds::Execution;
         },
         "foe -100, archer 0 [110-]"},
        {"without true damage",
         [](Duel& d) {
             d.give(d.hero, Traits::SpreadsState, {0, 2, States::Burning});
             // The 5 points of true damage raise the foe's 40 to 45 and must not leak into the
             // archer's entry.
             d.give(d.hero, Traits::TrueDamage, {5, 99});
         },
         "foe -45, archer 0 [20-]"},
    });
}

TEST(Reactions, OfTheTarget) {
    expectOutcomes({
        {"an aura gains MP",
         [](Duel& d) {
             // The MP go to the bearer of the aura, not to the unit that was struck; the middle
             // value is the amount.
             d.archer.rangeEffects.add(Auras::MpOnHit, true, {2, 6, 100});
         },
         "foe -40, archer 0 mp+6"},
        {"retaliation, also of a miss",
         [](Duel& d) {
             d.give(d.foe, Traits::Retaliation, {2});
             // The target is stored as the id plus 1, so the foe with id 20 gives 21 and 0 can
             // stand for nobody.
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.ai.seid796TargetId == 21; }},
        {"a grudge has a limit, unless it is 0",
         [](Duel& d) {
             d.give(d.foe, Traits::Grudge, {3});
             d.give(d.archer, Traits::Grudge, {0});
             // Both start at 3 stacks. The foe's limit of 3 is reached and it stays there, while
             // the archer's limit of 0 means none and it goes on to 4.
             d.foe.seid383Stacks = d.archer.seid383Stacks = 3;
             d.addEntry(d.archer, -1);
         },
         "foe -40, archer -1",
         [](Duel& d) { return d.foe.seid383Stacks == 3 && d.archer.seid383Stacks == 4; }},
        {"damage percents turn",
         [](Duel& d) {
             d.hero.damagePercent = 20;
             // Both signs flip once the action is settled, yet this blow itself remains at 40.
             d.foe.damagePercent = -30;
         },
         "foe -40", [](Duel& d) { return d.hero.damagePercent == -20 && d.foe.damagePercent == 30; }},
        {"an MP break",
         [](Duel& d) {
             d.foe.mpBreakLimit = 1;
             // The loss of 20 MP triggers a second entry that takes another 20 HP and gives 1 MP
             // back.
             d.entry().mpChange = -20;
         },
         "foe -40 mp-20, foe miss -20 mp+1", [](Duel& d) { return d.foe.mpBreakCount == 1; }},
        {"no MP break that kills",
         [](Duel& d) {
             d.foe.mpBreakLimit = 1;
             d.entry().mpChange = -20;
             // After the blow 20 HP are left, which the break's further 20 would use up, so it
             // doesn't happen.
             d.setHp(d.foe, 60);
         },
         "foe -40 mp-20"},
        {"invulnerable", [](Duel& d) { d.foe.invulnerableTurns = 2; }, "foe 0"},
        {"until it is healed",
         [](Duel& d) {
             d.heal(20);
             // Invulnerability stops damage but not healing: all 20 points arrive.
             d.comrade.invulnerableTurns = 2;
         },
         "comrade +20 [21+]", [](Duel& d) { return d.entry().guardChange == 1; }},
        {"skill damage is stored and released",
         [](Duel& d) {
             d.cast();
             d.entry().guardUnit = &d.archer;
             d.give(d.archer, Traits::StoresSkillDamage);
             d.give(d.hero, Traits::StoresSkillDamage);
             d.hero.seidCounters[Traits::StoresSkillDamage] = 4;
             // The absorbed 9 go to the guard that took the blow, not to the foe it protects. The
             // released 4 are taken off the hero's store, which leaves 0.
             d.entry().valueMap = {.released = 4, .absorbed = 9};
         },
         "foe>archer -40",
         [](Duel& d) {
             return d.archer.seidCounters[Traits::StoresSkillDamage] == 9 &&
                    d.hero.seidCounters[Traits::StoresSkillDamage] == 0;
         }},
        {"energy isn't drained",
         [](Duel& d) {
             d.foe.setHadEnergy(true);
             // On a unit with energy the planned MP loss is dropped altogether, while the HP loss
             // stands.
             d.entry().mpChange = -5;
         },
         "foe -40"},
    });
}

TEST(Reactions, AnswerBlowsAndNoHelp) {
    // Static storage lets the case lambdas use this helper without capturing it.
    static const auto answers = [](HistoryActor& unit) {
        Duel::give(unit, Traits::Flight);
        Duel::give(unit, Traits::Retaliation, {3});
    };
    static const auto answered = [](Duel& d) {
        return d.ai.seid851Flag == 1 && d.ai.seid851Target == d.entry().actor &&
               d.ai.seid851Actor == &d.hero && d.ai.seid796TargetId == d.entry().actor->actorId + 1;
    };
    // Flight uses the flag and the two pointers, retaliation the id plus 1. Zero in both fields
    // means that neither was called for.
    static const auto ignored = [](Duel& d) { return d.ai.seid851Flag == 0 && d.ai.seid796TargetId == 0; };
    expectOutcomes({
        {"a blow", [](Duel& d) { answers(d.foe); }, "foe -40", answered},
        {"a comrade's blow, even a miss",
         [](Duel& d) {
             d.entry().actor = &d.comrade;
             // The attempt is enough: a blow that misses still provokes both answers, and the side
             // of the target doesn't matter.
             d.entry().hitRate = 0;
             answers(d.comrade);
         },
         "comrade miss 0", answered},
        {"a potion", [](Duel& d) { d.useItem(30), answers(d.comrade); }, "comrade +30", ignored},
        {"a heal that fails",
         [](Duel& d) {
             d.heal(30), answers(d.comrade);
             // Neither the martial type nor the miss turns a heal into a blow, so it provokes
             // nothing.
             d.skill.type = SkillTypes::Martial;
             d.entry().hitRate = 0;
         },
         "comrade miss 0", ignored},
        {"nobody flees from magic",
         [](Duel& d) {
             d.cast();
             d.give(d.foe, Traits::Flight);
             // The flag is set beforehand, as if left by an earlier blow. Settling the cast has to
             // clear it, not merely leave it alone.
             d.ai.seid851Flag = 1;
         },
         "foe -40", ignored},
    });
}

TEST(Reactions, LastChangesOfTheDamage) {
    expectOutcomes({
        {"damage by level passes the HP", [](Duel& d) { d.cast(SkillKinds::LevelDamage); }, "foe -300"},
        {"one HP is left",
         [](Duel& d) {
             d.entry().guardChange = -1;
             // The amount is set to all HP but one, 100 - 1 = 99, instead of being limited to it.
             // Neither the planned 40 nor the cap of 5 has a say afterwards.
             d.give(d.foe, Traits::DamageCap, {5});
         },
         "foe -99"},
        {"a share of own HP",
         [](Duel& d) {
             // The shares of both pairs add up: 3 and 4 percent of the hero's 100 HP make 7, and
             // 40 + 7 = 47.
             d.give(d.hero, Traits::OwnHpAsDamage, {3, 50, 4, 50});
         },
         "foe -47"},
        {"true damage by type",
         [](Duel& d) {
             // The 5 applies in general, then pairs of type and amount follow. Here the 7 of type
             // 2 counts and the 60 of type 1 doesn't: 40 + 5 + 7 = 52. The check shows that
             // damageTaken leaves true damage out.
             d.give(d.hero, Traits::TrueDamage, {5, 1, 60, 2, 7, 99});
         },
         "foe -52", [](Duel& d) { return d.foe.damageTaken == 40; }},
        {"a sure kill spares friends",
         [](Duel& d) {
             d.cast();
             d.give(d.hero, Traits::TrueDamage, {0, 2, 7, 99});
             // The ally's entry shows that the kill isn't handed to everyone the cast touches.
             d.addEntry(d.ally, 0);
         },
         "foe -207, ally 0"},
        {"a multiplier against a state",
         [](Duel& d) {
             d.give(d.hero, Traits::StateMultiplier, {States::Burning, 150});
             d.putOn(d.foe, States::Burning);
             // The archer doesn't burn, so its 40 stays beside the foe's 40 * 150 / 100 = 60.
             d.addEntry(d.archer, -40);
         },
         "foe -60, archer -40"},
    });
}
