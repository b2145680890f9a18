/*
 * Runs whole fights between computer-led units and checks what must hold in any of them: a seed
 * repeats its fight, no plain blow heals an opponent, and gaps in the tables are survived.
 * deploy() sets up a field from a seed, tests then alter units or tables, and fight() plays a
 * number of rounds. Minimum numbers of actions keep a test from passing because nobody fought.
 */
#include "SampleField.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"
#include "script/ScriptHandler.h"

namespace {

using Fights = SampleField;

TEST_F(Fights, TheComputerFightsEachMapOutAndASeedRepeatsTheFight) {
    std::set<std::string> logs;
    for (uint32_t seed = 0; seed < std::size(kMaps); ++seed) {
        SCOPED_TRACE(kMaps[seed]);
        deploy(seed, 3, 3);
        const Fight first = fight(40);
        EXPECT_TRUE(first.decided) << first.log;
        EXPECT_EQ(first.healingBlows, 0);
        deploy(seed, 3, 3);
        // The log has to match even after std::rand is seeded anew here.
        std::srand(seed + 1);
        EXPECT_EQ(fight(40).log, first.log);
        logs.insert(first.log);
    }
    // A set drops duplicates, so this also demands a different fight on each map.
    EXPECT_EQ(logs.size(), std::size(kMaps));
}

TEST_F(Fights, RandomTraitsKindsAndBuffsEndInAVictoryOrAtTheRoundLimit) {
    int decided = 0, actions = 0;
    for (uint32_t seed = 0; seed < 200; ++seed) {
        SCOPED_TRACE(seed);
        deploy(seed, 2, 2);
        stirUp();
        const Fight result = fight(4);
        EXPECT_EQ(result.healingBlows, 0);
        decided += result.decided;
        actions += result.actions;
    }
    // More than a fifth of the 200 short fights must reach a decision.
    EXPECT_GT(decided, 40);
    EXPECT_GT(actions, 1000);
}

TEST_F(Fights, MissingRowsLeaveActionsOut) {
    const std::function<void()> losses[] = {
        [&] { tables.dic_skill.assign({}); },
        [&] { tables.net_seid_add.clear(), tables.dic_seid.clear(), tables.net_buff.clear(); },
        [&] { tables.dic_job_class.assign({}), tables.dic_job_pk.assign({}), tables.map_terrain.assign({}); },
        [&] { tables.dic_job.assign({}); },
        [&] { tables.dic_mp_se.assign({}); },
        [&] { tables.dic_atk_se.assign({}); },
    };
    for (const auto& lose : losses)
        for (uint32_t seed = 0; seed < 6; ++seed) {
            deploy(seed, 2, 1);
            stirUp();
            // The tables are emptied after the units stand ready, so it is the fight that meets
            // the gaps. No result is compared: running to the end, with the check of cells in
            // act(), is the test.
            lose();
            fight(2);
        }
}

TEST_F(Fights, WhomTheSampleHoldsLosesHisNextTurn) {
    deploy(0, 1, 0);
    HistoryActor& held = *state.enemyList[0];
    // Without traits nothing of the unit's own can keep the state away.
    held.specials.clear();
    const auto losesIt = [&](int buffId, SkillAttr* skill) {
        held.clearActorBuff();
        const ActionGain action{.skill = skill};
        held.updateActorBuff(buffId, -1, false, &action, state.ownList[0]);
        // Runs the enemy side's handling of states, after which the unit must count as held.
        ScriptHandler().GenerateScriptListActorState(Sides::Enemy, history, true);
        return held.isHeld();
    };
    for (const int buffId : {States::Stunned, States::Asleep, States::Frozen, States::Petrified})
        EXPECT_TRUE(losesIt(buffId, nullptr)) << buffId;
    for (SkillAttr& skill : tables.dic_skill)
        if (skill.seid == SkillKinds::Stun) EXPECT_TRUE(losesIt(States::Stunned, &skill)) << skill.name;
}

TEST_F(Fights, TraitsWithoutParametersAndAbilitiesOfNothingNeverHealByABlow) {
    int actions = 0;
    for (uint32_t seed = 0; seed < 40; ++seed) {
        deploy(seed, 2, 1);
        for (HistoryActor* unit : units()) {
            // Sixty draws may repeat a type, which just empties the same entry again.
            for (int i = 0; i < 60; ++i) unit->specials[pickOf(traitTypes())] = {};
            // About half of the abilities are set to 0 in their base, goods and current values
            // together, so no part is left to make up for the others.
            for (int ability = Ability::Power; ability <= Ability::Fortune; ++ability)
                if (const AbilityKeys& keys = kAbilityKeys[static_cast<size_t>(ability)]; pick(0, 1))
                    for (const AttributeKey key : {keys.base, keys.goods, keys.current})
                        unit->setActorIdAttribute(key, 0);
        }
        const Fight result = fight(2);
        EXPECT_EQ(result.healingBlows, 0) << seed << "\n" << result.log;
        actions += result.actions;
    }
    EXPECT_GT(actions, 100);
}

TEST_F(Fights, ACutOfMoreThanAllTheDamageDoesNotHeal) {
    constexpr int kSwing = 423, kLoneResistance = 757;
    for (const int type : {kSwing, kLoneResistance}) {
        deploy(0, 1, 0);
        // A cut of 300 % would turn a damage of 50 into 50 - 150 = -100, which is a heal, unless
        // it is stopped at 0.
        grantTrait(*units().front(), type, {300, 300});
        for (HistoryActor* unit : units()) {
            // Without skills the units are left with plain attacks, the kind that healingBlows
            // counts. The 5,000 HP let both survive long enough for a counter.
            unit->curSkillLevels.clear();
            unit->aiMode = 1;
            unit->setActorIdAttribute("GOODS_ADD_HP", 10'000);
            unit->setActorIdAttribute("CUR_HP", 5'000);
        }
        const Fight result = fight(3);
        EXPECT_GE(result.actions, 2) << "a blow and its counter";
        EXPECT_EQ(result.healingBlows, 0) << "trait " << type << "\n" << result.log;
    }
}

TEST_F(Fights, NoTraitTurnsABlowBetweenGiantsIntoAHeal) {
    constexpr int kGiantHp = 50'000'000;
    // The seed grows with each type, so the traits are tried on varying fields.
    for (uint32_t seed = 0; const int type : traitTypes()) {
        deploy(seed++, 1, 0);
        for (HistoryActor* unit : units()) {
            grantTrait(*unit, type, {50, 50, 50, 50});
            unit->curSkillLevels.clear();
            unit->aiMode = 1;
            // 50,000,000 times a percentage of 50 is 2,500,000,000, more than a 32-bit int holds.
            // An overflow could flip the sign of the damage and show up as a heal.
            unit->setActorIdAttribute("GOODS_ADD_HP", kGiantHp);
            unit->setActorIdAttribute("GOODS_ADD_SPEED", -2);
            // One giant is whole and the other has a quarter left, so rules that look at missing
            // HP meet both situations.
            unit->setActorIdAttribute("CUR_HP", unit->side == Sides::Enemy ? kGiantHp : kGiantHp / 4);
        }
        const Fight result = fight(1);
        EXPECT_EQ(result.healingBlows, 0) << "trait " << type << "\n" << result.log;
    }
}

}  // namespace
