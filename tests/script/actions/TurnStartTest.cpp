/*
 * Checks what happens to a camp's units when its turn starts: HP over time, buffs that run out,
 * auras, traits and the end of control. startTurn has the list generated for one side, and part of
 * the effects, such as the countdown of buffs and gains of MP, is already made on the units by
 * then. Changes of HP are commands in the list, so tests that look at HP go through playTurnStart,
 * which applies them too. A new startTurn gives a new list to read.
 */
#include "ListsFixture.h"

class TurnStartTest : public ListsFixture {
protected:
    // Side 0 takes in the friendly unit 10 as well as the player's own; side 2 is the enemy's.
    void startTurn(int side = 0) { scripts.GenerateScriptListActorState(side, &state, true); }
    void playTurnStart(int side = 0) {
        startTurn(side);
        applyChanges();
    }
    void giveGround(int traitType, int16_t value) {
        // The trait is added to the terrain row, not to one square, so it works for whoever stands
        // on such ground, whichever the camp.
        tables.map_terrain.row(kPlain)->seids.push_back(static_cast<int16_t>(addTrait(traitType, {value})));
    }
};

TEST_F(TurnStartTest, EveryUnitOfTheCampOnTheFieldGetsACommand) {
    comrade.hidden = 1;
    giveGround(Traits::HpRegen, 10);
    startTurn();
    // At 200 of 200 HP there is nothing to mend, yet the command is made with a loss of 0. The
    // hidden comrade, actor 1, gets none.
    EXPECT_THAT(lines(), ElementsAre("lose 0 0 0", "lose 10 0 0"));
    startTurn(2);
    EXPECT_THAT(lines(), ElementsAre("lose 20 0 0", "lose 21 0 0"));
}

TEST_F(TurnStartTest, HpOverTime) {
    // Each case gives the HP before and after. Percentages are taken of the full 200 HP: poison of
    // 12.5 costs 25, so 100 becomes 75. Enduring 25 takes a quarter off a loss of 20, which leaves
    // 15 and so 85 HP. Burning 10 against mending 4 is 20 less 8, which gives 88.
    const std::tuple<const char*, std::function<void()>, int, int> cases[] = {
        {"poison", [&] { putOn(hero, States::Poisoned, 12.5f); }, 100, 75},
        {"poison leaves 1", [&] { putOn(hero, States::Poisoned, 30); }, 10, 1},
        {"endured", [&] { putOn(hero, States::Poisoned, 10), putOn(hero, States::Enduring, 25); }, 100, 85},
        {"fire against mending", [&] { putOn(hero, States::Burning, 10), putOn(hero, 30, 4); }, 100, 88},
        {"mending fills up", [&] { putOn(hero, States::Regenerating, 50); }, 190, 200},
        {"berserk", [&] { give(hero, Traits::Berserk, {5}); }, 8, 1},
        {"poison, fire and rage leave 1 together",
         [&] {
             // Each of the three costs 8, and any one alone would leave 12 of 20. Together they
             // cost 24, so the floor of 1 HP has to hold for the sum.
             putOn(hero, States::Poisoned, 4), putOn(hero, States::Burning, 4);
             give(hero, Traits::Berserk, {4});
         },
         20, 1},
        {"an aura",
         [&] {
             comrade.rangeEffects.add(Auras::HpRegen, true, {1, 5, 100});
         },
         100, 110},
        {"ground and trait", [&] { giveGround(Traits::HpRegen, 10), give(hero, Traits::HpRegen, {3}); }, 100,
         136},
    };
    const HistoryActor fresh = hero;
    for (const auto& [name, change, before, after] : cases) {
        // Only the hero is put back; the comrade's aura and the changed ground stay. That is why
        // the last case ends at 136: 10 from the aura of the case before it, 20 from the ground
        // and 6 from the trait. Moving cases about would change the results.
        hero = fresh;
        setHp(hero, before);
        change();
        playTurnStart();
        EXPECT_EQ(currentHp(hero), after) << name;
    }
}

TEST_F(TurnStartTest, ASummonerMendsWhomItHasSummoned) {
    // 10 percent of 200 is 20 for the summoner and for unit 1, which he has summoned; the ally
    // isn't in summonedIds and stays at 100.
    give(hero, Traits::SharedRegen, {10});
    hero.summonedIds = {1};
    for (HistoryActor* const unit : {&hero, &comrade, &ally}) setHp(*unit, 100);
    playTurnStart();
    EXPECT_EQ(std::tuple(currentHp(hero), currentHp(comrade), currentHp(ally)), std::tuple(120, 120, 100));
}

TEST_F(TurnStartTest, BuffsCountDownAndHarmfulOnesCanBeShakenOff) {
    putOn(hero, States::Rooted);
    putOn(hero, States::Power);
    startTurn();
    EXPECT_THAT(lines("buff"), IsEmpty());
    startTurn(2);
    EXPECT_TRUE(hero.buffFlags[States::Rooted]) << "only in its own turn";
    startTurn();
    EXPECT_THAT(lines("buff"), ElementsAre("buff 0 6", "buff 0 100"));
    EXPECT_FALSE(hero.buffFlags[States::Rooted]);

    for (const int buffId : {States::Rooted, States::Silenced, States::Power})
        putOn(hero, buffId), putOn(comrade, buffId);
    give(hero, Traits::ShakeOff, {100});
    // The list names Power too, but it is a helpful buff and stays. Rooted is harmful but not
    // listed, so it stays as well.
    give(comrade, Traits::ListedCleanse, {States::Silenced, States::Power});
    startTurn();
    EXPECT_TRUE(!hero.isBuff(States::Rooted) && !hero.isBuff(States::Silenced) && hero.isBuff(States::Power));
    EXPECT_TRUE(comrade.isBuff(States::Rooted) && !comrade.isBuff(States::Silenced) &&
                comrade.isBuff(States::Power));
}

TEST_F(TurnStartTest, TheDoomedDieInTheThirdTurnUnlessTheyAreHealed) {
    for (HistoryActor* unit : {&hero, &comrade}) {
        setHp(*unit, 1);
        unit->invulnerableTurns = 1;
        unit->updateActorBuff(States::Poisoned, -1, false);
    }
    playTurnStart();
    // Given before the second start, so the comrade mends 20 there and 20 at the third, from 1 to
    // 41, and the poison is gone after the first mending.
    give(comrade, Traits::HpRegen, {10});
    playTurnStart();
    EXPECT_FALSE(comrade.isBuff(States::Poisoned));
    EXPECT_EQ(currentHp(hero), 1);
    give(hero, Traits::HpRegen, {10});  // too late
    playTurnStart();
    EXPECT_EQ(currentHp(hero), 0);
    EXPECT_EQ(currentHp(comrade), 41);
}

TEST_F(TurnStartTest, AurasGiveStatesAndTakeTurns) {
    HistoryActor& jailer = enlist(22, 2, 2, 4);
    jailer.rangeEffects.add(TraitTarget::FirstState + 3, true, {1, 1, 100});
    jailer.rangeEffects.add(Auras::Hold, true, {2, 1, 100});
    playTurnStart();
    EXPECT_TRUE(hero.isBuff(States::Rooted) && !comrade.isBuff(States::Rooted));
    EXPECT_TRUE(!hero.isActive() && comrade.isActive());
    // The hero is still inactive from the first start, so the hold falls on the comrade this time.
    startTurn();
    EXPECT_FALSE(comrade.isActive()) << "one that has finished doesn't count";
}

TEST_F(TurnStartTest, TraitsActAtTheStart) {
    give(hero, Traits::Entrance, {2, 30});
    give(hero, Traits::LeastMp, {50});
    give(hero, Traits::PrimedStrike, {1, 2});
    hero.raisesIntelligence = 100;
    hero.speedRaiseChance = 40;
    setMp(hero, 3);
    // The roll of 39 lies under the speed chance of 40, so that buff comes as well.
    Dice::script({39});
    startTurn();
    EXPECT_THAT(lines("play"), ElementsAre("play reward_2 on 0"));
    EXPECT_THAT(lines("buff"), ElementsAre("buff 0 102", "buff 0 110"));
    // LeastMp 50 lifts the hero from 3 to half of his 30 MP.
    EXPECT_EQ(currentMp(hero), 15);
    state.curRound = 2;
    startTurn();
    EXPECT_THAT(lines("play"), IsEmpty());
    EXPECT_TRUE(hero.isBuff(States::Primed));
}

TEST_F(TurnStartTest, ControlledUnitsGoBackWhenTheirTurnsAreOver) {
    enlist(22, 0, 0, 0).controlRounds = 1;
    // Units 22 and 23 run out together and are neighbours in the list, so a walk that skipped an
    // entry after a removal would leave 23 behind. Unit 24 has two rounds and stays.
    enlist(23, 0, 1, 0).controlRounds = 1;
    enlist(24, 0, 2, 0).controlRounds = 2;
    startTurn(2);
    EXPECT_THAT(state.ownList, ElementsAre(&hero, &comrade, &unit(24)));
    EXPECT_EQ(unit(23).side, 2);
}
