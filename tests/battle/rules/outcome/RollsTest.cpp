/*
 * Pins down the decisions made before an action is settled: whether an attack is doubled or
 * critical, and which further strikes, casts and movements it calls for. Unlike tables of
 * outcomes, these tests call the ai directly and read its fields. Dice are scripted beforehand,
 * and a chance succeeds when the roll is below it, so a roll of 29 passes 30. Where a test calls
 * the same method twice, the second call shows that it decides anew from the changed setup.
 */
#include "Duel.h"
#include "model/unit/MoveList.h"

namespace {

void setAbility(HistoryActor& unit, int ability, int value) {
    const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)];
    // Base and current value are set together, so no difference between them can influence the
    // comparison.
    for (const AttributeKey key : {keys.base, keys.current}) unit.setActorIdAttribute(key, value);
}

}  // namespace

TEST(Rolls, TheChanceOfADoubleAttackGrowsWithTheLead) {
    constexpr struct {
        int own, other;
        // Below equality the chance is 1. It climbs from 2 to 20 between equal and double, then to
        // 100 at three times the other's value: 150 lies halfway at 11, 250 halfway at 60. Past
        // that it stays at 100, and an opponent with 0 must not lead to a division by zero.
        float chance;
    } kCases[] = {{99, 100, 1},   {100, 100, 2},   {150, 100, 11}, {200, 100, 20},
                  {250, 100, 60}, {900, 100, 100}, {50, 0, 100},   {0, 0, 1}};
    Duel d;
    for (const auto& [own, other, chance] : kCases) {
        setAbility(d.hero, Ability::Explosion, own);
        setAbility(d.foe, Ability::Explosion, other);
        EXPECT_FLOAT_EQ(d.ai.GetAttackTwiceProbably(&d.foe), chance) << own << " against " << other;
    }
}

TEST(Rolls, BonusesAddToADoubleAttack) {
    Duel d;
    for (HistoryActor* unit : {&d.hero, &d.foe}) setAbility(*unit, Ability::Explosion, 80);
    d.hero.criticalBonus = 3;
    d.hero.moveDoubleBonus = 20;
    d.give(d.hero, Traits::DoubleAttackChance, {4});
    d.putOn(d.hero, States::Vigilant, 0.5f);
    // Equals have 2, and 3 + 4 + 0.5 make it 9.5, so 10 fails and 9 passes. The moveDoubleBonus of
    // 20 has no part in this yet.
    for (const int roll : {10, 9}) {
        d.rolls({roll});
        d.ai.GenerateAttackType();
        EXPECT_EQ(d.ai.attackTwice, roll == 9);
    }
    MoveList::moveList = {{2, 4}, {2, 3}};
    // One step along the path brings in the 20 for moving: 9.5 + 20 = 29.5.
    MoveList::move_index = 1;
    EXPECT_FLOAT_EQ(d.ai.GetAttackTwiceProbably(&d.foe), 29.5f);
}

TEST(Rolls, AnAttackCallsForItsFollowUps) {
    Duel d;
    d.hero.twiceAttackSure = 100;
    d.hero.markTargetFlag = d.foe.type308Seid = 1;
    d.give(d.hero, Traits::Flurry, {30, 3});
    d.give(d.hero, Traits::Riposte, {50});
    d.action().canCounter = true;
    d.entry().assaultFlag = 1;
    // These are the highest rolls that still succeed, 29 for the flurry and 49 for the riposte.
    // The order matters, since 49 would fail the flurry's 30.
    d.rolls({29, 49});
    d.ai.GenerateAttackType();
    EXPECT_TRUE(d.ai.attackTwice && d.ai.extraAttack && d.ai.targetType308);
    EXPECT_EQ(std::pair(d.ai.chance428, d.ai.value428), std::pair(30, 3));
    // The mark stores the id plus 1, while the assault request below keeps the plain id 20.
    EXPECT_EQ(d.ai.markedTargetId, 21);
    EXPECT_EQ(d.ai.assaultRequest.kind, AssaultRequest::kPending);
    EXPECT_EQ(d.ai.assaultRequest.targetId, 20);
}

TEST(Rolls, ASeriesOfStrikesNeverBeginsInsideAnother) {
    Duel d;
    for (const int type : {Traits::Sweep, Traits::ChainStrikes, Traits::FormationBreak})
        d.give(d.hero, type, {3});
    // Inside a follow-up the three traits must start nothing, or a series could set off the next
    // one without end.
    d.hero.inFollowUpAttack = true;
    d.ai.GenerateAttackType();
    EXPECT_FALSE(d.ai.value892 || d.ai.record795);

    d.hero.inFollowUpAttack = false;
    d.ai.GenerateAttackType();
    EXPECT_EQ(d.ai.value892, 3);
    EXPECT_EQ(d.ai.record795.value().firstTargetId, 20);
    EXPECT_FALSE(d.ai.sweepHit) << "one opponent in reach";

    // A sweep needs somebody else to go on to, which this second opponent provides.
    d.enlist(22, 2, 1, 3);
    d.ai.GenerateAttackType();
    EXPECT_TRUE(d.ai.sweepHit);
    // The set begins with the unit already struck, not with the newcomer 22.
    EXPECT_EQ(d.ai.sweepTargets, std::set{20});
}

TEST(Rolls, CriticalHits) {
    constexpr struct {
        const char* name;
        void (*prepare)(Duel&);
        int chance;
    } kCases[] = {
        {"equals", [](Duel&) {}, 2},
        {"traits add up",
         [](Duel& d) {
             // The bonuses are 1, 2, 4, 8 and 16, so the total tells which of them counted: 2 + 1
             // + 2 + 4 + 8 = 17. The 16 is missing because full HP are above the limit of 99.
             d.give(d.hero, Traits::CriticalChance, {1});
             d.give(d.hero, Traits::ExtraCriticalChance, {2});
             d.give(d.hero, Traits::Berserk, {0, 0, 4});
             d.give(d.hero, Traits::CombatSense, {0, 0, 0, 0, 8});
             d.give(d.hero, Traits::CorneredFocus, {99, 0, 16});
         },
         17},
        {"cornered",
         [](Duel& d) {
             d.give(d.hero, Traits::CorneredFocus, {30, 0, 16});
             // The limit is inclusive: at exactly 30 HP the 16 joins the 2 of equals.
             d.setHp(d.hero, 30);
         },
         18},
        {"promised", [](Duel& d) { d.hero.nextHit.sureCritical = 1; }, 100},
        {"promised against a promise",
         [](Duel& d) { d.hero.nextHit.sureCritical = d.foe.nextHit.evadeAttack = 1; }, 2},
        {"skills",
         [](Duel& d) {
             // A critical is arranged first, so the 0 shows that the ban outweighs it. The guided
             // battle and the zone are tried the same way.
             d.critical();
             d.cast();
         },
         0},
        {"in the guided battle",
         [](Duel& d) {
             d.critical();
             d.state.guideRunning = true;
         },
         0},
        {"in a zone without",
         [](Duel& d) {
             d.critical();
             d.give(d.enlist(1, 0, 3, 4), Traits::NoCriticalZone, {2});
         },
         0},
        {"outside it", [](Duel& d) { d.give(d.enlist(1, 0, 3, 4), Traits::NoCriticalZone, {1}); }, 2},
    };
    for (const auto& [name, prepare, chance] : kCases) {
        Duel d;
        for (HistoryActor* unit : {&d.hero, &d.foe}) setAbility(*unit, Ability::Fortune, 80);
        prepare(d);
        int hits = 0;
        // Going through every roll from 0 to 99 turns the number of hits into the exact
        // percentage. Asking doesn't use up a promise, otherwise the promised case would end at 1.
        for (int roll = 0; roll < 100; ++roll) {
            d.rolls({roll});
            hits += d.ai.IsDeadlyAttack();
        }
        EXPECT_EQ(hits, chance) << name;
    }
}

TEST(Rolls, ASkillCallsForMoreCasts) {
    Duel d;
    d.cast(SkillKinds::RandomTarget);
    d.skill.propNum = 4;
    d.skill.setSkillEffectId(17);
    d.hero.castPercent = d.hero.skillDamagePercent = 50;
    d.give(d.hero, Traits::SecondCast, {50, 100});
    d.give(d.hero, Traits::RepeatedCast, {2, 50, 100});

    // Without power neither extra cast is called for, although both traits have a chance of 100.
    // What depends on the skill's kind and effect is set regardless.
    d.skill.power = 0;
    EXPECT_EQ(d.ai.GenerateSkillType(&d.skill), 17);
    EXPECT_FALSE(d.ai.proc784 || d.ai.proc815) << "only skills with a power";
    EXPECT_TRUE(d.ai.randomTargetSkill && d.ai.randomTargetFirst && d.ai.skillPercentOnce);
    EXPECT_EQ(d.ai.randomTargetRepeats, 4);
    EXPECT_EQ(d.ai.effectSeventeen, 2);

    d.skill.power = 30;
    d.ai.GenerateSkillType(&d.skill);
    EXPECT_TRUE(d.ai.proc784 && d.ai.proc815);
    // The count comes from the first value of the RepeatedCast row.
    EXPECT_EQ(d.ai.proc815Value, 2);
}

TEST(Rolls, ASkillMovesItsFirstTargetOrPushesAnyOne) {
    Duel d;
    d.entry().dragFlag = true;
    // The drag belongs to the first entry, the assault to the second. An ordinary cast ignores
    // both flags.
    d.addEntry(d.archer, -1).assaultFlag = 1;
    d.cast();
    d.ai.GenerateSkillType(&d.action());
    EXPECT_EQ(d.ai.assaultRequest.kind, 0) << "not a skill that moves";

    d.cast(SkillKinds::Drag);
    d.ai.GenerateSkillType(&d.action());
    EXPECT_TRUE(d.ai.firstDrag);
    // The assault is found on the second entry, the archer with id 21, whereas the drag is read
    // from the first.
    EXPECT_EQ(d.ai.assaultRequest.targetId, 21);

    // This flag on the first entry turns the request to cleared, even though the archer's
    // assaultFlag is still set.
    d.entry().assaultFlag3 = 1;
    d.ai.GenerateSkillType(&d.action());
    EXPECT_TRUE(d.ai.firstAssault3);
    EXPECT_EQ(d.ai.assaultRequest.kind, AssaultRequest::kCleared);
}
