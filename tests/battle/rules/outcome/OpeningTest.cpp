/*
 * Settles one attack or cast by the hero and compares the result with a line of text. Each case
 * prepares a Duel, gives the expected line and may add a check of state that the line doesn't
 * show. In the line each entry has its unit, HP change, MP change, and state numbers in brackets
 * with a sign; what follows the bar happens to the acting unit itself. The plain setup is a blow
 * of 40 at a foe with 100 HP.
 */
#include "Duel.h"
#include "model/unit/MoveList.h"

TEST(Opening, SettlesTheAction) {
    expectOutcomes({
        {"nothing special", [](Duel&) {}, "foe -40", [](Duel& d) { return !d.action().deadlyBlow; }},
        {"no entries",
         [](Duel& d) {
             // Without a single target the action still charges its 5 MP.
             d.action().targets.clear();
             d.action().actorMpCost = 5;
         },
         " | self 0 mp-5"},
        {"an entry without a unit is passed over",
         [](Duel& d) {
             // Assigning a whole new entry leaves its unit empty. The hero's two traits have to
             // cope with that gap, and the archer's entry behind it must still land.
             d.entry() = {.blocked = true};
             d.addEntry(d.archer, -10);
             d.give(d.hero, Traits::AttackAfterKill);
             d.give(d.hero, Traits::FrontSweep);
         },
         "nobody miss 0, archer -10"},
        {"a cooldown starts",
         [](Duel& d) {
             d.cast();
             d.skill.skillCd = 2;
             d.state.curRound = 4;
         },
         "foe -40",
         [](Duel& d) {
             return d.hero.skillLastRound == IntMap{{6, 4}};
         }},
        {"more rounds resolve nobody",
         [](Duel& d) {
             d.cast(SkillKinds::MoreRounds);
             d.ai.skillKind = CastKinds::Support;
             // Nothing is rolled against this rate: the entry keeps its planned 40 as unrolled,
             // while the cost of 7 MP is still paid.
             d.entry().hitRate = 50;
             d.action().actorMpCost = 7;
         },
         "foe unrolled -40 | self 0 mp-7", [](Duel& d) { return d.state.maxRound == 32; }},
        {"strikes from the shadows are counted",
         [](Duel& d) {
             d.cast(SkillKinds::Shadow);
             // Two cells give the count of 2 checked below.
             d.hero.zoneCells = {20, 21};
         },
         "foe -40", [](Duel& d) { return d.ai.kind158Value == 2 && d.ai.kind158Flag == 1; }},
        {"a cleansing counts what it ends",
         [](Duel& d) {
             d.cast(SkillKinds::Cleanse);
             d.putOn(d.foe, States::Poisoned);
             d.putOn(d.foe, States::PowerDown);
             // Defence is no ailment or lowering, so it stays and the count is 2, not 3.
             d.putOn(d.foe, States::Defence);
         },
         "foe -40",
         [](Duel& d) {
             return d.hero.cleanseCount == 2 && !d.foe.isBuff(States::Poisoned) &&
                    d.foe.isBuff(States::Defence);
         }},
        {"frost slows even an attacker that misses",
         [](Duel& d) {
             d.addBuff(States::SpeedDown, false);
             d.putOn(d.hero, States::Speed, 30);
             d.putOn(d.foe, States::FrostArmour);
             // The slowing must not depend on a hit. It shows in the sign of the hero's Speed
             // flag: below 0 means lowered.
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.hero.buffFlags[States::Speed] < 0; }},
        {"notes count though the blow misses",
         [](Duel& d) {
             d.entry().notes = {.source = &d.hero, .exposedPercent = 40};
             d.entry().hitRate = 0;
         },
         "foe miss 0", [](Duel& d) { return d.foe.state4DamagePercent == 40; }},
    });
}

TEST(Opening, GrantsAMoveAfterTheAction) {
    expectOutcomes({
        {"to a unit that stood",
         [](Duel& d) {
             d.hero.moveAfterAction = 1;
             // A path holding only this cell counts as having stood; the path to {2, 5} in the
             // next case is a walk and forfeits the move.
             MoveList::moveList = {{2, 3}};
         },
         "foe -40", [](Duel& d) { return d.hero.getActorIdAttributeValue("ACTOR_ONLY_MOVE") == 1; }},
        {"not after a walk",
         [](Duel& d) {
             d.hero.moveAfterAction = 1;
             MoveList::moveList = {{2, 5}};
         },
         "foe -40", [](Duel& d) { return d.hero.getActorIdAttributeValue("ACTOR_ONLY_MOVE") == 0; }},
        {"not before its second action",
         [](Duel& d) {
             d.hero.moveAfterAction = 1;
             d.hero.extraActionFlag = 1;
         },
         "foe -40", [](Duel& d) { return d.hero.getActorIdAttributeValue("ACTOR_ONLY_MOVE") == 0; }},
    });
}

TEST(Opening, DrawsOneRandomTarget) {
    expectOutcomes({
        {"among the living, and only its notes count",
         [](Duel& d) {
             d.cast(SkillKinds::RandomTarget);
             d.ai.randomTargetFirst = 1;
             d.setHp(d.foe, 0);
             d.addEntry(d.ally, -1).notes = {.source = &d.hero, .exposedPercent = 40};
             d.addEntry(d.archer, -2).notes = {.source = &d.hero, .exposedPercent = 40};
             // Roll 1 picks the second of the living, ally then archer. If the dead foe took part
             // in the draw, the same roll would give the ally. The list of 3 still includes the
             // dead.
             d.rolls({1});
         },
         "archer -2",
         [](Duel& d) {
             return d.ai.randomTargetList.size() == 3 && d.ai.randomTargetCell.y == 2 &&
                    d.ally.state4DamagePercent == 0 && d.archer.state4DamagePercent == 40;
         }},
        {"none when all are dead",
         [](Duel& d) {
             d.cast(SkillKinds::RandomTarget);
             d.addEntry(d.archer, -2);
             d.setHp(d.foe, 0);
             d.setHp(d.archer, 0);
         },
         ""},
        {"a single one stays though it is dead",
         [](Duel& d) {
             d.cast(SkillKinds::RandomTarget);
             // A lone entry isn't filtered for the dead. It stays, but there is no HP left to
             // lose, hence the 0.
             d.setHp(d.foe, 0);
         },
         "foe 0"},
    });
}
