/*
 * Checks what follows when a blow kills, and that nothing follows when it doesn't. Most rows give
 * the foe exactly 40 HP, so the predicted 40 are just enough. A death shows in follow-up requests,
 * in sets of ids (20 is the foe, 21 the archer) or in the HP of units around. The later tests
 * settle who counts as dead: not a unit that had already fallen, and the guard instead of the unit
 * it saves.
 */
#include "Duel.h"

// A kill at once sets the HP to 0 directly, while the entry keeps its 40. That is why these rows
// compare HP as well as text.
TEST(Kills, AtOnceNeedABlowThatLands) {
    expectOutcomes({
        {"it lands", [](Duel& d) { d.hero.instantKillFlag = 1; }, "foe -40",
         [](Duel& d) { return d.hp(d.foe) == 0; }},
        {"it misses",
         [](Duel& d) {
             d.hero.instantKillFlag = 1;
             // The flag alone isn't enough without a hit.
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.hp(d.foe) == 100; }},
        {"the target dodges it",
         [](Duel& d) {
             d.hero.instantKillChance = 100;
             // A chance of 100 still gives way to the evasion, which is settled first.
             d.foe.nextHit.evadeAttack = 1;
         },
         "foe miss 0", [](Duel& d) { return d.hp(d.foe) == 100; }},
    });
}

TEST(Kills, CallForMore) {
    expectOutcomes({
        {"an execution",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             // Needs the HP to run out exactly here, 40 of 40.
             d.give(d.hero, Traits::Execution);
         },
         "foe -40", [](Duel& d) { return d.ai.killFollowUp == 1; }},
        {"none after a critical sweep",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.give(d.hero, Traits::Execution);
             // Sweep and critical hit together suppress the follow-up that the row above gets.
             d.ai.actionKind = AttackKinds::Sweep;
             d.critical();
         },
         "foe -40", [](Duel& d) { return d.ai.killFollowUp == 0; }},
        {"another action in the arena",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.give(d.hero, Traits::ArenaRampage);
             d.state.BattleMode = BattleModes::Arena;
             // The hero has already acted, so being active again can come only from the kill.
             d.hero.setActorIdAttribute("ACTION_FINISHED", 1);
         },
         "foe -40", [](Duel& d) { return d.hero.isActive(); }},
        {"a death cast, a revenge and hiding",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.give(d.foe, Traits::DeathCast);
             d.give(d.foe, Traits::Revenge);
             // One death sets off all three, and none of them shuts out the others.
             d.give(d.hero, Traits::HidesAfterKill);
         },
         "foe -40",
         [](Duel& d) {
             return d.ai.seid745Marks.contains(20) && d.ai.seid838Marks.contains(20) &&
                    d.hero.concealStage == 1;
         }},
        {"none of them at 1 HP",
         [](Duel& d) {
             // One HP more than the blow takes. The same traits as above must stay silent.
             d.setHp(d.foe, 41);
             d.give(d.foe, Traits::DeathCast);
             d.give(d.foe, Traits::Revenge);
             d.give(d.hero, Traits::HidesAfterKill);
         },
         "foe -40",
         [](Duel& d) {
             return d.ai.seid745Marks.empty() && d.ai.seid838Marks.empty() && d.hero.concealStage == 0;
         }},
        {"a formation break needs its kill",
         [](Duel& d) {
             d.give(d.hero, Traits::FormationBreak, {1});
             // The record waits for the first target, 20, to fall. It survives, so the record is
             // dropped.
             d.ai.record795 = FormationBreak{.firstTargetId = 20};
         },
         "foe -40", [](Duel& d) { return !d.ai.record795; }},
        {"another attack",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.give(d.hero, Traits::AttackAfterKill);
         },
         "foe -40", [](Duel& d) { return d.ai.seid108Pending == 1 && d.action().deadlyBlow; }},
        {"a wound ends the chain",
         [](Duel& d) {
             d.give(d.hero, Traits::AttackAfterKill);
             // Pending from an earlier kill, and cleared because this target lives.
             d.ai.seid108Pending = 1;
         },
         "foe -40", [](Duel& d) { return d.ai.seid108Pending == 0; }},
        {"a front sweep", [](Duel& d) { d.give(d.hero, Traits::FrontSweep); }, "foe -40",
         [](Duel& d) { return d.ai.seid785Request && d.ai.seid785Request->struckIds == std::set{20}; }},
        {"none from its own strikes",
         [](Duel& d) {
             d.give(d.hero, Traits::FrontSweep);
             // The sweep's own strikes have this kind and must not ask for a further sweep.
             d.ai.actionKind = AttackKinds::Chain;
         },
         "foe -40", [](Duel& d) { return !d.ai.seid785Request; }},
        {"a boss keeps count",
         [](Duel& d) {
             // Bosses are noted by id plus one, so 21 means the foe, 20, and not the archer, whose
             // own id is 21.
             d.state.bossUnits[21] = 1;
             d.addEntry(d.archer, -5);
         },
         "foe -40, archer -5",
         [](Duel& d) { return d.foe.enemyDamageTaken == 40 && d.archer.enemyDamageTaken == 0; }},
    });
}

TEST(Kills, OfTheFirstTarget) {
    expectOutcomes({
        {"buffs at low HP",
         [](Duel& d) {
             d.setHp(d.foe, 50);
             d.addBuff(States::Power, true);
             d.addBuff(States::Speed, true);
             // 50 HP less 40 leave 10, below the limit of 50. All the states listed after the
             // limit are put on, and each needs its buff row.
             d.give(d.foe, Traits::BuffsAtLowHp, {50, States::Power, States::Speed});
         },
         "foe -40", [](Duel& d) { return d.foe.isBuff(States::Power) && d.foe.isBuff(States::Speed); }},
        {"a blast at the opponents around",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             // The blast of 30 hurts the hero but not the archer, who stands just as close to the
             // foe but on its side.
             d.give(d.foe, Traits::DeathBlast, {30, 2});
         },
         "foe -40",
         [](Duel& d) { return d.hp(d.hero) == 70 && d.hp(d.archer) == 100 && d.hp(d.comrade) == 100; }},
        {"a blast at everybody stops at no HP",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             // With 99 the blast spares neither side and ignores distance. Whoever has fewer than
             // 60 HP stops at 0.
             d.give(d.foe, Traits::DeathBlast, {60, 99});
         },
         "foe -40", [](Duel& d) { return d.hp(d.ally) == 40 && d.hp(d.archer) == 40 && d.hp(d.foe) == 0; }},
        {"a blast without a range row",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             // An unknown range reaches nobody, instead of failing or hitting all.
             d.give(d.foe, Traits::DeathBlast, {30, 25});
         },
         "foe -40", [](Duel& d) { return d.hp(d.hero) == 100; }},
        {"a curse on the killer",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.addBuff(States::Burning, false);
             // An ailment the hero already has neither blocks the curse nor is replaced by it.
             d.putOn(d.hero, States::Poisoned);
             d.give(d.foe, Traits::DeathCurse, {States::Burning, 98});
         },
         "foe -40",
         [](Duel& d) { return d.hero.isBuff(States::Burning) && d.hero.isBuff(States::Poisoned); }},
        {"a legacy revives nobody",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             d.setHp(d.ally, 0);
             d.addMergeRule(Traits::Accuracy, 1);
             const int id = d.addTrait(Traits::Accuracy, {9});
             d.give(d.foe, Traits::DeathLegacy, {id, 99});
             // The archer already owns this trait and must not get it twice. The hero receives it
             // as well, though he is an enemy.
             d.archer.battleSeids[0] = id;
         },
         "foe -40",
         [](Duel& d) {
             // The foe still has its 40 HP here: the loss stays in the entry and isn't taken off
             // while resolving. The ally at 0 must not be raised by the gift.
             return d.hp(d.foe) == 40 && d.hp(d.ally) == 0 && d.hero.getSpecialInt(Traits::Accuracy) == 9 &&
                    d.archer.battleSeids.size() == 1;
         }},
        {"a dying cast",
         [](Duel& d) {
             d.setHp(d.foe, 40);
             // Ends up in the same set as a death cast.
             d.give(d.foe, Traits::DyingCast);
         },
         "foe -40", [](Duel& d) { return d.ai.seid745Marks.contains(20); }},
    });
}

TEST(Kills, HappenOnce) {
    expectOutcomes({
        {"the fallen doesn't fall again",
         [](Duel& d) {
             // Already at 0 before the blow, so none of the traits below may answer it.
             d.setHp(d.foe, 0);
             for (const int trait : {Traits::DeathCast, Traits::DyingCast}) d.give(d.foe, trait);
             d.give(d.foe, Traits::DeathBlast, {30, 99});
             d.give(d.hero, Traits::Execution);
         },
         "foe 0",
         [](Duel& d) { return d.ai.seid745Marks.empty() && d.hp(d.hero) == 100 && d.ai.killFollowUp == 0; }},
        {"makes no last stand",
         [](Duel& d) {
             d.setHp(d.foe, 0);
             // Its 1 HP would be a revival here.
             d.give(d.foe, Traits::LastStand, {1, 100});
         },
         "foe 0"},
        {"isn't healed",
         [](Duel& d) {
             d.heal(30);
             // Has to follow heal, which sets the comrade to 50 HP.
             d.setHp(d.comrade, 0);
         },
         "comrade 0"},
        {"and passes nothing on",
         [](Duel& d) {
             d.setHp(d.foe, 0);
             // The bond is intact on both sides, yet no entry for the archer is added.
             d.foe.protectorId = 21;
             d.archer.protectedId = 20;
             d.archer.protectLimit = 100;
         },
         "foe 0"},
        {"an avenger doesn't die of his blow",
         [](Duel& d) {
             d.setHp(d.hero, 0);
             d.give(d.hero, Traits::DeathCast);
             d.give(d.hero, Traits::Revenge, {100});
             // The hero strikes from 0 HP. His own loss of 10 must not count as a second death
             // that would trigger his traits.
             d.ai.actionKind = AttackKinds::DyingStrike;
             d.action().actorHpLoss = 10;
         },
         "foe -40", [](Duel& d) { return d.ai.seid745Marks.empty(); }},
    });
}

TEST(Kills, AreOfWhoeverTakesTheBlow) {
    // Gives a unit the traits that answer its death, so that the marks tell who died.
    static const auto mourned = [](HistoryActor& unit) {
        for (const int trait : {Traits::DeathCast, Traits::DyingCast, Traits::Revenge})
            Duel::give(unit, trait);
    };
    // The foe's 30 HP make the blow lethal, which calls the guard, who takes all of it. The hero
    // hides after a kill, so concealStage tells whether one was counted.
    static const auto guarded = [](Duel& d, int guardsHp) {
        d.setHp(d.foe, 30);
        d.setHp(d.archer, guardsHp);
        d.give(d.archer, Traits::Bodyguard, {100, 1, 1});
        d.give(d.hero, Traits::HidesAfterKill);
    };
    // A guard with 100 HP lives through the 40, and nobody has died. With 40 HP it falls and
    // counts as the victim. A guard already at 0 is skipped, and a kill at once strikes the guard
    // and leaves the foe its 30 HP.
    expectOutcomes({
        {"the saved hasn't died", [](Duel& d) { guarded(d, 100), mourned(d.foe); }, "foe>archer -40",
         [](Duel& d) {
             return d.ai.seid745Marks.empty() && d.ai.seid838Marks.empty() && d.hero.concealStage == 0;
         }},
        {"but the guard may", [](Duel& d) { guarded(d, 40), mourned(d.archer); }, "foe>archer -40",
         [](Duel& d) {
             // Only the archer's id may be in the set, not that of the foe it stood in for.
             return d.ai.seid745Marks == std::set{21} && d.ai.seid838Marks.contains(21) &&
                    d.hero.concealStage == 1;
         }},
        {"who blows up then", [](Duel& d) { guarded(d, 40), d.give(d.archer, Traits::DeathCast); },
         "foe>archer -40", [](Duel& d) { return d.ai.seid745Marks == std::set{21}; }},
        {"a fallen guard saves nobody", [](Duel& d) { guarded(d, 0); }, "foe -30",
         [](Duel& d) { return d.hero.concealStage == 1; }},
        {"nor does anybody save the fallen", [](Duel& d) { guarded(d, 100), d.setHp(d.foe, 0); }, "foe 0"},
        {"at once", [](Duel& d) { guarded(d, 100), d.hero.instantKillFlag = 1; }, "foe>archer -40",
         [](Duel& d) { return d.hp(d.archer) == 0 && d.hp(d.foe) == 30; }},
        {"the saved sends states back",
         [](Duel& d) {
             guarded(d, 100);
             d.entry().marks.set(States::Rooted, -1);
             // The states still belong to the foe that was aimed at, so it returns them although
             // the archer takes the damage.
             d.foe.bounceStates = 1;
         },
         "foe>archer -40, hero 0 [6-]"},
        {"the saved makes no last stand",
         [](Duel& d) {
             d.entry().guardUnit = &d.archer;
             d.setHp(d.foe, 30);
             // The foe would have fallen, but with the guard in between its last stand must stay
             // unused.
             d.give(d.foe, Traits::LastStand, {1, 100});
         },
         "foe>archer -40", [](Duel& d) { return d.foe.lastStandUsed == 0; }},
        {"but the guard",
         [](Duel& d) {
             d.entry().guardUnit = &d.archer;
             d.setHp(d.archer, 30);
             // The trait works for the one who is really hit: 1 of 30 HP is kept, so the loss is
             // 29.
             d.give(d.archer, Traits::LastStand, {1, 100});
         },
         "foe>archer -29", [](Duel& d) { return d.archer.lastStandUsed == 1; }},
    });
}
