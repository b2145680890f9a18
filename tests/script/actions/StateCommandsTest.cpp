/*
 * Checks the command that changes HP, MP, abilities and states, and the one that makes a batch of
 * buff changes. Most tests fill in Parameters, which decoded packs into bytes for commandOf, and
 * run then drives the command to its end; two tests build their commands directly. The number of
 * calls is part of what is checked, since a command holds its list for as long as HandleScript
 * answers more than zero.
 */
#include "../SceneBytes.h"
#include "ListsFixture.h"
#include "script/actions/ScriptChangeActorState.h"
#include "script/actions/ScriptRunBuffAction.h"

class StateCommandsTest : public ListsFixture {
protected:
    // With the defaults a command is aimed at actor 0 and changes no HP or MP. The values for
    // ability and states leave those alone too: run({}) doesn't lift a stun.
    struct Parameters {
        int mode = 0, hero = 0, ability = -2, step = 1, states = 0xFFFF, hp = 0, mp = 0;
    };
    /// The two own units and the friendly one stand in the rectangle, from its first column to its last.
    static std::unique_ptr<Script> decoded(const Parameters& p) {
        // Field order and width are the format itself. A value moved between shorts and wides
        // would shift all that follow it.
        return commandOf(77, Bytes()
                                 .shorts({p.mode, p.hero})
                                 .wides({1, 0, 3, 3, 3})
                                 .shorts({4, p.ability, p.step, p.states})
                                 .wides({p.hp, p.mp}));
    }
    /// Answers the calls that it took.
    static int finish(Script& command) {
        // Starts at 1 because the last call, the one that answers zero or less, counts as well.
        int calls = 1;
        while (command.HandleScript() > 0) ++calls;
        return calls;
    }
    static int run(const Parameters& p) { return finish(*decoded(p)); }
};

TEST_F(StateCommandsTest, EachUnitTakesSevenCallsAndLosesOnce) {
    ally.withdrawn = 1;
    // Three units in the rectangle at seven calls each make 21. The withdrawn ally keeps its 200
    // HP, and a loss of 500 MP stops at 0.
    EXPECT_EQ(run({.mode = 2, .hp = 50, .mp = 500}), 21);
    EXPECT_EQ(std::tuple(currentHp(hero), currentHp(comrade), currentHp(ally), currentHp(foe)),
              std::tuple(150, 150, 200, 200));
    EXPECT_EQ(currentMp(hero), 0);
    // A negative loss is a gain, and it stops at the maximum: the comrade goes from 150 to 200,
    // not 650.
    EXPECT_EQ(run({.mode = 1, .hp = -500}), 7);
    EXPECT_EQ(currentHp(comrade), 200);
    EXPECT_EQ(run({.hero = 9999, .hp = 1}), 1);
    EXPECT_EQ(run({.mode = 3, .hp = 1}), 1);
}

TEST_F(StateCommandsTest, AScriptValueTurnsLossesIntoGains) {
    setHp(hero, 100);
    state.scriptVars.set(4044, 1);
    run({.hp = 20});
    EXPECT_EQ(currentHp(hero), 120);
}

TEST_F(StateCommandsTest, EnergyStandsInForMp) {
    hero.setHadEnergy(true);
    finish(*ScriptChangeActorState::ofLosses(0, 0, -500));
    EXPECT_EQ(hero.getActorIdAttributeValue("ACTOR_CUR_ENERGY"), 30);
    // The loss of 35 exceeds the 30 energy held and stops at 0; the MP stay at 30 throughout.
    finish(*ScriptChangeActorState::ofLosses(0, 0, 35));
    EXPECT_EQ(hero.getActorIdAttributeValue("ACTOR_CUR_ENERGY"), 0);
    EXPECT_EQ(currentMp(hero), 30);
}

TEST_F(StateCommandsTest, StatesAndAbilities) {
    run({.ability = 1, .step = 2, .states = 0x8 | 0x100 | 0x10 | 0x200});
    EXPECT_TRUE(hero.isBuff(States::Defence) && hero.isBuff(States::Stunned) &&
                hero.isBuff(States::Poisoned) && hero.isBuff(States::Exposed));
    EXPECT_FALSE(hero.isBuff(States::Asleep)) << "one state a frame";
    // 0x90 is 0x10 together with 0x80, the bit that makes the command take states off instead of
    // giving them.
    run({.ability = 2, .step = 0, .states = 0x90});
    EXPECT_TRUE(hero.isBuff(States::IntelligenceDown) && !hero.isBuff(States::Poisoned));
    run({});
    EXPECT_TRUE(hero.isBuff(States::Stunned));
}

TEST_F(StateCommandsTest, WhatHelpsIsTakenOffAsWell) {
    for (const auto& [bit, state] :
         {std::pair{0x400, +States::WardAura}, {0x800, +States::Thorns}, {0x1000, +States::HexAura}}) {
        addBuff(state, true);
        run({.states = bit});
        EXPECT_TRUE(hero.isBuff(state)) << state;
        // The second pass takes off what is already gone, which must not put it back.
        for (int time = 0; time < 2; ++time) {
            run({.states = bit | 0x80});
            EXPECT_FALSE(hero.isBuff(state)) << state;
        }
    }
}

TEST_F(StateCommandsTest, BuffChangesAreMadeOnceAndHoldTheList) {
    putOn(hero, States::Power);
    // Power is cancelled by its opposite, so its flag goes to 0. The empty entry under 9999 must
    // not keep the other two from being carried out.
    ScriptRunBuffAction command({{0, {0, States::PowerDown, 0}}, {20, {20, States::Rooted, -1}}, {9999, {}}});
    EXPECT_EQ(finish(command), 21);
    EXPECT_EQ(hero.buffFlags[States::Power], 0);
    EXPECT_TRUE(foe.isBuff(States::Rooted));
}
