/*
 * Checks that predicting an action leaves the units alone and that carryOutNotes is what changes
 * them. Predictions go into action.targets, and each case asks the same question before and after
 * the notes are carried out. The last two tests cover effects that depend on the order of entries:
 * a charge for the first blow, and a buff that runs out partway through a cast.
 */
#include "EffectsFixture.h"

class EffectNotesTest : public EffectsFixture {
protected:
    EffectNotesTest() {
        for (int id = 100; id <= 111; ++id) addBuff(id, id % 2 == 0);
        for (const int id : {30, 504, 529, 1518}) addBuff(id, true);
        addBuff(States::Poisoned, false);
    }
};

TEST_F(EffectNotesTest, UnitsChangeOnlyWhenTheNotesAreCarriedOut) {
    // Casts on the foe with a fixed 6 and 150, from which the expected values below come: borrowed
    // MP leaves 20 - 6 = 14, and 150 % of 100 HP makes a maximum of 150.
    const auto kind = [&](int number) {
        skill.seid = number;
        skill.propNum = 6;
        skill.propPer = 150;
        action.targets.push_back(cast());
    };
    const auto strike = [&] { action.targets.push_back(attack()); };
    const std::tuple<const char*, Change, std::function<bool()>> cases[] = {
        {"reaction",
         [&] {
             // The groups pair a kind of attacker with a buff. The check asks for 104, which
             // belongs to kFighters.
             giveGroups(foe, Traits::BuffWhenAttacked, {kArchers, 100, kFighters, 104}), strike();
         },
         [&] { return foe.isBuff(104); }},
        {"revenge",
         [&] {
             give(foe, Traits::Petrifier, {21, 1531}), putOn(hero, 1531), strike();
         },
         [&] { return hero.isBuff(21); }},
        {"exposure", [&] { hero.buff4Inflict = 35, strike(); },
         [&] { return foe.state4DamagePercent == 35; }},
        {"exposing skill", [&] { kind(SkillKinds::ExposeBadly); },
         [&] { return foe.state4DamagePercent == 80; }},
        {"maximum HP", [&] { kind(SkillKinds::ScaleMaxHp); },
         [&] { return foe.getTotalAbility(Ability::Hp) == 150; }},
        {"frenzy counts once a cast", [&] { kind(SkillKinds::Frenzy), kind(SkillKinds::Frenzy); },
         [&] {
             // Two casts lie in one action, yet the counter must end at 1.
             return hero.kind134Casts == 1 && valueAt(hero.skillUseStates, 0) == 99 && skill.noCost == 0;
         }},
        {"MP guard", [&] { kind(SkillKinds::MpGuard); }, [&] { return hero.mpGuardRatio == 150; }},
        {"shadow looks around when it is cast", [&] { kind(SkillKinds::Shadow), foe.cell_y = 4; },
         [&] { return hero.shadowState == 1 && hero.zoneCells == std::set{20}; }},
        {"every enemy", [&] { kind(SkillKinds::WeakenEnemies); },
         [&] { return archer.isBuff(109) && foe.isBuff(101); }},
        {"stance", [&] { give(hero, Traits::MpBarrier), kind(SkillKinds::ChangeStance); },
         [&] { return hero.isBuff(1518) && hero.isBuff(529); }},
        {"borrowed MP", [&] { set(enlist(17, 0, 0, 0), "CUR_MP", 20), kind(SkillKinds::BorrowMp); },
         [&] { return unit(17).getActorIdAttributeValue("CUR_MP") == 14; }},
        {"holding the line", [&] { walk(0), MoveList::move_index = 0, kind(SkillKinds::HoldTheLine); },
         [&] { return comrade.isBuff(104) && !unit(17).isBuff(104); }},
        {"evasion", [&] { kind(SkillKinds::EvadeAttack); },
         [&] { return foe.nextHit.evadeAttack == 1 && foe.nextHit.sureCritical == 150; }},
        {"an enemy weakens the other camp",
         [&] {
             // The lambda above casts from the hero, so this cast by the foe fills in the skill
             // and the action by hand.
             skill.seid = SkillKinds::WeakenEnemies;
             action.skill = &skill;
             action.targets.push_back(CalcSkillSingleGain(&foe, &comrade, &skill, &action));
         },
         [&] { return comrade.isBuff(109) && ally.isBuff(109) && !foe.isBuff(109); }},
    };
    for (const auto& [name, predict, happened] : cases) {
        // Puts back the hero, the foe and the skill, but not the comrade, archer or ally. A case
        // that looks at those needs a buff that no earlier case has left on them, or the check
        // before carrying out fails.
        startAnew();
        predict();
        EXPECT_FALSE(happened()) << name;
        carryOutNotes(action);
        EXPECT_TRUE(happened()) << name;
    }
}

TEST_F(EffectNotesTest, OnlyTheFirstEntryGetsTheCharge) {
    give(hero, Traits::StreakCharge, {0, 50, 20});
    hero.seid857Charge = 1;
    EXPECT_EQ(attack().hpChange, -66);
    action.targets.push_back(attack());
    EXPECT_EQ(action.targets[0].hpChange, -66) << "a preview spends nothing";
    // The list now holds an entry, so this blow is no longer the first and falls from 66 to 50,
    // although the charge is spent only below.
    EXPECT_EQ(attack().hpChange, -50);
    carryOutNotes(action);
    EXPECT_EQ(hero.seid857Charge, 0);
}

TEST_F(EffectNotesTest, ASkillBoundBuffRunsOutInTheMiddleOfACastAndNotesActOnce) {
    give(hero, Traits::SkillBoundBuff, {1, 1, 2, 1, 30});
    // Three targets share one cast. The first two receive buff 30 and the third goes without.
    for (HistoryActor* target : {&foe, &archer, &ally}) action.targets.push_back(castOn(*target));
    carryOutNotes(action);
    EXPECT_TRUE(foe.isBuff(30) && archer.isBuff(30));
    EXPECT_FALSE(ally.isBuff(30));

    // With the counter back at 0, a note that acted a second time would move it again.
    hero.seid870Count = 0;
    carryOutNotes(action);
    EXPECT_EQ(hero.seid870Count, 0);
}
