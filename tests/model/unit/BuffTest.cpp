/*
 * Checks the life of a buff: how updateActorBuff starts, steps, cures or refuses it, where its
 * strength and duration come from, and what happens when updateActorState finds it run out. A buff
 * lives in the unit's buffs map and mirrors itself in buffFlags, and some buffs also write to
 * other units, such as a protector or provoker. The tests compare these places after every kind of
 * ending, since a leftover in one of them would outlive the buff.
 */
#include "battle/rules/ActionGain.h"
#include "support/BattleFixture.h"

namespace {

constexpr int kStun = 1, kSleep = 2, kPoison = 21;
constexpr int kPower = 100, kLowPower = 101;
constexpr int kProvoked = 511, kProtects = 521;

}  // namespace

// The constructor sets up the rows that the tests use, plus two gains: cast carries a skill, while
// blow has none and stands for a plain attack. Rows start with three rounds and a value of 20
// unless a test's gain or trait says otherwise.
class BuffTest : public BattleFixture {
protected:
    BuffTest() {
        for (int id : {kStun, kSleep, 3, 6, kPoison, kLowPower, 111, 509, kProvoked, 517, 526})
            addBuff(id, false);
        for (int id : {30, kPower, 500, 504, 510, 513, 514, 520, kProtects, 525, 532}) addBuff(id, true);
        skill.seid = 7;
        skill.seidRound = 6;
        skill.propPer = 55;
        skill.propNum = 44;
        cast.skill = &skill;
    }

    // A change of -1 puts a buff on, even a beneficial one, and 1 works as a cure; the last
    // argument false means that it is not a step.
    static void change(HistoryActor& unit, int buffId, int by) { unit.updateActorBuff(buffId, by, false); }
    // Lets a buff run out: updateActorState ends it because no rounds are left. The buff must be
    // running, or at throws.
    static void pass(HistoryActor& unit, int buffId) {
        unit.buffs.at(buffId).roundsLeft = 0;
        unit.updateActorState(buffId);
    }

    SkillAttr skill;
    ActionGain cast, blow;
};

TEST_F(BuffTest, AStepBackFirstTakesTheEarlierStepAway) {
    // In a step the sign is the direction, up or down, unlike in change.
    const auto step = [&](int by) { hero.updateActorBuff(kPower, by, true); };
    step(1);
    EXPECT_EQ(hero.buffFlags[kPower], 1);
    step(-1);
    EXPECT_EQ(hero.buffFlags[kPower], 0);
    // The first step down only removes the raise; the lowering starts with the next one.
    EXPECT_FALSE(hero.buffs.contains(kLowPower));
    step(-1);
    EXPECT_EQ(hero.buffFlags[kPower], -1);
    // Raise and lowering are separate buffs, 100 and 101, but share the flag of 100, which is 1 or
    // -1.
    EXPECT_FLOAT_EQ(hero.buffs[kLowPower].value1, 20);
    // No raise is running at this point, so the call has nothing to end and must leave the flag
    // alone.
    hero.updateActorState(kPower);
    EXPECT_EQ(hero.buffFlags[kPower], -1) << "an ended raise must not hide the lowering";
}

TEST_F(BuffTest, ALoweringHidesARaiseWhileItRuns) {
    // Raise and lowering run side by side here, and the repeated lowering must not remove the
    // raise.
    for (const int buffId : {kLowPower, kPower, kLowPower}) change(hero, buffId, -1);
    EXPECT_EQ(hero.buffFlags[kPower], -1);
    pass(hero, kLowPower);
    // The raise was still running underneath, so the flag goes back to 1 and not to 0.
    EXPECT_EQ(hero.buffFlags[kPower], 1);
    pass(hero, kPower);
    EXPECT_EQ(hero.buffFlags[kPower], 0);
}

// The pairs have neighbouring ids, but only 100 and 101 are opposites. In the first three cases
// both buffs run together; in the last the step removes the raise and does not begin the lowering.
TEST_F(BuffTest, OnlyAnAbilityHasAnOpposite) {
    constexpr int kBurning = 20, kInsight = 1534, kBloodlust = 1535, kIntelligence = 102;
    for (const int buffId : {kBurning, kInsight, kBloodlust, kIntelligence}) addBuff(buffId, buffId > 100);
    const struct {
        int running, putOn;
        bool goesOn, begins;
    } cases[] = {{kPoison, kBurning, true, true},
                 {kBloodlust, kInsight, true, true},
                 {kIntelligence, kLowPower, true, true},
                 {kPower, kLowPower, false, false}};
    for (const auto& c : cases) {
        // Each case needs a unit without buffs, as the leftovers of one could be the opposite of
        // the next.
        hero.clearActorBuff();
        change(hero, c.running, -1);
        hero.updateActorBuff(c.putOn, 1, true);
        EXPECT_EQ(hero.isBuff(c.running), c.goesOn) << c.running;
        EXPECT_EQ(hero.isBuff(c.putOn), c.begins) << c.putOn;
        hero.updateActorBuff(c.putOn, -1, true);
        EXPECT_FALSE(hero.isBuff(c.putOn)) << c.putOn;
    }
}

TEST_F(BuffTest, CuresEndHarmAndPutBeneficialBuffsOn) {
    // Buff 30 alone is started by a cure and survives one. Buffs 510, 513 and 521 are beneficial
    // rows too, yet a cure does not start them and ends them. Id 9999 has no row and must never
    // show up.
    const struct {
        int buffId;
        bool startsByCure, endsByCure;
    } cases[] = {{kPoison, false, true}, {30, true, false},        {510, false, true},
                 {513, false, true},     {kProtects, false, true}, {9999, false, true}};
    for (const auto& [buffId, startsByCure, endsByCure] : cases) {
        change(hero, buffId, 1);
        EXPECT_EQ(hero.isBuff(buffId), startsByCure) << buffId;
        hero.clearActorBuff();
        change(hero, buffId, -1);
        EXPECT_EQ(hero.isBuff(buffId), buffId != 9999) << buffId;
        EXPECT_EQ(hero.buffFlags[buffId], buffId != 9999) << buffId;
        change(hero, buffId, 1);
        EXPECT_EQ(hero.isBuff(buffId), !endsByCure) << buffId;
    }
}

TEST_F(BuffTest, OnlyRowsWithAResetStartARunningBuffAnew) {
    // The third argument gives row 3 the reset that the row of kPoison lacks.
    addBuff(3, false, true);
    for (int buffId : {kPoison, 3}) {
        change(hero, buffId, -1);
        hero.buffs[buffId].roundsLeft = 1;
        change(hero, buffId, -1);
        // Put on again with one round left, buff 3 returns to 3 rounds and kPoison stays at 1.
        EXPECT_EQ(hero.buffs[buffId].roundsLeft, buffId == 3 ? 3 : 1);
    }
    hero.updateActorBuff(kPoison, 1, true);
    EXPECT_EQ(hero.buffs[kPoison].roundsLeft, 3) << "a step always does";
}

TEST_F(BuffTest, TraitsAndBuff520RefuseChanges) {
    const auto sleeps = [&] {
        change(hero, kSleep, -1);
        return hero.isBuff(kSleep);
    };
    for (int trait : {743, 811, 10692}) {
        // Trait 10692 refuses only with flag 1518 set; the other two are tested without it.
        hero.buffFlags.set(1518, trait == 10692);
        give(hero, trait, {kPoison, kSleep});
        EXPECT_FALSE(sleeps()) << trait;
        hero.specials.clear();
    }
    hero.buffFlags = {};
    change(hero, 520, -1);
    EXPECT_FALSE(sleeps());
    pass(hero, 520);
    // Once buff 520 has run out sleep is accepted, which shows that the refusal came from the
    // buff.
    EXPECT_TRUE(sleeps());
    change(hero, 520, -1);
    change(hero, kSleep, 1);
    EXPECT_FALSE(hero.isBuff(kSleep)) << "a cure still works";
}

TEST_F(BuffTest, SkillItemAndTraitsOfTheCasterSetItsStrength) {
    GoodsItem herb, elixir;
    // The two items differ only in this number, and the drink's base effect is twice as strong and
    // lasts longer.
    herb.ueid = 8;
    elixir.ueid = 44;
    ActionGain use, drink;
    use.goods = &herb;
    drink.goods = &elixir;
    SkillAttr stance = skill;
    // A skill with this seid leaves rounds and values to the buff's row.
    stance.seid = 179;
    ActionGain change;
    change.skill = &stance;
    // The row gives 3 rounds and the values 20 and 0, the skill 6, 55 and 44; each case shows
    // which of them a trait replaces. For items, trait 827 adds 50 percent: 20 becomes 30, and 40
    // becomes 60.
    const struct {
        const char* name;
        const ActionGain& gain;
        int trait;
        std::vector<int> params;
        int buffId, rounds;
        float value1, value2;
    } cases[] = {
        {"skill", cast, 0, {}, 504, 6, 55, 44},
        {"skill that keeps the row's values", change, 0, {}, 504, 3, 20, 0},
        {"trait 813", cast, 813, {}, 504, 3, 20, 0},
        {"trait 816", cast, 816, {0, 9}, 504, 9, 20, 0},
        {"trait 793 is for blows", cast, 793, {0, 9}, 504, 6, 55, 44},
        {"trait 793", blow, 793, {0, 9}, 504, 9, 20, 0},
        {"trait 888", cast, 888, {70}, 532, 6, 70, 44},
        {"trait 863", blow, 863, {0, 8}, 504, 8, 20, 0},
        {"trait 870", cast, 870, {0, 0, 7}, 504, 7, 55, 44},
        {"trait 818", cast, 818, {1, 0, 0, 5}, 504, 5, 55, 44},
        {"trait 818 of another skill", cast, 818, {2, 0, 0, 5}, 504, 6, 55, 44},
        {"item", use, 827, {0, 0, 50}, 504, 3, 30, 0},
        {"strong item", drink, 827, {0, 0, 50}, 504, 5, 60, 0},
    };
    for (const auto& c : cases) {
        hero.clearActorBuff();
        foe.specials.clear();
        // The traits belong to foe, which is passed as the caster, and not to hero, who bears the
        // buff. A trait of 0 means none.
        if (c.trait) give(foe, c.trait, c.params);
        hero.updateActorBuff(c.buffId, -1, false, &c.gain, &foe);
        const ActorBuff& buff = hero.buffs.at(c.buffId);
        EXPECT_EQ(buff.roundsLeft, c.rounds) << c.name;
        EXPECT_FLOAT_EQ(buff.value1, c.value1) << c.name;
        EXPECT_FLOAT_EQ(buff.value2, c.value2) << c.name;
    }
}

TEST_F(BuffTest, ABlowWithTrait861TakesTheBuffAway) {
    // The trait works only when the gain has no skill, so cast leaves buff 30 running and blow
    // ends it.
    give(foe, 861);
    change(hero, 30, -1);
    hero.updateActorBuff(30, -1, false, &cast, &foe);
    EXPECT_TRUE(hero.isBuff(30));
    hero.updateActorBuff(30, -1, false, &blow, &foe);
    EXPECT_FALSE(hero.isBuff(30));
    EXPECT_EQ(hero.buffFlags[30], 0);
}

TEST_F(BuffTest, CleansingCountsEveryStateThatEnds) {
    for (int buffId : {kStun, kPoison, 526}) change(hero, buffId, -1);
    // A step down puts on kLowPower, so the cleansing also meets a lowered ability.
    hero.updateActorBuff(kPower, -1, true);
    EXPECT_EQ(hero.buffFlags[6], 1) << "buff 526 holds it like state 6";
    give(hero, 883, {3, 10});
    // This trait refuses changes to kPoison, which therefore also protects it from being cleansed.
    give(hero, 811, {kPoison});
    change(hero, 30, 0);
    // Stun and the lowered power end and are counted; 526 and the poison remain.
    EXPECT_EQ(hero.cleanseCount, 2);
    EXPECT_TRUE(hero.isBuff(526) && hero.isBuff(kPoison));
    EXPECT_FALSE(hero.isBuff(kStun) || hero.isBuff(kLowPower));
    change(hero, kSleep, -1);
    EXPECT_FALSE(hero.isBuff(kSleep));
    // Sleep does not stay on and is counted as well, 2 + 1.
    EXPECT_EQ(hero.cleanseCount, 3);
}

TEST_F(BuffTest, Buff525TurnsInto526WhenItRunsOut) {
    change(hero, 525, -1);
    pass(hero, 525);
    EXPECT_EQ(hero.buffFlags[525], 0);
    EXPECT_TRUE(hero.isBuff(526));
    // Reached by way of 525 the flag is -1, whereas 526 put on directly sets it to 1.
    EXPECT_EQ(hero.buffFlags[6], -1);
    EXPECT_EQ(hero.buff526DamagePercent, 20);
    pass(hero, 526);
    EXPECT_EQ(hero.buffFlags[6], 0);
    change(hero, 525, -1);
    // Clearing is not running out: 525 must vanish without leaving 526 behind.
    hero.clearActorBuff();
    EXPECT_TRUE(hero.buffs.empty());
}

TEST_F(BuffTest, TheEndOfABuffIsActedOnOnce) {
    for (int buffId : {500, 513, 509}) change(hero, buffId, -1);
    // An effect of type 962 whose list must be empty after the buffs have ended.
    hero.rangeEffects.add(962, true, {1, 20, 100});
    hero.hpPercent = 50;
    state.curRound = 4;
    for (int buffId : {500, 513, 509}) pass(hero, buffId);
    EXPECT_TRUE(hero.getRangeEffectListByType(962, true)->empty());
    EXPECT_EQ(hero.round513Ended, 4);
    state.curRound = 6;
    // Buff 513 is no longer running, so a further call must not overwrite the round noted when it
    // ended.
    hero.updateActorState(513);
    EXPECT_EQ(hero.round513Ended, 4);
}

TEST_F(BuffTest, NoHpOutlastsTheMaximumThatHeldIt) {
    change(hero, 514, -1);
    // Imitates a raised maximum: 200 + 30 HP, all of it filled. When buff 514 ends, the extra 30
    // must go from the current HP too.
    hero.hpAdded = 30;
    hero.setActorIdAttribute("CUR_HP", 230);
    pass(hero, 514);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 200);
}

TEST_F(BuffTest, AProtectionLinkLastsAsLongAsItsBuff) {
    // The protector bears the buff, and the caster is the unit it protects.
    const auto protectedBy = [&](HistoryActor& protector, HistoryActor& caster) {
        protector.updateActorBuff(kProtects, -1, false, &cast, &caster);
    };
    // Both ends are checked, with -1 for no partner because 0 is hero's actor id.
    const auto unlinked = [&] {
        return hero.protectorId == -1 && comrade.protectedId == -1 && comrade.protectLimit == 0;
    };
    protectedBy(comrade, hero);
    EXPECT_EQ(hero.protectorId, 1);
    EXPECT_EQ(comrade.protectedId, 0);
    // The limit comes from the skill's propPer.
    EXPECT_EQ(comrade.protectLimit, 55);
    pass(comrade, kProtects);
    EXPECT_TRUE(unlinked());

    protectedBy(comrade, hero);
    // A unit has one protector at a time, so the new one must end the buff and the link of the old
    // one.
    protectedBy(ally, hero);
    EXPECT_FALSE(comrade.isBuff(kProtects));
    EXPECT_EQ(comrade.protectedId, -1);
    EXPECT_EQ(hero.protectorId, 10);
    // The link hangs on the buff, which ally bears, so recovering the protected unit does not cut
    // it.
    hero.recoverState();
    EXPECT_EQ(hero.protectorId, 10) << "the protector goes on";
    ally.recoverState();
    EXPECT_EQ(hero.protectorId, -1);

    give(comrade, 743, {kProtects});
    // Trait 743 refuses the buff, and without the buff no link may be written on either side.
    protectedBy(comrade, hero);
    EXPECT_TRUE(unlinked()) << "it refused";

    protectedBy(ally, hero);
    // Initialising the protector must also clear its id from the unit it protected.
    ally.init(ally.actorId);
    EXPECT_EQ(hero.protectorId, -1);
}

TEST_F(BuffTest, AProvokedUnitChasesItsProvokerUntilTheBuffEnds) {
    // The later provoker takes over, so foe has to leave hero's controlledUnits when comrade
    // provokes it.
    for (HistoryActor* provoker : {&hero, &comrade})
        foe.updateActorBuff(kProvoked, -1, false, &cast, provoker);
    EXPECT_EQ(foe.aiMode, 7);
    EXPECT_EQ(foe.controllerId, 1);
    EXPECT_TRUE(hero.controlledUnits.empty());
    EXPECT_EQ(comrade.controlledUnits, std::set{20});
    foe.recoverState();
    // The AI mode from before the provocation comes back.
    EXPECT_EQ(foe.aiMode, 1);
    EXPECT_EQ(foe.controllerId, -1);
    EXPECT_TRUE(comrade.controlledUnits.empty());
}

TEST_F(BuffTest, RecoveryLeavesNothingOfTheBattle) {
    hero.selfSkillLevels[3] = 4;
    change(hero, 509, -1);
    hero.hpPercent = 50;
    // Hidden, withdrawn and ACTION_FINISHED are all set so that isActive at the end proves that
    // each was reset.
    hero.hidden = hero.withdrawn = 1;
    hero.cleanseCount = hero.kind134Casts = 2;
    hero.skillUses[5] = hero.seidCounters[755] = hero.seidStacks[902] = 1;
    hero.doubleSeidIds = {4};
    hero.battleSeids = {{0, 7}};
    hero.towerHeroId = 3;
    hero.setActorIdAttribute("ACTION_FINISHED", 1);
    hero.setActorIdAttribute("CUR_HP", 1);
    hero.recoverState();
    EXPECT_TRUE(hero.isActive());
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), hero.getActorIdAttributeValue("BASE_HP"));
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 200);
    EXPECT_TRUE(hero.buffs.empty() && hero.skillUses.empty() && hero.seidCounters.empty() &&
                hero.seidStacks.empty() && hero.doubleSeidIds.empty() && hero.battleSeids.empty());
    EXPECT_EQ(hero.cleanseCount + hero.kind134Casts + hero.withdrawn + hero.towerHeroId, 0);
    // Learned skill levels outlast the battle unless tableSkills marks them as coming from tables,
    // as the second recovery shows.
    EXPECT_EQ(hero.selfSkillLevels.size(), 1u);
    hero.tableSkills = true;
    hero.recoverState();
    EXPECT_TRUE(hero.selfSkillLevels.empty());
}

TEST_F(BuffTest, BonusesOfEarlierBattlesDoNotAddUp) {
    for (int battle = 0; battle < 2; ++battle) {
        foe.InitAbility();
        foe.addBaseAbility({{EliteAbility::Power, 20}}, 1);
        // In both rounds 75 raised by 20 percent is 90; a bonus left over from the first battle
        // would make the second result higher.
        EXPECT_EQ(foe.getActorIdAttributeValue("CUR_POWER"), 75 * 120 / 100);
        foe.recoverState();
    }
}

TEST_F(BuffTest, AnEnemyUnderControlGoesBackToItsSide) {
    std::erase(state.enemyList, &foe);
    // Foe is put at the front of the own list, to show that its removal keeps the order of the
    // others.
    state.ownList.insert(state.ownList.begin(), &foe);
    foe.side = Sides::Own;
    foe.controlRounds = 2;
    foe.delete_controlled_by_enemy();
    EXPECT_EQ(state.ownList, (History::Units{&hero, &comrade}));
    // It rejoins its own side at the end of the list, behind archer.
    EXPECT_EQ(state.enemyList, (History::Units{&archer, &foe}));
    EXPECT_EQ(foe.side, 2);
    EXPECT_EQ(foe.controlRounds, 0);
}
