/*
 * Checks the rule that decides whether a new action replaces the best one so far. The actions are
 * built by hand instead of being forecast, so each differs from its rival in one respect. A
 * comparison is made through beats(), which offers the candidate and looks whether its index was
 * taken over; the answer depends on which of the two came first, so some pairs are tried both
 * ways. Hit points, states and traits of the shared units also weigh in, and they persist within a
 * test.
 */
#include "RulesFixture.h"

namespace {

class Ranking : public RulesFixture {
protected:
    Ranking() {
        for (HistoryActor* unit : {&hero, &comrade, &ally, &foe, &archer}) setHp(*unit, 1000, 1000);
        // These figures are what a counter costs the hero: 30 from the foe and 10 from the archer.
        arm(foe, 30);
        arm(archer, 10);
    }
    static ActionGain blow(HistoryActor& target, int damage, bool countered = false) {
        return {.moveIndex = 1,
                .targets = {{.actor = &target, .hpChange = -damage}},
                .mainHurt = damage,
                .totalHurt = damage,
                .canCounter = countered};
    }
    // The damage is just 1, so such an action can win by its kill count but not by its hurt.
    static ActionGain kill(HistoryActor& target) {
        ActionGain action = blow(target, 1);
        action.killCount = 1;
        return action;
    }
    ActionGain spell(int kind, HistoryActor& target, int moveIndex = 1) {
        ActionGain action = blow(target, 0);
        action.skill = &teach({.kind = kind});
        action.moveIndex = moveIndex;
        return action;
    }
    // Both actions are copies, so a comparison leaves no trace in the caller's. No action here
    // uses index 7, which makes it a sure sign of the swap.
    bool beats(ActionGain candidate, ActionGain best) {
        constexpr int kTaken = 7;
        ai.UpdateMostGain(&best, &candidate, kTaken);
        return best.moveIndex == kTaken;
    }
};

TEST_F(Ranking, KillsGoBeforeDamageAndTiesStayWithTheEarlier) {
    EXPECT_TRUE(beats(kill(foe), blow(foe, 500)));
    EXPECT_FALSE(beats(blow(foe, 500), kill(foe)));
    EXPECT_TRUE(beats(blow(foe, 51), blow(foe, 50)));
    EXPECT_FALSE(beats(blow(foe, 50), blow(archer, 50)));
    ActionGain spread = blow(archer, 50);
    spread.mainHurt = 30;
    // Both totals are 50, so the damage to the main target decides: 50 against 30.
    EXPECT_TRUE(beats(blow(foe, 50), spread));
}

TEST_F(Ranking, SleepersAreLeftAloneUnlessTheyCanBeKilled) {
    putOn(foe, States::Asleep);
    EXPECT_FALSE(beats(blow(foe, 500), blow(archer, 5)));
    EXPECT_TRUE(beats(kill(foe), blow(archer, 5)));
    // A kill on a sleeper may fill an empty place, but it does not defend it against a blow of 5.
    EXPECT_TRUE(beats(blow(archer, 5), kill(foe))) << "until anything else comes";
    EXPECT_FALSE(beats({.targets = {{.blocked = true}}}, blow(foe, 5))) << "a blocked cell is nothing";
}

TEST_F(Ranking, ACounterIsTakenOffTheDamage) {
    struct Case {
        ActionGain candidate, best;
        bool taken;
    };
    // A counter is subtracted before comparing: 100 - 30 = 70 ties with an uncountered 70, and the
    // tie goes to the uncountered one. With two counters a stronger one costs its surplus, so 121
    // - 20 beats 100 and 120 - 20 does not. A weaker one earns no credit: the archer's 99 loses to
    // the foe's 100. Even 5 - 30 is better than no action.
    const Case cases[] = {
        {blow(archer, 70), blow(foe, 100, true), true},
        {blow(archer, 69), blow(foe, 100, true), false},
        {blow(foe, 101, true), blow(archer, 70), true},
        {blow(foe, 100, true), blow(archer, 70), false},
        {blow(foe, 121, true), blow(archer, 100, true), true},
        {blow(foe, 120, true), blow(archer, 100, true), false},
        {blow(archer, 99, true), blow(foe, 100, true), false},
        {blow(foe, 5, true), {}, true},
    };
    for (const auto& [candidate, best, taken] : cases)
        EXPECT_EQ(beats(candidate, best), taken) << candidate.totalHurt << " against " << best.totalHurt;
    setHp(hero, 99, 1000);
    EXPECT_TRUE(beats(blow(archer, 1), blow(foe, 500, true))) << "badly hurt, it avoids every counter";
}

TEST_F(Ranking, TheBadlyHurtDrawEveryBlowAndSeekShelter) {
    const ActionGain shelter{.terrainScore = 20};
    EXPECT_FALSE(beats(shelter, {}));
    // Exactly a tenth of the hit points is not yet badly hurt; 99 of 1000 is.
    setHp(foe, 100, 1000);
    EXPECT_FALSE(beats(blow(foe, 5), blow(archer, 500)));
    setHp(foe, 99, 1000);
    EXPECT_TRUE(beats(blow(foe, 5), blow(archer, 500)));
    setHp(hero, 99, 1000);
    EXPECT_TRUE(beats(shelter, blow(archer, 500)));
    // Shelter outweighs damage, however large, but not a kill.
    EXPECT_FALSE(beats(shelter, kill(archer)));
}

TEST_F(Ranking, HealsCountAsFarAsTheyAreNeeded) {
    const auto counted = [this](std::vector<ActionSingleGain> entries) {
        // The total of -1 is a mark that must not survive: the ranking works out its own figure.
        ActionGain heal{.targets = std::move(entries), .totalHurt = -1}, best;
        ai.UpdateMostGain(&best, &heal, 0);
        return best.totalHurt;
    };
    setHp(comrade, 900, 1000);
    // The comrade lacks exactly 100, of which this class counts half.
    EXPECT_EQ(counted({{.actor = &comrade, .hpChange = 100}}), 50) << "the first class heals reluctantly";
    hero.setActorIdAttribute("ACTOR_JOBID", kStrategist);
    EXPECT_EQ(counted({{.actor = &comrade, .hpChange = 100}}), 100);
    // A single heal that exceeds the need by even one point counts for nothing.
    EXPECT_EQ(counted({{.actor = &comrade, .hpChange = 101}}), 0);
    // With several targets each is capped at its own need: 100 for the comrade and 0 for the
    // unhurt ally. The blocked entry adds nothing.
    EXPECT_EQ(
        counted({{.actor = &comrade, .hpChange = 300}, {.actor = &ally, .hpChange = 300}, {.blocked = true}}),
        100);
}

TEST_F(Ranking, AFreeBoostBeforeMovingBeatsEverything) {
    // Index 0 is the hero's own cell, so the boost comes before any step. From index 1 it loses
    // its precedence.
    EXPECT_TRUE(beats(spell(SkillKinds::Frenzy, hero, 0), kill(foe)));
    EXPECT_FALSE(beats(kill(foe), spell(SkillKinds::Frenzy, hero, 0)));
    EXPECT_TRUE(beats(kill(foe), spell(SkillKinds::Frenzy, hero, 1)));
    ActionGain idle = spell(SkillKinds::Frenzy, hero, 0);
    idle.targets.clear();
    EXPECT_FALSE(beats(idle, blow(foe, 5))) << "nothing would end its turn";
    EXPECT_FALSE(beats(spell(SkillKinds::Rage, hero, 0), blow(foe, 5)));
    // Rage becomes free through this trait. It then passes even under the restriction set next,
    // which turns away a kill when there is no rival.
    give(hero, Traits::FreeRage);
    hero.setActorIdAttribute("ACTOR_ONLY_MOVE", 2);
    EXPECT_TRUE(beats(spell(SkillKinds::Rage, hero, 0), blow(foe, 5)));
    EXPECT_FALSE(beats(kill(foe), {})) << "it may only move";
}

TEST_F(Ranking, ItProvokesTheStrongestAndProvokedItKnowsOneTarget) {
    archer.setActorIdAttribute("GOODS_ADD_POWER", 10);
    EXPECT_TRUE(beats(spell(SkillKinds::Provoke, foe), blow(archer, 500)));
    EXPECT_FALSE(beats(blow(archer, 500), spell(SkillKinds::Provoke, foe)));
    // The archer's added power makes it the preferred target, although the foe was armed with 30
    // against its 10.
    EXPECT_TRUE(beats(spell(SkillKinds::Provoke, archer), spell(SkillKinds::Provoke, foe)));
    EXPECT_FALSE(beats(spell(SkillKinds::Provoke, foe), spell(SkillKinds::Provoke, archer)));
    EXPECT_FALSE(beats({.skill = &teach({.kind = SkillKinds::Provoke})}, {}));

    putOn(hero, States::Provoked);
    hero.controllerId = foe.actorId;
    EXPECT_FALSE(beats(kill(archer), {}));
    // Towards the one permitted target damage is not weighed, so the later blow of 1 replaces 500.
    EXPECT_TRUE(beats(blow(foe, 1), blow(foe, 500)));
}

TEST_F(Ranking, TheWinnerKeepsItsDrainAndItsRunUp) {
    ActionGain candidate = blow(foe, 5), best;
    candidate.actorHpDrain = 3;
    candidate.chargeCells = 4;
    // The index passed in replaces the candidate's own 1, while drain and run-up come over
    // unchanged.
    ai.UpdateMostGain(&best, &candidate, 2);
    EXPECT_EQ(std::tuple(best.actorHpDrain, best.chargeCells, best.moveIndex, best.firstUnit()),
              std::tuple(3, 4, 2, &foe));
}

}  // namespace
