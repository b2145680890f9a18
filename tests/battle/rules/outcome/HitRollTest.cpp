/*
 * Checks the step that turns a hit rate into a hit or a miss, along with the bonuses added to the
 * damage, the effects that overturn the roll and the ailments that follow a hit. Where a skill is
 * cast, the first scripted answer goes to the damage spread and the next to whatever is rolled
 * after it. A miss has to leave no damage, gain or fresh ailment behind, and many rows pair it
 * with an effect that would otherwise get through.
 */
#include "Duel.h"

TEST(HitRoll, LastBonuses) {
    expectOutcomes({
        {"three empty cells",
         [](Duel& d) {
             d.cast();
             // With one target in an area of four, three cells are empty. At 10 percent each they
             // turn 40 into 52.
             d.skill.setEffectNum(4);
             d.give(d.hero, Traits::FocusedSkill, {10});
         },
         "foe -52"},
        {"a split strike calls for its second half",
         [](Duel& d) {
             d.give(d.hero, Traits::SplitStrike, {120});
             // The halved kind deals 12, half of the 24 in the next row. It is also remembered on
             // the hero, so that the second strike can take it up.
             d.ai.actionKind = AttackKinds::Halved;
         },
         "foe -12",
         [](Duel& d) {
             return d.ai.repeatStrike == 1 && d.hero.repeatKind == AttackKinds::Halved &&
                    !d.entry().repeatMark;
         }},
        {"the second half",
         [](Duel& d) {
             d.give(d.hero, Traits::SplitStrike, {120});
             // Half of 120 percent of 40 is 24. The second half marks its entry and must not call
             // for another strike, or the splitting would never end.
             d.ai.actionKind = AttackKinds::Repeat;
         },
         "foe -24", [](Duel& d) { return d.ai.repeatStrike == 0 && d.entry().repeatMark; }},
        {"no split from the shadows",
         [](Duel& d) {
             d.give(d.hero, Traits::SplitStrike, {120});
             // With this flag the trait is ignored altogether, so the 40 aren't split.
             d.ai.kind158Flag = 1;
         },
         "foe -40"},
        {"a streak",
         [](Duel& d) {
             d.give(d.hero, Traits::HitStreak, {10});
             // The first hit gets no bonus, the second gets 10 percent, 44, and the count stands
             // at 2 afterwards.
             d.addEntry(d.archer, -40);
         },
         "foe -40, archer -44", [](Duel& d) { return d.hero.hitStreak == 2; }},
        {"a bulwark", [](Duel& d) { d.putOn(d.foe, States::Bulwark, 12.5f); }, "foe -35"},
    });
}

// A roll hits when it is below the rate. A rate far below 0 must end up as 0, since the text calls
// only that a miss.
TEST(HitRoll, Decides) {
    expectOutcomes({
        {"just below the rate",
         [](Duel& d) {
             d.cast();
             d.entry().hitRate = 60;
             // 59 is the highest roll that still hits at a rate of 60.
             d.rolls({Duel::kNoSpread, 59});
         },
         "foe -40"},
        {"at the rate",
         [](Duel& d) {
             d.cast();
             d.entry().hitRate = 60;
             d.rolls({Duel::kNoSpread, 60});
         },
         "foe miss 0"},
        {"far below 0", [](Duel& d) { d.entry().hitRate = -200; }, "foe miss 0"},
        {"a sleeper can't dodge",
         [](Duel& d) {
             d.entry().hitRate = 0;
             // The state overrides even a rate of 0.
             d.putOn(d.foe, States::Asleep);
         },
         "foe -40"},
        {"a miss clears what was gained so far",
         [](Duel& d) {
             d.setHp(d.hero, 50);
             d.action().actorHpChange = 9;
             // The miss of the second target also wipes the 9 HP gained before it. The hero is
             // wounded, so full health isn't what hides the gain.
             d.addEntry(d.archer, -5).hitRate = 0;
         },
         "foe -40, archer miss 0"},
        {"a miss loses most marks",
         [](Duel& d) {
             d.entry().hitRate = 0;
             d.entry().marks.set(States::Rooted, -1);
             d.entry().marks.set(States::Rage, 1);
             // This mark, 503 in the text, is the one of the three that outlives the miss.
             d.entry().marks.set(States::DefensiveStance, -1);
         },
         "foe miss 0 [503-]"},
    });
}

TEST(HitRoll, IsOverturned) {
    expectOutcomes({
        {"a desperate dodge",
         [](Duel& d) {
             d.cast();
             d.give(d.foe, Traits::DesperateDodge);
             d.setHp(d.foe, 34);
             // A rate of 100 draws no hit roll, so the second answer, 49, decides the dodge. It
             // works at 34 HP and no longer at 35, as the next row shows.
             d.rolls({Duel::kNoSpread, 49});
         },
         "foe miss 0"},
        {"not desperate yet",
         [](Duel& d) {
             d.give(d.foe, Traits::DesperateDodge);
             d.setHp(d.foe, 35);
             // Every roll is now a low 2, which would let a dodge succeed if one were tried. The
             // loss is 35 because no more HP are left.
             Dice::script({}, 2);
         },
         "foe -35"},
        {"a kill outright",
         [](Duel& d) {
             d.entry().killOutright = true;
             d.entry().hitRate = 0;
             // The kill beats both the rate of 0 and the cap of 10, and takes all 100 HP.
             d.give(d.foe, Traits::DamageCap, {10});
         },
         "foe -100", [](Duel& d) { return d.ai.instantKill == 1; }},
        {"a promised evasion",
         [](Duel& d) {
             d.foe.nextHit.evadeAttack = d.foe.nextHit.evadeSkill = 1;
             // A plain attack uses up the promise against attacks and leaves the one against
             // skills. The dodge also earns the bonus of 30.
             d.give(d.foe, Traits::DodgeAndStrike, {30});
         },
         "foe miss 0",
         [](Duel& d) {
             return d.foe.nextHit.evadeAttack == 0 && d.foe.nextHit.evadeSkill == 1 && d.foe.dodgeBonus == 30;
         }},
        {"the promise doesn't evade itself",
         [](Duel& d) {
             d.cast(SkillKinds::EvadeSkill);
             // A skill of this very kind neither meets the promise nor is stopped by it.
             d.foe.nextHit.evadeSkill = 1;
         },
         "foe -40"},
        {"cover is spent by a hit",
         [](Duel& d) {
             d.entry().guardUnit = &d.archer;
             // The hit uses one of two covers.
             d.archer.coverCount = 2;
         },
         "foe>archer -40", [](Duel& d) { return d.archer.coverCount == 1; }},
        {"and not by a miss",
         [](Duel& d) {
             d.entry().guardUnit = &d.archer;
             d.archer.coverCount = 2;
             // On a miss the guard drops out of the entry too, which is why the text no longer
             // names the archer.
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.archer.coverCount == 2; }},
        {"immune to magic",
         [](Duel& d) {
             d.cast();
             d.give(d.foe, Traits::MagicImmunity);
             // The wrong immunity on the archer shows that a spell is checked against magic only.
             // The next row is the mirror image with a plain attack.
             d.give(d.archer, Traits::PhysicalImmunity);
             d.addEntry(d.archer, -40);
         },
         "foe miss 0, archer -40"},
        {"immune to attacks",
         [](Duel& d) {
             d.give(d.foe, Traits::MagicImmunity);
             d.give(d.archer, Traits::PhysicalImmunity);
             d.addEntry(d.archer, -40);
         },
         "foe -40, archer miss 0"},
        {"resists named jobs",
         [](Duel& d) {
             // Pairs of percentage and job. The two for job 1 apply one after the other, 40 to 20
             // to 15, and the one for job 2 is skipped.
             d.give(d.foe, Traits::NamedJobResistance, {50, 1, 90, 2, 25, 1});
             // A lone 999 brings the damage to 0, but the blow still counts as a hit.
             d.give(d.archer, Traits::NamedJobResistance, {999});
             d.addEntry(d.archer, -40);
         },
         "foe -15, archer 0"},
    });
}

// The second answer picks the ailment from a table of ranges: 14 is the end of the first row and
// 15 the start of the second.
TEST(HitRoll, MayLeaveARandomAilment) {
    expectOutcomes({
        {"first row",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             // With a buff row present the state is really put on the foe. The rows below do
             // without and compare just the mark.
             d.addBuff(States::Confused, false);
             d.rolls({Duel::kNoSpread, 14});
         },
         "foe -40 [5-]", [](Duel& d) { return d.foe.isBuff(States::Confused); }},
        {"second row",
         [](Duel& d) {
             d.cast(SkillKinds::BorrowedAilment);
             d.rolls({Duel::kNoSpread, 15});
         },
         "foe -40 [4-]"},
        {"narrow row",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             d.rolls({Duel::kNoSpread, 91});
         },
         "foe -40 [1-]"},
        {"immune",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             d.foe.stateImmunity = 936;
             // The ailment rolled is dropped, and no other takes its place.
             d.rolls({Duel::kNoSpread, 99});
         },
         "foe -40"},
        {"immune to everything",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             d.foe.stateImmunity = TraitTarget::AllStates;
             // Both answers must still be drawn, so immunity is looked at after the roll.
             d.rolls({Duel::kNoSpread, 0});
         },
         "foe -40"},
        {"ailing already",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             // One ailment is enough to keep another from being added.
             d.putOn(d.foe, States::Burning);
         },
         "foe -40"},
    });
}

// Each of these effects sets or adds harm by a way of its own, so each needs its own proof that a
// miss stops it.
TEST(HitRoll, ADodgedBlowHarmsNobody) {
    expectOutcomes({
        {"true damage",
         [](Duel& d) {
             d.give(d.hero, Traits::TrueDamage, {5, 99});
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"which an absorbed blow brings",
         [](Duel& d) {
             d.give(d.hero, Traits::TrueDamage, {5, 99});
             // The counterpart to the row above: the shield swallows all 40, and the 5 of true
             // damage still come through.
             d.foe.shieldPoints = 90;
         },
         "foe -5"},
        {"a sure kill",
         [](Duel& d) {
             d.give(d.hero, Traits::TrueDamage, {0, 99});
             // Even a kill by this trait has to wait for a hit.
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"down to one HP",
         [](Duel& d) {
             d.entry().guardChange = -1;
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"fixed damage",
         [](Duel& d) {
             d.cast(SkillKinds::FixedDamage);
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"damage by level",
         [](Duel& d) {
             d.cast(SkillKinds::LevelDamage);
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"a random ailment",
         [](Duel& d) {
             d.cast(SkillKinds::FlatAilment);
             d.addBuff(States::Confused, false);
             // Neither the mark nor the state itself may appear, although the buff row exists.
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.foe.buffs.empty(); }},
    });
}

TEST(HitRoll, NobodyEvadesHelp) {
    // Static, because the cases are plain function pointers and their lambdas can't capture a
    // local. Both promises are set, so a wrongly spent one shows.
    static const auto promise = [](HistoryActor& unit) {
        unit.nextHit.evadeAttack = unit.nextHit.evadeSkill = 1;
    };
    // Help leaves the promise unspent. What counts is the harm and not the side, so a comrade's
    // blow is evaded.
    expectOutcomes({
        {"a potion", [](Duel& d) { d.useItem(30), promise(d.comrade); }, "comrade +30",
         [](Duel& d) { return d.comrade.nextHit.evadeAttack == 1; }},
        {"a heal", [](Duel& d) { d.heal(30), promise(d.comrade); }, "comrade +30",
         [](Duel& d) { return d.comrade.nextHit.evadeSkill == 1; }},
        {"but a comrade's blow", [](Duel& d) { d.entry().actor = &d.comrade, promise(d.comrade); },
         "comrade miss 0"},
        {"harm without damage",
         [](Duel& d) {
             d.cast(SkillKinds::Root), promise(d.foe);
             // Without damage, the Rooted mark alone makes it harm, and the miss removes it.
             d.entry().hpChange = 0;
             d.entry().marks.set(States::Rooted, -1);
         },
         "foe miss 0"},
        {"states sent back",
         [](Duel& d) {
             d.entry().marks.set(States::Rooted, -1);
             d.foe.bounceStates = 1;
             // The states return to the hero as an entry of their own, which he can evade in turn.
             promise(d.hero);
         },
         "foe -40, hero miss 0"},
    });
}
